import {actionBound, makeObservable, observable} from 'mobx';
import {onShake} from '../../../ground/platform/shake';
import type {MethodHost} from './MethodAction.ts';
import {OnlineQiguaAction} from './OnlineQiguaAction.ts';
import {LINES} from './tosses.ts';

/** The coins are thrown by shaking the phone, in a window of their own. */
export class ShakeQiguaAction extends OnlineQiguaAction {
  isModal = false;
  private forgetShakes = () => {};

  constructor(host: MethodHost) {
    super(host);
    makeObservable(this, {
      isModal: observable,
      pressCard: actionBound,
      startShake: actionBound,
      stopShake: actionBound,
      shake: actionBound,
    });
  }

  /** The button of the card: on to the next toss, or to the chart. */
  pressCard() {
    if (this.num === LINES) this.goQigua();
    else this.startShake();
  }

  startShake() {
    if (this.isModal || this.isQiguaing) return;
    this.isModal = true;
    this.forgetShakes = onShake(this.shake);
  }

  /** Closes the window. A toss under way is dropped; those made stay. */
  stopShake() {
    this.forgetShakes();
    this.isModal = false;
    if (this.isYaoCoinIng) this.yaogua.reset();
  }

  /** Only the button ends a toss: shaking on is still the same one. */
  shake() {
    if (this.num < LINES && !this.isYaoCoinIng) this.startCoin();
  }

  leave() {
    this.forgetShakes();
    super.leave();
  }

  protected clear() {
    this.stopShake();
    super.clear();
  }

  protected keep() {
    this.stopShake();
  }
}
