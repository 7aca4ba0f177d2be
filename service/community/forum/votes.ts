import type {Database} from '../../ground/database.ts';
import {pageOf} from '../../ground/paging.ts';
import {emblemOf, userOf} from '../../ground/account/index.ts';

/** The people who have voted for a topic or a post, the latest first. */
export function voters(db: Database, postId: number, asked: {start?: number; limit: number}) {
  const page = pageOf(asked);
  const votes = db.all<{userId: number; at: number}>(
    `SELECT userId, at FROM forumVote WHERE postId = ? ORDER BY at DESC, userId ${page.sql}`,
    postId,
    ...page.values,
  );
  return votes.map(({userId, at}) => {
    const {nickName = '', avatar = ''} = userOf(db, userId) ?? {};
    return {userId, userName: nickName, userAvatar: avatar, emblem: emblemOf(db, userId), upTime: at};
  });
}
