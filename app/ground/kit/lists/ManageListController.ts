/*
 * Keeps the indices of the marked places of a list, whatever rows stand there.
 */
import {makeAutoObservable, observable} from 'mobx';

/** Which places of a list carry a mark. */
export class ManageListController {
  readonly checkList = observable.array<number>();

  constructor() {
    makeAutoObservable(this, {checkList: false});
  }

  check(index: number) {
    // `remove` answers whether it found the index, so this toggles: `[2, 5]` becomes `[5]` on 2,
    // then `[5, 2]`.
    if (!this.checkList.remove(index)) this.checkList.push(index);
  }

  checkAll(rows: readonly unknown[]) {
    this.checkList.replace(rows.map((_, index) => index));
  }

  clearAll() {
    this.checkList.clear();
  }
}
