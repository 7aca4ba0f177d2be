/*
 * Shows the circle's home: a row of chips for the boards, the videos if they are offered, and the
 * user's own circles, with the chosen one below. The choice is an index in shownBoard, which the
 * page reads for its title buttons and Boards reads for the content, so both must count the places
 * alike. Topics reports the board and forum in view upwards through onEnter, and the page hands
 * them to the posting page. Coming back to the page counts the tasks again and freshens the topic
 * list in view.
 */
import ListChecks from 'lucide-react-native/icons/list-checks';
import MenuLines from 'lucide-react-native/icons/menu';
import Search from 'lucide-react-native/icons/search';
import SquarePen from 'lucide-react-native/icons/square-pen';
import {observer} from 'mobx-react-lite';
import {type ComponentType, useEffect, useEffectEvent, useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AskToo} from '../../charts/paipan/index.ts';
import {Chips} from '../../ground/kit/Chips.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Meanwhile} from '../../ground/kit/Meanwhile.tsx';
import {Menu} from '../../ground/kit/Menu.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Pager, type TabBarControls} from '../../ground/kit/Pager.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {TabBar} from '../../ground/kit/TabBar.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {useReturn} from '../../ground/kit/useReturn.ts';
import {useStartOver} from '../../ground/kit/useStartOver.ts';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {logEvent} from '../../ground/shell/statistics.ts';
import {colours, space} from '../../ground/skins/look.ts';
import {taskStore} from '../tasks/index.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {loadBoards} from './boards.ts';
import {Circles} from './Circles.tsx';
import {Config} from './Config.ts';
import {type Board, recommendForumId} from './records.ts';
import {ownBoards} from './ownBoards.ts';
import {circlePlaces, VIDEOS_PLACE} from './places.ts';
import {shownBoard} from './shownBoard.ts';
import {TopicList, type TopicListRef} from './TopicList.tsx';
import {useFreshBoards} from './useFreshBoards.ts';

/** The number by which the search page knows the circle. */
const TOPICS = 3;

/**
 * Undefined both when nobody has provided videos and when they are not to be shown, so callers
 * have one case to test.
 */
const shownVideos = () => (circlePlaces.use.videos?.isShown() ? circlePlaces.use.videos : undefined);

/** The tab where people talk with each other: boards, courses and their own circles. */
export const CirclePage = observer(function CirclePage() {
  // Starts empty and is filled by Topics. The videos and the own circles report nothing, so the
  // last board entered stays here while they are in view.
  const [place, enter] = useState<{gid?: number; forumId?: number}>({});
  const write = () => {
    logEvent('bbsIndexWantContributeClick', '易圈主页_我要投稿');
    void gotoCheck('postingPage', undefined, place);
  };
  // The index alone is not enough: when the videos are hidden, a board stands at VIDEOS_PLACE, and
  // the buttons must then be those for topics. Boards inserts the videos at this same index.
  const videos = shownBoard.get() === VIDEOS_PLACE ? shownVideos() : undefined;
  const {contribute} = circlePlaces.use;
  // With the videos in view the search opens in their own state, if they name one; otherwise it
  // opens with TOPICS.
  const search = () => void gotoCheck('searchPage', undefined, {searchState: videos?.searchState ?? TOPICS});
  const buttons = (
    <View style={styles.buttons}>
      <TitleButton icon={Search} onPress={search}>
        {videos ? `搜索${videos.name}` : '搜索主题'}
      </TitleButton>
      {!videos && (
        <TitleButton icon={SquarePen} onPress={write}>
          发主题
        </TitleButton>
      )}
      {videos && contribute && (
        <TitleButton icon={SquarePen} onPress={contribute.onPress}>
          {contribute.name}
        </TitleButton>
      )}
    </View>
  );
  useFreshBoards();
  // Runs once per mount. The count after a later return comes from useReturn below, so the dot on
  // the task button is renewed without logging another visit.
  useEffect(() => {
    logEvent('zyCircleHome', '易圈首页点击');
    void taskStore.count();
  }, []);
  useReturn(() => void taskStore.count());
  const tasks = Config.task.isShowUserTaskTab && (
    <TitleButton icon={ListChecks} dot={taskStore.waiting > 0} onPress={() => void gotoCheck('taskIndex')}>
      任务中心
    </TitleButton>
  );
  return (
    <Page title="易圈" name="易圈主页" scrolls={false} bar={{left: tasks}} right={buttons}>
      <Loaded load={loadBoards} waiting={<Coming />} failure="易圈没有打开，请检查网络">
        {boards => <Boards boards={boards} onEnter={enter} />}
      </Loaded>
    </Page>
  );
});

/** The rows stand where they will: below the boards and their parts. */
const Coming = () => (
  <>
    <View style={styles.bars} />
    <WaitingRows />
  </>
);

type Enter = (place: {gid: number; forumId?: number}) => void;

/** Masters begin with the lectures, everybody else with the talk. */
function inOrder(boards: readonly Board[]) {
  if (userZyDataStore.isPassExam()) return boards;
  // Gives 1 for the news board and 0 for the rest, so that the subtraction below puts it first.
  const isTalk = ({gid}: Board) => Number(gid === Config.simpleBbsTab.news.gid);
  // The sort is stable and makes a new array, so the loaded boards stay untouched and the rest
  // keep their order. With the default settings, gids 106, 108, 231914131 become 108, 106,
  // 231914131.
  return boards.toSorted((one, other) => isTalk(other) - isTalk(one));
}

const Boards = observer(function Boards({boards: all, onEnter}: {boards: readonly Board[]; onEnter: Enter}) {
  const boards = inOrder(all);
  const videos = shownVideos();
  // An entry has either a board, drawn by Topics, or a page of its own. The chips use the index in
  // this array, so everything has to be inserted before the choice is read.
  const places: {name: string; board?: Board; page?: ComponentType}[] = boards.map(board => ({
    name: board.name,
    board,
  }));
  if (videos) places.splice(VIDEOS_PLACE, 0, {name: videos.name, page: videos.Page});
  // The last place holds the boards that only some people are in.
  places.push({name: '圈子', page: Circles});
  // The index lives outside this component and can outlast a place. If 4 was chosen among five
  // places and the videos vanish, min(4, 3) shows the last place instead of reading past the end.
  // The stored index itself is not changed.
  const chosen = Math.min(shownBoard.get(), places.length - 1);
  const {board, page: Place} = places[chosen];
  return (
    <>
      <View style={{backgroundColor: colours.card}}>
        <Chips
          oneLine
          label="版块"
          names={places.map(({name}) => name)}
          news={places.map((_, at) => at === places.length - 1 && ownBoards.unreadNum > 0)}
          chosen={chosen}
          onChoose={shownBoard.set}
        />
      </View>
      {board && <Topics key={board.gid} board={board} onEnter={onEnter} />}
      {Place && (
        <Meanwhile fallback={<WaitingRows />}>
          <Place />
        </Meanwhile>
      )}
      {board && !userZyDataStore.isPassExam() && <AskToo type1={-1} />}
    </>
  );
});

/**
 * Boards gives this a key by gid, so another board mounts it anew, and the handles and the shown
 * index below never mix two boards.
 */
function Topics({board: {gid, forums}, onEnter}: {board: Board; onEnter: Enter}) {
  // Lets the effect call the latest onEnter without depending on it; a new function from the
  // parent doesn't report the board again.
  const enter = useEffectEvent(onEnter);
  // Reports the board as soon as it is shown, before any change of tab. Without a forumId it also
  // replaces the forum of the board that was left.
  useEffect(() => enter({gid}), [gid]);
  // Handles of the lists by tab index. React sets an entry to null when its list goes away, hence
  // the optional calls.
  const lists = useRef<(TopicListRef | null)[]>([]);
  // A ref and not state, because only the callbacks below read it, and a change of tab needs no
  // render from here.
  const shown = useRef(0);
  useStartOver(() => lists.current[shown.current]?.startOver());
  useReturn(() => lists.current[shown.current]?.freshen());
  return (
    <Pager
      tabs={forums.map(({name}) => name)}
      bar={controls => forums.length > 1 && <TabBar {...controls} right={<AllForums {...controls} gid={gid} />} />}
      onChangeTab={index => {
        // The recommended forum is passed on as undefined, so the posting page gets the board
        // without a chosen forum. Any other id goes through as it is.
        const {id} = forums[index];
        onEnter({gid, forumId: id === recommendForumId ? undefined : id});
        shown.current = index;
        lists.current[index]?.freshen(true);
      }}
    >
      {forums.map(({id}, index) => (
        <TopicList key={id} ref={list => void (lists.current[index] = list)} gid={gid} forumId={id} />
      ))}
    </Pager>
  );
}

/** A menu of all forums, for those that have no room in the bar. */
const AllForums = ({tabs, goToPage, gid}: TabBarControls & {gid: number}) => (
  <Menu
    label="全部分类"
    rows={[
      ...tabs.map((text, index) => ({text, onPress: () => goToPage(index)})),
      // Leads to the page where one follows the board, and finds its best.
      {text: '精华和关注', onPress: () => void gotoCheck('bbsHomePage', undefined, {gid})},
    ]}
  >
    <Sign icon={MenuLines} size={20} color={colours.soft} />
  </Menu>
);

const styles = StyleSheet.create({
  buttons: {flexDirection: 'row'},
  bars: {height: space.row + space.touch + 1, backgroundColor: colours.card},
});
