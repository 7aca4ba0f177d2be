import {makeAutoObservable} from 'mobx';

const SPAN = 30_000;
/** Before that a single part of the file would decide. */
const SOONEST = 3000;

/** How quickly something travels, over the last half minute: figures that jump tell nobody when it will be there. */
export class Speed {
  /** A second; nothing until it is known. */
  value: number | undefined = undefined;
  private marks: {at: number; bytes: number}[] = [];
  /** The bytes of files that have travelled before. */
  private before = 0;

  constructor() {
    makeAutoObservable<this, 'marks' | 'before'>(this, {marks: false, before: false});
  }

  /** Another file begins. */
  start() {
    this.before = this.marks.at(-1)?.bytes ?? 0;
  }

  note(bytes: number, at = Date.now()) {
    // A break was no travelling.
    const last = this.marks.at(-1);
    if (last && at - last.at > SPAN) this.marks = [];
    this.marks = [...this.marks.filter(mark => mark.at > at - SPAN), {at, bytes: this.before + bytes}];
    const [first] = this.marks;
    const time = at - first.at;
    if (time >= SOONEST) this.value = ((this.before + bytes - first.bytes) / time) * 1000;
  }
}
