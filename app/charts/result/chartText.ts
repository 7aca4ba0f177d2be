/*
 * Puts a six-line chart into plain text: first the labelled facts about the question, then the
 * hexagram names, then a row for each line in the order of `yaos`. A row is gathered as a list
 * whose absent parts are falsy, so one filter drops them before the join.
 */
import {categoryText, guaxiangRules, type PaiPanPage} from '../paipan/index.ts';
import {marksOf} from './guaxiang/marksOf.ts';
import {getGuaZhu, timeText} from './info/about.ts';

const {DONG, getDongYaoLogo, SHI, YANG, YING} = guaxiangRules;
const places: Record<number, string> = {[SHI]: '世', [YING]: '应'};

/** A six-line chart in words, to be pasted where people talk about it. */
export function chartText({paipan, guaxiang, isHideGZInfo}: PaiPanPage): string {
  const {zhugua, biangua, sizhu, xunkong, nongli} = guaxiang;
  const moves = zhugua.yaos.some(({fadong}) => fadong === DONG);
  const lines = zhugua.yaos.map((yao, index) => {
    const {liushen, liuqing, zhi, wuxing, yingyang, shiying, fushen} = yao;
    // Matched by index, so both hexagrams must list their lines in the same order. `biangua` has
    // to be there even when nothing moves, though its line is printed only beside a moving one.
    const result = biangua.yaos[index];
    return [
      liushen,
      yingyang === YANG ? '▅▅▅' : '▅ ▅',
      `${liuqing}${zhi}${wuxing}`,
      places[shiying],
      yao.andong && '暗动',
      ...marksOf(yao, guaxiang),
      yao.fadong === DONG && `${getDongYaoLogo(yao).trim()}→${result.liuqing}${result.zhi}${result.wuxing}`,
      fushen.zhi && `伏${fushen.liuqing}${fushen.zhi}${fushen.wuxing}`,
    ]
      .filter(Boolean)
      .join(' ');
  });
  // The keys are the printed labels, in this order. An entry with empty text leaves no row, as
  // flatMap flattens its empty array away.
  const about = {
    占问: paipan.desc,
    类别: categoryText(paipan),
    卦主: getGuaZhu(paipan, isHideGZInfo),
    时间: timeText(paipan.theTime, nongli, true),
    干支: `${sizhu}（旬空：${xunkong}）`,
  };
  return [
    ...Object.entries(about).flatMap(([name, text]) => (text ? `${name}：${text}` : [])),
    moves ? `${zhugua.name} 变 ${biangua.name}` : zhugua.name,
    ...lines,
  ].join('\n');
}
