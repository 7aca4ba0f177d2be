/** Stems count from 甲 as 0, branches from 子. */

/** Each brings forth the next, and holds down the one after that. */
export const ELEMENTS = ['木', '火', '土', '金', '水'] as const;
export type Element = (typeof ELEMENTS)[number];

/** The stems hidden in each branch, its own element first. */
export const HIDDEN_STEMS = '癸 己癸辛 甲丙戊 乙 戊乙癸 丙庚戊 丁己 己丁乙 庚壬戊 辛 戊辛丁 壬甲'.split(' ');

/** The sound of each two pairs of the cycle, 甲子 and 乙丑 first. */
export const NAYIN = (
  '海中金 炉中火 大林木 路旁土 剑锋金 山头火 涧下水 城头土 白蜡金 杨柳木 泉中水 屋上土 霹雳火 松柏木 长流水 ' +
  '沙中金 山下火 平地木 壁上土 金箔金 覆灯火 天河水 大驿土 钗钏金 桑柘木 大溪水 沙中土 天上火 石榴木 大海水'
).split(' ');

export const LIFE_STAGES = '长生 沐浴 冠带 临官 帝旺 衰 病 死 墓 绝 胎 养'.split(' ');
/** Where the life of each stem begins; those of yin run backwards from there. */
export const BIRTH_BRANCH = [11, 6, 2, 9, 2, 9, 5, 0, 8, 3];

/** By the steps from the day's element to the other one; the second name is for a stem of the other sex. */
export const TEN_GODS = [
  ['比肩', '劫财'],
  ['食神', '伤官'],
  ['偏财', '正财'],
  ['七杀', '正官'],
  ['偏印', '正印'],
];

export const STEM_ELEMENTS = '木木火火土土金金水水';
export const BRANCH_ELEMENTS = '水土木木土火火土金金土水';
