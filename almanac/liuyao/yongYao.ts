import {type Asked, subjectOf} from './asked/subjectOf.ts';
import type {Liuqing} from './branches.ts';

/** The relation that stands for what is asked, be it that of the other side's line; none where it is the asker. */
export function yongYaoOf(asked: Asked, ofResponse: Liuqing): {liuqing: Liuqing} | undefined {
  const {line} = subjectOf(asked);
  return line === '世' ? undefined : {liuqing: line === '应' ? ofResponse : line};
}
