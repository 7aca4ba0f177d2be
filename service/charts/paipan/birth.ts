import {z} from 'zod';
import {type Birth, castBazi} from '../../../almanac/bazi/index.ts';
import {CastingRefusal} from '../../../almanac/liuyao/index.ts';
import {isType1} from '../../../almanac/liuyao/typeData.ts';
import {flag, refuse, text, whole} from '../../ground/action.ts';
import type {CastChart} from './CastChart.ts';
import {FOUR_PILLARS} from './chartTypes.ts';
import {digest, refuseCast, sexOf} from './castFields.ts';

/** The person for whom a chart is drawn up. A chart of two people has this twice. */
const person = z.object({
  /** As it was given, in the calendar that was chosen. */
  time: z.string(),
  /** 1 for lunar times */
  dateType: z.number(),
  isLeapMonth: z.boolean(),
  isUseSunTime: z.boolean(),
  /** 1 when the hour from 23:00 on still belongs to the ending day */
  isyeziShi: z.number(),
  city: z.string(),
});
const second = person.extend({name: z.string(), sex: z.number(), theTime: z.string()});
const birthInput = person.extend({labelId: z.number(), hePan: second.optional()});

/** What a chart of a birth keeps besides the fields that all charts have. */
type BirthInput = z.infer<typeof birthInput>;

export const birthOf = ({input}: Pick<CastChart, 'input'>): BirthInput => birthInput.parse(JSON.parse(input));

/** How the record of such a chart tells it. Both objects travel back as text, and that of a six-line chart is one. */
export function birthFields(chart: Pick<CastChart, 'input' | 'theTime'>) {
  const {city, isUseSunTime, isyeziShi, hePan, ...input} = birthOf(chart);
  return {input: input as never, city, isUseSunTime, isyeziShi, bornTime: chart.theTime, hePan: hePan as never};
}

/** By what its owner tells such a chart from their others. */
export function personsOf(chart: Pick<CastChart, 'input' | 'theTime' | 'name'>) {
  const names = [chart.name, birthOf(chart).hePan?.name ?? ''].filter(Boolean);
  return {names, date: chart.theTime.slice(0, 10)};
}

const MAN = 1;

/** For the engines of both types: they take the civil time, which the chart keeps. */
export const engineBirth = (sex: number, theTime: string, given: z.infer<typeof person>): Birth => ({
  inputTime: theTime,
  isMan: sex === MAN,
  city: given.city,
  isUseSunTime: given.isUseSunTime,
  isLateZi: given.isyeziShi === 1,
});

/** Four pillars call the birth `bornTime`, ziwei charts `theTime`; the question comes under either name. */
export const birthShape = {
  userName: text(50),
  name: text(50),
  sex: whole(),
  bornTime: text(30),
  theTime: text(30),
  dateType: whole(0),
  isLunar: flag(),
  isLeapMonth: flag(),
  isLeap: flag(),
  isUseSunTime: flag(),
  isyeziShi: whole(0),
  city: text(50),
  description: text(200),
  desc: text(200),
  myDescribe: text(),
  myDesc: text(),
  type1: whole(0).refine(isType1),
  type2: whole(0),
  chatRoomId: whole(0),
  labelId: whole(0),
  castId: text(64),
  autoSave: flag(),
  isHePan: flag(),
  hePanUserName: text(50),
  hePanSex: whole(0),
  hePanCity: text(50),
  hePanBornTime: text(30),
  hePanDateType: whole(0),
  hePanIsLeapMonth: flag(),
};

type Given = {
  [Field in keyof typeof birthShape]: (typeof birthShape)[Field]['_output'];
};

export function readBirth(given: Given, paiPanTypeId: number): CastChart {
  const sex = sexOf(given.sex);
  if (sex !== MAN && sex !== 2) refuse('请选择性别');
  const shared = {isUseSunTime: given.isUseSunTime, isyeziShi: given.isyeziShi ? 1 : 0};
  const one = {
    ...shared,
    time: (given.bornTime || given.theTime).slice(0, 16),
    dateType: given.dateType || (given.isLunar ? 1 : 0),
    isLeapMonth: given.isLeapMonth || given.isLeap,
    city: given.city.trim(),
  };
  const theTime = civilTime(one, sex);
  const input: BirthInput = {...one, labelId: given.labelId};
  if (given.isHePan && paiPanTypeId === FOUR_PILLARS) {
    const other = {
      ...shared,
      time: given.hePanBornTime.slice(0, 16),
      dateType: given.hePanDateType,
      isLeapMonth: given.hePanIsLeapMonth,
      city: given.hePanCity.trim(),
    };
    const hePanSex = sexOf(given.hePanSex);
    input.hePan = {...other, name: given.hePanUserName.trim(), sex: hePanSex, theTime: civilTime(other, hePanSex)};
  }
  const asked = {
    name: (given.userName || given.name).trim(),
    desc: (given.description || given.desc).trim(),
    type1: given.type1,
    type2: given.type2,
  };
  const text = JSON.stringify(input);
  return {
    paiPanTypeId,
    chatRoomId: given.chatRoomId,
    castId: given.castId || digest([paiPanTypeId, text, sex, ...Object.values(asked)]),
    qigua: 0,
    input: text,
    theTime,
    ...asked,
    myDescribe: (given.myDescribe || given.myDesc).trim(),
    sex,
    // The birth tells it.
    age: 0,
    profession: '',
  };
}

/** The record of an unsaved chart comes back with the civil time of the birth, and all else that it was cast from. */
type BirthRecord = Pick<CastChart, 'paiPanTypeId' | 'theTime' | 'sex' | 'chatRoomId' | 'type1' | 'type2' | 'castId'> & {
  [Field in 'name' | 'userName' | 'desc' | 'description' | 'myDescribe' | 'input' | 'city' | 'hePan']: string;
} & {isUseSunTime: boolean; isyeziShi: number};

export function birthAgain({paiPanTypeId, input, hePan, ...record}: BirthRecord): CastChart {
  const {name, sex, theTime, city} = other(hePan);
  const second = {
    hePanUserName: name,
    hePanSex: sex,
    hePanBornTime: theTime,
    hePanCity: city,
    isHePan: Boolean(theTime),
  };
  const given = {...NOTHING, ...record, labelId: labelOf(input), ...second};
  return readBirth({...given, autoSave: false}, paiPanTypeId);
}

const NOTHING = {
  bornTime: '',
  dateType: 0,
  isLunar: false,
  isLeapMonth: false,
  isLeap: false,
  myDesc: '',
  hePanDateType: 0,
  hePanIsLeapMonth: false,
};

const other = (text: string) => {
  const read = second.pick({name: true, sex: true, theTime: true, city: true}).safeParse(jsonOf(text));
  return read.data ?? {name: '', sex: 0, theTime: '', city: ''};
};
const labelOf = (text: string) => z.object({labelId: z.number()}).safeParse(jsonOf(text)).data?.labelId ?? 0;

function jsonOf(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** Casting it once shows whether there is such a moment, and such a place. */
function civilTime(given: z.infer<typeof person>, sex: number) {
  const {time: inputTime, dateType, isLeapMonth} = given;
  try {
    return castBazi({...engineBirth(sex, '', given), inputTime, dateType, isLeapMonth}).theTime;
  } catch (error) {
    if (error instanceof CastingRefusal) refuseCast(error);
    throw error;
  }
}
