import {action, refuse, whole} from '../../ground/action.ts';
import {HOUR} from '../../ground/limits.ts';
import {userOf} from '../../ground/account/index.ts';
import {mayWriteTo} from './standing.ts';

const OFTEN = {most: 100, span: HOUR};
const BLOCKED = 4003;

/** The people whom the caller has blocked. `userId`, `fromUid` and `type` come from older apps and aren't used. */
export const addBlack = {
  getBlackList: action({type: whole(0)}, (_, {db, userId}) => ({
    notLogged: false,
    blackListData: db.all<{id: number; avatar: string; nickName: string}>(
      'SELECT id, avatar, nickName FROM blacklist JOIN user ON id = blackId WHERE userId = ? ORDER BY nickName',
      userId,
    ),
  })),

  /** Neither follows the other any more. */
  addBlackUser: action(
    {userId: whole(0), blackUserId: whole()},
    ({blackUserId}, {db, userId}) => {
      if (blackUserId === userId) refuse('这是您自己');
      if (!userOf(db, blackUserId)) refuse('没有找到这位用户');
      db.run('INSERT OR IGNORE INTO blacklist VALUES (?, ?)', userId, blackUserId);
      const unfollow = (id: number, followedId: number) =>
        db.run('DELETE FROM attention WHERE userId = ? AND followedId = ?', id, followedId);
      unfollow(userId, blackUserId);
      unfollow(blackUserId, userId);
      return {succText: '已拉黑，对方不能再给您留言'};
    },
    OFTEN,
  ),

  cancelBlackUser: action(
    {userId: whole(0), blackUserId: whole()},
    ({blackUserId}, {db, userId}) => {
      db.run('DELETE FROM blacklist WHERE userId = ? AND blackId = ?', userId, blackUserId);
      return {succText: '已移出黑名单'};
    },
    OFTEN,
  ),

  /** Success means that the caller may write to `toUid`. */
  isBlackUser: action({fromUid: whole(0), toUid: whole()}, ({toUid}, {db, userId}) => {
    if (!mayWriteTo(db, userId, toUid)) refuse('对方已将您拉黑', {code: BLOCKED});
    return {};
  }),
};
