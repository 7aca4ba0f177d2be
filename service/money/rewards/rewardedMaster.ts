import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import type {Rewarded, RewardWish} from './rewards.ts';
import {mayWriteTo} from '../../people/relations/index.ts';

/** Thanks on a master's own page, for nothing that they have written in particular. */
export function rewardedMaster(db: Database, {rewardReplyId: id}: RewardWish, userId: number): Rewarded {
  if (!db.get('SELECT 1 FROM standing WHERE userId = ? AND masterLevel IS NOT NULL', id)) refuse('没有找到这位大师');
  if (!mayWriteTo(db, userId, id)) refuse('对方不想收到您的打赏');
  return {target: `person ${id}`, toId: id};
}
