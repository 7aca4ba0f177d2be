import {wordsOf} from '../../../markup/words.ts';
import type {Database} from '../../ground/database.ts';
import {type Kind, NAMED} from '../../ground/shown.ts';
import {freePartOf} from './markup.ts';
import {openTo} from './members.ts';
import {beginningOf, isSoldWhole, openAmong, type PostRow} from './posts.ts';
import {type TopicRow, unlockedAmong} from './topics.ts';

/** The words of posts as their pages show them: by board, by what has been paid for, and not before one may see what others have written. */
const wordsFor: Kind['wordsFor'] = (db, found, viewer) => {
  const posts = named<PostRow>(db, 'forumPost', found);
  const rows = found.flatMap(({id}) => posts(id));
  const topicIds = rows.map(({topicId}) => ({id: topicId}));
  const topics = named<TopicRow>(db, 'forumTopic', topicIds);
  const openings = named<PostRow>(db, 'forumPost', topicIds);
  const floors = named<PostRow>(
    db,
    'forumPost',
    rows.map(({floorId}) => ({id: floorId})),
  );
  const boards: number[] = JSON.parse(openTo(db, viewer));
  const isPaid = openAmong({db, viewer}, [...rows, ...topicIds.flatMap(({id}) => openings(id))]);
  const isUnlocked = unlockedAmong(
    {db, viewer},
    topicIds.flatMap(({id}) => topics(id)),
  );
  return ({id, userId, content}) => {
    if (userId === viewer) return wordsOf(beginningOf(content));
    const [row] = posts(id);
    const [topic] = topics(row.topicId);
    const [opening] = openings(row.topicId);
    // One reads what others say on one's own floor.
    const isOwnFloor = row.floorId > 0 && floors(row.floorId)[0]?.userId === viewer;
    const mayReadBelow = (isOwnFloor || isUnlocked(topic)) && (!isSoldWhole(opening) || isPaid(opening));
    if (!boards.includes(topic.gid) || (id !== topic.id && !mayReadBelow)) return;
    return wordsOf(beginningOf(isPaid(row) ? content : freePartOf(content)));
  };
};

const named = <Row extends {id: number}>(db: Database, table: string, ids: readonly {id: number}[]) =>
  db.each<Row>(
    'id',
    `SELECT * FROM ${table} WHERE id ${NAMED}`,
    ids.map(({id}) => id),
  );

export const shownPosts: Record<string, Kind> = {
  post: {
    // Words on a removed floor keep their place in the topic.
    sql: `SELECT id, userId, text AS content, 'post ' || nullif(topicId, id) AS within FROM forumPost
      WHERE id ${NAMED}`,
    wordsFor,
  },
  /** Its title. */
  topic: {
    sql: `SELECT forumTopic.id, userId, subject AS content, 'post ' || forumTopic.id AS within
      FROM forumTopic JOIN forumPost USING (id) WHERE forumTopic.id ${NAMED}`,
  },
};
