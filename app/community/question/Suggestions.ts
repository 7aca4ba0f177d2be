import {makeAutoObservable, runInAction} from 'mobx';
import {get, put} from '../../ground/shell/storage.ts';

const SWITCH = 'aIEnable';
/** Only the last signs of the typed text are looked for. */
const KEY = 10;

export type Suggestion = {key: string; value: string};

/** While somebody types, offers phrases that hold what they have just typed. */
export class Suggestions {
  found: Suggestion[] = [];
  isOn = true;
  private readonly phrases: readonly string[];
  private text = '';
  /** The place where the typing began, and where it has come to. */
  private start = 0;
  private end = 0;

  constructor(phrases: readonly string[]) {
    this.phrases = phrases;
    makeAutoObservable<this, 'phrases' | 'text' | 'start' | 'end'>(this, {
      phrases: false,
      text: false,
      start: false,
      end: false,
    });
    get<boolean>(SWITCH, 1).then(
      isOn => runInAction(() => void (this.isOn = isOn)),
      () => {},
    );
  }

  turn(isOn: boolean) {
    this.isOn = isOn;
    put(SWITCH, 1, isOn);
  }

  change(next: string) {
    this.follow(next);
    this.text = next;
    this.search();
  }

  /** The whole phrase in place of what was typed of it. */
  choose({value}: Suggestion) {
    const text = this.text.slice(0, this.start) + value + this.text.slice(this.end);
    this.text = text;
    this.start = this.end = this.start + value.length;
    this.found = [];
    return text;
  }

  /** Inputs tell only what they hold now: what differs from before is what was typed or taken out. */
  private follow(next: string) {
    const {text} = this;
    const most = Math.min(text.length, next.length);
    let head = 0;
    while (head < most && text[head] === next[head]) head++;
    let tail = 0;
    while (tail < most - head && text.at(-1 - tail) === next.at(-1 - tail)) tail++;
    const removedTo = text.length - tail;
    const goesOn = removedTo === this.end && head >= this.start;
    if (!goesOn) this.start = head;
    this.end = next.length - tail;
  }

  private search() {
    let from = Math.max(this.start, this.end - KEY);
    for (; from < this.end; from++) {
      const key = this.text.slice(from, this.end);
      const holding = this.phrases.filter(phrase => phrase.includes(key) && phrase !== key);
      if (!holding.length) continue;
      this.start = from;
      this.found = holding.map(value => ({key, value}));
      return;
    }
    this.found = [];
  }
}
