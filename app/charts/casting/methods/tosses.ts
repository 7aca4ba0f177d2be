import {readable} from '../../../ground/shell/I18n.ts';

/** A line that has been tossed: its code, and the number of its toss, the first one 0. */
export type TossedLine = {value: number; index: number};

export const LINES = 6;

/** By the number of the toss: the first one gives the lowest line. */
export const yaoName = ['一爻', '二爻', '三爻', '四爻', '五爻', '六爻'];

/** The name of a line for readers. The name of the sixth is also that of the whole art, which other languages tell apart. */
export const lineName = (index: number) =>
  readable('一爻') === '一爻' ? yaoName[index] : readable(LINES_OF_CHART[index]);
const LINES_OF_CHART = ['初爻', '二爻', '三爻', '四爻', '五爻', '上爻'];

/** By line code. */
export const qiguaMap = [
  {name: '少阴', isYang: false, moves: false, coins: '2背1字'},
  {name: '少阳', isYang: true, moves: false, coins: '1背2字'},
  {name: '老阴', isYang: false, moves: true, coins: '0背3字'},
  {name: '老阳', isYang: true, moves: true, coins: '3背0字'},
];

/** Reads line codes, the latest first, back into tosses. Any other text gives none. */
export function formatQiguaData(text: string): TossedLine[] {
  if (!/^[0-3](,[0-3]){0,5}$/.test(text)) return [];
  const codes = text.split(',');
  return codes.map((code, place) => ({value: Number(code), index: codes.length - 1 - place}));
}
