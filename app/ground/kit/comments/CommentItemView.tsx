import {type ReactNode, useRef} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import {Log} from '../../shell/Log.ts';
import {useScreen} from '../../shell/screen.ts';
import {timestampFormatDateStr} from '../../shell/timeTexts.ts';
import {colours} from '../../skins/look.ts';
import {AdaptorText} from '../AdaptorText.tsx';
import {NumberUtil} from '../NumberUtil.ts';
import {Press} from '../Press.tsx';
import {Toast} from '../Toast.tsx';
import {PlainButton} from '../press/PlainButton.tsx';
import {Icon, type Picture} from '../ui/Icon.tsx';
import {IconSource} from '../ui/IconSource.tsx';
import {useTheme} from '../ui/theme.ts';
import {type CommentRecord, isLocked} from './comment.ts';
import {CommentReplyModal, EMPTY, type ReplyData} from './CommentReplyModal.tsx';

/** What a page decides for all rows of its comments. */
export type CommentLook = {
  /** Who wrote what is commented on. */
  authorUserId?: number;
  /** The page's own input in place of the kit's sheet. */
  textInputModal?(options: {onSubmit(text: string): void; replyData: ReplyData}): void;
  commentOnLongPress?(record: CommentRecord, openReply: () => void): void;
  avatarComponent?(address: string): ReactNode;
  onUnlock?(record: CommentRecord): void;
  upImage: Picture;
  upActiveImage: Picture;
};

type CommentItemProps = CommentLook & {
  item: CommentRecord;
  isSubPost?: boolean;
  onUpComment(): void;
  /** A promise that fails says that the text didn't get through. */
  replyComment(text: string): unknown;
};

export function CommentItemView({item, isSubPost = false, onUpComment, replyComment, ...look}: CommentItemProps) {
  const {user, text, postTime, preUserName, upSum = 0, isUp = false} = item;
  const {authorUserId, textInputModal, commentOnLongPress, avatarComponent, onUnlock, upImage, upActiveImage} = look;
  const {theme_color} = useTheme();
  const unsent = useRef('');
  const locked = isLocked(item);

  const send = async (written: string) => {
    if (!written.trim()) return Toast.show(EMPTY);
    unsent.current = written;
    try {
      await replyComment(written);
      unsent.current = '';
    } catch {
      Toast.fail('回复没有发出');
    }
  };
  const openReply = () => {
    const replyData = {placeHolder: `回复@${user.name}`, defaultValue: unsent.current};
    (textInputModal ?? CommentReplyModal.show)({onSubmit: written => void send(written), replyData});
  };
  const like = () => (isUp ? Log.warn('您已经点过赞了') : onUpComment());

  return (
    <View style={isSubPost && styles.reply}>
      <PlainButton
        disabled={locked}
        frequencyEnable
        style={styles.row}
        onPress={openReply}
        // With a handler for it a long press is no press any more.
        onLongPress={commentOnLongPress && (() => commentOnLongPress(item, openReply))}
      >
        {avatarComponent ? (
          avatarComponent(user.headPhotoSource)
        ) : (
          <Image source={{uri: user.headPhotoSource}} style={styles.avatar} />
        )}
        <View style={styles.column}>
          <View style={styles.names}>
            <AdaptorText asWritten numberOfLines={1} style={styles.name}>
              {user.name}
            </AdaptorText>
            {user.id === authorUserId && (
              <AdaptorText style={[styles.badge, {color: theme_color, borderColor: theme_color}]}>作者</AdaptorText>
            )}
          </View>
          {locked ? (
            // Kept free for the box, which takes presses that the locked row doesn't.
            <View style={styles.boxPlace} />
          ) : (
            <AdaptorText style={styles.text}>
              {!!preUserName && (
                <>
                  回复 <AdaptorText style={[styles.text, {color: colours.faint}]}>{preUserName}</AdaptorText>：
                </>
              )}
              {text.replaceAll('<br /> ', '\n')}
            </AdaptorText>
          )}
          <AdaptorText style={styles.date}>{timestampFormatDateStr(postTime)}</AdaptorText>
        </View>
      </PlainButton>
      {locked && <UnlockBox item={item} onUnlock={onUnlock} />}
      <Press aria-label={isUp ? '已赞' : '赞'} aria-pressed={isUp} reach={7} style={styles.like} onPress={like}>
        <Icon source={isUp ? upActiveImage : upImage} style={[styles.sign, isUp && {tintColor: theme_color}]} />
        {upSum > 0 && <AdaptorText style={styles.count}>{NumberUtil.formatNumber(upSum)}</AdaptorText>}
      </Press>
    </View>
  );
}

function UnlockBox({item, onUnlock}: {item: CommentRecord; onUnlock: CommentLook['onUnlock']}) {
  const {width} = useScreen();
  return (
    <View style={[styles.box, {width: width - 125}]}>
      <Icon source={IconSource.unlock} style={{width: 45, height: 45, tintColor: colours.faint}} />
      <PlainButton
        fill="contained"
        height={40}
        text={`${((item.price ?? 0) / 10).toFixed(1)}易币解锁精品评论`}
        textStyle={{fontSize: 13, color: colours.ink}}
        style={[styles.unlock, {width: width - 185}]}
        onPress={() => onUnlock?.(item)}
      />
    </View>
  );
}

const AVATAR = 24;
const GAP = 7;

const styles = StyleSheet.create({
  reply: {marginTop: 14},
  row: {flexDirection: 'row', justifyContent: 'flex-start', alignItems: 'flex-start'},
  avatar: {width: AVATAR, height: AVATAR, borderRadius: AVATAR / 2, backgroundColor: colours.ground},
  column: {flex: 1, marginLeft: GAP, marginRight: 33, gap: 6},
  names: {flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: AVATAR},
  name: {flexShrink: 1, fontSize: 13, color: colours.faint},
  badge: {fontSize: 10, lineHeight: 14, borderWidth: 1, borderRadius: 4, paddingHorizontal: 4},
  text: {fontSize: 15, lineHeight: 22, color: colours.ink},
  date: {fontSize: 11, color: colours.faint},
  boxPlace: {height: 140},
  box: {
    position: 'absolute',
    top: AVATAR + 6,
    left: AVATAR + GAP,
    height: 140,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    borderRadius: 30,
    borderTopLeftRadius: 0,
    backgroundColor: '#F7F7F7',
  },
  unlock: {paddingHorizontal: 8, borderRadius: 20, backgroundColor: '#0000000D'},
  like: {
    position: 'absolute',
    top: 0,
    right: 0,
    minWidth: 30,
    minHeight: 30,
    alignItems: 'flex-end',
    justifyContent: 'flex-start',
  },
  sign: {width: 20, height: 20, tintColor: colours.faint},
  count: {fontSize: 11, color: colours.faint},
});
