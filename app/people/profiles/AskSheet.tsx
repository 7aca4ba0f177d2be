/*
 * Leads a user from a master's page to a question for that master. askMaster follows the master
 * where needed and then opens a sheet with three steps and a button to cast a chart. Within the
 * sheet, Status asks separately whether the master takes appointments, so the steps can be read
 * before that answer comes or without it.
 */
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {currentLogin} from '../../ground/shell/login.ts';
import {gotoCheck, gotoNamed} from '../../ground/shell/powers.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {AttentionButtonController, attentionStatus, NO_ATTENTION} from '../relations/index.ts';
import type {UserData} from './UserPageStore.ts';

/** How to get a master's answer. It begins with a follow: masters to ask are chosen among those. */
export async function askMaster(user: UserData) {
  // Somebody already followed is not followed again. A failed follow is swallowed here, so the
  // code goes on to the login check below.
  if (attentionStatus(user.id) === NO_ATTENTION)
    await AttentionButtonController.attention(user.id).catch(() => {
      // They have read why. The way to an answer holds all the same.
    });
  // The login is looked at after the follow has been tried, so the state at that moment decides.
  // Without a login no sheet opens.
  if (currentLogin.isLogged()) showSheet(<AskSheet user={user} />);
}

/**
 * The title of each step also serves as its React key, so the titles have to differ. The master's
 * name is put into the second and third texts.
 */
const steps = (name: string) => [
  ['起卦', '心里想着要问的事，摇一卦，写清前因。'],
  ['发布占问', `设好悬赏，在选择大师时点选 ${name}。`],
  ['等解读', `${name} 会收到提醒，解读后您在“消息”里就能看到。`],
];

function AskSheet({user}: {user: UserData}) {
  const overlay = useOverlay();
  const {name} = user;
  return (
    <Sheet title={`请 ${name} 解读`} choices flush={false}>
      <View style={styles.steps}>
        <Status user={user} />
        {steps(name).map(([title, text], index) => (
          <View key={title} style={styles.step}>
            <AdaptorText style={[styles.number, {color: colours.accentStrong, backgroundColor: colours.accentSoft}]}>
              {index + 1}
            </AdaptorText>
            <View style={styles.texts}>
              <AdaptorText style={styles.title}>{title}</AdaptorText>
              <AdaptorText style={styles.text}>{text}</AdaptorText>
            </View>
          </View>
        ))}
        <Button onPress={() => overlay.close(() => void gotoNamed('排盘').catch(() => {}))}>去起卦</Button>
      </View>
    </Sheet>
  );
}

/** Whether the master takes appointments at present. Who would like them to can say so, once. */
function Status({user: {id, name}}: {user: UserData}) {
  const overlay = useOverlay();
  // Undefined means that no answer has come, which covers both waiting and failure. Nothing is
  // drawn in either case.
  const [status, setStatus] = useState<Reply<'dovAroZevoint', 'getStatus'>>();
  useEffect(() => {
    // Without an answer the steps stand alone.
    ask('dovAroZevoint', 'getStatus', {userId: id}).then(setStatus, () => {});
  }, [id]);
  if (!status) return null;
  if (status.isOpenApt) return <AdaptorText style={styles.text}>{name} 正在接受预约。</AdaptorText>;
  // The status is changed after the request has succeeded. That disables the button and changes
  // its label, so a failed request leaves it ready for another try.
  const wish = async () => {
    await ask('dovAroZevoint', 'noticeUser', {paiPanId: 0, noticeUserId: id}, {busy: true});
    setStatus({...status, isNoticeUser: true});
    Toast.show('已提醒，对方开启预约后您就能点选');
  };
  // Handed to overlay.close as a callback, so that leaving the sheet and opening the list of
  // masters belong to one step.
  const others = () => void gotoCheck('masterRecommendPage').catch(() => {});
  return (
    <View style={styles.closed}>
      <AdaptorText style={styles.text}>{name} 暂时不接受预约。</AdaptorText>
      <View style={styles.ways}>
        <Button small kind="soft" disabled={status.isNoticeUser} onPress={wish}>
          {status.isNoticeUser ? '已提醒 TA' : '提醒 TA 开启'}
        </Button>
        <Button small kind="plain" onPress={() => overlay.close(others)}>
          看看其他大师
        </Button>
      </View>
    </View>
  );
}

/**
 * The number sits in a circle: a radius of 14 is half of the 28 sides, and a line height of 28
 * centres the digit vertically. Change these together.
 */
const styles = StyleSheet.create({
  closed: {gap: 10},
  ways: {flexDirection: 'row', gap: 8},
  steps: {gap: 18, paddingVertical: space.padding},
  step: {flexDirection: 'row', gap: 12},
  number: {
    width: 28,
    height: 28,
    borderRadius: 14,
    overflow: 'hidden',
    textAlign: 'center',
    fontSize: type.text,
    lineHeight: 28,
    fontWeight: '600',
  },
  texts: {flex: 1, gap: 2},
  title: {fontSize: type.body, lineHeight: 26, fontWeight: '600', color: colours.ink},
  text: {fontSize: type.text, lineHeight: 22, color: colours.soft},
});
