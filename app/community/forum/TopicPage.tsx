import {observer} from 'mobx-react-lite';
import {useEffect, useEffectEvent, useRef, useState} from 'react';
import {type FlatList, View} from 'react-native';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {keepDraft} from '../../ground/kit/keepDraft.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {Refused} from '../../ground/network/ask.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {router} from '../../ground/shell/router.ts';
import {ChartsTab} from './ChartsTab.tsx';
import {Floor} from './Floor.tsx';
import {FloorsHead} from './FloorsHead.tsx';
import {Opening} from './Opening.tsx';
import {BuyButton} from './PostContent.tsx';
import {PostMenu} from './PostMenu.tsx';
import {type Post, TOPICS_CHANGED} from './records.ts';
import {writeReply} from './ReplySheet.tsx';
import {Terms} from './Terms.ts';
import {Hot, TopicFoot} from './TopicFoot.tsx';
import {TopicStore} from './TopicStore.ts';
import {TopicTitle} from './TopicTitle.tsx';

const FAR = 4000;

/** A topic with all that has been said to it. */
export function TopicPage() {
  const {topicId = 0, postId} = usePageData<'topicPage'>();
  const [store] = useState(() => new TopicStore(Number(topicId)));
  const [failure, explain] = useState('主题没有打开，请检查网络');
  const load = (show: (store: TopicStore) => void) => {
    // Without it the topic can be read all the same.
    if (postId) void store.seek(Number(postId)).catch(() => {});
    return store
      .load(() => show(store))
      .catch(reason => {
        // It may be gone, or among people who let nobody else read.
        if (reason instanceof Refused && reason.message) explain(reason.message);
        throw reason;
      });
  };
  return (
    <LoadedPage load={load} failure={failure} title="主题">
      {() => <Thread store={store} />}
    </LoadedPage>
  );
}

const Thread = observer(function Thread({store}: {store: TopicStore}) {
  const topic = store.topic!;
  useEffect(() => {
    const load = () => void store.load().catch(() => {});
    const heard = [
      emitter.addListener(TOPICS_CHANGED, load),
      // Its writer, or somebody who has replied, is told of an answer.
      emitter.addListener(
        ListenerManager.NAME.socketNews,
        ({pageName, topicId}: {pageName?: string; topicId?: number}) => {
          if (pageName === 'topic' && topicId === store.topicId) load();
        },
      ),
    ];
    return () => heard.forEach(each => each.remove());
  }, [store]);
  useEffect(() => {
    const opened = Date.now();
    return () => store.tellReading((Date.now() - opened) / 1000);
  }, [store]);

  const list = useRef<FlatList<Post>>(null);
  const repliesAt = useRef(0);
  const nameEnds = useRef(0);
  const [isAtReplies, arrive] = useState(false);
  const [isNameAway, leaveName] = useState(false);
  const offset = useRef(0);
  /** Long jumps aren't animated: the list can't draw hundreds of replies that fast. */
  const scrollTo = (to: number) =>
    list.current?.scrollToOffset({offset: to, animated: Math.abs(to - offset.current) < FAR});
  const {sought} = store;
  const isLed = useRef(true);
  /** A user who comes for a reply begins with it, and not with the topic that they know. */
  const lead = () => {
    if (sought && isLed.current) list.current?.scrollToOffset({offset: repliesAt.current, animated: false});
  };
  const leadOn = useEffectEvent(lead);
  useEffect(() => leadOn(), [sought]);
  useEffect(() => {
    // Pictures and charts above it load bit by bit. After this time the reader may scroll freely again.
    const timer = setTimeout(() => (isLed.current = false), 3000);
    return () => clearTimeout(timer);
  }, []);

  // A writer who hides keeps hiding until they say otherwise, also when a text didn't get through and is sent again.
  // The words wait for them when they have left, and so does this.
  const [terms] = useState(() => {
    const chosen = new Terms(Boolean(topic.firstPost.isOwn && topic.firstPost.isAnonymous));
    keepDraft('topicReplyTerms', topic.topicId, {read: () => chosen.chosen, restore: kept => chosen.restore(kept)});
    return chosen;
  });
  const answer = (floor: Post, to = floor) =>
    writeReply({
      placeholder: `回复 ${to.user.name}`,
      draft: ['topicAnswer', to.id],
      terms: floor.isOwn ? undefined : terms,
      async onSend(text) {
        const {isAnonymous} = terms;
        if (!(await store.write({text, floor, to, isAnonymous}).catch(() => undefined))) return false;
        Toast.show('已发布');
        return true;
      },
    });
  const write = () => {
    if (!store.mayWriteFloor) return Toast.show('您已查看他人评论，无法参与论断');
    writeReply({
      placeholder: '说说您的看法',
      draft: ['topicReply', topic.topicId],
      terms,
      maySell: true,
      async onSend(text, paid) {
        const {isAnonymous, price} = terms;
        if (!(await store.write({text, isAnonymous, price, paid}).catch(() => undefined))) return false;
        terms.setPrice(0);
        Toast.show('已发布');
        scrollTo(repliesAt.current);
        return true;
      },
    });
  };
  const [row] = useState(
    () => (post: Post) => (post.id === store.sought?.id ? null : <Floor post={post} store={store} onReply={answer} />),
  );
  return (
    <Page
      title={topic.bbsName || topic.forumName || '主题'}
      name="帖子页"
      bar={
        isNameAway
          ? {middle: <TopicTitle user={topic.firstPost.user} />, hasEdge: true}
          : {titleClickFunc: () => router.push('bbsHomePage', {gid: topic.gid, forumId: topic.forumId}), leads: true}
      }
      scrolls={false}
      right={<PostMenu post={topic.firstPost} onBlocked={() => router.goBack()} />}
      footer={
        store.isNeedBuy ? (
          <BuyButton price={topic.price} onBuy={again => store.buy(topic.firstPost, again).catch(() => {})} />
        ) : (
          <TopicFoot
            store={store}
            isAtReplies={isAtReplies}
            onWrite={write}
            onJump={() => scrollTo(isAtReplies ? 0 : repliesAt.current)}
          />
        )
      }
    >
      <PagedRows
        ref={list}
        list={store.floors}
        row={row}
        scrollEventThrottle={100}
        onTouchStart={() => (isLed.current = false)}
        onScroll={({nativeEvent: {contentOffset}}) => {
          offset.current = contentOffset.y;
          arrive(contentOffset.y >= repliesAt.current - 1);
          leaveName(contentOffset.y > nameEnds.current);
        }}
        ListHeaderComponent={
          <>
            {/* Browsers tell of another height alone, and not when something is only pushed down. */}
            <View
              onLayout={({nativeEvent}) => {
                repliesAt.current = nativeEvent.layout.height;
                lead();
              }}
            >
              <Opening store={store} onName={end => (nameEnds.current = end)} />
            </View>
            <FloorsHead store={store} onReply={answer} />
          </>
        }
        ListFooterComponent={<Hot store={store} />}
        empty={<EmptyState text={emptyText(store)} />}
      />
      {isAtReplies && <ChartsTab charts={topic.firstPost.contentPaipan} />}
    </Page>
  );
});

function emptyText({isNeedBuy, isNeedUnlock, topic}: TopicStore) {
  if (isNeedBuy && topic!.totalReplies) return '购买后可以看到大家的回复';
  return isNeedUnlock ? '写下您的判断，公开前只有您自己看得到' : '还没有回复，来说第一句';
}
