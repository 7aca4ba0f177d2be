import {BRANCHES, lunarTimeText, minuteText, STEMS} from '../calendar/index.ts';
import {CastingRefusal} from '../liuyao/CastingRefusal.ts';
import {type CastingTime, momentOf} from '../liuyao/castingTime.ts';
import {birthTime} from './birthTime.ts';
import {luckOf, type Luck} from './luck.ts';
import {elementOf, lifeStage, nayinOf, pairName, partsOf, tenGod, voidBranches} from './pairs.ts';
import {relationsOf} from './relations.ts';
import {type FourPillars, starsOf} from './stars.ts';
import {ELEMENTS, HIDDEN_STEMS} from './tables.ts';

export type Birth = CastingTime & {
  isMan: boolean;
  /** If it is given, the sun's own time at the place is taken instead of the clock's. */
  city?: string;
  isUseSunTime?: boolean;
  /** The hour from 23:00 on still belongs to the ending day. */
  isLateZi?: boolean;
};

export type BaziPillar = {
  gan: string;
  zhi: string;
  /** The relation of the stem to the day's. The day's own stem is the person. */
  shishen: string;
  canggan: {gan: string; shishen: string}[];
  nayin: string;
  /** The stage of life of the day's stem here, and of the pillar's own. */
  xingyun: string;
  zizuo: string;
  xunkong: string;
  shensha: string[];
};

export type BaziGuaxiang = {
  sizhuGan: string[];
  sizhuZhi: string[];
  /** All eight signs, as six-line charts tell them. */
  sizhu: string;
  nongli: string;
  /** The civil time that the chart is of, and the sun's where that was taken. */
  theTime: string;
  sunTime?: string;
  pillars: BaziPillar[];
  /** How many of the eight signs are of each element. */
  wuxing: Record<string, number>;
  taiyuan: string;
  minggong: string;
  relations: {gan: string[]; zhi: string[]};
  luck: Luck;
};

/** Draws up the four pillars of a birth. */
export function castBazi({isMan, city = '', isUseSunTime = false, isLateZi = false, ...given}: Birth): BaziGuaxiang {
  const theTime = minuteText(momentOf(given));
  const time = birthTime(theTime, isUseSunTime ? city : undefined, isLateZi);
  if (!time) throw new CastingRefusal('place');
  const {instant, local, pillars: pairs} = time;
  const places = [pairs.year, pairs.month, pairs.day, pairs.hour];
  const four = places.map(partsOf) as unknown as FourPillars;
  const day = four[2].stem;
  const pillars = places.map((pair, place): BaziPillar => {
    const {stem, branch} = partsOf(pair);
    return {
      gan: STEMS[stem],
      zhi: BRANCHES[branch],
      shishen: place === 2 ? (isMan ? '元男' : '元女') : tenGod(day, stem),
      canggan: [...HIDDEN_STEMS[branch]].map(gan => ({gan, shishen: tenGod(day, STEMS.indexOf(gan))})),
      nayin: nayinOf(pair),
      xingyun: lifeStage(day, branch),
      zizuo: lifeStage(stem, branch),
      xunkong: voidBranches(pair),
      shensha: starsOf(four[place], four, place === 2),
    };
  });
  const signs = pillars.flatMap(({gan, zhi}) => [gan, zhi]);
  return {
    sizhuGan: pillars.map(({gan}) => gan),
    sizhuZhi: pillars.map(({zhi}) => zhi),
    sizhu: pillars.map(({gan, zhi}) => gan + zhi).join(' '),
    nongli: lunarTimeText(local),
    theTime,
    sunTime: isUseSunTime ? minuteText(local) : undefined,
    pillars,
    wuxing: Object.fromEntries(ELEMENTS.map(name => [name, signs.filter(sign => elementOf(sign) === name).length])),
    taiyuan: STEMS[(four[1].stem + 1) % 10] + BRANCHES[(four[1].branch + 3) % 12],
    minggong: palaceOfLife(pairs),
    relations: relationsOf(
      four.map(({stem}) => stem),
      four.map(({branch}) => branch),
    ),
    luck: luckOf(instant, pairs, isMan),
  };
}

/** 寅 is counted as the first. Month and hour together tell the branch; its stem is that of the year's month of this name. */
function palaceOfLife({year, month, hour}: {year: number; month: number; hour: number}) {
  const place = (pair: number) => ((pair + 10) % 12) + 1;
  const sum = place(month) + place(hour);
  const palace = (sum >= 14 ? 26 : 14) - sum;
  return pairName(((year % 5) * 12 + 2 + palace - 1) % 60);
}
