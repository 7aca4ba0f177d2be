import {observable, runInAction} from 'mobx';

/** Which of the circle's boards stands there, by its place. Campaigns lead to one before its page has come. */
const place = observable.box(0);

export const shownBoard = {
  get: () => place.get(),
  set: (index: number) => runInAction(() => place.set(index)),
};
