/*
 * Holds the last task list fetched and the number of rewards still to be taken. A full load sets
 * both, while `count` asks for the number alone, so a dot can be shown without fetching the list.
 */
import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {currentLogin} from '../../ground/shell/login.ts';

type Listed = Reply<'userTask', 'getUserTaskList'>['data'];
export type Task = Listed['tasks'][number];

/** The user's tasks, and how many rewards wait to be taken. */
class TaskStore {
  /**
   * Observed by reference only: replace it as a whole, since a change inside it would redraw
   * nothing.
   */
  listed: Listed | undefined = undefined;
  waiting = 0;

  constructor() {
    makeAutoObservable(this, {listed: observableRef});
  }

  async load() {
    const {data} = await ask('userTask', 'getUserTaskList');
    // One action for both fields, so no observer sees a new list beside an old count.
    runInAction(() => {
      this.listed = data;
      this.waiting = data.tasks.filter(({isDone, isReceived}) => isDone && !isReceived).length;
    });
    return data;
  }

  /** For the dot at the way in; guests have none. */
  async count() {
    // Remembered across the request: if another user has logged in or out meanwhile, the reply
    // belongs to somebody else and is dropped. A guest or a failed request gives 0.
    const userId = currentLogin.userId();
    const reply = currentLogin.isLogged() ? await ask('userTask', 'getNotReceiveRewardNumber').catch(() => null) : null;
    if (userId === currentLogin.userId()) runInAction(() => (this.waiting = reply?.data ?? 0));
  }

  async receive({id: taskId}: Task) {
    const {data} = await ask('userTask', 'receiveRewards', {taskId}, {busy: true});
    // Taking a reward changes both the level and the count, so both are fetched again before the
    // caller hears of it.
    await this.load();
    return data;
  }
}

export const taskStore = new TaskStore();
