import CalendarDays from 'lucide-react-native/icons/calendar-days';
import Clock from 'lucide-react-native/icons/clock';
import Moon from 'lucide-react-native/icons/moon';
import Sun from 'lucide-react-native/icons/sun';
import Users from 'lucide-react-native/icons/users';
import {NavigationContext} from '@react-navigation/native';
import {observer} from 'mobx-react-lite';
import {useContext, useEffect, useState} from 'react';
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
import type {Reply} from '../../ground/network/contract.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {loggedIn} from '../../ground/shell/loggedIn.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {checkUserInfo} from '../../people/profiles/index.ts';
import {Config} from './Config.ts';

type Fates = Reply<'bzExprBbsAction', 'getBbsListByUserId'>['bbsList'];

/** For the year, the month, the day and the hour. */
const signs = [Sun, Moon, CalendarDays, Clock];
const open = (gid: number) => router.push('bbsHomePage', {gid});

const load = async () =>
  currentLogin.isLogged() ? (await ask('bzExprBbsAction', 'getBbsListByUserId')).bbsList : ([] as Fates);

/** Boards that one belongs to: by birth, or because one has been let in. */
export function Circles() {
  return (
    <ScrollView>
      <Loaded load={load}>{fates => <Own first={fates} />}</Loaded>
      <Rows>
        {Config.closedBoards.map(({gid, name, note}) => (
          <Row key={gid} icon={<Disc icon={Users} kind="gold" />} title={name} note={note} onPress={() => open(gid)} />
        ))}
      </Rows>
    </ScrollView>
  );
}

export const CirclesPage = () => (
  <Page title="圈子" scrolls={false}>
    <Circles />
  </Page>
);

/** There may be other news whenever it is come back to, and another user after a login. */
function Own({first}: {first: Fates}) {
  const navigation = useContext(NavigationContext);
  const [fates, show] = useState(first);
  const refresh = () => void load().then(show, () => {});
  useEffect(() => {
    const login = emitter.addListener(ListenerManager.NAME.login, refresh);
    const forget = navigation?.addListener('focus', refresh);
    return () => {
      login.remove();
      forget?.();
    };
  }, [navigation]);
  return fates.length ? <Fates fates={fates} /> : <Join onJoined={refresh} />;
}

const Fates = ({fates}: {fates: Fates}) => (
  <Rows>
    {fates.map(({bzExprId, type: pillar, oldBbsName, totalRegisteredUsers, totalMessages, unreadNum}) => (
      <Row
        key={bzExprId}
        icon={<Disc icon={signs[pillar - 1]} kind="accent" />}
        title={oldBbsName}
        note={`${totalRegisteredUsers} 人 · ${totalMessages} 个主题`}
        dot={unreadNum > 0}
        onPress={() => open(bzExprId)}
      />
    ))}
  </Rows>
);

const Join = observer(function Join({onJoined}: {onJoined(): void}) {
  const join = async () => {
    const question = {
      title: '加入同命圈？',
      content: '圈里只有与您同柱的人。您在里面发言，他们就知道您也是',
      action: '加入',
    };
    if (!(await confirm(question))) return;
    await ask('bzExprBbsAction', 'joinSameFate', {}, {busy: true});
    onJoined();
  };
  const start = async () => {
    if (await loggedIn('登录后加入同命圈')) await checkUserInfo(() => void join().catch(() => {}));
  };
  return (
    <Card title="同命圈">
      <AdaptorText style={styles.text}>
        与您同年、同月、同日、同时出生的人，各有一个圈子。说说彼此走过的路。
      </AdaptorText>
      <Button kind="soft" onPress={start}>
        找到同柱的人
      </Button>
    </Card>
  );
});

const styles = StyleSheet.create({
  text: {marginBottom: 16, fontSize: type.text, lineHeight: 24, color: colours.soft},
});
