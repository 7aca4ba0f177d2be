import type {Database} from '../../ground/database.ts';
import {wordsOf} from '../../../markup/words.ts';
import {type Context, refuse} from '../../ground/action.ts';
import {facesOf} from '../../ground/account/index.ts';
import {baziOf, type Chart, chartRow, FOUR_PILLARS, isNameless} from '../../charts/paipan/index.ts';
import {boardOf} from './boards.ts';
import {agreements, isFate} from './fate.ts';
import {fateBoardsOf, openTo} from './members.ts';
import {beginningOf, isOpen, isSoldWhole, type PostRow, postsOf, type Reader, summaryOf, unblocked} from './posts.ts';

/** The number by which `favourite` tells topics from people. */
export const FAVOURITE_TOPIC = 2;

export type TopicRow = {
  id: number;
  gid: number;
  forumId: number;
  subject: string;
  tags: string;
  charts: string;
  isDigesting: number;
  isToping: number;
  writeReadEndTime: number;
  topicType: number;
  totalViews: number;
  cover: string;
  at: number;
};

/** For queries on `forumTopic`. A removed topic has the number of its board below zero, where nobody finds it. */
export const STANDS = 'gid > 0';

/** Everybody can read the beginning of a text that is sold whole: so many signs, but no more than this part of a short text. */
const TASTE = 40;
const PART = 1 / 3;

const tasteOf = (text: string) => {
  const {length} = wordsOf(beginningOf(text));
  return `${summaryOf(text).slice(0, Math.min(TASTE, length * PART))}…`;
};

/** For the reader's number and the boards that are open to them. */
const READABLE = `id IN (SELECT id FROM forumPost WHERE id = forumTopic.id AND ${unblocked('?')})
  AND gid IN (SELECT value FROM json_each(?))`;

/** The topic, if this reader may open it: some boards are for their members alone. */
export function topicRow(db: Database, id: number, viewer: number | undefined) {
  const topic =
    db.get<TopicRow>(`SELECT * FROM forumTopic WHERE id = ? AND ${STANDS}`, id) ?? refuse('没有找到这个主题');
  if (!JSON.parse(openTo(db, viewer)).includes(topic.gid)) refuse(`只有${boardOf(topic.gid)?.name}的成员能看`);
  return topic;
}

export type Caller = Context & {userId: number | undefined};
export const readerOf = ({db, files, userId}: Caller): Reader => ({db, files, viewer: userId});
/** A number that no user has. */
export const NOBODY = 0;

type Where = [condition: string, values: (string | number)[], end: string, rest: readonly number[]];

/** Topics in their order, pinned ones apart, of those that the caller may read. */
export const topicsWhere = (context: Caller, ...where: Where) => ({
  topicList: topicsOf(readerOf(context), topicRowsWhere(context, ...where)),
});

export const topicRowsWhere = ({db, userId}: Caller, ...[condition, values, end, rest]: Where) =>
  db.all<TopicRow>(
    `SELECT * FROM forumTopic WHERE ${condition} AND ${READABLE} ORDER BY at DESC, id DESC ${end}`,
    ...values,
    userId ?? NOBODY,
    openTo(db, userId),
    ...rest,
  );

/** How many of them there are. */
export const countTopics = ({db, userId}: Caller, condition: string, values: (string | number)[]) =>
  db.get<{n: number}>(
    `SELECT count(*) AS n FROM forumTopic WHERE ${condition} AND ${READABLE}`,
    ...values,
    userId ?? NOBODY,
    openTo(db, userId),
  )!.n;

export const openingOf = (db: Database, id: number) => db.get<PostRow>('SELECT * FROM forumPost WHERE id = ?', id)!;

type Viewer = Pick<Reader, 'db' | 'viewer'>;

/** Which of these topics show the reader what others have written below them. */
export function unlockedAmong({db, viewer}: Viewer, topics: readonly TopicRow[]) {
  const opened = db.each<{topicId: number}>(
    'topicId',
    'SELECT topicId FROM topicOpened WHERE topicId IN (SELECT value FROM json_each(?)) AND userId = ?',
    topics.map(({id}) => id),
    viewer,
  );
  return ({id, writeReadEndTime}: TopicRow) => writeReadEndTime < Date.now() || opened(id).length > 0;
}

/** People speak of what they have paid for: below a topic that is sold whole only its buyers read them. */
export function mayReadBelow(reader: Viewer, {id}: TopicRow) {
  const opening = openingOf(reader.db, id);
  return !isSoldWhole(opening) || isOpen(reader, opening);
}

/** Whether the reader sees what others have written below it. */
export const showsFloors = (reader: Viewer, row: TopicRow) =>
  unlockedAmong(reader, [row])(row) && mayReadBelow(reader, row);

/** The charts that topics bring along, without those that their owners have deleted, and questions that were removed. */
function attachedTo(db: Database, topics: readonly TopicRow[]) {
  const idsIn = ({charts}: TopicRow) => charts.split(',').map(Number);
  const charts = db.each<Chart>(
    'id',
    'SELECT * FROM chart WHERE id IN (SELECT value FROM json_each(?)) AND paipanState <> 2 AND isRemoved = 0',
    topics.flatMap(idsIn),
  );
  return (topic: TopicRow, {isAnonymous}: PostRow) =>
    idsIn(topic).flatMap(id => {
      const [chart] = charts(id);
      // It may have been published since, under the name of its owner.
      if (!chart || (isAnonymous && !isNameless(chart))) return [];
      // A reader of a birth chart wants its signs before anything else.
      const pillars = chart.paiPanTypeId === FOUR_PILLARS ? baziOf(chart).sizhu : '';
      return {...chartRow(chart), pillars, shareKey: chart.shareKey ?? ''};
    });
}

/** Among people of one birth: whether a writer is a man or a woman, whose luck runs the other way, and what else they share. */
function likenessOf(db: Database, reader: number, writers: readonly number[]) {
  const faces = facesOf(db, writers);
  const boards = fateBoardsOf(db, writers.length ? [reader, ...writers] : []);
  return (writer: number) => {
    const sex = ['', '男', '女'][faces(writer).gender ?? 0];
    return [...(sex ? [sex] : []), ...agreements(boards(reader), boards(writer))];
  };
}

/** Topics with their opening posts; lists take no more of the texts than they show. */
export function topicsOf(reader: Reader, rows: readonly TopicRow[], isList = true) {
  const {db, viewer = NOBODY} = reader;
  const ids = rows.map(({id}) => id);
  const openings = db.each<PostRow>('id', 'SELECT * FROM forumPost WHERE id IN (SELECT value FROM json_each(?))', ids);
  const posts = postsOf(
    reader,
    rows.map(({id}) => openings(id)[0]),
    isList,
  );
  const replies = db.each<{topicId: number; n: number}>(
    'topicId',
    `SELECT topicId, count(*) AS n FROM forumPost WHERE topicId IN (SELECT value FROM json_each(?)) AND id <> topicId
     GROUP BY topicId`,
    ids,
  );
  const charts = attachedTo(db, rows);
  const isUnlocked = unlockedAmong(reader, rows);
  const isCompared = (row: TopicRow) => {
    const [{userId, isAnonymous}] = openings(row.id);
    return isFate(row.gid) && viewer !== NOBODY && userId !== viewer && !isAnonymous;
  };
  const likeness = likenessOf(
    db,
    viewer,
    rows.filter(isCompared).map(({id}) => openings(id)[0].userId),
  );

  return rows.map((row, index) => {
    const {id, subject, tags, charts: _, at, cover: coverImg, ...rest} = row;
    const [opening] = openings(id);
    const post = posts[index];
    const board = boardOf(row.gid);
    return {
      ...rest,
      topicId: id,
      coverImg,
      bbsName: board?.name ?? '',
      forumName: board?.forums.find(({id: forum}) => forum === row.forumId)?.name ?? '',
      tags: tags.split(',').filter(Boolean),
      firstPost: {
        ...post,
        subject,
        text: isList ? '' : post.text,
        summaryText: post.text ? post.summaryText : tasteOf(opening.text),
        // Like its pictures, the charts of a text that is sold whole are for those who have paid.
        contentPaipan: post.text || post.isBuy ? charts(row, opening) : [],
      },
      fateMatch: isCompared(row) ? likeness(opening.userId) : [],
      topicTime: {time: at},
      totalReplies: replies(id)[0]?.n ?? 0,
      upSum: post.upSum,
      price: post.price,
      isBuy: post.isBuy,
      isAllSell: isSoldWhole(opening),
      isUnlock: isUnlocked(row),
    };
  });
}
