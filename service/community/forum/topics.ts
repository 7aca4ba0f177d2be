import type {Database} from '../../ground/database.ts';
import {refuse} from '../../ground/action.ts';
import {type Chart, chartRow} from '../../charts/paipan/index.ts';
import {boardOf, forumNames} from './boards.ts';
import {type PostRow, postOf, type Reader, summaryOf} from './posts.ts';

/** By which `favourite` tells topics from people. */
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
  totalViews: number;
  at: number;
};

const TASTE = 40;

/** Leaves out what people wrote whom the reader has blocked. */
export const UNBLOCKED = `NOT EXISTS (SELECT 1 FROM forumPost JOIN blacklist ON blackId = forumPost.userId
  WHERE forumPost.id = forumTopic.id AND blacklist.userId = ?)`;

export function topicRow(db: Database, id: number) {
  return db.get<TopicRow>('SELECT * FROM forumTopic WHERE id = ?', id) ?? refuse('没有找到这个主题');
}

export const openingOf = (db: Database, id: number) => db.get<PostRow>('SELECT * FROM forumPost WHERE id = ?', id)!;

/** Whether the reader sees what others have written below it. */
export const isUnlocked = ({db, viewer}: Pick<Reader, 'db' | 'viewer'>, {id, writeReadEndTime}: TopicRow) =>
  writeReadEndTime < Date.now() ||
  (viewer !== undefined &&
    db.get('SELECT 1 FROM topicOpened WHERE topicId = ? AND userId = ?', id, viewer) !== undefined);

/** A topic with its opening post; lists take no more of the text than they show. */
export function topicOf(reader: Reader, row: TopicRow, isList = true) {
  const {db} = reader;
  const {id, subject, tags, charts, at, ...rest} = row;
  const opening = openingOf(db, id);
  const post = postOf(reader, opening);
  return {
    ...rest,
    topicId: id,
    bbsName: boardOf(row.gid)?.name ?? '',
    forumName: forumNames.get(row.forumId) ?? '',
    tags: tags.split(',').filter(Boolean),
    firstPost: {
      ...post,
      subject,
      text: isList ? '' : post.text,
      summaryText: post.isBuy ? summaryOf(opening.text) : `${summaryOf(opening.text).slice(0, TASTE)}…`,
      contentPaipan: charts
        .split(',')
        .filter(Boolean)
        .map(chartId => db.get<Chart>('SELECT * FROM chart WHERE id = ?', Number(chartId)))
        .filter(chart => chart !== undefined)
        .map(chart => ({...chartRow(chart), shareKey: chart.shareKey ?? ''})),
    },
    topicTime: {time: at},
    totalReplies: db.get<{n: number}>('SELECT count(*) AS n FROM forumPost WHERE topicId = ? AND id <> ?', id, id)!.n,
    upSum: post.upSum,
    price: post.price,
    isBuy: post.isBuy,
    isAllSell: post.price > 0,
    isUnlock: isUnlocked(reader, row),
  };
}
export type Topic = ReturnType<typeof topicOf>;
