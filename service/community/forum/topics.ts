import type {Database} from '../../ground/database.ts';
import {wordsOf} from '../../../markup/words.ts';
import {type Context, refuse} from '../../ground/action.ts';
import {userOf} from '../../ground/account/index.ts';
import {baziOf, type Chart, chartRow, FOUR_PILLARS, isNameless} from '../../charts/paipan/index.ts';
import {boardOf} from './boards.ts';
import {agreements, isFate} from './fate.ts';
import {fateBoardsOf, openTo} from './members.ts';
import {beginningOf, isOpen, isSoldWhole, type PostRow, postOf, type Reader, summaryOf, unblocked} from './posts.ts';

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
    db.get<TopicRow>('SELECT * FROM forumTopic WHERE id = ? AND gid <> 0', id) ?? refuse('这个主题已经删除了');
  if (!JSON.parse(openTo(db, viewer)).includes(topic.gid)) refuse(`只有${boardOf(topic.gid)?.name}的成员能看`);
  return topic;
}

export type Caller = Context & {userId: number | undefined};
export const readerOf = ({db, files, userId}: Caller): Reader => ({db, files, viewer: userId});
/** A number that no user has. */
export const NOBODY = 0;

/** Topics in their order, pinned ones apart, of those that the caller may read. */
export function topicsWhere(
  context: Caller,
  condition: string,
  values: (string | number)[],
  end: string,
  rest: readonly number[],
) {
  const {db, userId} = context;
  const rows = db.all<TopicRow>(
    `SELECT * FROM forumTopic WHERE ${condition} AND ${READABLE} ORDER BY at DESC, id DESC ${end}`,
    ...values,
    userId ?? NOBODY,
    openTo(db, userId),
    ...rest,
  );
  return {topicList: rows.map(row => topicOf(readerOf(context), row))};
}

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

const isUnlocked = ({db, viewer}: Viewer, {id, writeReadEndTime}: TopicRow) =>
  writeReadEndTime < Date.now() ||
  (viewer !== undefined &&
    db.get('SELECT 1 FROM topicOpened WHERE topicId = ? AND userId = ?', id, viewer) !== undefined);

/** People speak of what they have paid for: below a topic that is sold whole only its buyers read them. */
export function mayReadBelow(reader: Viewer, {id}: TopicRow) {
  const opening = openingOf(reader.db, id);
  return !isSoldWhole(opening) || isOpen(reader, opening);
}

/** Whether the reader sees what others have written below it. */
export const showsFloors = (reader: Viewer, row: TopicRow) => isUnlocked(reader, row) && mayReadBelow(reader, row);

/** The charts that a topic brings along, without those that their owners have deleted. */
const attachedTo = (db: Database, charts: string, {isAnonymous}: PostRow) =>
  charts.split(',').flatMap(id => {
    const sql = 'SELECT * FROM chart WHERE id = ? AND paipanState <> 2';
    const chart = db.get<Chart>(sql, Number(id));
    // It may have been published since, under the name of its owner.
    if (!chart || (isAnonymous && !isNameless(chart))) return [];
    // A reader of a birth chart wants its signs before anything else.
    const pillars = chart.paiPanTypeId === FOUR_PILLARS ? baziOf(chart).sizhu : '';
    return {...chartRow(chart), pillars, shareKey: chart.shareKey ?? ''};
  });

/** Among people of one birth: whether a writer is a man or a woman, whose luck runs the other way, and what else they share. */
function likenessOf(db: Database, reader: number, writer: number) {
  const sex = ['', '男', '女'][userOf(db, writer)?.gender ?? 0];
  return [...(sex ? [sex] : []), ...agreements(fateBoardsOf(db, reader), fateBoardsOf(db, writer))];
}

/** A topic with its opening post; lists take no more of the text than they show. */
export function topicOf(reader: Reader, row: TopicRow, isList = true) {
  const {db} = reader;
  const {id, subject, tags, charts, at, cover: coverImg, ...rest} = row;
  const opening = openingOf(db, id);
  const post = postOf(reader, opening, isList);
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
      contentPaipan: post.text || post.isBuy ? attachedTo(db, charts, opening) : [],
    },
    fateMatch:
      isFate(row.gid) && reader.viewer && !post.isOwn && !post.isAnonymous
        ? likenessOf(db, reader.viewer, opening.userId)
        : [],
    topicTime: {time: at},
    totalReplies: db.get<{n: number}>('SELECT count(*) AS n FROM forumPost WHERE topicId = ? AND id <> ?', id, id)!.n,
    upSum: post.upSum,
    price: post.price,
    isBuy: post.isBuy,
    isAllSell: isSoldWhole(opening),
    isUnlock: isUnlocked(reader, row),
  };
}
