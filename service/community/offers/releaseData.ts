import {action, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {MINUTE} from '../../ground/limits.ts';
import {chartRow, checkNotRemoved, meantCategory, needOf, ownChart, refuseInNeed} from '../../charts/paipan/index.ts';
import {offerLevels} from '../../people/levels/index.ts';
import {bestMasters} from './masters.ts';

const FACES = 3;
const LATEST = 50;

/** After how many minutes half of the latest questions had an answer; nothing where most had none. */
function usualWait(db: Database) {
  const latest = db.all<{wait: number | null}>(
    `SELECT (SELECT min(at) FROM answer WHERE chartId = chart.id) - offerStartTime AS wait
     FROM chart WHERE paipantype = 0 AND isRemoved = 0 AND offerStopTime <= ? ORDER BY offerStopTime DESC LIMIT ${LATEST}`,
    Date.now(),
  );
  const waits = latest.map(({wait}) => wait ?? Infinity).toSorted((a, b) => a - b);
  const middle = waits[waits.length >> 1] ?? Infinity;
  return middle === Infinity ? undefined : Math.ceil(middle / MINUTE);
}

/** What the asker sees before they pay. */
export const releaseData = {
  getReleaseData: action({paipanId: whole()}, ({paipanId}, context) => {
    const {db, userId} = context;
    const chart = ownChart(db, paipanId, userId);
    checkNotRemoved(db, paipanId);
    refuseInNeed(db, chart);
    const ready = bestMasters(context).filter(({status}) => status === 1);
    const {name, sex, age, profession, myDescribe} = chart;
    const about = {name, sex, age, profession, myDescribe, isOwner: true, need: needOf(db, chart.id)};
    return {
      chart: {...chartRow({...chart, ...meantCategory(chart)}), ...about},
      levels: offerLevels,
      masters: ready.length,
      online: ready.filter(({isOnLine}) => isOnLine).length,
      faces: ready.slice(0, FACES).map(({name, headPhotoSource}) => ({name, headPhotoSource})),
      usualWait: usualWait(db),
    };
  }),
};
