import type {Database} from '../../ground/database.ts';
import {pageOf} from '../../ground/paging.ts';
import {doersOf, type PostRow} from './posts.ts';

/** The people who have voted for a topic or a post, the latest first. */
export function voters(
  db: Database,
  {id: postId, topicId}: Pick<PostRow, 'id' | 'topicId'>,
  asked: {start?: number; limit: number},
) {
  const page = pageOf(asked);
  const votes = db.all<{userId: number; at: number}>(
    `SELECT userId, at FROM forumVote WHERE postId = ? ORDER BY at DESC, userId ${page.sql}`,
    postId,
    ...page.values,
  );
  const who = doersOf(
    db,
    votes.map(({userId}) => ({userId, topicId})),
  );
  return votes.map(({userId, at}) => {
    const {id, name, headPhotoSource, emblem} = who({userId, topicId});
    return {userId: id, userName: name, userAvatar: headPhotoSource, emblem, upTime: at};
  });
}
