import {z} from 'zod';
import {castQimen, type QmKind, QmType, type QimenGuaxiang} from '../../../almanac/qimen/index.ts';
import {minuteText} from '../../../almanac/calendar/index.ts';
import {CastingRefusal} from '../../../almanac/liuyao/index.ts';
import {momentOf} from '../../../almanac/liuyao/castingTime.ts';
import {json, refuse} from '../../ground/action.ts';
import {ageOf, digest, refuseCast, sexOf} from './castFields.ts';
import type {CastChart} from './CastChart.ts';
import {QIMEN} from './chartTypes.ts';

/** The time of the chart is the asker's now, the time of something that they plan, or a birth. */
const TIME_TYPES = [4001, 4002, 4003];
const KINDS: number[] = Object.values(QmType);

const qimenInput = json(z.object({isLunar: z.boolean(), isLeapMonth: z.boolean(), timeType: z.number()}));

/** The part of such a chart's record that tells how it was cast. It travels back as text, like that of a six-line chart. */
export const qimenFields = ({input}: Pick<CastChart, 'input'>) => ({
  input: qimenInput.parse(input) as never,
});

export const qimenOf = ({theTime, qigua}: CastChart): QimenGuaxiang =>
  castQimen(momentOf({inputTime: theTime}), qigua as QmKind);

type Given = {desc: string; time: string; isLunar: boolean; isLeapMonth: boolean; timeType: number; qiGua: number};

export function readQimen({desc, time, isLunar, isLeapMonth, timeType, qiGua}: Given) {
  if (!KINDS.includes(qiGua) || !TIME_TYPES.includes(timeType)) refuse('没有这种起局方式');
  const input = JSON.stringify({isLunar, isLeapMonth, timeType});
  const theTime = civilTime({inputTime: time.slice(0, 16), dateType: isLunar ? 1 : 0, isLeapMonth});
  return {paiPanTypeId: QIMEN, qigua: qiGua, input, theTime, desc: desc.trim()};
}

function civilTime(given: Parameters<typeof momentOf>[0]) {
  try {
    return minuteText(momentOf(given));
  } catch (error) {
    if (error instanceof CastingRefusal) refuseCast(error);
    throw error;
  }
}

/** The record of an unsaved chart comes back with its civil time. */
export function qimenAgain(record: Omit<CastChart, 'paiPanTypeId'>): CastChart {
  const {timeType} = qimenInput.parse(record.input);
  const cast = readQimen({
    ...record,
    qiGua: record.qigua,
    time: record.theTime,
    timeType,
    isLunar: false,
    isLeapMonth: false,
  });
  const {type1, type2, name, sex, age, profession, myDescribe, chatRoomId} = record;
  const asked = {type1, type2, name: name.trim(), profession: profession.trim(), myDescribe: myDescribe.trim()};
  return {
    ...cast,
    ...asked,
    sex: sexOf(sex),
    age: ageOf(age),
    chatRoomId,
    castId: record.castId || digest([cast, asked]),
  };
}
