import {makeAutoObservable, observable} from 'mobx';
import {askShop} from './askShop.ts';
import {Kept} from '../../ground/shell/Kept.ts';
import type {Led, Line} from './records.ts';

/** The things that the user has put aside. They follow the user to every phone; what is left out of the next order doesn't. */
class Cart {
  readonly kept = new Kept<readonly Line[]>(() => askShop('v2cart', 'list'));
  private readonly without = observable.set<number>();

  constructor() {
    makeAutoObservable<this, 'without'>(this, {kept: false, without: false});
  }

  get lines() {
    return this.kept.value ?? [];
  }

  get count() {
    return this.lines.reduce((sum, line) => sum + line.count, 0);
  }

  /** The things in stock. */
  get stocked() {
    return this.lines.filter(({goodsStock}) => goodsStock > 0);
  }

  get chosen() {
    return this.stocked.filter(line => !this.without.has(line.cart_goods_id));
  }

  get isWhole() {
    return this.stocked.length > 0 && this.chosen.length === this.stocked.length;
  }

  tick({cart_goods_id: id}: Line) {
    if (!this.without.delete(id)) this.without.add(id);
  }

  tickAll() {
    if (this.isWhole) for (const line of this.stocked) this.without.add(line.cart_goods_id);
    else this.without.clear();
  }

  async add(goodsId: number, quantity: number, led: Led = {}) {
    await askShop('v2cart', 'addToCart', {goodsId, quantity, ...led}, {busy: true, reason: '登录后加入购物车'});
    await this.kept.load();
  }

  /** Shown at once; what the service refuses goes back. None takes the line out. */
  async setCount(line: Line, count: number) {
    const changed = this.lines.map(each => (each === line ? {...line, count} : each));
    this.kept.set(changed.filter(each => each.count > 0));
    const asked = {goodsId: line.goodsId, quantity: count, isMore: false};
    await askShop('v2cart', 'addToCart', asked, {tells: true}).catch(() => this.kept.load());
  }
}

export const cart = new Cart();
