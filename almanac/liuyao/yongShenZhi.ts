import type {LyGuaxiang} from './guaxiang.ts';

/** The branch of what is asked about: of the use god, be it hidden, or else of the world line. */
export function yongShenZhi({zhugua: {yaos}, yongYao}: LyGuaxiang): string {
  const bearers = yaos.flatMap(yao => [yao, yao.fushen]);
  const yongShen = yongYao && bearers.find(({liuqing}) => liuqing === yongYao.liuqing);
  return yongShen?.zhi ?? yaos.find(({shiying}) => shiying === 1)?.zhi ?? '';
}
