/*
 * Holds the text of a recommendation, tells what it lacks and ties it to a stored draft. Every
 * change goes through change, which replaces written as a whole; keepDraft reads it from there and
 * restores through the same method.
 */
import {makeAutoObservable, observableRef} from 'mobx';
import {keepDraft} from '../../ground/kit/keepDraft.ts';
import type {Recommended} from './records.ts';

type Written = {productId: number; productName: string; goodsInfo: string; recommendReason: string; useWay: string};

/** A recommendation while it is written. */
export class GoodsForm {
  written: Written;
  readonly place: [name: string, id: number | 'new'];
  /** Once the service has taken it. */
  readonly forget: () => void;
  /**
   * Until something has changed there is nothing to keep, and a draft that arrives after typing
   * has begun is ignored.
   */
  private isTouched = false;

  constructor(goods?: Recommended) {
    const {goodsId: productId = 0, product, goodsInfo = '', recommendReason = '', useWay = ''} = goods ?? {};
    this.written = {productId, productName: product?.productName ?? '', goodsInfo, recommendReason, useWay};
    // written is observed by reference, so changing a field in place would go unnoticed.
    makeAutoObservable(this, {written: observableRef, forget: false, place: false});
    // Must be set before keepDraft, which is given its parts.
    this.place = ['recommendation', goods?.id ?? 'new'];
    this.forget = keepDraft<Written>(...this.place, {
      read: () => (this.isTouched ? this.written : undefined),
      restore: kept => !this.isTouched && this.change(kept),
    });
  }

  change(part: Partial<Written>) {
    this.isTouched = true;
    this.written = {...this.written, ...part};
  }

  /** What each field has yet to get. */
  get lacks() {
    // Lengths count without outer spaces: 压得住 has 3 characters and is refused, 好用的杯子 has 5 and
    // passes.
    const {productId, goodsInfo, recommendReason} = this.written;
    return {
      product: !(productId > 0) && '请选择商品',
      goodsInfo: goodsInfo.trim().length < 5 && '标题至少 5 字',
      recommendReason: recommendReason.trim().length < 20 && '推荐理由至少 20 字',
    };
  }
}
