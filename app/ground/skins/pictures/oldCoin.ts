import {fill, line} from './shapes.ts';

/** An old coin, by which charts tell of their reward. */
const oldCoin = (color: string) => [
  fill('M12 2a10 10 0 1 0 0 20a10 10 0 1 0 0-20zM8.6 8.6h6.8v6.8H8.6z', color),
  line('M12 3.9a8.1 8.1 0 1 0 0 16.2a8.1 8.1 0 1 0 0-16.2z', '#FFFFFF', 0.6),
];

export const [runningReward, endedReward] = [oldCoin('#F7931E'), oldCoin('#C4C4C4')];
