/*
 * Shows one board: its topics to members, and to others what it is for and how to get in. Both
 * exported pages only read their data and hand it to BoardPage, which loads the board and chooses
 * between Home and Outside by `memberState`. BOARD_CHANGED makes it load all over again.
 * Following, unfollowing and leaving send the same request, after which the user's own boards are
 * loaded anew.
 */
import SquarePen from 'lucide-react-native/icons/square-pen';
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {linkTo} from '../../entrance/links/index.ts';
import {shareManger} from '../../ground/media/index.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {AskToo} from '../../charts/paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Faces} from '../../ground/kit/Faces.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Menu} from '../../ground/kit/Menu.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Pager} from '../../ground/kit/Pager.tsx';
import {SimpleTabBar} from '../../ground/kit/SimpleTabBar.tsx';
import {TabBar} from '../../ground/kit/TabBar.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {lazyPage} from '../../ground/shell/pages.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {writeAmongFate} from './fateKinds.tsx';
import {OwnReading} from './OwnReading.tsx';
import {ownBoards} from './ownBoards.ts';
import {BOARD_CHANGED, digestForumId, recommendForumId} from './records.ts';
import {TopicList} from './TopicList.tsx';

/**
 * Needed only in the second tab of a birth's board, so its code is imported lazily.
 */
const FateOutcomes = lazyPage(() => import('./FateOutcomes.tsx'), 'FateOutcomes');

type Board = Reply<'easyBbsAction', 'getBbsData'>['bbsData'];

/**
 * The values of `memberState` that matter here. Any other is treated as somebody outside who
 * hasn't applied.
 */
const [WAITING, MEMBER] = [1, 2];

/** A board by itself. People who aren't in a closed one read what it is for, and how to get in. */
export function BoardHomePage() {
  // The id comes by itself or within `bbs`, which must be taken out first because the default of
  // `gid` reads it. A missing `forumId` becomes NaN, which equals no part's id, and so the first
  // tab opens.
  const {bbs, gid = bbs?.gid, forumId} = usePageData<'bbsHomePage'>();
  return <BoardPage gid={Number(gid)} forumId={Number(forumId)} />;
}

/** The same, beginning with what has come true for people of one birth. */
export function SameFateMessage() {
  const {gid} = usePageData<'sameFateMessage'>();
  return <BoardPage gid={Number(gid)} forumId={digestForumId} />;
}

/**
 * Owns the loading for both pages. Home and Outside get a finished board and never fetch it
 * themselves.
 */
function BoardPage({gid, forumId}: {gid: number; forumId: number}) {
  // Serves as the key of LoadedPage. A higher count mounts it anew, which loads the board again
  // and also drops the state below, such as the chosen tab.
  const [change, count] = useState(0);
  // The listener is registered once, so it counts up from the value it is given; `change` itself
  // would stay at 0 in it. Removing it keeps a closed page from being counted up.
  useEffect(() => {
    const changed = emitter.addListener(BOARD_CHANGED, () => count(before => before + 1));
    return () => changed.remove();
  }, []);
  // A stored reply can be shown through `show` while the request runs; the returned board then
  // takes its place.
  const load = async (show: (board: Board) => void) => {
    const onStored = ({bbsData}: {bbsData: Board}) => show(bbsData);
    return (await ask('easyBbsAction', 'getBbsData', {bbsGid: gid}, {onStored})).bbsData;
  };
  return (
    <LoadedPage key={change} load={load} title="圈子">
      {board => (board.memberState === MEMBER ? <Home board={board} forumId={forumId} /> : <Outside board={board} />)}
    </LoadedPage>
  );
}

/**
 * 120 users and 45 topics give '120 人关注 · 45 个主题', and in a closed board '120 人 · 45 个主题'. With 0
 * users the first part is filtered out and the topics stand alone.
 */
const figuresOf = ({totalMessages, totalRegisteredUsers, isClosed}: Board) =>
  [totalRegisteredUsers && `${totalRegisteredUsers} 人${isClosed ? '' : '关注'}`, `${totalMessages} 个主题`]
    .filter(Boolean)
    .join(' · ');

const share = ({gid, bbsName, totalMessages}: Board) =>
  shareManger.showShareModal({
    title: `易圈 · ${bbsName}`,
    desc: `${totalMessages} 个主题，来看看大家在聊什么`,
    webpageUrl: DomainUtil.getUrl(`/?${linkTo('bbsHomePage', {gid})}`),
  });

/** The newest and the best of all, and then each part. */
const partsOf = ({isFate, forumList}: Board) => [
  {id: recommendForumId, name: '最新'},
  {id: digestForumId, name: isFate ? '应验' : '精华'},
  ...(forumList.length > 1 ? forumList.map(({forumId: id, forumName: name}) => ({id, name})) : []),
];

/**
 * Gives a member the head, the tabs with their lists, and the means to write, share or leave. The
 * board comes in as a prop, so changes to it arrive from BoardPage.
 */
function Home({board, forumId}: {board: Board; forumId: number}) {
  const {gid, bbsName, about, isClosed, isFate, bzData} = board;
  // A board with one forum has just the two common parts and gets the simple bar. One with three
  // forums has five parts and gets the TabBar.
  const parts = partsOf(board);
  // The order matters: a failed request stops before goBack(), so the user stays on the page.
  // Loading the own boards isn't waited for, and its failure changes nothing about having left.
  const leave = async () => {
    const content = isFate ? '以后可以再加入' : '再进来需要重新申请';
    if (!(await confirm({title: `退出${bbsName}？`, content, action: '退出', danger: true}))) return;
    // Follow sends this too, for both directions. Sent by somebody who is in, it is the way out.
    await ask('easyBbsAction', 'attentionBbs', {bbsGid: gid}, {busy: true});
    void ownBoards.load().catch(() => {});
    router.goBack();
    Toast.show(`已退出${bbsName}`);
  };
  // Only a closed board can be left from this menu, and only an open one can be shared. In an open
  // one the Follow button takes the place of leaving.
  const buttons = (
    <View style={styles.buttons}>
      <TitleButton
        icon={SquarePen}
        onPress={() => (isFate ? writeAmongFate(gid) : void gotoCheck('postingPage', undefined, {gid}))}
      >
        发主题
      </TitleButton>
      <Menu
        rows={[
          isClosed
            ? {text: `退出${bbsName}`, danger: true, onPress: () => void leave().catch(() => {})}
            : {text: '分享', onPress: () => share(board)},
        ]}
      />
    </View>
  );
  // findIndex gives -1 for an id that isn't among the parts, and Math.max makes it the first tab.
  // Follow reads `isAttention` only when it mounts, so its key changes with that value: otherwise
  // the button would keep the state of a stored board after the fresh one has come.
  return (
    <Page title={bbsName} scrolls={false} right={buttons}>
      <View style={styles.head}>
        <AdaptorText style={styles.about}>{[figuresOf(board), about].filter(Boolean).join('\n')}</AdaptorText>
        <Faces people={board.traceBbsUsersList} />
        {!isClosed && <Follow key={String(board.isAttention)} board={board} />}
      </View>
      <Pager
        initialPage={Math.max(
          0,
          parts.findIndex(({id}) => id === forumId),
        )}
        tabs={parts.map(({name}) => name)}
        bar={controls => (parts.length > 2 ? <TabBar {...controls} /> : <SimpleTabBar {...controls} />)}
      >
        {parts.map(({id}) =>
          isFate && id === digestForumId ? (
            <FateOutcomes key={id} gid={gid} />
          ) : (
            <TopicList
              key={id}
              gid={gid}
              forumId={id}
              head={isFate ? <OwnReading chartId={bzData?.id} /> : undefined}
            />
          ),
        )}
      </Pager>
      {!isClosed && <Ask />}
    </Page>
  );
}

/**
 * An observer of its own, so that a change in the store can redraw this alone and not the whole of
 * Home.
 */
const Ask = observer(() => !userZyDataStore.isPassExam() && <AskToo type1={-1} />);

/** New topics in a board that one follows are marked in the circle. */
function Follow({board}: {board: Board}) {
  const [isFollowed, setFollowed] = useState(board.isAttention);
  // The new state is taken from the reply and not flipped here, so the button shows what the
  // service has settled on. It is set before the own boards are loaded: if that fails, the button
  // is still right.
  const toggle = async () => {
    const asked = {bbsGid: board.gid};
    const reply = await ask('easyBbsAction', 'attentionBbs', asked, {busy: true, reason: '登录后关注版块'});
    setFollowed(reply.isAttention);
    Toast.show(reply.isAttention ? '已关注，有新主题时会在“圈子”里标出' : '已取消关注');
    await ownBoards.load();
  };
  return (
    <Button small kind={isFollowed ? 'plain' : 'soft'} onPress={() => toggle().catch(() => {})}>
      {isFollowed ? '已关注' : '关注'}
    </Button>
  );
}

/**
 * The one button has three uses: disabled while an application waits, a way to one's own circle
 * for a board of births, and otherwise the way to the application form.
 */
function Outside({board}: {board: Board}) {
  const {gid, bbsName, about, memberState, isFate} = board;
  const isWaiting = memberState === WAITING;
  // Nobody applies for a birth.
  const enter = () => (isFate ? router.push('sameLifeCircleHome') : void gotoCheck('bbsApplyPage', undefined, {gid}));
  return (
    <Page
      title={bbsName}
      footer={
        <Button disabled={isWaiting} onPress={enter}>
          {isWaiting ? '已申请，请等待审核' : isFate ? '找到我的同命圈' : '申请加入'}
        </Button>
      }
    >
      <EmptyState text={`${figuresOf(board)}\n${about}`} />
    </Page>
  );
}

const styles = StyleSheet.create({
  buttons: {flexDirection: 'row'},
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 44,
    paddingHorizontal: space.padding,
    paddingTop: 6,
    paddingBottom: 10,
    backgroundColor: colours.card,
  },
  about: {flex: 1, fontSize: type.side, lineHeight: 20, color: colours.soft},
});
