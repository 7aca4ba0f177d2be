/*
 * Holds the one text being written on a thread and carries the result to where it belongs. A
 * writing is taken up with write, sent with send, and then put into the store of each thread that
 * everywhere reaches. The function put at the end picks the store's method by the shape of what
 * came back. Answers saved on a page of their own come in through takeSaved and touch this thread
 * alone.
 */
import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {checkPhoneBind} from '../../charts/paipan/index.ts';
import {ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {Config} from './Config.ts';
import type {RewardRow} from './records.ts';
import type {SavedReply} from './ReplyPageStore.ts';
import type {Floor} from './talk.ts';
import type {ThreadBase} from './ThreadBase.ts';
import {send, type Writing, type Written} from './writing.ts';

/** The text that somebody is writing on a question. Once sent, it stands on every open page of it. */
export class Pen {
  /**
   * Kept by reference and replaced as a whole, which is what lets send tell by identity whether it
   * is still the same writing.
   */
  writing: Writing | undefined = undefined;
  private readonly thread: ThreadBase;

  constructor(thread: ThreadBase) {
    this.thread = thread;
    makeAutoObservable<this, 'thread'>(this, {thread: false, writing: observableRef}, {autoBind: true});
  }

  write(writing: Omit<Writing, 'chartId'>) {
    // Where the check is switched on, a logged-in person who fails it keeps whatever was being
    // written before. Somebody who isn't logged in passes this line.
    if (Config.reply.isCheckPhone && currentLogin.isLogged() && !checkPhoneBind()) return;
    this.writing = {...writing, chartId: this.thread.chart.id};
  }

  putDown() {
    this.writing = undefined;
  }

  async send(writing: Writing, content: string, evaluation?: number) {
    // If sending fails, the error goes to the caller and nothing below runs, so the writing stays
    // in hand. If another one was begun during the wait, it isn't put down.
    const written = await send(writing, content, evaluation);
    this.thread.everywhere(thread => put(written, writing.floor, thread));
    this.thread.reveal.wrote();
    if (this.writing === writing) this.putDown();
  }

  /** Somebody was thanked for what they have written. */
  thank(floor: Floor, reward: RewardRow) {
    this.thread.everywhere(({store}) => store.addReward(floor, reward));
  }

  /** An answer that was written or corrected on a page of its own. */
  takeSaved(answer: SavedReply) {
    const {thread} = this;
    if (answer.pr.paipanId !== thread.chart.id) return;
    // An answer already in the store is changed in place, so those who hold the object see the
    // correction; an unknown one goes in as new.
    const held = thread.store.find(answer.pr.id);
    if (held) runInAction(() => Object.assign(held, answer.pr, {labels: answer.labels}));
    else put({answer}, undefined, thread);
    this.putDown();
  }
}

function put(written: Written, floor: Floor | undefined, {store, chart, leadToHead}: ThreadBase) {
  if ('answer' in written) {
    store.updatePaipanReply(written.answer);
    leadToHead();
    ListenerManager.sendListener(`offerPaiPanPar${chart.id}`);
  } else if ('edited' in written) store.editPaipanReply(written.edited);
  else if ('sealed' in written) store.updateDecrypt({content: written.sealed}, {exprId: floor?.id ?? 0});
  else if (floor?.dataType === 1) store.updateBigData(written.message);
  else store.updateProfessionalReply(written.message);
}
