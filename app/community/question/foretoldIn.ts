import {type Day, dayNumber, dayOfNumber} from '../../../almanac/calendar/day.ts';
import {lunarMonths} from '../../../almanac/calendar/lunar.ts';
import {TERMS} from '../../../almanac/calendar/names.ts';
import {numberToChinese} from '../../../almanac/calendar/numberToChinese.ts';
import {termDay} from '../../../almanac/calendar/terms.ts';
import {spansIn} from '../../../almanac/liuyao/asked/asksFor.ts';
import {fromAbroad} from '../../../almanac/liuyao/asked/fromAbroad.ts';
import {plainWords} from '../../../almanac/liuyao/asked/plainWords.ts';
import {nextOf} from '../../../almanac/liuyao/interpretation/timing.ts';

/** A date without a year that lies no more days back than this has been. One before that is told of the next year. */
const LATELY = 120;

const MONTHS = 'Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec'.split(' ');
const IN_ENGLISH = new RegExp(
  `\\b(?:(\\d+)(?:st|nd|rd|th)?(?: of)? )?(${MONTHS.join('|')})(?:r?uary|ch|il|[ety]|ust|t?ember|ober)?\\b\\.?(?: (\\d{1,2})(?!\\d))?`,
  'g',
);
const DATES =
  /(?:(\d{4}|[去明来])年的?)?(农历|阴历|旧历)?([正冬腊]|\d+|[一二三四五六七八九十]+)月(?:(\d+|[一二三四五六七八九十]+)[日号])?/g;
const TERM = new RegExp(TERMS.join('|'), 'g');
const SPANS =
  /(?<![\d月])(\d{1,2}|[半一二两三四五六七八九十]+)[个か]?(天|日|周|星期|礼拜|月|年)间?[之以]?[内后]|\b(?:in|within|after) (\w+) (day|week|month|year)/g;
const DAYS: Record<string, number> = {天: 1, 日: 1, day: 1, 月: 30, month: 30, 年: 365, year: 365};
const WEEK = 7;

const FIGURES: Record<string, number> = {半: 0.5, 两: 2, 正: 1, 冬: 11, 腊: 12, a: 1};
for (let figure = 1; figure <= 31; figure++) FIGURES[numberToChinese(figure).replace('一十', '十')] = figure;
for (const [index, word] of ['two', 'three', 'four', 'five', 'six'].entries()) FIGURES[word] = index + 2;
/** Of "两三天" the last one counts. */
const figureOf = (word: string) => Number(word) || (FIGURES[word] ?? FIGURES[word.at(-1)!] ?? 0);

/**
 * The day from which one knows what has come of the first thing that a master foretells. Whole months have to be over. The branches
 * of months and days tell nothing: answers name them for their strength.
 */
export function foretoldIn(text: string, today: Day): number | undefined {
  const now = dayNumber(today);
  const nearest = (dayIn: (year: number) => number) =>
    [-1, 0, 1].map(step => dayIn(today.year + step)).find(day => day > now - LATELY)!;
  const plain = plainWords(
    text.replace(IN_ENGLISH, (_, before, month, after = before) => {
      return [MONTHS.indexOf(month) + 1, '月', ...(after ? [after, '日'] : [])].join('');
    }),
  );
  const dates = [...plain.matchAll(DATES)].map(([, told, lunar, name, day]) => {
    const month = figureOf(name);
    const isLunar = lunar || /[正冬腊]/.test(name);
    const dayIn = (year: number) => {
      const found = isLunar && lunarMonths(year).find(each => each.month === month);
      if (found) return found.firstDay + found.days;
      return dayNumber({year, month: day ? month : month + 1, day: day ? figureOf(day) : 1});
    };
    return told ? dayIn(Number(told) || today.year + (told === '去' ? -1 : 1)) : nearest(dayIn);
  });
  const terms = [...plain.matchAll(TERM)].map(([name]) =>
    nearest(year => dayNumber(termDay(year, TERMS.indexOf(name)))),
  );
  const spans = [...plain.matchAll(SPANS)].map(
    ([, count, unit, word = count, named = unit]) => now + Math.ceil(figureOf(word) * (DAYS[named] ?? WEEK)),
  );
  const ahead = [...dates, ...terms, ...spans].filter(day => day > now);
  const named = spansIn(fromAbroad(plain)).flatMap(({within, notBefore}) => {
    const span = within ?? notBefore!;
    const begins = nextOf(span, today);
    if (notBefore === 'week' || notBefore === 'month') return nextOf(notBefore, dayOfNumber(begins));
    // "Next year" only says of which year a month is.
    return notBefore && ahead.length ? [] : begins;
  });
  return [...ahead, ...named].toSorted((one, other) => one - other)[0];
}
