import {Animated, Easing} from 'react-native';
import {isStill, nativeDriver} from '../../../ground/kit/move.ts';

/** Milliseconds of one turn in the air, and how much the next coin differs from it. */
const TURN = 300;
const UNLIKE = 37;
/** The coins come down one after another. */
const APART = 130;
const FALL = 300;
const BOUNCE = 90;

/** From the moment the coins are stopped until the last one lies still. */
export const LANDING = 2 * APART + FALL;

/** How one coin flies: up and turning, then down onto the side that it shows. */
export class Flight {
  /** In whole turns: at 0 the front is seen, at a half the back. */
  readonly turn: Animated.Value;
  /** 0 on the table, 1 at the top. */
  readonly height = new Animated.Value(0);
  private readonly coin: number;
  private wait: ReturnType<typeof setTimeout> | undefined;

  constructor(coin: number, side: number) {
    this.coin = coin;
    this.turn = new Animated.Value(restOf(side));
  }

  throw() {
    clearTimeout(this.wait);
    if (isStill()) return;
    to(this.height, 1, {duration: 260 + this.coin * 30, easing: Easing.out(Easing.quad)}).start();
    this.turn.stopAnimation(from => {
      this.turn.setValue(from % 1);
      const duration = TURN + this.coin * UNLIKE;
      Animated.loop(to(this.turn, (from % 1) + 1, {duration, easing: Easing.linear})).start();
    });
  }

  land(side: number, onGround: () => void) {
    clearTimeout(this.wait);
    if (isStill()) {
      this.lie(side);
      onGround();
    } else {
      this.wait = setTimeout(() => this.fall(side, onGround), this.coin * APART);
    }
  }

  /** Shows a side without having flown. */
  lie(side: number) {
    clearTimeout(this.wait);
    this.turn.stopAnimation();
    this.height.stopAnimation();
    this.turn.setValue(restOf(side));
    this.height.setValue(0);
  }

  private fall(side: number, onGround: () => void) {
    this.turn.stopAnimation(from => {
      // As many turns as keep its pace, to the next place where this side is up.
      const least = from + FALL / TURN - 0.5;
      const rest = Math.ceil(least - restOf(side)) + restOf(side);
      to(this.turn, rest, {duration: FALL, easing: Easing.linear}).start();
    });
    to(this.height, 0, {duration: FALL, easing: Easing.in(Easing.quad)}).start(({finished}) => {
      if (!finished) return;
      onGround();
      Animated.sequence([
        to(this.height, 0.14, {duration: BOUNCE, easing: Easing.out(Easing.quad)}),
        to(this.height, 0, {duration: BOUNCE, easing: Easing.in(Easing.quad)}),
      ]).start();
    });
  }
}

const restOf = (side: number) => (side === 1 ? 0 : 0.5);

const to = (
  value: Animated.Value,
  toValue: number,
  timing: Pick<Animated.TimingAnimationConfig, 'duration' | 'easing'>,
) => Animated.timing(value, {toValue, useNativeDriver: nativeDriver, ...timing});
