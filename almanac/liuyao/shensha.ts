export type Shensha = {shenshaName: string; shenZhi: string};

/**
 * By the trine of the day branch (申子辰, 巳酉丑, 寅午戌, 亥卯未), by the day stem, or by the season of the month branch.
 * Where schools differ, the six-line books hold: the nobles (贵人) of 庚 days are those of 辛, not those of 甲 and 戊, and
 * 羊刃 is the branch after 禄神 on every day, also on those of a yin stem.
 */
const TABLE = [
  {name: '驿马', by: 'trine', zhi: [...'寅亥申巳']},
  {name: '桃花', by: 'trine', zhi: [...'酉午卯子']},
  {name: '贵人', by: 'stem', zhi: ['丑未', '子申', '亥酉', '亥酉', '丑未', '子申', '寅午', '寅午', '卯巳', '卯巳']},
  {name: '禄神', by: 'stem', zhi: [...'寅卯巳午巳午申酉亥子']},
  {name: '文昌', by: 'stem', zhi: [...'巳午申酉申酉亥子寅卯']},
  {name: '华盖', by: 'trine', zhi: [...'辰丑戌未']},
  {name: '将星', by: 'trine', zhi: [...'子酉午卯']},
  {name: '谋星', by: 'trine', zhi: [...'戌未辰丑']},
  {name: '羊刃', by: 'stem', zhi: [...'卯辰午未午未酉戌子丑']},
  {name: '劫煞', by: 'trine', zhi: [...'巳寅亥申']},
  {name: '灾煞', by: 'trine', zhi: [...'午卯子酉']},
  {name: '天喜', by: 'season', zhi: [...'戌丑辰未']},
] as const;

/** Branches count from 子 as 0, stems from 甲; the seasons begin with 寅. */
export function shenshaOf(dayStem: number, dayBranch: number, monthBranch: number): Shensha[] {
  const place = {trine: dayBranch % 4, stem: dayStem, season: Math.floor(((monthBranch + 10) % 12) / 3)};
  return TABLE.map(({name, by, zhi}) => ({shenshaName: name, shenZhi: zhi[place[by]]}));
}
