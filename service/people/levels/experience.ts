import type {Database} from '../../ground/database.ts';
import {quoted, withQuotes} from '../../ground/messages/index.ts';

type Entry = {remarks: string; experience: number; date: number};

const ANSWERED = 5;
const RIGHT = 20;
const WRONG = -5;

/** Read from the answers themselves, so that a deleted one counts no more. */
export const experienceOf = (db: Database, userId: number) =>
  Math.max(
    0,
    db.get<{sum: number}>(
      `SELECT total(${ANSWERED} + CASE verdict WHEN 1 THEN ${RIGHT} WHEN 2 THEN ${WRONG} ELSE 0 END) AS sum
       FROM answer WHERE userId = ? AND verdict IS NOT NULL AND isRemoved = 0`,
      userId,
    )!.sum,
  );

const QUESTION = quoted('chart', 'chartId');

/** Each half gives no more than the page can need: somebody may have answered ten thousand times. */
export function experienceLog(db: Database, userId: number, {limit, start}: {limit: number; start: number}) {
  const entries = db.all<Entry>(
    `SELECT * FROM (
       SELECT ${ANSWERED} AS experience, '解读：' || ${QUESTION} AS remarks, at AS date
       FROM answer WHERE userId = ?1 AND verdict IS NOT NULL AND isRemoved = 0
       ORDER BY at DESC LIMIT ?2 + ?3)
     UNION ALL SELECT * FROM (
       SELECT iif(verdict = 1, ${RIGHT}, ${WRONG}), iif(verdict = 1, '反馈准确：', '反馈不准：') || ${QUESTION}, judgedAt
       FROM answer WHERE userId = ?1 AND verdict > 0 AND isRemoved = 0
       ORDER BY judgedAt DESC LIMIT ?2 + ?3)
     ORDER BY date DESC LIMIT ?2 OFFSET ?3`,
    userId,
    limit,
    start,
  );
  const read = withQuotes(
    db,
    entries.map(({remarks}) => remarks),
    userId,
  );
  return entries.map(entry => ({...entry, remarks: read(entry.remarks)}));
}
