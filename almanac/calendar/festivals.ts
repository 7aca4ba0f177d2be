/*
 * Finds the names of a civil day and whether it is marked for rest or work. Names are gathered
 * from the solar term, the civil table and the lunar table, in that order. The mark starts as
 * plain, and a later source overwrites an earlier one.
 */
import type {Day} from './day.ts';
import {lunarMonthDays, lunarOf} from './lunar.ts';
import {DAYS_OFF} from './tables/daysOff.ts';
import {termDay} from './terms.ts';

/** `info` has the names of the day, each followed by a blank; a mark for rest or work belongs to `year` alone. */
type Festival = {type: 'plain' | 'rest' | 'work'; info: string; year: number};

const CIVIL: Record<string, string> = {
  '0101': '元旦',
  '0214': '情人节',
  '0308': '妇女节',
  '0312': '植树节',
  '0501': '劳动节',
  '0504': '青年节',
  '0601': '儿童节',
  '0701': '建党节',
  '0801': '建军节',
  '0910': '教师节',
  '1001': '国庆节',
  '1225': '圣诞节',
};

/**
 * Keys are lunar month and day. 除夕 is not among them because it falls on day 29 or 30 of month 12,
 * depending on the year.
 */
const LUNAR: Record<string, string> = {
  '0101': '春节',
  '0115': '元宵节',
  '0202': '龙抬头',
  '0505': '端午节',
  '0707': '七夕节',
  '0715': '中元节',
  '0815': '中秋节',
  '0909': '重阳节',
  '1208': '腊八节',
  '1223': '小年',
};

/**
 * Place among the terms of a year, with 小寒 as 0.
 */
const QINGMING = 6;

export function festivalOf(civil: Day, thisYear: number): Festival {
  const date = keyOf(civil);
  const names: string[] = [];
  let type: Festival['type'] = 'plain';
  let year = 0;

  if (termDay(civil.year, QINGMING).day === civil.day && civil.month === 4) {
    names.push('清明节');
    [type, year] = ['rest', thisYear];
  }

  const announced = DAYS_OFF[civil.year] ?? '';
  // This has to follow 清明节, since an announced mark replaces the one set there.
  if (announced.includes(`${date}*`)) [type, year] = ['rest', civil.year];
  if (announced.includes(`${date}#`)) [type, year] = ['work', civil.year];

  if (CIVIL[date]) names.push(CIVIL[date]);

  const lunar = lunarOf(civil);
  const isLastDay = lunar.month === 12 && lunar.day === lunarMonthDays(lunar.year, 12);
  const lunarName = isLastDay ? '除夕' : LUNAR[keyOf(lunar)];
  if (lunarName) names.push(lunarName);

  return {type, info: names.map(name => `${name} `).join(''), year};
}

function keyOf({month, day}: Day): string {
  return String(month).padStart(2, '0') + String(day).padStart(2, '0');
}
