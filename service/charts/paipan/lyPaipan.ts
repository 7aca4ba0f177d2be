import {CastingRefusal, plumBlossom} from '../../../almanac/liuyao/index.ts';
import {action, flag, openAction, refuse, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {countsLateZi} from '../../ground/account/index.ts';
import {castingShape, readCasting, saveChart} from './casting.ts';
import {chartPage, ownChart, unsaved} from './chart.ts';
import {keepNeed, needShape} from './need.ts';

/** A fresh cast goes by its caller's own way to count the last hour of the day; the record of an earlier one knows how it was. */
const counted = <Given extends {castId: string; isyeziShi: number}>(
  db: Database,
  userId: number | undefined,
  params: Given,
): Given => (params.castId || !countsLateZi(db, userId) ? params : {...params, isyeziShi: 1});

export const lyPaipan = {
  /** Casts a chart, and keeps it for a logged-in user who asks for that. A guest's chart is cast all the same. */
  qigua: openAction({...castingShape, autoSave: flag()}, ({autoSave, ...params}, {db, userId}) => {
    const casting = readCasting(counted(db, userId, params));
    if (!autoSave || userId === undefined) return {...chartPage(db, unsaved(casting, userId), userId), pid: 0};
    const pid = saveChart(db, userId, casting);
    return {...chartPage(db, ownChart(db, pid, userId), userId), pid};
  }),

  /** Keeps a cast, given as a form sends it or as the record of an unsaved chart. The chart is cast from it anew. */
  savePaipan: action({...castingShape, ...needShape}, ({need, ...params}, {db, userId}) => {
    const pid = saveChart(db, userId, readCasting(counted(db, userId, params)));
    keepNeed(db, pid, need);
    return {...chartPage(db, ownChart(db, pid, userId), userId), pid, user: {id: userId}};
  }),

  getMhGuaxiang: openAction(
    {paiPanId: whole(0), zhuguaCode: text(11), bianguaCode: text(11)},
    ({zhuguaCode, bianguaCode}) => {
      try {
        return {guaxiang: plumBlossom(zhuguaCode, bianguaCode)};
      } catch (error) {
        if (error instanceof CastingRefusal) refuse('卦象有误');
        throw error;
      }
    },
  ),
};
