import type {Database} from '../../ground/database.ts';

/** How an asker has judged an answer: their last word holds. What has yet to show, or can't be told, says nothing about it. */
export const JUDGEMENT = `(SELECT evaluation FROM remark WHERE remark.answerId = answer.id AND remark.userId = chart.userId
  AND evaluation IN (1, 2) ORDER BY remark.id DESC LIMIT 1)`;

/** How often an answer's author was thanked below it. */
export const THANKS = `(SELECT count(*) FROM remark JOIN subRemark ON remarkId = remark.id
  WHERE remark.answerId = answer.id AND isThanks = 1 AND toUserId = answer.userId)`;

/** By how reliable a user is, in a query on their standing. A first answer that came true makes nobody the best of all. */
export const RELIABILITY = `accuracyRate * (SELECT total(judged) / (total(judged) + 20) FROM figures
  WHERE figures.userId = standing.userId)`;

const COLUMNS = 'charts answers words judged accurate thanks'.split(' ');

/** Counts anew what these people have answered. Nobody gains by answering themselves. */
function count(db: Database, userIds: number[]) {
  const ids = JSON.stringify(userIds);
  db.run('DELETE FROM figures WHERE userId IN (SELECT value FROM json_each(?))', ids);
  db.run(
    `INSERT INTO figures
     SELECT userId, paiPanTypeId, type1, ${COLUMNS.map(column => `sum(${column})`)} FROM (
       SELECT userId, paiPanTypeId, type1, count(DISTINCT chartId) AS charts, count(*) AS answers, sum(words) AS words,
         count(judgement) AS judged, total(judgement = 1) AS accurate, sum(thanks) AS thanks
       FROM (SELECT answer.userId, paiPanTypeId, type1, chartId, length(content) AS words, ${JUDGEMENT} AS judgement,
           ${THANKS} AS thanks
         FROM answer JOIN chart ON chart.id = chartId
         WHERE answer.userId <> chart.userId AND answer.userId IN (SELECT value FROM json_each(?1)))
       GROUP BY userId, paiPanTypeId, type1
       UNION ALL
       SELECT * FROM earlierFigures WHERE userId IN (SELECT value FROM json_each(?1)))
     GROUP BY userId, paiPanTypeId, type1`,
    ids,
  );
  for (const [column, isOfType] of [
    ['accuracyRate', 'paiPanTypeId = 0'],
    ['bzAccuracyRate', 'paiPanTypeId <> 0'],
  ]) {
    db.run(
      `UPDATE standing SET ${column} = coalesce((SELECT round(100.0 * sum(accurate) / nullif(sum(judged), 0), 1) FROM figures
         WHERE figures.userId = standing.userId AND ${isOfType}), 0)
       WHERE userId IN (SELECT value FROM json_each(?))`,
      ids,
    );
  }
}

/** How reliably these people tell those who answer them how it went. */
function countFeedback(db: Database, askers: number[]) {
  const ids = JSON.stringify(askers);
  for (const [column, isOfType] of [
    ['feedbackRate', 'paiPanTypeId = 0'],
    ['bzFeedbackRate', 'paiPanTypeId <> 0'],
  ]) {
    db.run(
      `UPDATE standing SET ${column} = coalesce(
         (SELECT round(100 * avg(EXISTS (SELECT 1 FROM answer JOIN remark ON answerId = answer.id
            WHERE answer.chartId = chart.id AND remark.userId = chart.userId AND evaluation > 0)))
          FROM chart WHERE chart.userId = standing.userId AND paipantype = 0 AND ${isOfType}
            AND EXISTS (SELECT 1 FROM answer WHERE answer.chartId = chart.id)), ${column})
       WHERE userId IN (SELECT value FROM json_each(?))`,
      ids,
    );
  }
}

/** Whose figures may have changed: those who have written, and those below whose answers somebody has. */
const CHANGED = {
  answer:
    'SELECT answer.id, answer.userId, chart.userId AS askerId FROM answer JOIN chart ON chart.id = chartId WHERE answer.id > ?',
  remark: `SELECT remark.id, answer.userId, remark.userId AS askerId FROM remark JOIN answer ON answer.id = answerId
    WHERE remark.id > ?`,
  subRemark: `SELECT subRemark.id, answer.userId, remark.userId AS askerId FROM subRemark JOIN remark ON remark.id = remarkId
    JOIN answer ON answer.id = answerId WHERE subRemark.id > ?`,
};

/** Counts for whom something has happened since the last time. */
export function countAnswers(db: Database) {
  const changed = new Set<number>();
  const askers = new Set<number>();
  for (const [what, sql] of Object.entries(CHANGED)) {
    const upTo = db.get<{upTo: number}>('SELECT upTo FROM counted WHERE what = ?', what)?.upTo ?? 0;
    const rows = db.all<{id: number; userId: number; askerId: number}>(sql, upTo);
    if (!rows.length) continue;
    for (const {userId, askerId} of rows) {
      changed.add(userId);
      askers.add(askerId);
    }
    db.run('INSERT OR REPLACE INTO counted VALUES (?, ?)', what, Math.max(...rows.map(({id}) => id)));
  }
  if (changed.size) count(db, [...changed]);
  if (askers.size) countFeedback(db, [...askers]);
}

/** Everybody once more: what was taken back leaves no trace that the quick count could follow. */
export const countAll = (db: Database) =>
  count(
    db,
    db
      .all<{userId: number}>(
        'SELECT userId FROM answer UNION SELECT userId FROM earlierFigures UNION SELECT userId FROM figures',
      )
      .map(({userId}) => userId),
  );

export type Figures = {
  type1: number;
  charts: number;
  answers: number;
  words: number;
  judged: number;
  accurate: number;
  thanks: number;
};

/** What somebody has answered, by what was asked about; most answers first. */
export const figuresOf = (db: Database, userId: number, paiPanTypeId: number) =>
  db.all<Figures>(
    `SELECT type1, ${COLUMNS} FROM figures WHERE userId = ? AND paiPanTypeId = ? ORDER BY answers DESC, type1`,
    userId,
    paiPanTypeId,
  );

export function sumOf(figures: readonly Figures[]): Figures {
  const sum = (column: keyof Figures) => figures.reduce((all, row) => all + row[column], 0);
  return {
    type1: 0,
    charts: sum('charts'),
    answers: sum('answers'),
    words: sum('words'),
    judged: sum('judged'),
    accurate: sum('accurate'),
    thanks: sum('thanks'),
  };
}
