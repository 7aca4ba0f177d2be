import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import type {Rewarded, RewardWish} from '../../money/rewards/index.ts';
import {mayWriteTo} from '../../people/relations/index.ts';
import {courseRow} from './course.ts';

export function rewardedCourse(db: Database, {rewardReplyId: id}: RewardWish, userId: number): Rewarded {
  const {userId: author} = courseRow({db, userId}, id);
  if (!mayWriteTo(db, userId, author)) refuse('对方不想收到您的赞赏');
  return {target: `course ${id}`, toId: author};
}
