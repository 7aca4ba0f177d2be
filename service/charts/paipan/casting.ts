import {castLiuyao} from '../../../almanac/liuyao/castLiuyao.ts';
import {CastingRefusal} from '../../../almanac/liuyao/index.ts';
import {isType1} from '../../../almanac/liuyao/typeData.ts';
import {flag, refuse, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {ageOf, digest, refuseCast, SECRET, sexOf} from './castFields.ts';
import {birthAgain} from './birth.ts';
import {offerStateOf} from './chart.ts';
import type {CastChart, Chart} from './CastChart.ts';
import {isOfBirth, LIUYAO, QIMEN} from './chartTypes.ts';
import {qimenAgain} from './qimen.ts';

/**
 * A cast as a casting form sends it, or as the record of an unsaved chart comes back. Both share one set of fields, some under
 * two names. Nothing else in a record is read.
 */
export const castingShape = {
  paiPanTypeId: whole(LIUYAO),
  qigua: whole(),
  qiguaData: text(),
  input: text(),
  inputTime: text(30),
  theTime: text(30),
  /** 1 for lunar times. A record's own time is always civil. */
  dateType: whole(0),
  isLeapMonth: flag(),
  description: text(200),
  desc: text(200),
  myDescribe: text(),
  type1: whole(0).refine(isType1),
  type2: whole(0),
  userName: text(50),
  name: text(50),
  sex: whole(SECRET),
  age: whole(0),
  profession: text(50),
  chatRoomId: whole(0),
  castId: text(64),
  /** Only for charts that are drawn up for a birth */
  city: text(50),
  isUseSunTime: flag(),
  isyeziShi: whole(0),
  hePan: text(),
  /** How many replies to answer with: a fresh cast has none. */
  limit: whole(0),
  indexId: whole(0),
};

type Casting = {
  [Field in keyof typeof castingShape]: (typeof castingShape)[Field]['_output'];
};

export function readCasting(params: Casting): CastChart {
  if (isOfBirth(params)) return birthAgain(params);
  if (params.paiPanTypeId === QIMEN) return qimenAgain(params);
  if (params.paiPanTypeId !== LIUYAO) refuse('暂不支持这种排盘');
  const {qigua, input, theTime} = cast(params);
  const asked = {
    desc: (params.description || params.desc).trim(),
    type1: params.type1,
    type2: params.type2,
    name: (params.userName || params.name).trim(),
  };
  return {
    paiPanTypeId: LIUYAO,
    chatRoomId: params.chatRoomId,
    castId: params.castId || digest([qigua, input, theTime, ...Object.values(asked)]),
    qigua,
    input,
    theTime,
    ...asked,
    myDescribe: params.myDescribe.trim(),
    sex: sexOf(params.sex),
    age: ageOf(params.age),
    profession: params.profession.trim(),
    isLateZi: params.isyeziShi ? 1 : 0,
  };
}

function cast({qigua, qiguaData, input, inputTime, theTime, ...params}: Casting) {
  try {
    // Some forms send seconds; a chart has none.
    return castLiuyao({
      ...params,
      qigua,
      qiguaData: qiguaData || input,
      inputTime: (inputTime || theTime).slice(0, 16),
    });
  } catch (error) {
    if (error instanceof CastingRefusal) refuseCast(error);
    throw error;
  }
}

/** Answers the chart's id: the earlier one when this cast has been saved before, with what has been asked since. */
export function saveChart(db: Database, userId: number, chart: CastChart): number {
  const saved = db.get<Pick<Chart, 'id' | 'paipantype' | 'offerStopTime'>>(
    'SELECT id, paipantype, offerStopTime FROM chart WHERE userId = ? AND castId = ? AND paipanState = 0',
    userId,
    chart.castId,
  );
  if (!saved) return db.insert('chart', {...chart, userId, saveTime: Date.now()});
  // Masters who answer for a reward rely on the question as it stands.
  if (offerStateOf(saved)) return saved.id;
  const {desc, myDescribe, type1, type2, name, profession, age, sex} = chart;
  const given = {desc, myDescribe, type1, type2, name, profession, age, sex: sex === SECRET ? 0 : sex};
  const asked = Object.entries(given).filter(([, value]) => value);
  db.update('chart', saved.id, Object.fromEntries(asked));
  return saved.id;
}
