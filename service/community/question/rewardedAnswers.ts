import {refuse} from '../../ground/action.ts';
import {hidesOwner} from '../../charts/paipan/index.ts';
import type {Database} from '../../ground/database.ts';
import type {Rewarded, RewardWish} from '../../money/rewards/index.ts';
import {readableReading} from './readings.ts';
import {openScene} from './scene.ts';

/** Thanks below a question come from its asker. Readings are the service's own. */
export const rewardedAnswers = {
  1(db: Database, {rewardReplyId: id, paiPanId}: RewardWish, userId: number): Rewarded {
    readableReading(openOwn(db, paiPanId, userId), id);
    return {target: `reading ${id}`, toId: undefined, paipanId: paiPanId};
  },

  2(db: Database, {rewardReplyId: id, paiPanId}: RewardWish, userId: number): Rewarded {
    const {chart} = openOwn(db, paiPanId, userId);
    const answer = db.get<{userId: number; isRemoved: number}>(
      'SELECT userId, isRemoved FROM answer WHERE id = ? AND chartId = ?',
      id,
      paiPanId,
    );
    if (!answer) refuse('没有找到这条回答');
    if (answer.isRemoved) refuse('这条回答已被删除，不能打赏');
    const {userId: toId} = answer;
    return {
      target: `answer ${id}`,
      toId,
      paipanId: paiPanId,
      paipanReplyId: id,
      isSecret: hidesOwner(db, chart, toId),
      // Else everybody would read among those who thanked a master who had a reading of their own.
      isPrivate: hidesOwner(db, chart, undefined),
    };
  },
};

function openOwn(db: Database, chartId: number, userId: number) {
  const scene = openScene(db, chartId, userId);
  if (!scene.isAsker) refuse('只有求测人可以打赏');
  return scene;
}
