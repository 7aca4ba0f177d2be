import {useEffect, useState} from 'react';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {ask} from '../../ground/network/ask.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {recommendForumId, type Topic, TOPICS_CHANGED} from './records.ts';
import {TopicCard} from './TopicCard.tsx';

const row = (topic: Topic) => <TopicCard topic={topic} />;

/** The topics of a board's part. The newest of the whole board begin with those that are pinned. */
function topicsOf(bbsGid: number, forumId: number) {
  const list: PagedList<Topic> = new PagedList(
    async ({page, start, limit}) => {
      if (forumId !== recommendForumId)
        return (await ask('easyForumAction', 'loadForumTopicData', {bbsGid, forumId, start, limit})).topicList;
      const last = page > 1 ? list.rows.at(-1) : undefined;
      const asked = {
        bbsGid,
        limit,
        recommendIds: last ? String(last.topicId) : '',
        topicTimeLimit: last?.topicTime.time,
      };
      const [pinned, {topicList}] = await Promise.all([
        page > 1 ? undefined : ask('easyBbsAction', 'getTopTopicListExcludeBlack', {bbsGid}),
        ask('easyBbsAction', 'loadMoreRecomTopicListExcludeBlack', asked),
      ]);
      return [...(pinned?.topicList ?? []), ...topicList];
    },
    {id: ({topicId}) => topicId},
  );
  return list;
}

export function TopicList({gid, forumId}: {gid: number; forumId: number}) {
  const [list] = useState(() => topicsOf(gid, forumId));
  useEffect(() => {
    const refresh = () => void list.refresh();
    const changed = emitter.addListener(TOPICS_CHANGED, refresh);
    // Somebody else has blocked others.
    const login = emitter.addListener(ListenerManager.NAME.login, refresh);
    return () => {
      changed.remove();
      login.remove();
    };
  }, [list]);
  return <PagedRows list={list} row={row} empty="这里还没有主题，来写第一个吧" />;
}
