import type {UserContext} from '../../ground/action.ts';
import {DELETED, NEVER_PUBLIC} from './chart.ts';
import {LIUYAO, PICTURES} from './chartTypes.ts';
import {record} from './pictureFields.ts';

const BY_LINES = 2;
/** Stands for a birth that nobody shall find out any more. */
const NO_TIME = '1900-01-01 12:00';

/**
 * The user's own charts go, with the births in them, also those that one master has read. Public questions stay for those who have
 * answered them, without their person.
 */
export function forgetCharts({db, files, userId}: Pick<UserContext, 'db' | 'files' | 'userId'>) {
  db.run("UPDATE chart SET name = '', age = 0, profession = '', shareKey = NULL WHERE userId = ?", userId);
  db.run(
    `UPDATE chart SET paipanState = ${DELETED}, desc = '', myDescribe = ''
     WHERE userId = ? AND ${NEVER_PUBLIC}`,
    userId,
  );
  db.run(`UPDATE chart SET castId = '' WHERE userId = ? AND paipanState = ${DELETED}`, userId);
  // People cast hexagrams from their words and phone numbers.
  db.run(
    `UPDATE chart SET qigua = ${BY_LINES}, input = '0,0,0,0,0,0'
     WHERE userId = ? AND paipanState = ${DELETED} AND paiPanTypeId = ${LIUYAO}`,
    userId,
  );
  db.run(
    `UPDATE chart SET theTime = '${NO_TIME}',
       input = json_set(json_remove(input, '$.hePan'), '$.time', '${NO_TIME}', '$.city', '')
     WHERE userId = ? AND paipanState = ${DELETED} AND paiPanTypeId <> ${LIUYAO} AND json_valid(input)`,
    userId,
  );
  db.run('DELETE FROM chartNeed WHERE chartId IN (SELECT id FROM chart WHERE userId = ?)', userId);
  for (const table of ['chartAttention', 'offerExclusion', 'receiveSwitch', 'chartReader'])
    db.run(`DELETE FROM ${table} WHERE userId = ?`, userId);
  const pictured = db.all<{id: number}>(
    `SELECT id FROM chart WHERE userId = ? AND paipanState = ${DELETED} AND paiPanTypeId = ${PICTURES}
     AND id NOT IN (SELECT copyOf FROM chart WHERE copyOf IS NOT NULL AND paipanState <> ${DELETED})`,
    userId,
  );
  for (const {id} of pictured) files.release(record(id));
}
