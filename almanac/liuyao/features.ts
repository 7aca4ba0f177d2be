import {BRANCHES} from '../calendar/index.ts';
import {
  ELEMENTS,
  elementOf,
  isClash,
  isExtinctionOf,
  isHarm,
  isHarmony,
  isTombOf,
  punishes,
  relationWord,
} from './branches.ts';
import type {LyGua, LyGuaxiang, LyYao} from './guaxiang.ts';

/**
 * The features that tell one chart from another, in the words in which readers look for cases: "官鬼持世", "上爻发动", "三爻子孙". The first
 * half names a relation or a line, the second half what is special about it.
 */
export const RELATIONS = ['父母', '兄弟', '子孙', '妻财', '官鬼'] as const;
export const SPIRITS = ['青龙', '朱雀', '勾陈', '螣蛇', '白虎', '玄武'] as const;
/** In the order of a hexagram's lines. */
export const LINE_NAMES = ['上爻', '五爻', '四爻', '三爻', '二爻', '初爻'] as const;
export const LINE_BRANCHES = BRANCHES.map((branch, index) => branch + ELEMENTS[elementOf(index)]);
export const WORLD_WORDS =
  '持世 合世 冲世 临世 不临世 墓世 生世 克世 比世 泄世 耗世 劫世 进世 退世 刑世 害世 绝世 脆世 晦世 病世 半合世 阴阳同世'.split(
    ' ',
  );
export const MOVING_WORDS = (
  '安静 发动 暗动 动化生 动化克 动化泄 动化耗 动化比 动化空 动化破 动化墓 动化绝 动化伏吟 动化进 动化退 动化冲 动化合 动化刑 动化害 ' +
  '动化官鬼 动化妻财 动化子孙 动化兄弟 动化父母 阳动 阴动'
).split(' ');
const SHAPES = ['六冲卦', '六合卦', '游魂卦', '归魂卦'];
const HOLDS_RESPONSE = '持应';

const each = (subjects: readonly string[], words: readonly string[]) =>
  subjects.flatMap(subject => words.map(word => subject + word));

/** All words but the hexagrams' names. Services keep their places, so new ones may only come at the end. */
export const FEATURES: readonly string[] = [
  ...each(RELATIONS, [...WORLD_WORDS, ...MOVING_WORDS, ...SPIRITS, HOLDS_RESPONSE]),
  ...each(LINE_NAMES, [...SPIRITS, ...RELATIONS, ...LINE_BRANCHES, ...WORLD_WORDS, ...MOVING_WORDS, HOLDS_RESPONSE]),
  ...SHAPES,
];

/** Everything that can be said of a chart. */
export function featuresOf({zhugua, biangua}: LyGuaxiang): Set<string> {
  const {yaos} = zhugua;
  const world = yaos.find(({shiying}) => shiying === 1)!;
  const found = new Set(shapesOf(zhugua));
  const notAtWorld = new Set<string>();
  yaos.forEach((yao, place) => {
    const words = [...toWorld(yao, world), ...movementOf(yao, biangua.yaos[place]), yao.liushen];
    if (yao.shiying === 2) words.push(HOLDS_RESPONSE);
    for (const word of words) {
      found.add(LINE_NAMES[place] + word);
      // One of two lines that holds the world is enough for their relation to do so.
      if (word === '不临世') notAtWorld.add(yao.liuqing);
      else found.add(yao.liuqing + word);
    }
    found.add(LINE_NAMES[place] + yao.liuqing);
    found.add(LINE_NAMES[place] + yao.zhi + yao.wuxing);
  });
  notAtWorld.delete(world.liuqing);
  for (const relation of notAtWorld) found.add(`${relation}不临世`);
  return found;
}

/** The few that a reader would name first, the most telling one before the others. */
export function mainFeaturesOf(guaxiang: LyGuaxiang): string[] {
  const {zhugua, biangua, yongYao} = guaxiang;
  const {yaos} = zhugua;
  const all = featuresOf(guaxiang);
  const world = yaos.find(({shiying}) => shiying === 1)!.liuqing;
  const asked = yongYao?.liuqing ?? world;
  const moving = yaos.filter(({fadong}) => fadong).map(({liuqing}) => liuqing);
  const told = [
    ...['持世', HOLDS_RESPONSE, '发动', '暗动', '安静'].map(word => asked + word),
    `${world}持世`,
    ...each(moving, [
      '发动',
      '动化生',
      '动化克',
      '动化进',
      '动化退',
      '动化伏吟',
      '动化空',
      '动化破',
      '动化墓',
      '动化绝',
    ]),
    ...each([asked], [...SPIRITS, '生世', '克世', '合世', '冲世']),
    ...SHAPES,
  ].filter(feature => all.has(feature));
  const names = [`主卦${zhugua.name}`, ...(moving.length ? [`变卦${biangua.name}`] : [])];
  return [...new Set([...told, ...names])];
}

const shapesOf = ({chonghe, youhunguihun}: LyGua) => [
  ...(chonghe ? [SHAPES[chonghe - 1]] : []),
  ...(youhunguihun ? [SHAPES[youhunguihun + 1]] : []),
];

/** How a line stands to the world line. */
function toWorld(yao: LyYao, worldYao: LyYao): string[] {
  if (yao === worldYao) return ['持世', '临世'];
  const [line, world] = [yao, worldYao].map(({zhi}) => BRANCHES.indexOf(zhi));
  const relation = relationWord(elementOf(line), elementOf(world));
  const isSame = relation === '比';
  const step = (line - world + 12) % 12;
  const holds: Record<string, boolean> = {
    不临世: true,
    [`${relation}世`]: true,
    合世: isHarmony(line, world),
    冲世: isClash(line, world),
    墓世: isTombOf(line, world),
    绝世: isExtinctionOf(line, world),
    病世: isExtinctionOf((line + 3) % 12, world),
    // One element of both poles: the other robs what this one owns.
    劫世: isSame && step % 2 === 1,
    进世: isSame && step > 0 && step < 6,
    退世: isSame && step > 6,
    刑世: punishes(line, world),
    害世: isHarm(line, world),
    // Dry earth makes metal brittle, wet earth dims fire.
    脆世: '未戌'.includes(yao.zhi) && worldYao.wuxing === '金',
    晦世: '丑辰'.includes(yao.zhi) && worldYao.wuxing === '火',
    // Two of three branches that unite, the middle one among them.
    半合世: step > 0 && step % 4 === 0 && (line % 3 === 0 || world % 3 === 0),
    阴阳同世: yao.yingyang === worldYao.yingyang,
  };
  return Object.keys(holds).filter(word => holds[word]);
}

/** The engine's marks of a change, such as those in "化进空", and our words for them. */
const MARKS = {
  生: '生',
  克: '克',
  泄: '泄',
  耗: '耗',
  进: '进',
  退: '退',
  伏吟: '伏吟',
  反吟: '冲',
  合: '合',
  空: '空',
  破: '破',
  墓: '墓',
  绝: '绝',
};

function movementOf(yao: LyYao, changed: LyYao): string[] {
  if (!yao.fadong) return [yao.andong ? '暗动' : '安静'];
  const [from, to] = [yao, changed].map(({zhi}) => BRANCHES.indexOf(zhi));
  const marks = Object.entries(MARKS).filter(([mark]) => yao.fadongRel.includes(mark));
  return [
    '发动',
    yao.yingyang ? '阳动' : '阴动',
    ...marks.map(([, word]) => `动化${word}`),
    ...(elementOf(from) === elementOf(to) ? ['动化比'] : []),
    ...(punishes(from, to) ? ['动化刑'] : []),
    ...(isHarm(from, to) ? ['动化害'] : []),
    `动化${changed.liuqing}`,
  ];
}
