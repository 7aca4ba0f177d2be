import type {LyGuaxiang} from './guaxiang.ts';

export type Interpretation = {
  /** Names the conclusion: charts that come to the same one can be compared. */
  rule: number;
  label: string;
  text: string;
  yingQi: string;
  advice: string;
  /** 10 and more are read first. */
  level: number;
};

export function interpret(guaxiang: LyGuaxiang, _asked: {type1: number}): Interpretation[] {
  const use = guaxiang.yongYao?.liuqing ?? '世爻';
  return [{rule: 1, label: '用神', text: `以${use}为用神。`, yingQi: '', advice: '', level: 10}];
}
