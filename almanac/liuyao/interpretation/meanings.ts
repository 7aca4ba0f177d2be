import type {Liuqing} from '../branches.ts';

/** The help that each relation can bring, and what to make of it. */
export const HELP: Record<Liuqing, {says: string; advice: string}> = {
  父母: {says: '长辈、文书上有助力', advice: '多请教长辈和内行，把材料备足'},
  兄弟: {says: '有同辈、同行搭手', advice: '找靠得住的朋友一起办'},
  子孙: {says: '有办法，心里也踏实', advice: '用自己的手艺和新办法去打开局面'},
  妻财: {says: '钱和资源跟得上', advice: '把手上的资源用起来'},
  官鬼: {says: '有上级或正规渠道推一把', advice: '走正规渠道，请有名分的人出面'},
};

/** The same for what harms. */
export const HARM: Record<Liuqing, {says: string; advice: string}> = {
  父母: {says: '手续、文书或长辈的意见在拖后腿', advice: '先把手续和约定理清，别急着签字'},
  兄弟: {says: '有人来争、来分，开支也大', advice: '钱和话都先说清楚，别替人垫付'},
  子孙: {says: '心思散了，不肯受约束', advice: '收住性子，按规矩来'},
  妻财: {says: '钱上的事在拖后腿', advice: '先把钱上的事理清'},
  官鬼: {says: '有是非、规矩或身体上的压力', advice: '避开是非，累了就先歇一歇'},
};
