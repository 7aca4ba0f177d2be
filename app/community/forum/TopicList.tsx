import {type Ref, useEffect, useImperativeHandle, useRef, useState} from 'react';
import type {FlatList} from 'react-native';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {AdvertTopic} from './AdvertTopic.tsx';
import {advertsOf} from './CircleAdverts.ts';
import {recommendForumId, type Topic, TOPICS_CHANGED} from './records.ts';
import {TopicCard} from './TopicCard.tsx';
import {topicsOf} from './topicsOf.ts';

/** How many topics stand before the advert. */
const BEFORE = 3;
/** After so long there may be something new. */
const STALE = 180_000;

export type TopicListRef = {
  /** Leads to the newest. */
  startOver(): void;
  /** Asks for what is new when the list is old, unless somebody is in the middle of it. */
  freshen(): void;
};

type Props = {gid: number; forumId: number; ref?: Ref<TopicListRef>};

export function TopicList({gid, forumId, ref}: Props) {
  const [list] = useState(() => topicsOf(gid, forumId));
  const adverts = forumId === recommendForumId ? advertsOf(gid) : undefined;
  const rows = useRef<FlatList<Topic>>(null);
  const offset = useRef(0);
  useImperativeHandle(ref, () => ({
    startOver() {
      rows.current?.scrollToOffset({offset: 0, animated: false});
      void list.refresh();
    },
    freshen() {
      if (offset.current <= 0 && list.page && Date.now() - list.startedAt > STALE) void list.refresh();
    },
  }));
  useEffect(() => {
    const refresh = () => void list.refresh();
    const changed = emitter.addListener(TOPICS_CHANGED, topicId => topicId === undefined && refresh());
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
  return (
    <PagedRows
      ref={rows}
      list={list}
      row={row}
      scrollEventThrottle={100}
      onScroll={({nativeEvent}) => (offset.current = nativeEvent.contentOffset.y)}
      empty="这里还没有主题，来写第一个吧"
    />
  );
}
