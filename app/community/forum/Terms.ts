import {makeAutoObservable} from 'mobx';

/** The terms on which something is written. Buyers are told whom they pay, so a price and a hidden name exclude each other. */
export class Terms {
  isAnonymous: boolean;
  /** In tenths of a coin. */
  price = 0;

  constructor(isAnonymous = false) {
    this.isAnonymous = isAnonymous;
    makeAutoObservable(this);
  }

  setPrice(price: number) {
    this.price = price;
    if (price) this.isAnonymous = false;
  }

  hide(isAnonymous: boolean) {
    this.isAnonymous = isAnonymous;
    if (isAnonymous) this.price = 0;
  }
}
