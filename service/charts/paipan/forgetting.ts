import type {UserContext} from '../../ground/action.ts';
import {PaipanType} from './chart.ts';
import {LIUYAO} from './chartTypes.ts';

const DELETED = 2;
/** Stands for a birth that nobody shall find out any more. */
const NO_TIME = '1900-01-01 12:00';

/** Own charts go, with the births in them. What was asked in public stays for those who have answered it, without its person. */
export function forgetCharts({db, userId}: UserContext) {
  db.run("UPDATE chart SET name = '', age = 0, profession = '', shareKey = NULL WHERE userId = ?", userId);
  db.run(
    `UPDATE chart SET paipanState = ${DELETED}, desc = '', myDescribe = ''
     WHERE userId = ? AND paipantype = ${PaipanType.PLAIN}`,
    userId,
  );
  db.run(
    `UPDATE chart SET theTime = '${NO_TIME}',
       input = json_set(json_remove(input, '$.hePan'), '$.time', '${NO_TIME}', '$.city', '')
     WHERE userId = ? AND paipanState = ${DELETED} AND paiPanTypeId <> ${LIUYAO} AND json_valid(input)`,
    userId,
  );
}
