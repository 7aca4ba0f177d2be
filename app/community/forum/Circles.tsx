/*
 * Lists the boards that the user belongs to and offers those that can still be joined. All of it
 * is drawn from the ownBoards store: Circles waits for its first load, and Own then follows its
 * changes. Boards with a type above 0 are the circles of birth, and type 0 holds the others.
 * Joining runs through login, a check of the user's details, a confirmation and the request, after
 * which the store is loaded again and the rows change by themselves.
 */
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import Clock from 'lucide-react-native/icons/clock';
import MessagesSquare from 'lucide-react-native/icons/messages-square';
import Moon from 'lucide-react-native/icons/moon';
import Sun from 'lucide-react-native/icons/sun';
import Users from 'lucide-react-native/icons/users';
import {observer} from 'mobx-react-lite';
import {ScrollView, StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Disc} from '../../ground/kit/Disc.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {ask} from '../../ground/network/ask.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {loggedIn} from '../../ground/shell/loggedIn.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {checkUserInfo} from '../../people/profiles/index.ts';
import {Config} from './Config.ts';
import {type OwnBoard, ownBoards} from './ownBoards.ts';
import {BOARD_CHANGED} from './records.ts';
import {useFreshBoards} from './useFreshBoards.ts';

/** For boards of no birth, and for the year, the month, the day and the hour of one. */
const signs = [MessagesSquare, Sun, Moon, CalendarDays, Clock];
/**
 * The types 1 to 4 each stand for one circle of birth, and type 0 for the rest. The type is also
 * the index into signs, so a further type needs a sign there.
 */
const PILLARS = 4;
const open = (gid: number) => router.push('bbsHomePage', {gid});

/** Boards that one belongs to: by birth, because one has been let in, or because one follows them. */
export const Circles = () => (
  <ScrollView>
    <Loaded load={() => ownBoards.first()}>{() => <Own />}</Loaded>
  </ScrollView>
);

/**
 * The same list as a page of its own. It calls useFreshBoards itself, because Circles doesn't; in
 * the tab, CirclePage makes that call.
 */
export function CirclesPage() {
  useFreshBoards();
  return (
    <Page title="圈子" scrolls={false}>
      <Circles />
    </Page>
  );
}

const Own = observer(function Own() {
  const {boards} = ownBoards;
  const fates = boards.filter(board => board.type > 0);
  const others = boards.filter(board => board.type === 0);
  // Offers a closed board only while the user isn't in it. The default one with gid 125 drops out
  // here as soon as others holds a board whose bzExprId is 125, so it never stands in the list
  // twice.
  const closed = Config.closedBoards.filter(({gid}) => !others.some(({bzExprId}) => bzExprId === gid));
  // Without any circle of birth the Join card explains them. With one to three, a row offers to
  // come back to the others, and with all four neither is shown.
  return (
    <>
      {fates.length ? (
        <Rows>
          {fates.map(toRow)}
          {fates.length < PILLARS && (
            <Row title="回到其他同命圈" note="退出过的，可以再加入" onPress={() => void start()} />
          )}
        </Rows>
      ) : (
        <Join />
      )}
      <Rows>
        {others.map(toRow)}
        {closed.map(({gid, name, note}) => (
          <Row key={gid} icon={<Disc icon={Users} kind="gold" />} title={name} note={note} onPress={() => open(gid)} />
        ))}
      </Rows>
    </>
  );
});

/**
 * Unread numbers above 99 are cut: 120 gives "99+ 条新的" and 5 gives "5 条新的". At 0 both the value
 * and the dot are left out.
 */
const toRow = ({bzExprId, type: pillar, oldBbsName, totalRegisteredUsers, totalMessages, unreadNum}: OwnBoard) => (
  <Row
    key={bzExprId}
    icon={<Disc icon={signs[pillar]} kind="accent" />}
    title={oldBbsName}
    note={`${totalRegisteredUsers} 人 · ${totalMessages} 个主题`}
    value={unreadNum ? `${unreadNum > 99 ? '99+' : unreadNum} 条新的` : undefined}
    dot={unreadNum > 0}
    onPress={() => open(bzExprId)}
  />
);

async function join() {
  const question = {
    title: '加入同命圈？',
    content: '圈里只有与您同柱的人。您在里面的发言、您公开的占问应没应验，他们都看得到',
    action: '加入',
  };
  // A refusal ends here, before anything is sent.
  if (!(await confirm(question))) return;
  // The order counts: a failed request throws, so BOARD_CHANGED is not sent out and the boards are
  // not loaded for a joining that didn't happen.
  await ask('bzExprBbsAction', 'joinSameFate', {}, {busy: true});
  emitter.emit(BOARD_CHANGED);
  await ownBoards.load();
}

async function start() {
  // Joining starts only if loggedIn gives a true answer and checkUserInfo then calls back. A
  // failure inside join ends in the empty catch, so the rows stay as they were.
  if (await loggedIn('登录后加入同命圈')) await checkUserInfo(() => void join().catch(() => {}));
}

const Join = () => (
  <Card title="同命圈">
    <AdaptorText style={styles.text}>与您同年、同月、同日、同时出生的人，各有一个圈子。说说彼此走过的路。</AdaptorText>
    <Button kind="soft" onPress={start}>
      找到同柱的人
    </Button>
  </Card>
);

const styles = StyleSheet.create({
  text: {marginBottom: 16, fontSize: type.text, lineHeight: 24, color: colours.soft},
});
