import {makeAutoObservable, observableRef} from 'mobx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {get, put} from '../../ground/shell/storage.ts';

type Answer = Reply<'easyTopicAction', 'getUnReadTopicNews'>;
type LastNews = NonNullable<Answer['lastNews']>;

const LAST = 'unReadTopicNews';
const owner = () => currentLogin.userId() ?? 1;

/** How much is new in the circle for the user, and the newest of it. */
class ZyCircleStore {
  unReadNum = 0;
  /** The service has said what there is. */
  isHeard = false;
  unReadNews: LastNews | undefined = undefined;
  private isAsking = false;
  /** Something has happened since the service was asked. */
  private isLate = false;

  constructor() {
    makeAutoObservable<this, 'isAsking' | 'isLate'>(this, {unReadNews: observableRef, isAsking: false, isLate: false});
  }

  setUnReadNum(count: number) {
    this.unReadNum = Math.max(0, count);
  }

  clean() {
    this.unReadNum = 0;
    this.unReadNews = undefined;
    this.isHeard = false;
  }

  initZyCircle() {
    const refresh = () => void this.getUnReadTopicNews();
    emitter.addListener('selectNewsList', refresh);
    emitter.addListener('topicNews', refresh);
    emitter.addListener('allNewsRead', () => this.setUnReadNum(0));
    emitter.addListener(ListenerManager.NAME.login, isLogged => !isLogged && this.clean());
  }

  /** The newest stays from the last time until there is a newer one. */
  async getUnReadTopicNews() {
    this.isLate = this.isAsking;
    if (this.isAsking) return;
    this.isAsking = true;
    const user = owner();
    const [known, answer] = await Promise.all([
      get<LastNews>(LAST, user).catch(() => undefined),
      ask('easyTopicAction', 'getUnReadTopicNews', {gidArr: []}).catch(() => undefined),
    ]);
    this.isAsking = false;
    if (user === owner()) this.take(answer, known);
    // Perhaps for somebody who has logged in meanwhile.
    if (this.isLate) await this.getUnReadTopicNews();
  }

  private take(answer: Answer | undefined, known: LastNews | undefined) {
    this.unReadNews = answer?.lastNews ?? this.unReadNews ?? known;
    if (!answer) return;
    this.unReadNum = answer.unReadNum;
    this.isHeard = true;
    if (answer.lastNews) put(LAST, owner(), answer.lastNews);
  }
}

export const zyCircleStore = new ZyCircleStore();
