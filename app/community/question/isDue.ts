import {contentOf, type Floor} from './talk.ts';

const DAY = 86_400_000;
/** Where no day is told, it takes so many until something may have come of it. */
const SOME_DAYS = 3;
/** A date without a year that lies further back is that of the next one. */
const LATELY = 60 * DAY;

const COUNTS = ['', '一', '二', '三', '四', '五', '六', '七', '八', '九', '十', '十一', '十二'];
const IN_ENGLISH = ['', 'a', 'two', 'three', 'four', 'five', 'six'];
const countOf = (word: string) =>
  Number(word) || Math.max(COUNTS.indexOf(word.replace('两', '二')), IN_ENGLISH.indexOf(word.toLowerCase()), 0);

const MONTHS = 'January|February|March|April|May|June|July|August|September|October|November|December'.split('|');
const MONTH = `\\b(${MONTHS.map(name => `${name}|${name.slice(0, 3)}`).join('|')})\\b\\.?`;
const inSigns = (month: string, day = '') =>
  [MONTHS.findIndex(name => name.startsWith(month.slice(0, 3))) + 1, '月', day, day && '日'].join('');

/** Chinese and Japanese write them alike. */
const withoutEnglishDates = (text: string) =>
  text
    .replace(new RegExp(`(\\d{1,2})(?:st|nd|rd|th)?(?: of)? ${MONTH}`, 'g'), (_, day, month) => inSigns(month, day))
    .replace(new RegExp(`${MONTH} (\\d{1,2})(?!\\d)`, 'g'), (_, month, day) => inSigns(month, day))
    .replace(new RegExp(`\\b(?:in|by|until) ${MONTH}`, 'g'), (_, month) => inSigns(month));

const DATES = /(?:(\d{4})年)?(\d+|[一二三四五六七八九十]+)月(?:(\d{1,2})[日号])?/g;
const SPANS = /(\d+|[一二两三四五六七八九十]+)[个かヶ]?(天|日|周|週|星期|礼拜|月|年)間?[之以]?[内后後]/g;
const ENGLISH_SPANS = /\b(?:in|within|after) (\w+) (day|week|month|year)/g;
const WEEK = 7;
const DAYS: Record<string, number> = {天: 1, 日: 1, day: 1, 月: 30, month: 30, 年: 365, year: 365};

/** The moments from which one knows what has come of the times that a text foretells. A month has to be over. */
function foretoldIn(text: string, at: number) {
  const year = new Date(at).getFullYear();
  const dates = [...withoutEnglishDates(text).matchAll(DATES)].map(([, told, month, day]) => {
    const inYear = (year: number) => new Date(year, countOf(month) - (day ? 1 : 0), Number(day) || 1).getTime();
    if (told) return inYear(Number(told));
    return inYear(year) > at - LATELY ? inYear(year) : inYear(year + 1);
  });
  const spans = [...text.matchAll(SPANS), ...text.matchAll(ENGLISH_SPANS)].map(
    ([, count, unit]) => at + countOf(count) * (DAYS[unit] ?? WEEK) * DAY,
  );
  return [...dates, ...spans].filter(time => time > at);
}

/** Whether the first day has come for which something was foretold. Who judges before that can only guess. */
export function isDue(floor: Floor) {
  const [text, at] =
    floor.dataType === 2 ? [contentOf(floor), floor.replyTime] : [floor.yingQi ?? '', floor.creationDate];
  const foretold = foretoldIn(text, at);
  return Date.now() >= (foretold.length ? Math.min(...foretold) : at + SOME_DAYS * DAY);
}
