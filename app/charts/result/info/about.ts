import {getWeekDayText, hasCategory, isLyPaiPan, joined, type PaiPan, qiguaType, SexEnum} from '../../paipan/index.ts';
import {shortDate} from '../../../ground/shell/timeTexts.ts';

/** The person whom the chart is about; empty when nobody has said. */
export function getGuaZhu({name, sexName, age, profession}: Partial<PaiPan>, isHideGZInfo = false) {
  return [name && (isHideGZInfo ? 'Ruvazu 用户' : name), sexName, age && `${age}岁`, profession]
    .filter(Boolean)
    .join(' ');
}

/** Wall-clock time in China: nothing here may read it in the phone's own zone. Whole it still holds next year. */
export function timeText(theTime: string, nongli?: string, isWhole = false) {
  const date = theTime.slice(0, 10);
  const weekday = getWeekDayText(new Date(`${date}T00:00:00Z`).getUTCDay());
  return joined([weekday && `${isWhole ? date : shortDate(date)} 周${weekday} ${theTime.slice(11, 16)}`, nongli]);
}

/** Whether the time gave the moving line of a chart that was cast with two numbers. */
export function isMovingTime({qigua, input}: Pick<PaiPan, 'qigua' | 'input'>) {
  return qigua === qiguaType.EVEN && input?.split(',')[3]?.trim() === 'true';
}

type Told = Pick<PaiPan, 'paiPanTypeId' | 'desc' | 'sex' | 'age' | 'type1' | 'type2'>;

/** The facts that masters would like to know, and nobody has told. What a six-line chart is about its card reads, or asks. */
export const missingOf = ({paiPanTypeId, desc, sex, age, ...category}: Told) => [
  ...(desc ? [] : ['占问']),
  ...(isLyPaiPan(paiPanTypeId) || hasCategory(category) ? [] : ['类别']),
  ...(sex === SexEnum.secret ? ['性别'] : []),
  ...(age ? [] : ['年龄']),
];
