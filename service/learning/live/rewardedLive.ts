import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import type {Rewarded, RewardWish} from '../../money/rewards/index.ts';
import {mayWriteTo} from '../../people/relations/index.ts';
import {banOf, BanStatus} from './bans.ts';
import {LiveState, recordOf, roomOf, say} from './rooms.ts';

/** Thanks for a broadcast, while it runs. Everybody in the room sees them. */
export function rewardedLive(db: Database, {rewardReplyId: id}: RewardWish, userId: number): Rewarded {
  const record = recordOf(db, id) ?? refuse('没有找到这场直播');
  const room = roomOf(db, record.roomId);
  if (room.recordId !== id || room.state !== LiveState.STARTED) refuse('直播已结束');
  const ban = banOf(db, id, userId);
  if (ban?.status === BanStatus.KICK) refuse(ban.reason);
  if (!mayWriteTo(db, userId, record.userId)) refuse('对方不想收到您的打赏');
  return {
    target: `live ${id}`,
    toId: record.userId,
    tellAll: (context, thanks) => say(context, room.id, userId, {type: 'gift', desc: thanks}),
  };
}
