import {action, refuse, whole} from '../../ground/action.ts';
import {HOUR} from '../../ground/limits.ts';
import {userOf} from '../../ground/account/index.ts';
import {follows, hasBlocked, mayWriteTo} from './standing.ts';

const OFTEN = {most: 200, span: HOUR};

/**
 * Who follows whom. `fromUserId` comes from older apps and isn't used. `isMutualConcern` says whether the other person follows
 * the caller, after an unfollow as well: a fan stays one.
 */
export const attention = {
  addAttention: action(
    {fromUserId: whole(0), toUserId: whole()},
    ({toUserId}, {db, userId}) => {
      if (toUserId === userId) refuse('这是您自己');
      if (!userOf(db, toUserId)?.userName) refuse('没有找到这位用户');
      if (!mayWriteTo(db, userId, toUserId)) refuse('对方已将您拉黑，无法关注');
      if (hasBlocked(db, userId, toUserId)) refuse('您已拉黑对方，请先移出黑名单');
      db.run('INSERT OR IGNORE INTO attention VALUES (?, ?, ?)', userId, toUserId, Date.now());
      // A repeated call gets the same answer, since the phone may not have heard the first one.
      return {update: 1, isMutualConcern: follows(db, toUserId, userId)};
    },
    OFTEN,
  ),

  appUnfollow: action(
    {fromUserId: whole(0), toUserId: whole()},
    ({toUserId}, {db, userId}) => {
      db.run('DELETE FROM attention WHERE userId = ? AND followedId = ?', userId, toUserId);
      return {delete: 1, isMutualConcern: follows(db, toUserId, userId)};
    },
    OFTEN,
  ),

  /** Only those fans whom the caller follows: a known master has fifty thousand, and phones ask at each start. */
  getAttetionIdList: action({fromUserId: whole(0)}, (_, {db, userId}) => {
    const ids = (sql: string) => db.all<{id: number}>(sql, userId).map(({id}) => id);
    return {
      userIdList: ids('SELECT followedId AS id FROM attention WHERE userId = ? ORDER BY at DESC'),
      fansIdList: ids(
        `SELECT fan.userId AS id FROM attention AS own
         JOIN attention AS fan ON fan.userId = own.followedId AND fan.followedId = own.userId
         WHERE own.userId = ? ORDER BY fan.at DESC`,
      ),
    };
  }),
};
