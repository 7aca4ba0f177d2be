import {useState} from 'react';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import type {Topic} from './records.ts';
import {TopicCard} from './TopicCard.tsx';

const row = (topic: Topic) => <TopicCard topic={topic} />;

/** Somebody's topics in the circle. They themselves also find those that don't bear their name. */
export function MyTopicPage() {
  const userId = Number(usePageData<'myTopic'>()?.userId ?? currentLogin.userId() ?? 0);
  const isOwn = userId === currentLogin.userId();
  const [topics] = useState(
    () =>
      new PagedList<Topic>(
        async ({start, limit}) => (await ask('easyTopicAction', 'getTopicByUser', {userId, start, limit})).topicList,
        {id: ({topicId}) => topicId},
      ),
  );
  return (
    <Page title={isOwn ? '我的主题' : 'TA 的主题'} scrolls={false}>
      <PagedRows list={topics} row={row} empty={isOwn ? '您写的主题会留在这里' : '还没有写过主题'} />
    </Page>
  );
}
