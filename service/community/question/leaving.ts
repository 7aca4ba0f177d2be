import type {UserContext} from '../../ground/action.ts';

/** The readings of charts that are gone, with their owner's words on them. Those below published questions stay. */
export function forgetReadings({db, userId}: UserContext) {
  const own = 'chartId IN (SELECT id FROM chart WHERE userId = ? AND paipanState = 2)';
  // Readers have nobody left to pay.
  db.run('UPDATE answer SET inferPrice = 0 WHERE userId = ?', userId);
  db.run('DELETE FROM chartShare WHERE userId = ?', userId);
  db.run('DELETE FROM readersVote WHERE userId = ?', userId);
  db.run(`DELETE FROM readersVote WHERE readingId IN (SELECT id FROM reading WHERE ${own})`, userId);
  db.run(`DELETE FROM subRemark WHERE remarkId IN (SELECT id FROM remark WHERE ${own})`, userId);
  for (const table of ['remark', 'reading', 'readFor']) db.run(`DELETE FROM ${table} WHERE ${own}`, userId);
}
