import {useEffect, useEffectEvent, useRef, useState} from 'react';
import type {FlatList} from 'react-native';
import type {Post} from './records.ts';
import type {TopicStore} from './TopicStore.ts';

/** Points. Longer jumps aren't animated: the list can't draw hundreds of replies that fast. */
const FAR = 4000;

/** Knows where the replies begin below a topic, and leads the reader there and back. */
export function useRepliesPlace({sought}: TopicStore) {
  const list = useRef<FlatList<Post>>(null);
  const begin = useRef(0);
  const nameEnds = useRef(0);
  const offset = useRef(0);
  const [isThere, arrive] = useState(false);
  const [isNameAway, leaveName] = useState(false);
  const scrollTo = (to: number) =>
    list.current?.scrollToOffset({offset: to, animated: Math.abs(to - offset.current) < FAR});
  const isLed = useRef(true);
  /** A user who comes for a reply begins with it, and not with the topic that they know. */
  const lead = () => {
    if (sought && isLed.current) list.current?.scrollToOffset({offset: begin.current, animated: false});
  };
  const leadOn = useEffectEvent(lead);
  useEffect(() => leadOn(), [sought]);
  useEffect(() => {
    // Pictures and charts above it load bit by bit. After this time the reader may scroll freely again.
    const timer = setTimeout(() => (isLed.current = false), 3000);
    return () => clearTimeout(timer);
  }, []);
  return {
    list,
    /** The replies fill the screen. */
    isThere,
    /** The writer's name above the topic is out of sight. */
    isNameAway,
    toReplies: () => scrollTo(begin.current),
    toTopic: () => scrollTo(0),
    beginAt(y: number) {
      begin.current = y;
      lead();
    },
    endNameAt: (y: number) => void (nameEnds.current = y),
    stopLeading: () => void (isLed.current = false),
    onScroll(y: number) {
      offset.current = y;
      arrive(y >= begin.current - 1);
      leaveName(y > nameEnds.current);
    },
  };
}
