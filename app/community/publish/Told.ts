/*
 * Holds the feedback on a chart for as long as its page handler lives. `toldOf` gives everybody
 * who asks with the same handler the same `Told`, so what one of them loads or adds the others see
 * as well.
 */
import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';

type Answer = Reply<'publicPaiPan', 'getUnifyFb'>;

/** What the asker of a chart has told about how it turned out. */
export class Told {
  data: Answer | undefined = undefined;
  private readonly page: ResultPageHandler;

  constructor(page: ResultPageHandler) {
    this.page = page;
    // Only the reference to `data` is observed, so a change has to replace the whole object, as
    // `add` does. Binding lets `load` and `add` be passed on as bare functions.
    makeAutoObservable<this, 'page'>(this, {data: observableRef, page: false}, {autoBind: true});
  }

  async load() {
    const data = await ask('publicPaiPan', 'getUnifyFb', {paiPanId: this.page.paipanId}).catch(() => undefined);
    // A failed request keeps what was loaded before.
    if (data) runInAction(() => (this.data = data));
    return data;
  }

  add(item: Answer['unifyFb'][number]) {
    // Before anything is loaded, the item is dropped.
    if (this.data) this.data = {...this.data, unifyFb: [...this.data.unifyFb, item]};
  }
}

/**
 * Held weakly, an entry goes with its handler, although `Told` points back to it.
 */
const all = new WeakMap<ResultPageHandler, Told>();

export function toldOf(page: ResultPageHandler) {
  const told = all.get(page) ?? new Told(page);
  all.set(page, told);
  return told;
}
