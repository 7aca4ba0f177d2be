import {action, makeObservable, observable} from 'mobx';
import {PagingListVm} from './PagingListVm.ts';

/** Whoever shows the rows and their marks. */
export type Selectable = {checkAll(): void; clearAll(): void};

/** A paged list whose rows can be selected. The page acts on `checkList`. */
export abstract class PagingManageListVm<Row> extends PagingListVm<Row> {
  manageMode = false;
  readonly checkList = observable.array<Row>([], {deep: false});
  listRef: Selectable | undefined;

  constructor() {
    super();
    makeObservable(this, {manageMode: observable});
  }

  /** A row was pressed: it goes into `checkList`, or out of it. Select-all brings copies, so rows are told by their ids. */
  abstract checkItem(row: Row): void;

  get isCheckAll() {
    return this.data.length === this.checkList.length;
  }

  setList = (list: Selectable | null) => void (this.listRef = list ?? undefined);

  updateManageMode = action((manageMode: boolean) => {
    this.manageMode = manageMode;
    this.clear();
  });

  updateCheckList = action((rows: readonly Row[]) => void this.checkList.replace([...rows]));

  /** Marks belong to places: on new rows they would tell of others than those that are about to be deleted. */
  protected override onReplaced() {
    this.clear();
  }

  private clear() {
    this.listRef?.clearAll();
    this.updateCheckList([]);
  }
}
