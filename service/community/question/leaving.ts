import type {Context, UserContext} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {TAKEN_BACK} from '../../ground/messages/index.ts';
import {some} from '../../ground/some.ts';
import {forgetTold, forgetToldPictures, readChart} from '../../charts/cases/index.ts';
import {forgetCasts, forgetCharts, forgetPersons, TO_EMPTY, unreadAmong} from '../../charts/paipan/index.ts';

type Leaver = Pick<UserContext, 'db' | 'userId'>;

/** What somebody has sold, shared and voted goes with them, and all that was said on their own charts. */
export function forgetReader({db, userId}: Leaver) {
  // Readers have nobody left to pay.
  db.run('UPDATE answer SET inferPrice = 0 WHERE userId = ?', userId);
  db.run('DELETE FROM chartShare WHERE userId = ?', userId);
  db.run('DELETE FROM readersVote WHERE userId = ?', userId);
}

/** The readings of charts that are gone, with their owner's words on them. */
function forgetReadings(db: Database, chartIds: readonly number[]) {
  const among = JSON.stringify(chartIds);
  const own = 'chartId IN (SELECT value FROM json_each(?))';
  db.run(`DELETE FROM readersVote WHERE readingId IN (SELECT id FROM reading WHERE ${own})`, among);
  db.run(`DELETE FROM subRemark WHERE remarkId IN (SELECT id FROM remark WHERE ${own})`, among);
  // Masters keep what their answers were found to be.
  db.run(`UPDATE remark SET content = '' WHERE ${own} AND answerId IS NOT NULL`, among);
  db.run(`DELETE FROM remark WHERE ${own} AND answerId IS NULL`, among);
  for (const table of ['reading', 'readFor']) db.run(`DELETE FROM ${table} WHERE ${own}`, among);
  forgetTalk(db, own, among);
}

/** What a master has written on a question for the two of them tells of the asker, too. Only that they have answered still counts. */
function forgetTalk(db: Database, own: string, among: string) {
  const answers = `SELECT id FROM answer WHERE ${own}`;
  for (const table of ['judgement', 'fateAdvice']) db.run(`DELETE FROM ${table} WHERE answerId IN (${answers})`, among);
  const names = `SELECT 'answer ' || id FROM answer WHERE ${own}`;
  db.run(`UPDATE reward SET reason = '' WHERE target IN (${names})`, among);
  // That an answer was removed stays known: if that was wrong, its master is paid.
  db.run(`UPDATE withheld SET taken = '[]' WHERE name IN (${names})`, among);
  db.run(`UPDATE answer SET content = '', decrypt = '', infer = '' WHERE ${own}`, among);
  // Their titles are the question. The phones of those who have read it drop them, too.
  db.run(
    `UPDATE message SET ${TAKEN_BACK}, changedAt = ? WHERE id IN (SELECT message.id FROM chartReader
       JOIN message ON toUserId = chartReader.userId AND paipanId = chartId WHERE ${own})`,
    Date.now(),
    among,
  );
}

/** For askers who left before that was so. */
export const askerHasLeft = ({userId}: {userId: number}, {db}: Pick<UserContext, 'db'>) => forgetCharts({db, userId});

const MOST = 50;

/** Takes out of deleted charts what nobody may read any more. */
export function emptyDeleted({db, files}: Pick<Context, 'db' | 'files'>) {
  const charts = db.all<{id: number}>(`SELECT id FROM chart WHERE ${TO_EMPTY} LIMIT ${MOST}`);
  if (charts.length) db.afterwards(() => db.emptyLog());
  return some(charts, MOST, ({id}) => {
    const unread = unreadAmong(db, [id]);
    forgetPersons({db, files}, [id]);
    forgetToldPictures({db, files}, [id]);
    forgetCasts(db, unread);
    forgetTold({db, files}, unread);
    forgetReadings(db, unread);
    readChart(db, id);
  });
}
