import {Animated} from 'react-native';
import {isStill, nativeDriver} from '../move.ts';

/** How long a flung column glides on, as the time constant of its slowing down. */
const GLIDE = 300;
const SNAP = 70;
/** A finger that has rested this long lets go without a push. */
const REST = 60;
/** Speed is taken from the last stretch of a movement: single events are too uneven. */
const STRETCH = 100;

/**
 * One column of a picker in motion. Positions and distances are counted in rows: 2.5 lies halfway between the third and the
 * fourth. As soon as a column is let go, it is known where it comes to rest, so nobody has to wait for the end of the motion.
 */
export class Spin {
  readonly position: Animated.Value;
  /** The row that it shows or will come to rest on. */
  target: number;
  private last = 0;
  private at: number;
  private from = 0;
  private trail: {time: number; way: number}[] = [];
  private turning = false;

  constructor(target: number, rows: number) {
    this.target = target;
    this.resize(rows);
    this.at = target;
    this.position = new Animated.Value(target);
    this.position.addListener(({value}) => (this.at = value));
  }

  resize(rows: number) {
    this.last = Math.max(0, rows - 1);
  }

  /** True when this stopped a column that was still turning. */
  grab(time: number) {
    const caught = this.turning;
    this.turning = false;
    this.trail = [{time, way: 0}];
    this.from = this.at;
    // If the phone itself runs the animation, the exact position arrives a moment later.
    this.position.stopAnimation(position => (this.from = position));
    return caught;
  }

  /** `way` is the distance from where the column was grabbed, upwards positive. */
  drag(way: number, time: number) {
    this.trail = [...this.trail.filter(point => time - point.time < STRETCH), {time, way}];
    const position = this.from + way;
    const inside = this.inside(position);
    // Past either end it follows with reluctance.
    this.position.setValue(inside + (position - inside) / 3);
  }

  /** Without a time the column was at rest when it was let go. */
  release(time = Infinity) {
    const [first] = this.trail;
    const latest = this.trail.at(-1)!;
    const rested = time - latest.time > REST || latest.time === first.time;
    const speed = rested ? 0 : (latest.way - first.way) / (latest.time - first.time);
    return this.turnTo(this.at + speed * GLIDE, speed);
  }

  /** Glides to the row nearest to this position and returns it. `speed`, in rows a millisecond, carries a push on. */
  turnTo(position: number, speed = 0) {
    this.target = Math.round(this.inside(position));
    const way = this.target - this.at;
    // Begun at the finger's own speed the motion shows no seam, and against the end of the list it is over sooner.
    const slowing = speed === 0 ? SNAP : Math.min(GLIDE, Math.max(SNAP, way / speed));
    const steps = Math.log(Math.max(10, Math.abs(way) * 100));
    this.turning = true;
    Animated.timing(this.position, {
      toValue: this.target,
      duration: isStill() ? 0 : slowing * steps,
      easing: part => (1 - Math.exp(-steps * part)) / (1 - Math.exp(-steps)),
      useNativeDriver: nativeDriver,
      isInteraction: false,
    }).start(({finished}) => {
      if (finished) this.turning = false;
    });
    return this.target;
  }

  /** The rows have moved to other places in the list: what is seen stays where it is. */
  renumber(target: number) {
    const {turning} = this;
    this.position.setValue(this.at + target - this.target);
    if (turning) this.turnTo(target);
    else this.target = target;
  }

  private inside(position: number) {
    return Math.min(this.last, Math.max(0, position));
  }
}
