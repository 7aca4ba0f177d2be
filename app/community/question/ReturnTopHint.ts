import {makeAutoObservable} from 'mobx';
import {get, put} from '../../ground/shell/storage.ts';

const KEY = 'showReturnTopNum';
const ID = 'id';
const FROM = 550;
/** After so many times a reader knows it. */
const ENOUGH = 3;

/** Tells readers far down a page that a press on its title leads back to the top. */
export class ReturnTopHint {
  isShowTopText = false;
  private used = 0;

  constructor() {
    makeAutoObservable(this, undefined, {autoBind: true});
    get<number>(KEY, ID).then(this.setUsed, () => put(KEY, ID, 0));
  }

  private setUsed(used: number) {
    this.used = used;
  }

  scrolled(y: number) {
    this.isShowTopText = this.used < ENOUGH && y >= FROM;
  }

  use() {
    if (!this.isShowTopText) return;
    this.setUsed(this.used + 1);
    put(KEY, ID, this.used);
  }
}
