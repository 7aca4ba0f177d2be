/*
 * Shows one topic as a page: its text on top, the floors below, and a footer for replying or,
 * while the topic has yet to be bought, for paying. TopicPage makes one TopicStore and loads it;
 * Thread then draws from that store and hands it down, so a vote, a reply or a purchase shows
 * wherever the store is read. Thread relies on the topic being there already. It loads it again
 * when news comes, and tells how long it was open once it goes away.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {View} from 'react-native';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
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
import {Hot, TopicFoot} from './TopicFoot.tsx';
import {TopicStore} from './TopicStore.ts';
import {TopicTitle} from './TopicTitle.tsx';
import {useRepliesPlace} from './useRepliesPlace.ts';
import {useReplying} from './useReplying.ts';

/** A topic with all that has been said to it. */
export function TopicPage() {
  const {topicId = 0, postId} = usePageData<'topicPage'>();
  // Made in the initializer, so later renders keep the same store and with it the loaded floors.
  const [store] = useState(() => new TopicStore(Number(topicId)));
  const [failure, explain] = useState('主题没有打开，请检查网络');
  // `show` is called as soon as a stored copy has been taken, while the promise waits for the
  // reply itself. The sought floor is fetched beside it, so it may arrive before or after the
  // topic.
  const load = (show: (store: TopicStore) => void) => {
    // Without it the topic can be read all the same.
    if (postId) void store.seek(Number(postId)).catch(() => {});
    return store
      .load(() => show(store))
      .catch(reason => {
        // It may be gone, or among people who let nobody else read.
        if (reason instanceof Refused && reason.message) explain(reason.message);
        // Thrown on, since a swallowed failure would look like a finished load without a topic.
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
  // The store sets `topic` before it calls `onStored` and before `load` resolves, so it stands by
  // the time either lets the page show.
  const topic = store.topic!;
  useNews(store);
  useReadingTime(store);
  const place = useRepliesPlace(store);
  const {answer, write} = useReplying(store, place.toReplies);
  // Kept in state so that the list gets the same function at each render. The sought floor gives
  // null here because it stands above the others, and would otherwise appear twice.
  const [row] = useState(
    () => (post: Post) => (post.id === store.sought?.id ? null : <Floor post={post} store={store} onReply={answer} />),
  );
  return (
    <Page
      title={topic.bbsName || topic.forumName || '主题'}
      name="帖子页"
      bar={
        place.isNameAway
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
            isAtReplies={place.isThere}
            onWrite={write}
            onJump={place.isThere ? place.toTopic : place.toReplies}
          />
        )
      }
    >
      <PagedRows
        ref={place.list}
        list={store.floors}
        row={row}
        scrollEventThrottle={100}
        onTouchStart={place.stopLeading}
        onScroll={({nativeEvent}) => place.onScroll(nativeEvent.contentOffset.y)}
        ListHeaderComponent={
          <>
            {/* Browsers tell of another height alone, and not when something is only pushed down. */}
            <View onLayout={({nativeEvent}) => place.beginAt(nativeEvent.layout.height)}>
              <Opening store={store} onName={place.endNameAt} />
            </View>
            <FloorsHead store={store} onReply={answer} />
          </>
        }
        ListFooterComponent={<Hot store={store} />}
        empty={<EmptyState text={emptyText(store)} />}
      />
      {place.isThere && <ChartsTab charts={topic.firstPost.contentPaipan} />}
    </Page>
  );
});

function useNews(store: TopicStore) {
  useEffect(() => {
    // Called without `onStored`, so no older copy replaces what is shown. If it fails, the topic
    // stays as it was. `store.buy` emits TOPICS_CHANGED too, so a purchase made here also ends in
    // this call.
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
}

function useReadingTime(store: TopicStore) {
  useEffect(() => {
    // The difference is in milliseconds and `tellReading` takes seconds: 12600 becomes 12.6 and is
    // sent as 13, while 800 becomes 0.8 and isn't sent.
    const opened = Date.now();
    return () => store.tellReading((Date.now() - opened) / 1000);
  }, [store]);
}

function emptyText({isNeedBuy, isNeedUnlock, topic}: TopicStore) {
  // Asked first, as a topic may be for sale and locked at once. Without replies there is nothing
  // to promise a buyer, so one of the texts below is used.
  if (isNeedBuy && topic!.totalReplies) return '购买后可以看到大家的回复';
  return isNeedUnlock ? '写下您的判断，公开前只有您自己看得到' : '还没有回复，来说第一句';
}
