import {minuteText, type Moment} from '../calendar/index.ts';
import {CastingRefusal} from './CastingRefusal.ts';
import {hourNumber, lunarDayOf} from './castingTime.ts';
import {type Code, TRIGRAMS} from './hexagrams.ts';
import {readCode} from './readCode.ts';
import {strokesOf} from './strokesOf.ts';

/** The result of every method: the main hexagram, and a 1 for every line of it that moves. */
export type Cast = {main: Code; moving: Code};

/** `input` is the method data as a chart keeps it; read again, it gives the same cast. */
type Reading = Cast & {input: string};

/** Longer numbers and texts than anyone would type. */
const MAX_LENGTH = 100;

export function readMethod(qigua: number, data: string, moment: Moment): Reading {
  switch (qigua) {
    case 1:
    case 2:
    case 6:
    case 10:
      return {...fromLines(data), input: data};
    case 3:
      return {...fromNumber(data, moment), input: data};
    case 4:
      return fromTwoNumbers(data, moment);
    case 5:
      return {...fromTime(moment), input: minuteText(moment)};
    case 8:
      return fromNames(data);
    case 9:
      return {...fromCharacters(data, moment), input: data};
    default:
      throw new CastingRefusal('method');
  }
}

/** Six line codes, top line first: 0 and 1 lie still, 2 (yin) and 3 (yang) move. */
function fromLines(data: string): Cast {
  if (!/^[0-3](,[0-3]){5}$/.test(data)) throw new CastingRefusal('lines');
  const codes = data.split(',').map(Number);
  return {
    main: codes.reduce((main, code) => main * 2 + (code % 2), 0),
    moving: codes.reduce((moving, code) => moving * 2 + (code > 1 ? 1 : 0), 0),
  };
}

/** Trigrams by number, the lines counted from the bottom; what is left of a full round of 8 or 6 decides. */
function fromNumbers(upper: number, lower: number, moving: number): Cast {
  const trigram = (number: number) => TRIGRAMS[(number + 7) % 8].code;
  return {main: trigram(upper) * 8 + trigram(lower), moving: 1 << ((moving + 5) % 6)};
}

/**
 * Counts that come in a row are halved, the smaller half above, as heaven is the lighter. A single count makes the upper
 * trigram and takes the hour for the lower one.
 */
function fromRow(counts: number[], moment: Moment): Cast {
  const sum = (part: number[]) => part.reduce((total, count) => total + count, 0);
  const row = counts.length > 1 ? counts : [counts[0], hourNumber(moment)];
  const half = Math.floor(row.length / 2);
  return fromNumbers(sum(row.slice(0, half)), sum(row.slice(half)), sum(row));
}

function fromNumber(data: string, moment: Moment): Cast {
  if (!isNumber(data)) throw new CastingRefusal('number');
  return fromRow([...data].map(Number), moment);
}

function fromCharacters(data: string, moment: Moment): Cast {
  const strokes = data.length <= MAX_LENGTH ? [...data].map(strokesOf) : [];
  if (!strokes.length || strokes.includes(0)) throw new CastingRefusal('characters');
  return fromRow(strokes, moment);
}

/** Year (子 is 1), month and day make the upper trigram; with the hour they make the lower one and the moving line. */
function fromTime(moment: Moment): Cast {
  const {year, month, day} = lunarDayOf(moment);
  const date = ((year + 8) % 12) + 1 + month + day;
  return fromNumbers(date, date + hourNumber(moment), date + hourNumber(moment));
}

/**
 * A form sends JSON, a chart keeps the list "first,second,sum,moving". The moving line comes from the sum of the numbers,
 * from the hour when `movingTime` asks for it, and from both together when both are asked for.
 */
function fromTwoNumbers(data: string, moment: Moment): Reading {
  const form = readRecord(data);
  const [first, second, bySum, byTime] = form
    ? [form.evenQigua1, form.evenQigua2, String(form.evenNumbersSum === true), String(form.movingTime === true)]
    : data.split(',');
  if (!isNumber(first) || !isNumber(second)) throw new CastingRefusal('number');
  const upper = remainder(first);
  const lower = remainder(second);
  const sum = bySum === 'true' || byTime !== 'true' ? upper + lower : 0;
  const time = byTime === 'true' ? hourNumber(moment) : 0;
  return {...fromNumbers(upper, lower, sum + time), input: [first, second, bySum === 'true', byTime === 'true'].join()};
}

/** Every line in which the two hexagrams differ has moved. */
function fromNames(data: string): Reading {
  const {zhuguaCode, bianguaCode} = readRecord(data) ?? {};
  const main = readCode(zhuguaCode);
  const changed = bianguaCode === '0' ? main : readCode(bianguaCode);
  return {main, moving: main ^ changed, input: JSON.stringify({zhuguaCode, bianguaCode})};
}

const isNumber = (value: unknown): value is string =>
  typeof value === 'string' && value.length <= MAX_LENGTH && /^\d+$/.test(value);

/** 24 is a full round of both 8 and 6. Typed numbers may be longer than a plain number holds exactly. */
const remainder = (number: string) => Number(BigInt(number) % 24n);

function readRecord(data: string): Record<string, unknown> | undefined {
  try {
    const value: unknown = JSON.parse(data);
    return typeof value === 'object' && value ? {...value} : undefined;
  } catch {
    return undefined;
  }
}
