import {makeAutoObservable, observableRef} from 'mobx';
import type {Reply} from '../../ground/network/contract.ts';

export type SiteNotice = NonNullable<Reply<'siteNotice2', 'getUnReadTip'>['notice']>;

/** The newest notice of the site, and how many the user hasn't read. */
class NoticeStore {
  notice: SiteNotice | undefined = undefined;
  unReadNum = 0;
  /** The service has said whether there is one. */
  isHeard = false;

  constructor() {
    makeAutoObservable(this, {notice: observableRef});
  }

  setNotice(notice: SiteNotice | undefined) {
    this.notice = notice;
    this.isHeard = true;
  }

  /** From an earlier run, until the service says what is new. */
  recall = (notice: SiteNotice) => {
    if (!this.isHeard) this.notice = notice;
  };

  /** A notice that was read elsewhere may be counted off twice. */
  setUnReadNum(count: number) {
    this.unReadNum = Math.max(0, count);
  }
}

export const noticeStore = new NoticeStore();
