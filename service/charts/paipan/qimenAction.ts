import {action, flag, text, whole} from '../../ground/action.ts';
import {digest, SECRET} from './castFields.ts';
import {saveChart} from './casting.ts';
import {chartPage, ownChart, unsaved} from './chart.ts';
import {readQimen} from './qimen.ts';

/** The form asks for none of this. It is asked when the chart is published. */
const UNTOLD = {type1: 0, type2: 0, name: '', myDescribe: '', sex: SECRET, age: 0, profession: '', chatRoomId: 0};

export const qmPaiPan = {
  /** Answers the id of the chart where it was to be kept, or else the chart itself. */
  qiGua: action(
    {
      desc: text(200),
      time: text(30),
      isLunar: flag(),
      isLeapMonth: flag(),
      timeType: whole(4001),
      qiGua: whole(0),
      autoSave: flag(),
    },
    ({autoSave, ...given}, {db, userId}) => {
      const cast = readQimen(given);
      const chart = {...cast, ...UNTOLD, castId: digest([cast])};
      if (!autoSave) return {data: chartPage(db, unsaved(chart, userId), userId)};
      return {data: ownChart(db, saveChart(db, userId, chart), userId).id};
    },
  ),
};
