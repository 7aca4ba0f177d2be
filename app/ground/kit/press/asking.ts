import {observable, runInAction} from 'mobx';

const open = observable.box(0);
const count = (by: number) => runInAction(() => open.set(open.get() + by));

/** How many questions and sheets wait for the user. An act isn't busy while a question waits that it has opened. */
export const questions = () => open.get();

/** Counts a question until it has its answer. */
export function askedUntil(answer: Promise<unknown>) {
  count(1);
  // An act that ends with a "no" has ended by then: no busy sign flashes up behind the dialog that leaves.
  void answer.then(() => setTimeout(() => count(-1)));
}
