import {useEffect, useState} from 'react';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {AdvertTopic} from './AdvertTopic.tsx';
import {advertsOf} from './CircleAdverts.ts';
import {recommendForumId, type Topic, TOPICS_CHANGED} from './records.ts';
import {TopicCard} from './TopicCard.tsx';
import {topicsOf} from './topicsOf.ts';

/** How many topics stand before the advert. */
const BEFORE = 3;

export function TopicList({gid, forumId}: {gid: number; forumId: number}) {
  const [list] = useState(() => topicsOf(gid, forumId));
  const adverts = forumId === recommendForumId ? advertsOf(gid) : undefined;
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
  const [row] = useState(() => (topic: Topic, index: number) => (
    <>
      {adverts && index === BEFORE && <AdvertTopic adverts={adverts} />}
      <TopicCard topic={topic} />
    </>
  ));
  return <PagedRows list={list} row={row} empty="这里还没有主题，来写第一个吧" />;
}
