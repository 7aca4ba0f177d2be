import {type RefObject, useEffect, useEffectEvent, useRef, useState} from 'react';
import type {FlatList, HostInstance} from 'react-native';
import {space} from '../../ground/skins/look.ts';
import type {Thread} from './Thread.ts';

/** In points. What has come no further than this into the screen doesn't count as read. */
const EDGE = 64;

/** On the screen as it is now: what belongs to the chart comes bit by bit. */
const placeOf = (view: HostInstance | null | undefined) =>
  new Promise<{height: number; end: number}>(resolve =>
    view
      ? view.measureInWindow((_x, y, _width, height) => resolve({height, end: y + height}))
      : resolve({height: 0, end: 0}),
  );

export type AnswersView = {
  list: RefObject<FlatList | null>;
  /** The height of the list on the screen. */
  height: number;
  /** The height at the list's upper edge that the folded chart covers once the whole one is out of sight. */
  covered: number;
  /** Runs before the list scrolls to the answers, to fold a chart that would cover them. */
  onLead(): void;
};

/** Knows where the answers begin below a chart, leads the reader to them, and notices when they are seen. */
export function useAnswersPlace(thread: Thread, {list, height, covered, onLead}: AnswersView) {
  const {calls, data, unseen} = thread;
  /** How far down the page the answers begin. */
  const [head, setHead] = useState(0);
  const above = useRef<HostInstance>(null);
  const heard = useRef(0);
  const scrolled = useRef(0);
  /** Starts the service's readings, which appear one by one, as soon as the reader has scrolled to them. */
  const lookOn = () => {
    if (head > 0 && scrolled.current + height > head + EDGE) thread.reveal.start();
  };
  // On a large screen they are in sight without any scrolling.
  useEffect(lookOn);
  const [isPast, setPast] = useState(false);
  /** New answers come first of all. Nobody needs to be led to what they see. */
  const noticeNew = () => {
    const top = head - scrolled.current;
    setPast(top < 0);
    if (unseen && top > -EDGE && top < height - 3 * EDGE) thread.seeHead();
  };
  const noticeAtRest = useEffectEvent(noticeNew);
  useEffect(() => {
    // After this time the list is back at the place where the reader was.
    const timer = setTimeout(() => noticeAtRest(), 500);
    return () => clearTimeout(timer);
  }, [unseen]);
  useEffect(() => {
    if (calls === heard.current || !data) return;
    // Once the answers have been drawn: who has written one, or follows a message, wants to see it.
    const timer = setTimeout(async () => {
      heard.current = calls;
      onLead();
      // The word that a message is about may stand far below the answer's beginning.
      const [charts, word] = await Promise.all([placeOf(above.current), placeOf(thread.word)]);
      const wordEnd = calls === 1 && word.end ? charts.height + word.end - charts.end + space.margin : 0;
      list.current?.scrollToOffset({offset: Math.max(charts.height - covered, wordEnd - height), animated: true});
    }, 150);
    return () => clearTimeout(timer);
  }, [calls, data, list, height, covered, thread, onLead]);
  return {
    head,
    isPast,
    above,
    setHead,
    onScroll(y: number) {
      scrolled.current = y;
      lookOn();
      noticeNew();
    },
  };
}
