import type {UserContext} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {DELETED, IS_PUBLIC, PaipanType} from './chart.ts';
import {LIUYAO} from './chartTypes.ts';
import {record} from './pictureFields.ts';

type Files = Pick<UserContext, 'db' | 'files'>;

const BY_LINES = 2;
/** Stands for a birth that nobody shall find out any more. */
const NO_TIME = '1900-01-01 12:00';
const AMONG = 'SELECT value FROM json_each(?)';

/** The marks of charts that have to be emptied yet. A cast that is saved again makes a new chart. */
export const TO_EMPTY = `paipanState = ${DELETED} AND castId <> ''`;

/** Somebody else has paid for an answer or a reading there, and goes on reading it. */
export const IS_SOLD = `EXISTS (SELECT 1 FROM chartReader
  WHERE chartId = chart.id AND hasBought = 1 AND chartReader.userId <> chart.userId)`;

/** Deleted charts of which nobody may read anything any more. */
const UNREAD = `paipanState = ${DELETED} AND NOT ${IS_PUBLIC} AND NOT ${IS_SOLD}`;

export const unreadAmong = (db: Database, ids: readonly number[]) =>
  db
    .all<{id: number}>(`SELECT id FROM chart WHERE id IN (${AMONG}) AND ${UNREAD}`, JSON.stringify(ids))
    .map(({id}) => id);

/** A deleted chart loses its photos, its owner's notes and their person. What was cast stays for those who have talked about it. */
export function forgetPersons({db, files}: Files, ids: readonly number[]) {
  const among = JSON.stringify(ids);
  db.run(
    `UPDATE chart SET name = '', age = 0, profession = '', shareKey = NULL, myDescribe = '', castId = '' WHERE id IN (${AMONG})`,
    among,
  );
  db.run(`DELETE FROM chartNeed WHERE chartId IN (${AMONG})`, among);
  for (const id of ids) {
    leavePictures({db, files}, id);
    files.release(record(id));
  }
}

/** A question that was published again shows the pictures of the first time. It gets its own before those go. */
function leavePictures({db, files}: Files, id: number) {
  const pictures = files.usedBy(record(id));
  if (!pictures.length) return;
  const heirs = db.all<{id: number; userId: number}>(
    `WITH RECURSIVE later AS (
       SELECT id, userId, paipanState FROM chart WHERE copyOf = ?
       UNION ALL SELECT chart.id, chart.userId, chart.paipanState FROM chart JOIN later ON copyOf = later.id
         WHERE later.paipanState = ${DELETED})
     SELECT id, userId FROM later WHERE paipanState <> ${DELETED}`,
    id,
  );
  for (const heir of heirs) {
    const own = pictures.map(picture => files.copy(heir.userId, picture.id));
    files.use(heir.userId, own, record(heir.id));
  }
}

/** Also what was asked and cast: people cast hexagrams from their words and phone numbers. */
export function forgetCasts(db: Database, ids: readonly number[]) {
  const among = JSON.stringify(ids);
  db.run(`UPDATE chart SET desc = '' WHERE id IN (${AMONG})`, among);
  db.run(
    `UPDATE chart SET qigua = ${BY_LINES}, input = '0,0,0,0,0,0' WHERE id IN (${AMONG}) AND paiPanTypeId = ${LIUYAO}`,
    among,
  );
  db.run(
    `UPDATE chart SET theTime = '${NO_TIME}',
       input = json_set(json_remove(input, '$.hePan'), '$.time', '${NO_TIME}', '$.city', '')
     WHERE id IN (${AMONG}) AND paiPanTypeId <> ${LIUYAO} AND json_valid(input)`,
    among,
  );
}

/**
 * The user's own charts go, with the births in them, also those that one master has read. Public questions stay for those who have
 * answered them, without their person. Some have tens of thousands: the routine that empties what is deleted begins at once.
 */
export function forgetCharts({db, userId}: Pick<UserContext, 'db' | 'userId'>) {
  db.run(
    "UPDATE chart SET name = '', age = 0, profession = '', shareKey = NULL, myDescribe = '' WHERE userId = ?",
    userId,
  );
  // Nobody has said anything on these: they go as if they had never been public.
  db.run(
    `UPDATE chart SET paipantype = ${PaipanType.PLAIN} WHERE userId = ? AND paipanState = ${DELETED}
     AND NOT EXISTS (SELECT 1 FROM answer WHERE chartId = chart.id)
     AND NOT EXISTS (SELECT 1 FROM remark WHERE chartId = chart.id)`,
    userId,
  );
  db.run(`UPDATE chart SET paipanState = ${DELETED}, castId = id WHERE userId = ? AND NOT ${IS_PUBLIC}`, userId);
  db.run('DELETE FROM chartNeed WHERE chartId IN (SELECT id FROM chart WHERE userId = ?)', userId);
  for (const table of ['chartAttention', 'offerExclusion', 'receiveSwitch', 'chartReader'])
    db.run(`DELETE FROM ${table} WHERE userId = ?`, userId);
}
