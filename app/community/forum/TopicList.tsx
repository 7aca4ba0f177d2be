import ArrowUp from 'lucide-react-native/icons/arrow-up';
import {observer} from 'mobx-react-lite';
import {type ReactElement, type Ref, useEffect, useImperativeHandle, useRef, useState} from 'react';
import {type FlatList, StyleSheet, View} from 'react-native';
import {Button} from '../../ground/kit/Button.tsx';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {AdvertTopic} from './AdvertTopic.tsx';
import {BoardTopics} from './BoardTopics.ts';
import {advertsOf} from './CircleAdverts.ts';
import {recommendForumId, type Topic, TOPICS_CHANGED} from './records.ts';
import {TopicCard} from './TopicCard.tsx';

/** How many topics stand before the advert. */
const BEFORE = 3;
/** Milliseconds for which a list counts as fresh: a reader who only looked into a topic finds the list as it was. */
const STALE = 10_000;

export type TopicListRef = {
  /** Loads the newest topics and scrolls to the first of them. */
  startOver(): void;
  /** Asks for what is new: each time that the list is shown, or when somebody comes back to one that is old. */
  freshen(isShown?: boolean): void;
};

type Props = {
  gid: number;
  forumId: number;
  /** Stands above the topics, and moves with them. */
  head?: ReactElement;
  ref?: Ref<TopicListRef>;
};

export function TopicList({gid, forumId, head, ref}: Props) {
  const [topics] = useState(() => new BoardTopics(gid, forumId));
  const {list} = topics;
  const adverts = forumId === recommendForumId ? advertsOf(gid) : undefined;
  const rows = useRef<FlatList<Topic>>(null);
  const startOver = () => {
    rows.current?.scrollToOffset({offset: 0, animated: false});
    return topics.renew();
  };
  useImperativeHandle(ref, () => ({
    startOver: () => void startOver(),
    freshen(isShown = false) {
      if (list.page && (isShown || Date.now() - list.startedAt > STALE)) void topics.freshen();
    },
  }));
  useEffect(() => {
    const changed = emitter.addListener(TOPICS_CHANGED, topicId => topicId === undefined && void list.refresh());
    // The topics depend on whom the reader has blocked, and now there is another reader.
    const login = emitter.addListener(ListenerManager.NAME.login, () => void topics.freshen());
    return () => {
      changed.remove();
      login.remove();
    };
  }, [topics, list]);
  const [row] = useState(() => (topic: Topic, index: number) => (
    <>
      {adverts && index === BEFORE && <AdvertTopic adverts={adverts} />}
      <TopicCard topic={topic} />
    </>
  ));
  return (
    <View style={styles.list}>
      <PagedRows
        ref={rows}
        list={list}
        row={row}
        ListHeaderComponent={head}
        onRefresh={() => topics.renew()}
        scrollEventThrottle={100}
        onScroll={({nativeEvent}) => topics.scrolledTo(nativeEvent.contentOffset.y)}
        empty="这里还没有主题，来写第一个吧"
      />
      <News topics={topics} onPress={startOver} />
    </View>
  );
}

/** Leads to what has come while somebody was reading. */
const News = observer(function News({topics, onPress}: {topics: BoardTopics; onPress(): unknown}) {
  if (!topics.waiting) return null;
  return (
    <View style={styles.news}>
      <Button small icon={ArrowUp} onPress={onPress}>{`${topics.waiting} 个新主题`}</Button>
    </View>
  );
});

const styles = StyleSheet.create({
  list: {flex: 1},
  news: {position: 'absolute', top: 12, alignSelf: 'center'},
});
