import {openAction, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {pageOf, pageStart} from '../../ground/paging.ts';
import {openTo} from './members.ts';
import {postsOf, type PostRow, unblocked} from './posts.ts';
import {
  type Caller,
  countTopics,
  FAVOURITE_TOPIC,
  NOBODY,
  readerOf,
  type TopicRow,
  topicsOf,
  topicsWhere,
} from './topics.ts';

type Choice = {sql: string; values: (string | number)[]};

/** Topics of somebody; a visitor sees those under their name. */
export const writtenBy = (writer: number, viewer: number | undefined): Choice => ({
  sql: `id IN (SELECT id FROM forumPost WHERE userId = ? ${writer === viewer ? '' : 'AND NOT isAnonymous'})`,
  values: [writer],
});

/** Topics that a master keeps are of use to others. Everybody else keeps them for themselves alone. */
const keptBy = (keeper: number, viewer: number | undefined): Choice => ({
  sql: `id IN (SELECT relationId FROM favourite WHERE userId = ? AND relationType = ?)
    AND (? OR EXISTS (SELECT 1 FROM standing WHERE userId = ? AND masterLevel IS NOT NULL))`,
  values: [keeper, FAVOURITE_TOPIC, Number(keeper === viewer), keeper],
});

/**
 * Somebody's words below topics, as far as the reader would find them there: not where the writer hides, nor in a topic that is
 * still locked for the reader, nor below something that has a price.
 */
function saidBy(db: Database, writer: number, viewer: number | undefined): Choice {
  return {
    sql: `FROM forumPost JOIN forumTopic ON forumTopic.id = forumPost.topicId
      WHERE forumPost.userId = ?1 AND forumPost.id <> topicId AND gid IN (SELECT value FROM json_each(?2))
        AND ${unblocked('?3')}
        AND (?1 = ?3 OR NOT isAnonymous
          AND (writeReadEndTime < ?4 OR EXISTS (SELECT 1 FROM topicOpened WHERE topicId = forumTopic.id AND userId = ?3))
          AND NOT EXISTS (SELECT 1 FROM forumPost AS above WHERE above.id IN (forumPost.floorId, forumPost.topicId) AND above.price > 0))`,
    values: [writer, openTo(db, viewer), viewer ?? NOBODY, Date.now()],
  };
}

/** What somebody does in the circle, for their page. */
export const circleActivity = {
  getUserTopicCount: openAction({userId: whole()}, ({userId: of}, context) => {
    const {db, userId} = context;
    const count = ({sql, values}: Choice) => countTopics(context, sql, values);
    const said = saidBy(db, of, userId);
    return {
      publishCount: count(writtenBy(of, userId)),
      recommendCount: db.get<{n: number}>(`SELECT count(*) AS n ${said.sql}`, ...said.values)!.n,
      bookmarkCount: count(keptBy(of, userId)),
    };
  }),

  selectByUserByLimit: openAction({userId: whole(), ...pageStart(10)}, ({userId: of, ...asked}, context) => {
    const {db, userId} = context;
    const page = pageOf(asked);
    const {sql, values} = saidBy(db, of, userId);
    const rows = db.all<PostRow>(
      `SELECT forumPost.* ${sql} ORDER BY forumPost.at DESC, forumPost.id DESC ${page.sql}`,
      ...values,
      ...page.values,
    );
    const reader = readerOf(context);
    const topics = topicsOf(
      reader,
      db.all<TopicRow>(
        'SELECT * FROM forumTopic WHERE id IN (SELECT value FROM json_each(?))',
        JSON.stringify(rows.map(({topicId}) => topicId)),
      ),
    );
    const topicOf = (id: number) => topics.find(({topicId}) => topicId === id)!;
    return {posts: postsOf(reader, rows).map(post => ({...post, topic: topicOf(post.topicId)}))};
  }),

  getUserFavourites: openAction({userId: whole(), ...pageStart()}, ({userId: of, ...asked}, context: Caller) => {
    const page = pageOf(asked);
    const {sql, values} = keptBy(of, context.userId);
    return topicsWhere(context, sql, values, page.sql, page.values);
  }),
};
