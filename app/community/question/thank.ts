import {announce} from '../../ground/platform/announce';
import {readable} from '../../ground/shell/I18n.ts';
import {reward} from '../../money/rewards/index.ts';
import type {Floor} from './talk.ts';
import type {Thread} from './Thread.ts';

/** Lets the viewer reward the writer of this floor. */
export function thank(thread: Thread, floor: Floor) {
  const rewarded = {rewardType: floor.dataType, rewardReplyId: floor.id, paiPanId: thread.chart.id};
  void reward(rewarded, floor.user, saved => {
    thread.pen.thank(floor, saved);
    // The sheet has gone, and the line below the answer comes without a word.
    announce(readable('谢谢您的心意', true));
  });
}
