/*
 * Builds the films on the basics: void branches, the five elements, stems and branches, the sixty
 * pairs and the palace of 乾. Small functions draw one state of a picture as SVG, mostly told by a
 * number how far it has come, and the films call them with growing numbers beside the captions.
 * Names, elements and hexagrams come from the almanac. Two checks run on loading and throw where a
 * film would contradict it, so a mistake shows before anything is drawn.
 */
import {ANIMALS, BRANCHES, pairName, STEMS} from '../../almanac/calendar/names.ts';
import {ELEMENTS, elementOf} from '../../almanac/liuyao/branches.ts';
import {HEXAGRAMS} from '../../almanac/liuyao/hexagrams.ts';
import {chartOf, hexagramNamed} from './board.ts';
import {type Film, type Scene, scenes} from './film.ts';
import {around, arrow, bar, CENTRE, figure, type Look, looks, ring, solid, tile, word} from './look.ts';

// Void branches.

const night = looks.night;
const columnOf = (at: number) => 84 + at * 72;

/** Ten stems above the branches that they meet, the first `upTo` of them joined. */
function pairs(first: number, upTo: number, isOver = false) {
  // `first` is the place of a day among the sixty. The stems are drawn from 甲 on, so it has to be
  // a multiple of ten: 10 starts the branches at 戌.
  const start = first % 12;
  const stems = STEMS.map((stem, at) => tile(columnOf(at), 150, 58, stem, night, at < upTo ? '#3d6fc4' : ''));
  const branches = BRANCHES.map((_, at) => {
    // The last two of the twelve columns have no stem above them. They turn red once the ten days
    // are over.
    const lit = at < upTo ? '#3d6fc4' : isOver && at > 9 ? '#c8433a' : '';
    return tile(columnOf(at), 290, 58, BRANCHES[(start + at) % 12], night, lit);
  });
  const joints = Array.from({length: upTo}, (_, at) => bar(columnOf(at) - 2, 182, 4, 76, '#6f97dd'));
  return joints.join('') + stems.join('') + branches.join('');
}
/**
 * Ten stems use up ten branches, and the next two are void: 0 gives places 10 and 11, 戌亥; 10 gives
 * 20 and 21, which wrap to 8 and 9, 申酉.
 */
const voidsOf = (first: number) => [BRANCHES[(first + 10) % 12], BRANCHES[(first + 11) % 12]];

export const voids: Film = {
  title: '旬空怎么找',
  look: night,
  scenes: scenes(
    {says: '天干有十个，地支有十二个', art: pairs(0, 0)},
    {says: '甲配子，叫甲子日', art: pairs(0, 1)},
    {says: '乙配丑、丙配寅，一天一对往后排', art: pairs(0, 4)},
    {says: '排到癸酉，十个天干用完了', art: pairs(0, 10)},
    {says: '剩下戌和亥，没有天干来配', art: pairs(0, 10, true)},
    {says: '这两个就叫旬空，这十天里它们都空着', art: pairs(0, 10, true)},
    {says: '卦里临戌、亥的爻，好比人还没到场', art: pairs(0, 10, true)},
    {says: '过了这十天，它们有了天干，就不空了', art: pairs(10, 2)},
  ),
};

/**
 * The moment is fixed, so that the film comes out the same whenever it is drawn.
 */
const sample = chartOf('1,1,1,1,1,1', '2026-03-05 10:00');
const sampleDay = sample.sizhu.split(' ')[2];
const decades = [0, 10, 20, 30, 40, 50];
/**
 * Finds the ten days to which the sample day belongs, by comparing the names of all ten in each.
 */
const sampleFirst = decades.find(first => STEMS.some((_, at) => pairName(first + at) === sampleDay))!;
// The film must say the same of a day as the almanac.
if (sample.xunkong !== voidsOf(sampleFirst).join('')) throw new Error(`${sampleDay} has other voids`);

const decadeList = (upTo: number) =>
  decades
    .map((first, at) => {
      // Three to a column: the fifth, `at` 4, stands at 530, 235.
      const [x, y] = [at < 3 ? 120 : 530, 130 + (at % 3) * 105];
      // The row told now is marked, those before it stay in ink and those to come are faint. With
      // -1 all are faint.
      const isLit = at === upTo;
      const color = isLit ? night.mark : at < upTo ? night.ink : night.faint;
      return (
        word(x, y, `${pairName(first)}旬`, {size: 38, color, anchor: 'start'}) +
        word(x + 170, y, `空${voidsOf(first).join('')}`, {size: 38, color, anchor: 'start'})
      );
    })
    .join('');

export const decadesOfDays: Film = {
  title: '六旬各空什么',
  look: night,
  scenes: scenes(
    {says: '六十天分成六旬，每旬从甲日开始', art: decadeList(-1)},
    decades.map((first, at) => ({
      says: `${pairName(first)}到${pairName(first + 9)}，空${voidsOf(first).join('、')}`,
      art: decadeList(at),
    })),
    {
      says: `不用背：从今天的天干往下数到癸，比如${sampleDay}日`,
      art: pairs(sampleFirst, 10),
    },
    {
      says: `癸后面的两支${voidsOf(sampleFirst).join('、')}，就是今天的旬空`,
      art: pairs(sampleFirst, 10, true),
    },
  ),
};

// The five elements. In the circle each makes the next, and holds the one after that.

const rice = looks.rice;
/**
 * The order of the circle, on which the steps of 1 and 2 rest. Colours are looked up by name in
 * `ELEMENTS`, so the two orders needn't agree.
 */
const order = ['木', '火', '土', '金', '水'];
const solidOf = (element: string) => solid[ELEMENTS.indexOf(element as (typeof ELEMENTS)[number])];

/** With the arrows of these, the last one lit. */
function five(shown: readonly number[], distance: 1 | 2) {
  const places = around(5, 160, [480, 255]);
  // Each number is the element where an arrow starts; it ends `distance` further on, wrapping
  // after the fifth.
  const arrows = shown.map((at, place) => {
    const isLit = place === shown.length - 1;
    return arrow(...places[at], ...places[(at + distance) % 5], isLit ? rice.mark : rice.soft, 52, isLit ? 7 : 4);
  });
  const discs = order.map((element, at) => {
    const [x, y] = places[at];
    return `<circle cx="${x}" cy="${y}" r="44" fill="${solidOf(element)}"/>${word(x, y, element, {size: 44, color: '#fff'})}`;
  });
  // The discs come last and so cover the ends of the arrows.
  return arrows.join('') + discs.join('');
}
/**
 * The reasons under 1 follow `order`; those under 2 follow the order of telling, 木, 土, 水, 火, 金.
 * That is why `circle` picks them by `at` in one case and by `place` in the other.
 */
const because = {
  1: ['木头能烧起火', '火烧尽了成灰土', '矿石从土里来', '金属遇冷凝出水珠', '有水草木才长'],
  2: ['树根能扎破硬土', '堤坝能挡住水', '水能浇灭火', '火能熔化金属', '刀斧能砍倒树'],
};
/**
 * For 克 the scenes go 0, 2, 4, 1, 3, so each arrow starts where the last one ended and the star is
 * drawn in one stroke.
 */
const circle = (distance: 1 | 2, verb: string, first: string, last: Scene[]): Film => ({
  title: `五行相${verb}`,
  look: rice,
  scenes: scenes(
    {says: first, art: five([], distance)},
    (distance === 1 ? [0, 1, 2, 3, 4] : [0, 2, 4, 1, 3]).map((at, place, all) => ({
      says: `${order[at]}${verb}${order[(at + distance) % 5]}：${because[distance][distance === 1 ? at : place]}`,
      art: five(all.slice(0, place + 1), distance),
    })),
    last,
  ),
});
const all = [0, 1, 2, 3, 4];

/**
 * The 0 at the end draws the first arrow once more, lit, above the full circle: 木 to 火 serves as
 * the example.
 */
export const makes = circle(1, '生', '五行排成一圈：木、火、土、金、水', [
  {says: '顺着圈走，挨着的两个就是相生', art: five([...all, 0], 1)},
  {says: '生是帮它，把力气送给它', art: five([...all, 0], 1)},
]);
export const holds = circle(2, '克', '还是这一圈，隔一个看', [
  {says: '隔一个的两个就是相克，连起来像颗星', art: five([...all, 0], 2)},
  {says: '克是管它，被克的就使不上劲', art: five([...all, 0], 2)},
]);

// Stems and branches.

const jade = looks.jade;
/** Two stems of each element, the first of them yang. */
const stemsUpTo = (pair: number) =>
  STEMS.map((stem, at) => {
    // A column for each element, with yang above and yin below: stem 5 stands in the third column,
    // in the lower row.
    const [x, y] = [160 + Math.floor(at / 2) * 160, at % 2 ? 310 : 180];
    return tile(x, y, 84, stem, jade, Math.floor(at / 2) <= pair ? solidOf(order[Math.floor(at / 2)]) : '');
  }).join('') +
  word(60, 180, '阳', {size: 34, color: jade.soft}) +
  word(60, 310, '阴', {size: 34, color: jade.soft}) +
  order
    .map((element, at) => (at <= pair ? word(160 + at * 160, 95, element, {size: 40, color: jade.ink}) : ''))
    .join('');

export const tenStems: Film = {
  title: '十天干',
  look: jade,
  scenes: scenes(
    {says: '天干有十个，两个一组', art: stemsUpTo(-1)},
    order.map((element, at) => ({
      says: `${STEMS[at * 2]}、${STEMS[at * 2 + 1]}属${element}`,
      art: stemsUpTo(at),
    })),
    {says: '每组前一个是阳，后一个是阴', art: stemsUpTo(4)},
    {says: '所以甲是阳木，乙是阴木，往后照推', art: stemsUpTo(4)},
  ),
};

/**
 * Each branch has two hours, and the first begins before midnight: 0 gives 23 to 1, 1 gives 1 to
 * 3, 6 gives 11 to 13.
 */
const hoursOf = (branch: number) => `${(branch * 2 + 23) % 24} 点到 ${(branch * 2 + 1) % 24} 点`;
export const twelveBranches: Film = {
  title: '十二地支',
  look: jade,
  scenes: scenes(
    {says: '地支有十二个，转一圈正好一天', art: ring(jade, {})},
    BRANCHES.map((branch, at) => ({
      says: `${branch}：${hoursOf(at)}，属${ANIMALS[at]}，五行是${ELEMENTS[elementOf(at)]}`,
      art:
        ring(jade, {[at]: solidOf(ELEMENTS[elementOf(at)])}) +
        word(CENTRE[0], CENTRE[1], ANIMALS[at], {size: 96, color: jade.mark}),
    })),
  ),
};

/**
 * Ten to a row, so each column keeps its stem while the branches move on by two from row to row.
 * -1 leaves all faint; 60 lies behind the last pair, so all are in ink and none is marked.
 */
const sixtyTable = (upTo: number) =>
  Array.from({length: 60}, (_, at) => {
    const [x, y] = [84 + (at % 10) * 88, 96 + Math.floor(at / 10) * 60];
    return word(x, y, pairName(at), {size: 31, color: at === upTo ? jade.mark : at < upTo ? jade.ink : jade.faint});
  }).join('');

export const sixty: Film = {
  title: '六十甲子',
  look: jade,
  scenes: scenes(
    {says: '天干和地支各走各的，一天走一步', art: sixtyTable(-1)},
    {says: '第一天是甲子', art: sixtyTable(0)},
    {says: '第十天是癸酉，天干走完一圈', art: sixtyTable(9)},
    {says: '第十一天，天干又从甲起：甲戌', art: sixtyTable(10)},
    {says: '第十三天，地支又从子起：丙子', art: sixtyTable(12)},
    {says: '走到第六十天，是癸亥', art: sixtyTable(59)},
    {says: '第六十一天又回到甲子，一轮就是六十', art: sixtyTable(60)},
    {says: '阳干只配阳支，阴干只配阴支，所以没有甲丑', art: sixtyTable(60)},
    {says: '年、月、日、时，都用这六十对来记', art: sixtyTable(60)},
  ),
};

// How a palace comes about.

const turned = ['', '初爻变', '二爻也变', '三爻也变', '四爻也变', '五爻也变', '回头变四爻', '下面三爻一起变回来'];
/**
 * The order tells the story: each comes from the one before by the change that stands at the same
 * place in `turned`.
 */
const family = ['乾为天', '天风姤', '天山遁', '天地否', '风地观', '山地剥', '火地晋', '火天大有'].map(hexagramNamed);
// All eight must belong to the palace, and the palace must have no others.
if (family.some(({gong}) => gong !== '乾宫') || HEXAGRAMS.filter(({gong}) => gong === '乾宫').length !== family.length)
  throw new Error('The palace has other members');

const familyUpTo = (look: Look, upTo: number) =>
  family
    .slice(0, upTo + 1)
    .map(({code, name}, at) => {
      // The bits that differ from the hexagram before are the lines that have just changed: one
      // for 天风姤, three for 火天大有. The head of the palace has none before it, so nothing is marked.
      const changes = at ? code ^ family[at - 1].code : 0;
      const [x, y] = [105 + (at % 4) * 215, at < 4 ? 178 : 366];
      const colorOf = (place: number) => (at === upTo && (changes >> place) & 1 ? look.mark : look.ink);
      return (
        figure(x, y, 96, code, colorOf) +
        word(x + 48, y + 36, name, {size: 28, color: at === upTo ? look.mark : look.ink})
      );
    })
    .join('');

/**
 * `slice(1)` leaves out the head, which has a scene of its own, so `at + 1` leads back to the
 * place in `family` and `turned`.
 */
export const family8: Film = {
  title: '从乾到大有：乾宫八卦怎么来的',
  look: looks.jade,
  scenes: scenes(
    {says: '乾为天，六爻全是阳，它是一宫之首', art: familyUpTo(looks.jade, 0)},
    family
      .slice(1)
      .map(({name}, at) => ({says: `${turned[at + 1]}，成了${name}`, art: familyUpTo(looks.jade, at + 1)})),
    {says: '八卦一家，五行都随乾，属金', art: familyUpTo(looks.jade, 7)},
  ),
};
