import SquarePen from 'lucide-react-native/icons/square-pen';
import {useEffect, useState} from 'react';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Pager} from '../../ground/kit/Pager.tsx';
import {SimpleTabBar} from '../../ground/kit/SimpleTabBar.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {BOARD_CHANGED, digestForumId, recommendForumId} from './records.ts';
import {TopicList} from './TopicList.tsx';

type Board = Reply<'easyBbsAction', 'getBbsData'>['bbsData'];

const [WAITING, MEMBER] = [1, 2];

/** A board by itself. Who isn't in a closed one reads what it is for, and how to get in. */
export function BoardHomePage() {
  const {gid} = usePageData<'bbsHomePage'>();
  const [change, count] = useState(0);
  useEffect(() => {
    const changed = emitter.addListener(BOARD_CHANGED, () => count(before => before + 1));
    return () => changed.remove();
  }, []);
  const load = async () => (await ask('easyBbsAction', 'getBbsData', {bbsGid: Number(gid)})).bbsData;
  return (
    <LoadedPage key={change} load={load} title="圈子">
      {board => (board.memberState === MEMBER ? <Home board={board} /> : <Outside board={board} />)}
    </LoadedPage>
  );
}

const figuresOf = ({totalMessages, totalRegisteredUsers, isClosed}: Board) =>
  [isClosed ? `${totalRegisteredUsers} 人` : undefined, `${totalMessages} 个主题`].filter(Boolean).join(' · ');

function Home({board}: {board: Board}) {
  const {gid, bbsName, about} = board;
  const write = (
    <TitleButton icon={SquarePen} onPress={() => void gotoCheck('postingPage', undefined, {gid})}>
      发主题
    </TitleButton>
  );
  return (
    <Page title={bbsName} scrolls={false} right={write}>
      <AdaptorText style={styles.about}>{[figuresOf(board), about].filter(Boolean).join('\n')}</AdaptorText>
      <Pager tabs={['最新', '精华']} bar={controls => <SimpleTabBar {...controls} />}>
        <TopicList gid={gid} forumId={recommendForumId} />
        <TopicList gid={gid} forumId={digestForumId} />
      </Pager>
    </Page>
  );
}

function Outside({board}: {board: Board}) {
  const {gid, bbsName, about, memberState} = board;
  const isWaiting = memberState === WAITING;
  return (
    <Page
      title={bbsName}
      footer={
        <Button disabled={isWaiting} onPress={() => void gotoCheck('bbsApplyPage', undefined, {gid, name: bbsName})}>
          {isWaiting ? '已申请，请等待审核' : '申请加入'}
        </Button>
      }
    >
      <EmptyState text={`${figuresOf(board)}\n${about}`} />
    </Page>
  );
}

const styles = StyleSheet.create({
  about: {
    paddingHorizontal: space.padding,
    paddingBottom: 10,
    fontSize: type.side,
    lineHeight: 20,
    color: colours.soft,
    backgroundColor: colours.card,
  },
});
