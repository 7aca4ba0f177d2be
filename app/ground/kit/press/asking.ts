import {observable, runInAction} from 'mobx';

const questions = observable.box(0);
const count = (by: number) => runInAction(() => questions.set(questions.get() + by));

/** Whether the user is asked something: what a press has begun waits for them, and nothing works yet. */
export const isAsking = () => questions.get() > 0;

/** Counts a question until it has its answer. */
export function askedUntil(answer: Promise<unknown>) {
  count(1);
  // What a "no" ends has ended by then: no busy sign flashes up behind the dialog that leaves.
  void answer.then(() => setTimeout(() => count(-1)));
}
