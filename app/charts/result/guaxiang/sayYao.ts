import type {LyYao} from '../../../../almanac/liuyao/index.ts';
import {guaxiangRules} from '../../paipan/index.ts';
import {readable} from '../../../ground/shell/I18n.ts';
import type {Guaxiang} from './LyGuaxiangVm.ts';
import {marksOf} from './marksOf.ts';

const {DONG, SHI, YANG, YING} = guaxiangRules;
const PLACES = ['六爻', '五爻', '四爻', '三爻', '二爻', '初爻'];

type Besides = {
  /** The line in its place in the changed hexagram. */
  result?: LyYao;
  more?: readonly (string | undefined)[];
};

/** A line of a chart as one sentence, for those who don't see its columns. */
export function sayYao(yao: LyYao, guaxiang: Guaxiang, {result, more = []}: Besides) {
  const {yingyang, fadong, andong, shiying, liushen, liuqing, zhi, wuxing, fushen} = yao;
  const moves = fadong === DONG;
  const words = [
    PLACES[guaxiang.zhugua?.yaos.indexOf(yao) ?? -1],
    liushen,
    liuqing + zhi + wuxing,
    shiying === SHI && '世',
    shiying === YING && '应',
    yingyang === YANG ? '阳' : '阴',
    moves && '动',
    andong && '暗动',
    moves && result && `化${result.liuqing}${result.zhi}${result.wuxing}`,
    ...marksOf(yao, guaxiang),
    fushen.zhi && `伏${fushen.liuqing}${fushen.zhi}${fushen.wuxing}`,
    ...more,
  ];
  return readable(words.filter(Boolean).join('，'), true);
}
