import type {UserContext} from '../../ground/action.ts';
import {TAKEN_BACK} from '../../ground/messages/index.ts';
import {forgetTold} from '../../charts/cases/index.ts';
import {forgetCharts, NEVER_PUBLIC} from '../../charts/paipan/index.ts';

type Leaver = Pick<UserContext, 'db' | 'userId'>;

/** The readings of charts that are gone, with their owner's words on them. Those below published questions stay. */
export function forgetReadings({db, userId}: Leaver) {
  const own = 'chartId IN (SELECT id FROM chart WHERE userId = ? AND paipanState = 2)';
  // Readers have nobody left to pay.
  db.run('UPDATE answer SET inferPrice = 0 WHERE userId = ?', userId);
  db.run('DELETE FROM chartShare WHERE userId = ?', userId);
  db.run('DELETE FROM readersVote WHERE userId = ?', userId);
  db.run(`DELETE FROM readersVote WHERE readingId IN (SELECT id FROM reading WHERE ${own})`, userId);
  db.run(`DELETE FROM subRemark WHERE remarkId IN (SELECT id FROM remark WHERE ${own})`, userId);
  // Masters keep what their answers were found to be.
  db.run(`UPDATE remark SET content = '' WHERE ${own} AND answerId IS NOT NULL`, userId);
  db.run(`DELETE FROM remark WHERE ${own} AND answerId IS NULL`, userId);
  for (const table of ['reading', 'readFor']) db.run(`DELETE FROM ${table} WHERE ${own}`, userId);
  forgetTalk({db, userId});
}

/** What a master has written on a question for the two of them tells of the asker, too. Only that they have answered still counts. */
function forgetTalk({db, userId}: Leaver) {
  const own = `SELECT id FROM chart WHERE userId = ? AND ${NEVER_PUBLIC}`;
  const answers = `SELECT id FROM answer WHERE chartId IN (${own})`;
  for (const table of ['judgement', 'fateAdvice'])
    db.run(`DELETE FROM ${table} WHERE answerId IN (${answers})`, userId);
  const names = `SELECT 'answer ' || id FROM answer WHERE chartId IN (${own})`;
  db.run(`UPDATE reward SET reason = '' WHERE target IN (${names})`, userId);
  db.run(`DELETE FROM withheld WHERE name IN (${names})`, userId);
  db.run(`UPDATE answer SET content = '', decrypt = '', infer = '' WHERE chartId IN (${own})`, userId);
  // Their titles are the question. The phones of those who have read it drop them, too.
  db.run(
    `UPDATE message SET ${TAKEN_BACK}, changedAt = ?1 WHERE paipanId IN (${own.replace('?', '?2')})
     AND toUserId IN (SELECT userId FROM chartReader WHERE chartId IN (${own.replace('?', '?2')}))`,
    Date.now(),
    userId,
  );
}

/** For askers who left before that was so. */
export function askerHasLeft({userId}: {userId: number}, {db, files}: Pick<UserContext, 'db' | 'files'>) {
  forgetCharts({db, files, userId});
  forgetTold({db, files, userId});
  forgetReadings({db, userId});
  db.afterwards(() => db.emptyLog());
}
