/*
 * Lists the topics of one user: the one named in the page data, or else the logged-in reader. The
 * page settles whose list it is, and an inner component holds the paged list.
 */
import {observer} from 'mobx-react-lite';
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
export const MyTopicPage = observer(function MyTopicPage() {
  // After a reload the page stands before its reader is logged in again.
  const reader = currentLogin.userId();
  // With neither page data nor a login this is 0, and isOwn is then true, as 0 === 0.
  const userId = Number(usePageData<'myTopic'>()?.userId ?? reader ?? 0);
  const isOwn = userId === (reader ?? 0);
  return (
    <Page title={isOwn ? '我的主题' : 'TA 的主题'} scrolls={false}>
      <Topics key={`${userId} ${isOwn}`} userId={userId} isOwn={isOwn} />
    </Page>
  );
});

function Topics({userId, isOwn}: {userId: number; isOwn: boolean}) {
  // Made once per mount, the list keeps the userId it began with. The page's key remounts this
  // component when the user or isOwn changes, for example once the login arrives.
  const [topics] = useState(
    () =>
      new PagedList<Topic>(
        async ({start, limit}) => (await ask('easyTopicAction', 'getTopicByUser', {userId, start, limit})).topicList,
        {id: ({topicId}) => topicId},
      ),
  );
  const texts = isOwn ? {empty: '您写的主题会留在这里', wayOn: ['去看看', '易圈'] as const} : {empty: '还没有写过主题'};
  return <PagedRows list={topics} row={row} {...texts} />;
}
