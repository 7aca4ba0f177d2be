import {postsOf, type PostRow, type Reader, unblocked} from './posts.ts';
import {NOBODY} from './topics.ts';

/** Shorter talks are read whole. */
const LONG = 10;
/** The first ones are seen anyway. */
const FIRST = 5;
const MOST = 3;
const LEAST_VOTES = 3;

/** The floors of a long topic that most have liked. */
export function highlightsOf(reader: Reader, topicId: number) {
  const {db, viewer = NOBODY} = reader;
  const floors = `FROM forumPost WHERE topicId = ? AND floorId = 0 AND id <> topicId AND ${unblocked('?')}`;
  if (db.get<{n: number}>(`SELECT count(*) AS n ${floors}`, topicId, viewer)!.n <= LONG) return [];
  const rows = db.all<PostRow & {votes: number}>(
    `SELECT forumPost.*, (SELECT count(*) FROM forumVote WHERE postId = forumPost.id) AS votes ${floors}
     AND votes >= ? ORDER BY votes DESC, id LIMIT ?`,
    topicId,
    viewer,
    LEAST_VOTES,
    FIRST + MOST,
  );
  return postsOf(reader, rows)
    .filter(({place}) => place > FIRST)
    .slice(0, MOST);
}
