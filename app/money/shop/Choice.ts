import {makeAutoObservable} from 'mobx';
import type {Goods} from './records.ts';

const unique = (texts: readonly string[]) => [...new Set(texts)];

/** What somebody chooses of a product: its kind, its model where there are several, and how many. */
export class Choice {
  desc: string | undefined = undefined;
  model: string | undefined = undefined;
  count = 1;
  private readonly all: readonly Goods[];

  constructor(all: readonly Goods[]) {
    this.all = all;
    // If all cost the same, nobody has to choose.
    const stocked = all.filter(({useCount}) => useCount > 0);
    const isOnePrice = new Set(stocked.map(({goodsNowPrice}) => goodsNowPrice)).size === 1;
    if (isOnePrice || all.length === 1) ({goodDesc: this.desc, modelName: this.model} = stocked[0] ?? all[0]);
    makeAutoObservable<this, 'all'>(this, {all: false});
  }

  get descs() {
    return unique(this.all.map(({goodDesc}) => goodDesc));
  }

  get models() {
    return unique(this.all.map(({modelName}) => modelName));
  }

  /** The chosen thing, once there is only one. */
  get goods() {
    return this.all.find(({goodDesc, modelName}) => goodDesc === this.desc && modelName === this.model);
  }

  /** How it looks: most models of a kind are alike. */
  get picture() {
    return (this.goods ?? this.all.find(({goodDesc}) => goodDesc === this.desc))?.goodDescImg;
  }

  get text() {
    return [this.desc, this.model].filter(Boolean).join('，');
  }

  get stock() {
    return this.goods?.useCount ?? this.all.reduce((sum, {useCount}) => sum + useCount, 0);
  }

  get isSoldOut() {
    return this.all.every(({useCount}) => !useCount);
  }

  /** The lowest and the highest price of those that can still be had. */
  get prices() {
    const stocked = this.all.filter(({useCount}) => useCount > 0);
    const prices = (stocked.length ? stocked : this.all).map(({goodsNowPrice}) => goodsNowPrice);
    return [Math.min(...prices), Math.max(...prices)] as const;
  }

  /** Whether a kind, or a model of the chosen kind, can still be had. */
  hasDesc = (desc: string) => this.all.some(({goodDesc, useCount}) => goodDesc === desc && useCount > 0);
  hasModel = (model: string) =>
    this.all.some(
      ({goodDesc, modelName, useCount}) =>
        modelName === model && (this.desc === undefined || goodDesc === this.desc) && useCount > 0,
    );

  chooseDesc(desc: string) {
    this.desc = desc;
    if (this.models.length === 1) [this.model] = this.models;
    this.keepWithinStock();
  }

  chooseModel(model: string) {
    this.model = model;
    if (this.descs.length === 1) [this.desc] = this.descs;
    this.keepWithinStock();
  }

  setCount(count: number) {
    this.count = count;
  }

  private keepWithinStock() {
    this.count = Math.max(1, Math.min(this.count, this.stock));
  }
}
