import {makeAutoObservable} from 'mobx';
import {createContext, createRef, useContext, useEffect, useEffectEvent, useId} from 'react';
import type {ScrollViewInstance, ViewInstance} from 'react-native';
import {Toast} from '../shell/Toast.ts';

/** Words for something that the user has yet to give; anything else when it is there. */
export type Lack = string | false | undefined;

type Place = {words: string; show(): void};

/** Left above what comes into view, so that one sees what it belongs to. */
const MARGIN = 80;

/**
 * What a page or a sheet still lacks before it can be sent. Its fields say so (`lacks`), and its button looks as if it were off
 * (`sends`). A press on that brings the words to the fields.
 */
export class Lacks {
  /** Whether the user has tried to send it as it is. */
  isTold = false;
  /** For what is no field of its own, such as a whole list to choose from: they stand next to the button. */
  words = '';
  readonly scroll = createRef<ScrollViewInstance>();
  private places: Record<string, Place> = {};

  constructor() {
    makeAutoObservable(this, {scroll: false}, {autoBind: true});
  }

  private get lacking() {
    return Object.values(this.places).filter(({words}) => words);
  }

  get any() {
    return this.lacking.length > 0;
  }

  /** Fields stay in the order in which they stand on the page. */
  put(id: string, place: Place) {
    this.places = {...this.places, [id]: place};
  }

  drop(id: string) {
    const {[id]: _, ...places} = this.places;
    this.places = places;
  }

  tell() {
    this.isTold = true;
    this.lacking[0]?.show();
  }

  say(words: string) {
    this.words = words;
  }

  /** Starts over once the form is being sent: what is written from now on is a new one. */
  forget() {
    this.isTold = false;
    this.words = '';
  }

  bringIntoView(view: ViewInstance | null) {
    const {current: scroll} = this.scroll;
    const content = scroll?.getInnerViewRef();
    if (!scroll || !content || !view) return;
    scroll.measureInWindow((_x, start, _width, room) =>
      view.measureInWindow((_left, top, _breadth, height) => {
        if (top >= start && top + height <= start + room) return;
        view.measureLayout(content, (_, y) => scroll.scrollTo({y: Math.max(0, y - MARGIN)}));
      }),
    );
  }
}

export const LacksInUse = createContext<Lacks | undefined>(undefined);

/** Tells the button what is lacking here, and answers the words once they are to be read. `show` brings the place into view. */
export function useLack(lack: Lack, show: (lacks: Lacks) => void) {
  const lacks = useContext(LacksInUse);
  const id = useId();
  const words = lack || '';
  const reveal = useEffectEvent(() => lacks && show(lacks));
  useEffect(() => lacks?.put(id, {words, show: () => reveal()}), [lacks, id, words]);
  useEffect(() => () => lacks?.drop(id), [lacks, id]);
  return lacks?.isTold && words ? words : undefined;
}

export type Sending = {
  /** It sends what the fields of its page or sheet say. As long as one of them lacks something, a press brings the words there. */
  sends?: boolean;
  /**
   * What the user has yet to give where no field can say it, such as a choice from the page's list: a press shows it beside the
   * button. With `true` that is left to `onPress`.
   */
  missing?: string | boolean;
  onPress?(): unknown;
};

/** The press of a button that may have to say first what is lacking. */
export function useSending({sends = false, missing = false, onPress}: Sending) {
  const lacks = useContext(LacksInUse);
  const words = typeof missing === 'string' ? missing : '';
  // The words go away when the user has done what they say, or when something else is lacking.
  useEffect(() => () => lacks?.say(''), [lacks, words]);
  const press = () => {
    if (words) return lacks ? lacks.say(words) : Toast.show(words);
    if (sends && lacks?.any) return lacks.tell();
    if (sends) lacks?.forget();
    return onPress?.();
  };
  return {isOff: !!missing || (sends && !!lacks?.any), press};
}
