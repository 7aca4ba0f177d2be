/*
 * Turns a finished chart into short phrases about it. The world and response lines, the moving
 * lines and the bearers of the chosen relation are picked out first; then each rule adds its
 * phrases or nothing, from the whole hexagram down to single lines. Strength is judged against the
 * branches of month and day, which are read from the pillars text. The chart must have a world and
 * a response line, as both are used unchecked. `MAXIMS` depends on no chart and is not part of the
 * result.
 */
import {BRANCHES} from '../calendar/index.ts';
import {
  ELEMENTS,
  elementOf,
  GENERATED_BY,
  GENERATES,
  isClash,
  isHarmony,
  OVERCOME_BY,
  OVERCOMES,
  relationOf,
} from './branches.ts';
import type {Fushen, LyGuaxiang, LyYao} from './guaxiang.ts';
import {standingOf} from './strength.ts';

const WORLD = 1;
const RESPONSE = 2;

const nameOf = ({liuqing, zhi, wuxing}: Partial<Fushen>) => `${liuqing}${zhi}${wuxing}`;

const STANDINGS = new Map([
  [GENERATES, '世爻生应爻'],
  [OVERCOMES, '世爻克应爻'],
  [OVERCOME_BY, '应爻克世爻'],
  [GENERATED_BY, '应爻生世爻'],
]);

/** How asker and answer stand to each other, which most answers begin with. */
function facingOf(world: LyYao, response: LyYao): string[] {
  const [own, other] = [world, response].map(({zhi}) => BRANCHES.indexOf(zhi));
  const pair = `世应${world.zhi}${response.zhi}`;
  // Lines of the same element have no entry in `STANDINGS` and fall through to the phrase for
  // equals. With 申 (metal) as world and 丑 (earth) as response, the response feeds the world.
  const relation =
    STANDINGS.get(relationOf(elementOf(own), elementOf(other))) ?? `世应比和，同属${ELEMENTS[elementOf(own)]}`;
  return [...(isHarmony(own, other) ? [`${pair}相合`] : []), ...(isClash(own, other) ? [`${pair}相冲`] : []), relation];
}

/** The changes of a moving line, as `fadongRel` marks them. */
const CHANGES: Record<string, string> = {
  进: '化进神',
  退: '化退神',
  生: '化回头生',
  克: '化回头克',
  伏吟: '化伏吟',
  反吟: '化反吟',
  空: '化空',
  破: '化破',
  墓: '化墓',
  绝: '化绝',
};

/** Rules of the books about when and how things come about, whatever the chart. */
export const MAXIMS = [
  '出空之日应验',
  '填实之日应验',
  '逢冲之日应验',
  '逢合之日应验',
  '逢值之日应验',
  '绝处逢生',
  '贪生忘克',
  '贪合忘冲',
  '贪合忘生',
  '墓库逢冲则开',
  '月破逢合不为破',
  '旺不为空，动不为空',
  '合处逢冲，成而后散',
  '冲中逢合，散而复聚',
  '用神两现，取其动者',
  '忌神发动，原神暗助',
  '独发之爻，吉凶所系',
];

function strengthOf({zhi}: LyYao, month: number, day: number) {
  const {month: season, day: tie, isStrong} = standingOf(BRANCHES.indexOf(zhi), month, day);
  // The order decides: a clash with the month outweighs everything, while a clash with the day
  // breaks only a line that is not strong. A strong line struck by the day is still called strong.
  if (season === 'clashes') return '月破';
  if (tie === 'clashes' && !isStrong) return '日破';
  return isStrong ? '旺相有力' : '休囚无力';
}

/** Phrases of the craft that follow from a chart's lines alone. Answerers are offered them while they write. */
export function phrasesOf({zhugua, biangua, sizhu, xunkong, yongYao}: LyGuaxiang): string[] {
  const {yaos, chonghe, youhunguihun} = zhugua;
  const world = yaos.find(({shiying}) => shiying === WORLD)!;
  const response = yaos.find(({shiying}) => shiying === RESPONSE)!;
  const moving = yaos.filter(({fadong}) => fadong);
  // Each pillar is a stem and a branch, so 戊戌 gives 戌. The year is skipped and the hour left
  // unread.
  const [, month, day] = sizhu.split(' ').map(([, branch]) => BRANCHES.indexOf(branch));
  const isVoid = ({zhi}: Partial<Fushen>) => Boolean(zhi && xunkong.includes(zhi));
  const use = yongYao?.liuqing;
  // Without a chosen relation this is empty, and the world line stands in without phrases of its
  // own as 用神.
  const bearers = yaos.filter(({liuqing}) => liuqing === use);
  const phrases = [
    ...(chonghe === 1 ? ['六冲卦，事情易散'] : chonghe === 2 ? ['六合卦，事情能合到一处'] : []),
    ...(youhunguihun === 1 ? ['游魂卦，心意不定'] : youhunguihun === 2 ? ['归魂卦，事情有回转'] : []),
    ...facingOf(world, response),
    `${nameOf(world)}持世`,
    `${nameOf(response)}临应爻`,
    ...(isVoid(world) && isVoid(response) ? ['世应俱空'] : []),
    ...(isVoid(world) ? ['世爻旬空'] : []),
    ...(isVoid(response) ? ['应爻旬空'] : []),
    ...(use ? [`以${use}为用神`] : ['以世爻为用神']),
    ...(use && !bearers.length ? [`用神${use}不上卦`] : []),
    ...bearers.map(yao => `用神${nameOf(yao)}${strengthOf(yao, month, day)}`),
    ...bearers.filter(isVoid).map(yao => `用神${nameOf(yao)}旬空`),
    ...(moving.length ? [] : ['六爻安静']),
    ...moving.flatMap(yao => {
      // Both hexagrams list their lines in the same order, so the changed line is found by place.
      const result = biangua.yaos[yaos.indexOf(yao)];
      const changes = Object.keys(CHANGES).filter(mark => yao.fadongRel.includes(mark));
      return [`${nameOf(yao)}动，化出${nameOf(result)}`, ...changes.map(mark => nameOf(yao) + CHANGES[mark])];
    }),
    ...yaos.filter(({andong}) => andong).map(yao => `${nameOf(yao)}暗动`),
    ...yaos.flatMap(yao => (yao.fushen.zhi ? [`${nameOf(yao.fushen)}伏于${nameOf(yao)}之下`] : [])),
    ...yaos.filter(yao => isVoid(yao) && yao !== world && yao !== response).map(yao => `${nameOf(yao)}旬空`),
  ];
  // Two lines may carry the same branch.
  return [...new Set(phrases)];
}
