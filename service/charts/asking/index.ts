import {openAction, whole} from '../../ground/action.ts';
import type {Feature} from '../../ground/feature.ts';
import {pageOf} from '../../ground/paging.ts';
import {type Chart, chartRow} from '../paipan/index.ts';

export const asking: Feature = {
  tables: [
    `CREATE INDEX published ON chart (saveTime) WHERE paipantype = 0 AND paipanState = 0;
    CREATE INDEX publishedByKind ON chart (type1, saveTime) WHERE paipantype = 0 AND paipanState = 0`,
  ],
};

const PAGE = 10;
const ALL = 0;

export const askedByOthers = {
  /** Questions that others have asked and got answered, the latest first. `limit` says how many are there already. */
  list: openAction(
    {type: whole(1), limit: whole(0), type1ID: whole(-1), selectType: whole(ALL)},
    ({limit: start, type1ID, selectType}, {db}) => {
      const page = pageOf({limit: PAGE, start});
      const ofKind = selectType === ALL ? '' : 'AND type1 = ?';
      const rows = db.all<Chart & {replyNum: number}>(
        `SELECT *, (SELECT count(*) FROM answer WHERE chartId = chart.id AND isRemoved = 0) AS replyNum FROM chart
         WHERE paipantype = 0 AND paipanState = 0 AND isRemoved = 0 ${ofKind} AND EXISTS (SELECT 1 FROM answer WHERE chartId = chart.id AND isRemoved = 0)
         ORDER BY saveTime DESC ${page.sql}`,
        ...(ofKind ? [type1ID] : []),
        ...page.values,
      );
      return {data: rows.map(row => ({...chartRow(row), replyNum: row.replyNum}))};
    },
  ),
};
