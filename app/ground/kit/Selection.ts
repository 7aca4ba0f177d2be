import {makeAutoObservable, observable} from 'mobx';

/** Which rows of a list are chosen, by their ids: rows that come, go or change places take no mark along. */
export class Selection<Id extends string | number = number> {
  readonly ids = observable.set<Id>();
  /** The rows show marks and are chosen by a press. */
  active = false;

  constructor() {
    makeAutoObservable(this, {ids: false});
  }

  start() {
    this.active = true;
  }

  end() {
    this.active = false;
    this.ids.clear();
  }

  toggle(id: Id) {
    if (!this.ids.delete(id)) this.ids.add(id);
  }

  /** Chooses all of these, or none where all are chosen. */
  toggleAll(all: readonly Id[]) {
    this.ids.replace(this.has(all) ? [] : all);
  }

  has(all: readonly Id[]) {
    return all.length > 0 && all.every(id => this.ids.has(id));
  }
}
