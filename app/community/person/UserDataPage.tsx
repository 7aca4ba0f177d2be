/*
 * Shows one person's page: who they are on top, and below that one of several paged lists chosen
 * by tabs. UserDataPage reads the id, Person makes a store for it and loads it, and Known draws
 * the page once the store has a user. Follow, update and login events load the store again, and
 * listsOf derives the tabs from it, so their number and order can change while the page is open.
 * The functions further down carry out what a visitor can do: reward, consult, report and block.
 */
import Gift from 'lucide-react-native/icons/gift';
import {observer} from 'mobx-react-lite';
import {type ReactElement, useEffect, useRef, useState} from 'react';
import {Animated, type FlatList, type HostInstance, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Buttons} from '../../ground/kit/Buttons.tsx';
import {Menu} from '../../ground/kit/Menu.tsx';
import {yuanText} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import type {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {SimpleTabBar} from '../../ground/kit/SimpleTabBar.tsx';
import {FailedState} from '../../ground/kit/States.tsx';
import {Tile} from '../../ground/kit/Tile.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {loggedIn} from '../../ground/shell/loggedIn.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {logEvent} from '../../ground/shell/statistics.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {getNumText} from '../../charts/paipan/index.ts';
import {pointUser} from '../consultations/index.ts';
import {type Said, SaidCard, type Topic, TopicCard} from '../forum/index.ts';
import {reward} from '../../money/rewards/index.ts';
import {insertVisitRecord, RecommendedGoods, VisitType} from '../../money/shop/index.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {BlackList} from '../../people/relations/index.ts';
import {levelText} from '../../ground/kit/person/Avatar.tsx';
import {ReplyRow} from './ReplyRow.tsx';
import {GoodAt, Thanked, UserHead} from './UserHead.tsx';
import {sharePage} from './sharePage.tsx';
import {type UserData, type UserReply, UserPageStore} from './UserPageStore.ts';
import {Meanwhile} from '../../ground/kit/Meanwhile.tsx';

/** How far the head has to go for the name to be out of sight. The title says it then. */
const NAME_BELOW = 60;

/**
 * What one tab needs. Rows are typed any because the lists hold answers, topics and posts side by
 * side, so the compiler won't notice a list that is paired with the wrong row function.
 */
type Shown = {
  name: string;
  list: PagedList<any>;
  row(row: any): ReactElement;
  /** Its rows stand in one card; others are cards themselves. */
  isRows?: boolean;
  none: string;
};

const reply = (row: UserReply) => <ReplyRow reply={row} />;
// Their code comes with the first of them.
const topic = (row: Topic) => (
  <Meanwhile>
    <TopicCard topic={row} />
  </Meanwhile>
);
const said = (row: Said) => (
  <Meanwhile>
    <SaidCard post={row} />
  </Meanwhile>
);

/** The lists on somebody's page. Masters also show what they have found worth keeping. */
function listsOf({user, isMaster, circle, replies, topics, said: words, kept}: UserPageStore): Shown[] {
  // A count of 0 and a missing circle both give the bare name, so no tab ever announces a zero.
  const counted = (name: string, count = 0) => (count ? `${name} ${getNumText(count)}` : name);
  const answers = {name: '解读', list: replies, row: reply, isRows: true, none: '还没有可以看的解读'};
  const lists = [
    {name: counted('主题', circle?.publishCount), list: topics, row: topic, none: '还没有在易圈写过主题'},
    {name: counted('评论', circle?.recommendCount), list: words, row: said, none: '还没有在易圈说过话'},
  ];
  // Nobody should come upon an empty list first.
  if (circle?.recommendCount && !circle.publishCount) lists.reverse();
  // Index 1 lies between the two circle lists, whichever of them stands first after the reversal.
  // With the answers in front, a master can thus have four tabs.
  if (isMaster && circle?.bookmarkCount)
    lists.splice(1, 0, {name: counted('收藏', circle.bookmarkCount), list: kept, row: topic, none: '还没有收藏主题'});
  // People who only ask are known by what they say in the circle.
  return isMaster || user?.repPanNum ? [answers, ...lists] : [...lists, answers];
}

/** Somebody's page. A master's also says what they are good at, and how to ask them. */
export function UserDataPage() {
  // Turns an id that comes as text into a number, because isOwnPage compares it with ===.
  const userId = Number(usePageData<'UserDataPage'>().userId);
  // A link may put another person in the place of the one who is shown.
  return <Person key={userId} userId={userId} />;
}

/** The number by which the service knows that somebody is thanked for themselves. */
const PERSON = 11;

const Person = observer(function Person({userId}: {userId: number}) {
  // Made once for each mount. A new userId alone would leave the old store in place, which is why
  // UserDataPage uses the id as key.
  const [page] = useState(() => new UserPageStore(userId));
  useEffect(() => {
    void page.load();
    // Their fans are counted anew after a follow, wherever it was pressed. After a login the page may turn out to be the user's
    // own.
    const {attention, userDataUpdated, login} = ListenerManager.NAME;
    const events = [attention, userDataUpdated, login];
    const listeners = events.map(name => emitter.addListener(name, () => void page.load()));
    // Without this, a page that has been left would go on loading at each follow or login.
    return () => listeners.forEach(listener => listener.remove());
  }, [page]);
  const {user, failure, isMaster} = page;
  // Runs once isMaster is true, so visits to other people aren't recorded. Later loads change
  // neither dependency while the person stays a master, and so add no further visit.
  useEffect(() => {
    if (isMaster) insertVisitRecord(userId, VisitType.HOM_PAGE);
  }, [isMaster, userId]);
  // Stands before the failure: as long as the store has a user, a later load that fails doesn't
  // replace the page with an error.
  if (user) return <Known page={page} user={user} />;
  return (
    <Page title={titleOf(page)}>
      {failure ? <FailedState text={failure} onPress={() => page.load()} /> : <WaitingRows count={4} />}
    </Page>
  );
});

/**
 * Worked out at each drawing instead of being kept, since a login can change the answer while the
 * page is open.
 */
const isOwnPage = ({userId}: UserPageStore) => userId === currentLogin.userId();
const titleOf = (page: UserPageStore) => (isOwnPage(page) ? '我的主页' : page.isMaster ? '大师主页' : '个人主页');

const Known = observer(function Known({page, user}: {page: UserPageStore; user: UserData}) {
  const [tab, setTab] = useState(0);
  const [place] = useState(() => new Animated.Value(0));
  const [isNamePassed, passName] = useState(false);
  /** A reader who has read on can still change to another list. */
  const [areTabsPassed, passTabs] = useState(false);
  // The height of the head above the tabs, set by onLayout. Infinity until then keeps the fixed
  // tabs from showing before anything has been measured.
  const above = useRef(Infinity);
  const rows = useRef<FlatList>(null);
  const about = useRef<HostInstance>(null);
  // Set through sharePage. While it is true, the head and the strengths are drawn with isOwn false
  // and the recommended goods are left out.
  const [isPictured, picture] = useState(false);
  const choose = (index: number) => {
    setTab(index);
    place.setValue(index);
    // With the tabs fixed, the new list should begin at its first row, so the offset goes back to
    // where the head ends. A reader who still sees the head isn't moved.
    if (areTabsPassed) rows.current?.scrollToOffset({offset: above.current, animated: false});
  };
  const {isMaster} = page;
  const isOwn = isOwnPage(page);
  const share = () => void sharePage(user, about.current, picture);
  const lists = listsOf(page);
  // A load can leave fewer lists than before. If tab 3 was chosen and only three lists remain, the
  // first one is shown.
  const shown = lists[tab] ?? lists[0];
  // The same element stands in the list header and, after that has scrolled away, in the fixed
  // layer. Both share one scrollValue and one choose, so they agree on the active tab.
  const tabs = (
    <SimpleTabBar tabs={lists.map(({name}) => name)} activeTab={tab} goToPage={choose} scrollValue={place} />
  );
  return (
    <Page
      title={isNamePassed ? user.name : titleOf(page)}
      name={isMaster ? '大师个人主页' : '用户资料'}
      scrolls={false}
      right={
        isOwn ? (
          <>
            <TitleButton onPress={() => void gotoCheck('personalDataPage')}>编辑</TitleButton>
            {isMaster && <Menu rows={[{text: SHARE, onPress: share}]} />}
          </>
        ) : (
          !user.invalid && <More user={user} onShare={isMaster ? share : undefined} />
        )
      }
      footer={!isOwn && isMaster && <MasterActs user={user} onGiven={() => page.load()} />}
    >
      <PagedRows
        ref={rows}
        card={shown.isRows}
        list={shown.list}
        row={shown.row}
        onRefresh={() => page.refresh(shown.list)}
        waiting={<WaitingRows count={3} />}
        empty={<AdaptorText style={styles.none}>{shown.none}</AdaptorText>}
        scrollEventThrottle={50}
        onScroll={({nativeEvent}) => {
          const {y} = nativeEvent.contentOffset;
          // With a head 420 high, the title becomes the name above offset 60 and the fixed tabs
          // appear above 420. Both states are booleans, so scrolling between these points sets the
          // same values again and changes nothing on the screen.
          passName(y > NAME_BELOW);
          passTabs(y > above.current);
        }}
        ListHeaderComponent={
          <>
            <View
              ref={about as never}
              collapsable={false}
              style={styles.about}
              onLayout={({nativeEvent}) => void (above.current = nativeEvent.layout.height)}
            >
              <UserHead user={user} isOwn={isOwn && !isPictured} />
              <GoodAt user={user} isOwn={isOwn && !isPictured} />
              <Thanked user={user} />
              {isMaster && !isPictured && <RecommendedGoods userId={user.id} isOwn={isOwn} />}
            </View>
            {tabs}
          </>
        }
      />
      {areTabsPassed && <View style={styles.passed}>{tabs}</View>}
    </Page>
  );
});

/**
 * Stands below a master's page for visitors. Closed orders change only the note, and the button
 * still leads to consult; a level that is 0 or missing leads to the list of masters instead. After
 * a reward, onGiven loads the page again.
 */
const MasterActs = ({user, onGiven}: {user: UserData; onGiven(): unknown}) => (
  <Buttons>
    <Tile icon={Gift} label="打赏" onPress={() => thank(user, onGiven)} />
    {user.userLevel.masterLevel?.level ? (
      <Button
        note={user.userAppoint.isOpenApt ? `${yuanText(user.userAppoint.money)} 起` : '现在没有接单'}
        onPress={() => consult(user)}
      >
        请 TA 解读
      </Button>
    ) : (
      // Beginners take no orders.
      <Button onPress={() => void gotoCheck('masterRecommendPage')}>看看可预约的大师</Button>
    )}
  </Buttons>
);

const masterOf = ({id, name, avatar, userLevel}: UserData) => ({
  id,
  name,
  headPhotoSource: avatar,
  note: levelText(userLevel.masterLevel),
});

async function consult(user: UserData) {
  // The login comes first because the blacklist belongs to the user who is logged in. The event is
  // logged after both checks, so attempts that stop here aren't counted.
  if (!(await loggedIn('登录后请大师解读'))) return;
  if (userZyDataStore.isBlack(user.id)) return Toast.show('您已拉黑对方，请先移出黑名单');
  logEvent('homeAppointUser', '个人主页咨询');
  await pointUser(masterOf(user));
}

async function thank({id, name}: UserData, onGiven: () => unknown) {
  if (!(await loggedIn('登录后打赏大师'))) return;
  // Here rewardReplyId carries the person's id, not that of an answer, and PERSON tells the
  // service so. No chart is involved, hence paiPanId 0.
  await reward({rewardType: PERSON, rewardReplyId: id, paiPanId: 0}, {id, nickName: name}, () => {
    Toast.show('谢谢您的心意');
    void onGiven();
  });
}

/**
 * Known uses this although it stands further up. That works because its body runs only when it is
 * drawn, after the whole module has been evaluated.
 */
const SHARE = '分享主页';

/**
 * Observes the blacklist, so the last entry changes between blocking and unblocking without a new
 * load of the page.
 */
const More = observer(({user: {id, name}, onShare}: {user: UserData; onShare?(): void}) => {
  const isBlack = userZyDataStore.isBlack(id);
  // The report is about a person and not about something they wrote: chart and answer are 0, and
  // beReportedUser names who is meant.
  const report = () =>
    void gotoCheck('accusation', undefined, {
      content: `举报用户：${name}`,
      paipanId: 0,
      replyId: 0,
      replyType: 11,
      beReportedUser: {id, name},
    });
  return (
    <Menu
      rows={[
        ...(onShare ? [{text: SHARE, onPress: onShare}] : []),
        {text: '举报', onPress: report},
        {text: isBlack ? '移出黑名单' : '拉黑', danger: !isBlack, onPress: () => void BlackList.toggle(id, name)},
      ]}
    />
  );
});

/**
 * The passed layer lies over the list instead of pushing it down, so the rows don't jump when the
 * tabs become fixed.
 */
const styles = StyleSheet.create({
  about: {paddingBottom: space.margin},
  passed: {position: 'absolute', top: 0, left: 0, right: 0},
  none: {padding: 32, textAlign: 'center', fontSize: type.text, color: colours.soft},
});
