import {makeAutoObservable, runInAction} from 'mobx';
import {ask} from '../../ground/network/ask.ts';
import {currentLogin} from '../../ground/shell/login.ts';

/** How many reports have been written for the user, and not read yet. */
class UnreadReports {
  num = 0;

  constructor() {
    makeAutoObservable(this);
  }

  async load() {
    const userId = currentLogin.userId();
    const reply = await ask('exclusiveReport', 'queryUserReadDone').catch(() => undefined);
    // The next user must not see the former one's count.
    if (reply && currentLogin.userId() === userId) runInAction(() => (this.num = reply.num));
  }

  clean() {
    this.num = 0;
  }
}

export const unreadReports = new UnreadReports();
