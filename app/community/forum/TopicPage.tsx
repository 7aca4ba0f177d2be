import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {useDraft} from '../../ground/kit/useDraft.ts';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {WritingSheet} from '../../ground/kit/WritingSheet.tsx';
import {Refused} from '../../ground/network/ask.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {router} from '../../ground/shell/router.ts';
import {Floor} from './Floor.tsx';
import {Opening} from './Opening.tsx';
import {PostMenu} from './PostMenu.tsx';
import {type Post, TOPICS_CHANGED} from './records.ts';
import {Hot, TopicFoot} from './TopicFoot.tsx';
import {TopicStore} from './TopicStore.ts';

const MOST = 5000;

/** A topic with all that has been said to it. */
export function TopicPage() {
  const {topicId = 0, postId} = usePageData<'topicPage'>();
  const [store] = useState(() => new TopicStore(Number(topicId)));
  const [failure, explain] = useState('主题没有打开，请检查网络');
  const load = () => {
    // Without it the topic can be read all the same.
    if (postId) void store.seek(Number(postId)).catch(() => {});
    return store.load().catch(reason => {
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
  const [draft, keep, sent] = useDraft('topic', topic.topicId);
  useEffect(() => {
    const changed = emitter.addListener(TOPICS_CHANGED, () => void store.load().catch(() => {}));
    return () => changed.remove();
  }, [store]);
  useEffect(() => {
    const opened = Date.now();
    return () => store.tellReading((Date.now() - opened) / 1000);
  }, [store]);

  const write = (floor?: Post, to?: Post, begun = floor ? '' : draft) => {
    if (!floor && !store.mayWriteFloor) return Toast.show('您已查看他人评论，无法参与论断');
    const name = (to ?? floor)?.user.name;
    WritingSheet.show({
      placeholder: name ? `回复 ${name}` : '说说您的看法',
      maxLength: MOST,
      defaultValue: begun,
      onChangeText: floor ? undefined : keep,
      option: '匿名',
      onSend: async (text, isAnonymous) => {
        const post = await store.write({text, floor, to, isAnonymous}).catch(() => undefined);
        // What belongs to a floor has no draft.
        if (!post) return floor && write(floor, to, text);
        if (!floor) sent();
        Toast.show('已发布');
      },
    });
  };
  const [row] = useState(() => (post: Post, index: number) => {
    if (post.id === store.sought?.post.id) return null;
    return <Floor post={post} place={index + 1} store={store} onReply={write} />;
  });
  return (
    <Page
      title={topic.forumName || '主题'}
      name="帖子页"
      bar={{titleClickFunc: () => router.push('bbsHomePage', {gid: topic.gid})}}
      scrolls={false}
      right={<PostMenu post={topic.firstPost} onBlocked={() => router.goBack()} />}
      footer={<TopicFoot store={store} onWrite={() => write()} />}
    >
      <PagedRows
        list={store.floors}
        row={row}
        ListHeaderComponent={
          <>
            <Opening store={store} />
            {store.sought && <Floor {...store.sought} isOpened store={store} onReply={write} />}
          </>
        }
        ListFooterComponent={<Hot store={store} />}
        empty={
          <EmptyState text={store.isNeedUnlock ? '写下您的判断，公开前只有您自己看得到' : '还没有回复，来说第一句'} />
        }
      />
    </Page>
  );
});
