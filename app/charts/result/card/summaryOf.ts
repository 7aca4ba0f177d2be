import {categoryText, isBzPaiPan, isLyPaiPan, LyGuaXiangHelpVm, type PaiPanPage} from '../../paipan/index.ts';

/** One line of notes on a folded chart: what a reader of charts wants to know before the answers. */
export function summaryOf({paipan, guaxiang}: PaiPanPage): string {
  const {zhugua, biangua, sizhu = ''} = guaxiang;
  if (isLyPaiPan(paipan.paiPanTypeId) && zhugua) {
    const moves = zhugua.yaos.some(({fadong}) => fadong === LyGuaXiangHelpVm.DONG);
    const [, , , month, ...day] = sizhu.replace(/\s/g, '').slice(0, 6);
    return `${zhugua.name}${moves ? `→${biangua.name}` : ''} · ${month}月${day.join('')}日`;
  }
  return isBzPaiPan(paipan.paiPanTypeId) ? pillarsOf(guaxiang) : categoryText(paipan);
}

/** Charts of births have them sign by sign. */
function pillarsOf(guaxiang: {sizhu?: string; sizhuGan?: string[]; sizhuZhi?: string[]}) {
  const {sizhu = '', sizhuGan, sizhuZhi = []} = guaxiang;
  return sizhuGan?.map((gan, place) => gan + sizhuZhi[place]).join(' ') ?? sizhu;
}
