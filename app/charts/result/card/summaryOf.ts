import {type QimenGuaxiang, seriesName} from '../../../../almanac/qimen/index.ts';
import {categoryText, isBzPaiPan, isLyPaiPan, isQmPaiPan, guaxiangRules, type PaiPanPage} from '../../paipan/index.ts';

/** One line of notes on a folded chart: what a reader of charts wants to know before the answers. The reward leaves less room. */
export function summaryOf({paipan, guaxiang}: PaiPanPage, isShort = false): string {
  const {zhugua, biangua, sizhu = ''} = guaxiang;
  if (isLyPaiPan(paipan.paiPanTypeId) && zhugua) {
    const moves = zhugua.yaos.some(({fadong}) => fadong === guaxiangRules.DONG);
    const names = `${zhugua.name}${moves ? ` → ${biangua.name}` : ''}`;
    if (isShort) return names;
    const [, , , month, ...day] = sizhu.replace(/\s/g, '').slice(0, 6);
    return `${names} · ${month}月${day.join('')}日`;
  }
  if (isQmPaiPan(paipan.paiPanTypeId)) return `${seriesName(guaxiang as unknown as QimenGuaxiang)} · ${sizhu}`;
  return isBzPaiPan(paipan.paiPanTypeId) ? sizhu : categoryText(paipan);
}
