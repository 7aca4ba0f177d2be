import {observable, runInAction} from 'mobx';

const open = observable.box(0);
const count = (by: number) => runInAction(() => open.set(open.get() + by));

/** How many questions and sheets wait for the user. What a press has begun doesn't work while one waits that it has opened. */
export const questions = () => open.get();

/** Counts a question until it has its answer. */
export function askedUntil(answer: Promise<unknown>) {
  count(1);
  // What a "no" ends has ended by then: no busy sign flashes up behind the dialog that leaves.
  void answer.then(() => setTimeout(() => count(-1)));
}
