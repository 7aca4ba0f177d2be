import type {QimenGuaxiang} from '../../../almanac/qimen/index.ts';
import {CHIEF} from './signs.ts';

/** By the number of the palace: the centre lodges with 坤. */
const WAYS = ['正北', '西南', '正东', '东南', '西南', '西北', '正西', '东北', '正南'];

/** The leading gate, for people who know none of them. */
const GATES: Record<string, string> = {
  休门: '眼下宜缓不宜急，找人说和最顺',
  生门: '眼下求财、开业都顺，放手去做',
  伤门: '眼下容易伤和气，能不争就不争',
  杜门: '眼下路还不通，先把话和计划收好',
  景门: '眼下写材料、考试、请客都合适',
  死门: '眼下别开新头，把旧事收尾最好',
  惊门: '眼下容易有口舌，话想好再说',
  开门: '眼下事情打得开，宜主动去办',
};

/** What a plate says to somebody who can't read it: how to go about things, and where help is. */
export function inShort({palaces, envoy}: QimenGuaxiang) {
  const helpful = palaces.findIndex(({god}) => god === CHIEF);
  return `${GATES[envoy]}；往${WAYS[helpful]}去，容易得到帮助。`;
}
