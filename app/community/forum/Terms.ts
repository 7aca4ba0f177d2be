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

  get chosen() {
    const {isAnonymous, price} = this;
    return {isAnonymous, price};
  }

  /** As they were chosen earlier: a hidden name that was forgotten would be told to everybody. */
  restore({isAnonymous, price}: Terms['chosen']) {
    this.isAnonymous = isAnonymous;
    this.price = price;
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
