/*
 * Brings the personal fields of a cast into the range that a chart keeps, and turns a refused
 * casting into an answer with a text and its fault code.
 */
import {isAge} from '../../../almanac/age.ts';
import type {CastingFault, CastingRefusal} from '../../../almanac/liuyao/index.ts';
import {refuse} from '../../ground/action.ts';

export {digest} from '../../../almanac/digest.ts';

/** Neither man nor woman was chosen. */
export const SECRET = 3;

/**
 * 1 and 2 pass; 0, -1 or 7 become 3, so SEX_NAMES in chart.ts has an entry for the result.
 */
export const sexOf = (sex: number) => (sex === 1 || sex === 2 ? sex : SECRET);
/** Forms write -100 and the like for "not asked". */
export const ageOf = (age: number) => (isAge(age) ? age : 0);

/**
 * Typed over CastingFault, so a fault that is added there won't compile until it has a text here.
 */
const REFUSALS: Record<CastingFault, string> = {
  method: '没有这种起卦方式',
  time: '起卦时间不存在或超出范围，请重新选择',
  lines: '六爻不完整，请重新起卦',
  number: '请输入正确的数字',
  characters: '有无法识别的汉字，请换一个词',
  hexagram: '请选择正确的卦名',
  place: '没有找到这个出生地，请重新选择',
};

export const refuseCast = ({fault}: CastingRefusal) => refuse(REFUSALS[fault], {data: {fault}});
