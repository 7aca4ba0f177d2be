/*
 * Shows who wrote a chat message, with a button to follow them and, for those allowed to ban, the
 * means to silence them or lift it. On opening it asks whether the writer is banned, and the
 * answer decides between the two. A ban takes a second step, in which isAsking swaps the buttons
 * for the two lengths. Both banning and lifting go through banPost(), which tells the outcome and
 * closes the panel.
 */
import X from 'lucide-react-native/icons/x';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {ask} from '../../ground/network/ask.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {AttentionButton} from '../../people/relations/index.ts';
import {type LiveChatMessage, LiveMessageManager} from './LiveMessageManager.ts';

const TEN_MINUTES = 600_000;
/** What the banned read. */
const REASON = '您已被禁言';

/** The writer of a line of the chat, and what the anchor can do about them. */
export function UserPanel({message, onClose}: {message: LiveChatMessage; onClose(): void}) {
  const {sendUser, content, type: kind} = message;
  const {userId} = sendUser;
  const roomId = LiveMessageManager.liverRoomId;
  // Undefined until the answer has come, and still so if asking fails. The ban button is held back
  // for that time, as it could not say which way it works.
  const [isBanned, setBanned] = useState<boolean>();
  const [isAsking, setAsking] = useState(false);
  // Needs the right to ban, and a message that is not of the kind 'manager'.
  const mayBan = LiveMessageManager.isBanUser && kind !== 'manager';
  // Any ban on record counts, since only null data means none. isWanted drops an answer that
  // arrives after the panel has closed or turned to another writer, so it cannot set a stale state
  // or show a toast.
  useEffect(() => {
    let isWanted = true;
    ask('liveBan', 'getLiveBan', {userId, roomId}).then(
      ({data}) => isWanted && setBanned(data !== null),
      () => isWanted && Toast.show('获取当前用户的封禁信息失败'),
    );
    return () => void (isWanted = false);
  }, [userId, roomId]);

  // Never rejects on a failed request: it shows `failed` instead. The panel closes either way, so
  // isBanned need not be brought up to date.
  async function banPost(change: {reason: string; duration?: number}, done: string, failed: string) {
    try {
      await ask('liveBan', 'banPost', {roomId, userId, ...change});
      Toast.show(done);
    } catch {
      Toast.show(failed);
    }
    onClose();
  }
  // Without a duration the ban is meant for the whole broadcast; ten minutes pass 600 000. The
  // buttons call this from arrow functions, so nothing that a press hands over can end up as the
  // duration.
  const ban = (duration?: number) => banPost({reason: REASON, duration}, '禁言成功', '禁言失败');
  // Lifting is the same request with an empty reason and a duration of 0, which must stay distinct
  // from leaving the duration out.
  const lift = () => banPost({reason: '', duration: 0}, '解除禁言成功', '解除禁言失败');

  return (
    <View role="dialog" aria-label={sendUser.nickName} style={styles.panel}>
      <View style={styles.head}>
        <Avatar source={{uri: sendUser.avatar}} name={sendUser.nickName} size={40} />
        <View style={styles.texts}>
          <AdaptorText asWritten numberOfLines={1} style={styles.name}>
            {sendUser.nickName}
          </AdaptorText>
          <AdaptorText byPeople numberOfLines={2} style={styles.said}>
            {content}
          </AdaptorText>
        </View>
        <Press aria-label="关闭" style={styles.close} onPress={onClose}>
          <Sign icon={X} size={20} color={colours.soft} />
        </Press>
      </View>
      <View style={styles.buttons}>
        {isAsking ? (
          <>
            <Wide kind="danger" onPress={() => ban(TEN_MINUTES)}>
              禁言十分钟
            </Wide>
            <Wide kind="danger" onPress={() => ban()}>
              单场直播禁言
            </Wide>
          </>
        ) : (
          <>
            <View style={styles.half}>
              <AttentionButton userId={userId} isCloseModal />
            </View>
            {mayBan && isBanned !== undefined && (
              <Wide kind="danger" onPress={isBanned ? lift : () => setAsking(true)}>
                {isBanned ? '取消禁言' : '禁言'}
              </Wide>
            )}
          </>
        )}
      </View>
    </View>
  );
}

/**
 * The style comes after the spread, so a caller cannot override it, and the buttons in a row share
 * its width equally.
 */
const Wide = (props: Parameters<typeof Button>[0]) => <Button small {...props} style={styles.half} />;

const styles = StyleSheet.create({
  panel: {gap: 12, borderRadius: space.radius, padding: 14, backgroundColor: colours.card},
  head: {flexDirection: 'row', alignItems: 'center', gap: 12},
  texts: {flex: 1},
  name: {fontSize: type.body, lineHeight: 22, fontWeight: '600', color: colours.ink},
  said: {fontSize: type.side, lineHeight: 18, color: colours.soft},
  close: {alignItems: 'center', alignSelf: 'flex-start', marginTop: -10, marginRight: -10},
  buttons: {flexDirection: 'row', alignItems: 'center', gap: 10},
  half: {flex: 1},
});
