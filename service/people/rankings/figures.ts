import {IS_PUBLIC} from '../../charts/paipan/index.ts';
import type {Database} from '../../ground/database.ts';
import {some} from '../../ground/some.ts';

/** The reliability of a user, for a query on their standing. A first answer that came true makes nobody the best of all. */
export const RELIABILITY = `accuracyRate * (SELECT total(judged) / (total(judged) + 20) FROM figures
  WHERE figures.userId = standing.userId)`;

const COLUMNS = 'charts answers words judged accurate thanks'.split(' ');

/** Counts anew what somebody has answered. Nobody gains by answering themselves. */
function count(db: Database, userId: number) {
  db.run('DELETE FROM figures WHERE userId = ?', userId);
  db.run(
    `INSERT INTO figures
     SELECT userId, paiPanTypeId, type1, ${COLUMNS.map(column => `sum(${column})`)} FROM (
       SELECT answer.userId, paiPanTypeId, type1, count(DISTINCT chartId) AS charts, count(*) AS answers,
         sum(length(content)) AS words, sum(verdict > 0) AS judged, sum(verdict = 1) AS accurate, sum(thanks) AS thanks
       FROM answer JOIN chart ON chart.id = chartId WHERE answer.userId = ?1 AND verdict IS NOT NULL AND answer.isRemoved = 0
       GROUP BY paiPanTypeId, type1
       UNION ALL
       SELECT * FROM earlierFigures WHERE userId = ?1)
     GROUP BY userId, paiPanTypeId, type1`,
    userId,
  );
  for (const [column, isOfType] of [
    ['accuracyRate', 'paiPanTypeId = 0'],
    ['bzAccuracyRate', 'paiPanTypeId <> 0'],
  ]) {
    db.run(
      `UPDATE standing SET ${column} = coalesce((SELECT round(100.0 * sum(accurate) / nullif(sum(judged), 0), 1) FROM figures
         WHERE figures.userId = standing.userId AND ${isOfType}), 0)
       WHERE userId = ?`,
      userId,
    );
  }
}

/** How reliably somebody tells those who answer them how it went. */
function countFeedback(db: Database, asker: number) {
  db.run(
    `UPDATE standing SET (feedbackRate, bzFeedbackRate) = (
       SELECT coalesce(round(100 * avg(hasTold) FILTER (WHERE paiPanTypeId = 0)), feedbackRate),
         coalesce(round(100 * avg(hasTold) FILTER (WHERE paiPanTypeId <> 0)), bzFeedbackRate)
       FROM (SELECT paiPanTypeId, EXISTS (SELECT 1 FROM remark
             WHERE remark.chartId = chart.id AND evaluation > 0 AND remark.userId = chart.userId AND answerId IS NOT NULL) AS hasTold
           FROM chart WHERE chart.userId = ?1 AND ${IS_PUBLIC}
             AND EXISTS (SELECT 1 FROM answer WHERE chartId = chart.id AND isRemoved = 0)))
     WHERE userId = ?1`,
    asker,
  );
}

const MOST = 500;

/** Counts for some of the people who have news. Answers whether others may be left. */
export const countSome = (db: Database) =>
  some(db.all<{userId: number; isAsker: number}>(`SELECT * FROM toCount LIMIT ${MOST}`), MOST, ({userId, isAsker}) => {
    if (isAsker) countFeedback(db, userId);
    else count(db, userId);
    db.run('DELETE FROM toCount WHERE userId = ? AND isAsker = ?', userId, isAsker);
  });

/** Counts for all of them. */
export function countAnswers(db: Database) {
  while (countSome(db));
}

/** Everybody once more: what was taken back leaves no trace that the quick count could follow. */
export const countAnew = (db: Database) =>
  db.run('INSERT OR IGNORE INTO toCount SELECT userId, 0 FROM earlierFigures UNION SELECT userId, 0 FROM figures');

export type Figures = {
  type1: number;
  charts: number;
  answers: number;
  words: number;
  judged: number;
  accurate: number;
  thanks: number;
};

/** How the answers of each of these people have turned out, by what was asked about, most answers first. A routine counts them. */
export const figuresOf = (db: Database, userIds: readonly number[], paiPanTypeId: number) =>
  db.each<Figures & {userId: number}>(
    'userId',
    `SELECT userId, type1, ${COLUMNS} FROM figures
     WHERE userId IN (SELECT value FROM json_each(?)) AND paiPanTypeId = ? ORDER BY answers DESC, type1`,
    userIds,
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
