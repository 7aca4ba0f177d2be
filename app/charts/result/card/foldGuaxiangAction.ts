import {makeAutoObservable} from 'mobx';
import {Animated} from 'react-native';
import {isStill} from '../../../ground/kit/move.ts';
import {ListenerManager} from '../../../ground/shell/ListenerManager.ts';

const STEP = 200;
const BEFORE_OPENING = 500;

/** Heights can't be moved by a phone's animation driver. */
const to = (value: Animated.Value, toValue: number) =>
  Animated.timing(value, {toValue, duration: isStill() ? 0 : STEP, useNativeDriver: false});

/** Folds a chart's card and unfolds it. */
export class FoldGuaxiangAction {
  showGuaxiang = false;
  /** Between the two steps, the arrow is pulled the way that the card moves next. Both are 1 when it is folded. */
  readonly showAnimTop = new Animated.Value(0);
  readonly showAnim1 = new Animated.Value(0);
  /** How far the chart is unfolded. */
  readonly showAnim2 = new Animated.Value(0);
  private stopFirstShow = () => {};

  constructor() {
    makeAutoObservable<this, 'stopFirstShow'>(
      this,
      {showAnimTop: false, showAnim1: false, showAnim2: false, stopFirstShow: false},
      {autoBind: true},
    );
  }

  /** Shows once that the card opens, and then says that this is over. Stops when the answer is called. */
  firstShow() {
    const opening = Animated.sequence([to(this.showAnimTop, 1), to(this.showAnim1, 1)]);
    const timer = setTimeout(
      () =>
        opening.start(({finished}) => {
          if (finished) ListenerManager.sendListener(ListenerManager.NAME.foldGuaxiangAnimateEnd, true);
        }),
      BEFORE_OPENING,
    );
    return (this.stopFirstShow = () => {
      clearTimeout(timer);
      opening.stop();
    });
  }

  /** Folds an open chart, so that it doesn't cover what lies below. */
  fold() {
    if (this.showGuaxiang) this._showorhideItems();
  }

  _showorhideItems() {
    // Two animations of one arrow would stop each other, and with them the chart half way.
    this.stopFirstShow();
    this.showGuaxiang = !this.showGuaxiang;
    const folded = this.showGuaxiang ? 0 : 1;
    // The height and the arrow are animated apart: the first show may stop the arrow, and would stop the chart halfway with it.
    to(this.showAnim2, 1 - folded).start();
    Animated.sequence([to(this.showAnimTop, folded), to(this.showAnim1, folded)]).start();
  }
}
