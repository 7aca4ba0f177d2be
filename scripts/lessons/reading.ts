/*
 * Makes the films on reading a chart: which line stands for the matter, what moving lines turn
 * into, clashes and harmonies, strength, and when things come about. Each group has a few
 * functions that draw a picture from branches or lines, and a film pairs those pictures with
 * spoken sentences. Many sentences are typed by hand, so claim compares their facts with the
 * almanac code. Films and claims are evaluated in order while the module loads, and one false
 * claim makes the whole import fail.
 */
import {BRANCHES} from '../../almanac/calendar/index.ts';
import {clashOf, ELEMENTS, elementOf, isClash, isHarmony, relationOf} from '../../almanac/liuyao/branches.ts';
import {fadongRelOf} from '../../almanac/liuyao/fadongRel.ts';
import {HEXAGRAMS} from '../../almanac/liuyao/hexagrams.ts';
import {isHiddenMovement, wangXiangOf} from '../../almanac/liuyao/strength.ts';
import {board, chartOf, hexagramNamed, linesOf, rowOf} from './board.ts';
import {type Film, scenes} from './film.ts';
import {
  around,
  arrow,
  CENTRE,
  elementName,
  figure,
  type Look,
  looks,
  ring,
  signal,
  solid,
  tile,
  word,
  yao,
} from './look.ts';

const {rice, night, jade} = looks;
/**
 * Gives -1 for a sign that is not a branch, and nothing later catches that, so pass single branch
 * signs.
 */
const of = (branch: string) => BRANCHES.indexOf(branch);
const solidOf = (branch: number) => solid[elementOf(branch)];
const full = (branch: number) => BRANCHES[branch] + elementName(branch);
/**
 * Throws while the module loads, so a sentence that the almanac contradicts stops every film here
 * and not just its own.
 */
const claim = (isTrue: boolean, words: string) => {
  if (!isTrue) throw new Error(`The film is wrong: ${words}`);
};

// The use god.

const meanings = [
  ['父母', '长辈、房子、合同、学业'],
  ['妻财', '钱、货物，男士问感情'],
  ['官鬼', '工作、官司，女士问感情'],
  ['子孙', '孩子、宠物、医药'],
  ['兄弟', '兄弟姐妹、朋友、同行'],
];
/**
 * Entries before the lit one stay in ink, later ones are faint. So -1 leaves the whole list faint,
 * 2 lights the third entry after two in ink, and 5, one past the end, shows all of them in ink
 * with none lit.
 */
const meaningList = (lit: number) =>
  meanings
    .map(([kind, things], at) => {
      const color = at === lit ? rice.mark : at < lit ? rice.ink : rice.faint;
      const y = 105 + at * 72;
      return (
        word(190, y, kind, {size: 42, color}) +
        word(300, y, things, {size: 32, color, anchor: 'start', serif: false, weight: 500})
      );
    })
    .join('');

/**
 * The spoken sentence takes the part before the first comma: 工作、官司，女士问感情 is cut to 工作、官司, while
 * the picture keeps the full text.
 */
export const useGod: Film = {
  title: '六亲各管什么事',
  look: rice,
  scenes: scenes(
    {says: '断卦第一步，先找代表这件事的那一爻', art: meaningList(-1)},
    {says: '它叫用神，从六亲里挑', art: meaningList(-1)},
    meanings.map(([kind, things], at) => ({says: `${things.split('，')[0]}，看${kind}`, art: meaningList(at)})),
    {says: '问自己的事，直接看世爻', art: meaningList(5)},
    {says: '用神找准了，再看谁生它、谁克它', art: meaningList(5)},
  ),
};

/**
 * Tosses are given from the top, so three 0 above three 1 are earth over heaven. After linesOf,
 * index 0 is the bottom line.
 */
const tai = linesOf(chartOf('0,0,0,1,1,1', '2026-03-05 10:30').zhugua);
/**
 * The flag lights places 2 and 5, where this chart has its two marked lines. The link is ready
 * markup, added last so that it lies over the board.
 */
const pairOf = (words: boolean, link = '') => {
  // The number is used as an index: 0 for no mark, 1 for the world line, 2 for its counterpart.
  const mark = {x: 590, of: ({shiying}: {shiying: number}) => ['', '世', '应'][shiying], size: 38};
  const branch = {x: 670, of: ({zhi, wuxing}: {zhi: string; wuxing: string}) => zhi + wuxing, size: 32};
  return board(rice, tai, {lit: words ? [2, 5] : [], columns: [mark, branch]}) + link;
};
const [self, other] = [tai.find(({shiying}) => shiying === 1)!, tai.find(({shiying}) => shiying === 2)!];
// Covers the sentence about 辰 and 酉: the two must harmonise, and the element of the first must
// make that of the second, which is relation 1.
claim(
  isHarmony(of(self.zhi), of(other.zhi)) && relationOf(elementOf(of(self.zhi)), elementOf(of(other.zhi))) === 1,
  '泰',
);

/**
 * The arrow goes up from the world line to the other, from row 280 to row 112, which a cut of 12
 * shortens to 268 and 124. It points from the one who gives to the one who receives.
 */
export const worldOther: Film = {
  title: '世是自己，应是对方',
  look: rice,
  scenes: scenes(
    {says: '地天泰，世在三爻，应在上爻', art: pairOf(false)},
    {says: '世爻是问事的人自己', art: pairOf(true)},
    {says: '应爻是对方，或者要去的地方', art: pairOf(true)},
    {
      says: `这里世是${self.zhi}${self.wuxing}，应是${other.zhi}${other.wuxing}`,
      art: pairOf(true),
    },
    {
      says: '辰酉相合，土又生金：两边谈得来，自己出力多些',
      art: pairOf(true, arrow(800, rowOf(2), 800, rowOf(5), rice.mark, 12)),
    },
    {says: '世应相生相合，两边有情；相冲相克，各想各的', art: pairOf(true)},
    {says: '世空，自己心里没底；应空，对方心意不实', art: pairOf(true)},
  ),
};

/**
 * From the top these tosses read 0,1,0 and 0,0,1: water above thunder, which is 屯.
 */
const zhun = linesOf(chartOf('0,1,0,0,0,1', '2026-03-05 10:30').zhugua);
/**
 * Finds the line under which the missing kin lies. Without a match the index would be -1, and
 * taking fushen from it would throw at once.
 */
const hiddenAt = zhun.findIndex(({fushen}) => fushen.liuqing === '妻财');
const {fushen} = zhun[hiddenAt];
const pure = hexagramNamed('坎为水');
// The film shows the same place in 坎为水 as the source of the hidden line, so the branch there has
// to equal the one the chart reports.
claim(BRANCHES[pure.lines[hiddenAt].branch] === fushen.zhi, 'the hidden line of 屯');
/**
 * One column shared by the boards of this film, so the text stays in place from scene to scene.
 */
const kinOf = {
  x: 640,
  of: ({zhi, wuxing, liuqing}: {zhi: string; wuxing: string; liuqing: string}) => `${zhi}${wuxing} ${liuqing}`,
  size: 32,
};

/**
 * The label beside the pure hexagram uses a step of 46, the line step of a figure 220 wide (220 *
 * 0.21 = 46.2), and so stays level with the lit line. The sentences say 三爻 in plain text, while
 * the pictures follow hiddenAt; another sample chart would need both looked at.
 */
export const hidden: Film = {
  title: '用神不上卦，找伏神',
  look: rice,
  scenes: scenes(
    {says: '问钱，得了水雷屯，该看妻财', art: board(rice, zhun, {columns: [kinOf]})},
    {says: '六爻数一遍，没有妻财', art: board(rice, zhun, {columns: [kinOf]})},
    {
      says: '屯在坎宫，到领头的坎为水里去找',
      art: figure(360, 385, 220, pure.code, () => rice.ink) + word(740, 230, '坎为水', {size: 46, color: rice.ink}),
    },
    {
      says: `坎为水的三爻是${fushen.zhi}${fushen.wuxing}，正是妻财`,
      art:
        figure(360, 385, 220, pure.code, place => (place === hiddenAt ? rice.mark : rice.ink)) +
        word(720, 385 - hiddenAt * 46, `${fushen.zhi}${fushen.wuxing} 妻财`, {size: 36, color: rice.mark}),
    },
    {
      says: `它就藏在屯卦三爻${zhun[hiddenAt].zhi}${zhun[hiddenAt].wuxing}的下面`,
      art:
        board(rice, zhun, {lit: [hiddenAt], columns: [kinOf]}) +
        word(170, rowOf(hiddenAt), `伏 ${fushen.zhi}${fushen.wuxing}`, {size: 34, color: rice.elements[2]}),
    },
    {
      says: '藏着的叫伏神，压在上面的叫飞神',
      art:
        board(rice, zhun, {lit: [hiddenAt], columns: [kinOf]}) +
        word(170, rowOf(hiddenAt), `伏 ${fushen.zhi}${fushen.wuxing}`, {size: 34, color: rice.elements[2]}),
    },
    {
      says: '日月来帮它，财就出得来；没人帮，就难见着',
      art:
        board(rice, zhun, {lit: [hiddenAt], columns: [kinOf]}) +
        word(170, rowOf(hiddenAt), `伏 ${fushen.zhi}${fushen.wuxing}`, {size: 34, color: rice.elements[2]}),
    },
  ),
};

// What a moving line turns into.

/** A line above the one that it turns into. */
function turning(look: Look, from: number, to: number, mark: string) {
  // For these two marks the new line acts on the old one. The change itself becomes a thin arrow
  // above, and a thick one runs back below it with the mark underneath. For other marks a single
  // thick arrow runs forward, with the mark above.
  const returns = mark === '生' || mark === '克';
  return (
    tile(330, 235, 130, BRANCHES[from], look, solidOf(from)) +
    tile(630, 235, 130, BRANCHES[to], look, solidOf(to)) +
    arrow(330, returns ? 205 : 235, 630, returns ? 205 : 235, look.soft, 82, returns ? 4 : 8) +
    (returns
      ? arrow(630, 265, 330, 265, look.mark, 82, 8) + word(480, 315, mark, {size: 38, color: look.mark})
      : word(480, 185, mark, {size: 38, color: look.mark})) +
    word(330, 345, full(from), {size: 34, color: look.ink}) +
    word(630, 345, full(to), {size: 34, color: look.ink})
  );
}
/** Whether such a change exists at all, and is called so. */
function turn(look: Look, from: string, to: string, mark: string) {
  // Arguments are signs; from here on they are indexes.
  const [a, b] = [of(from), of(to)];
  // Looks for two hexagrams that differ in a line which carries the first branch before and the
  // second after. The exclusive or leaves a 1 at each place that flips, and a line changes just by
  // flipping. Other lines may flip as well, so changes that need several moving lines count too.
  const exists = HEXAGRAMS.some(one =>
    HEXAGRAMS.some(next =>
      one.lines.some(
        (line, place) => ((one.code ^ next.code) >> place) & 1 && line.branch === a && next.lines[place].branch === b,
      ),
    ),
  );
  // A picture is drawn only when the pair can occur and the almanac's own name for it contains the
  // mark.
  claim(exists && fadongRelOf(a, b, 99, false).includes(mark), `${from}化${to}${mark}`);
  return turning(look, a, b, mark);
}

/**
 * In these pairs the element stays the same and the branch moves one place: 寅 to 卯 goes from index
 * 2 to 3, an advance, and 卯 to 寅 is the retreat.
 */
export const advance: Film = {
  title: '进神和退神',
  look: jade,
  scenes: scenes(
    {says: '动爻变了，五行没变，就看它往前还是往后', art: turn(jade, '寅', '卯', '进')},
    {says: '寅变卯，往前一步，叫化进', art: turn(jade, '寅', '卯', '进')},
    {says: '申变酉，也是化进', art: turn(jade, '申', '酉', '进')},
    {says: '化进，事情一天比一天有劲', art: turn(jade, '申', '酉', '进')},
    {says: '卯变寅，往后一步，叫化退', art: turn(jade, '卯', '寅', '退')},
    {says: '酉变申，也是化退', art: turn(jade, '酉', '申', '退')},
    {says: '化退，开头热闹，后面慢慢没了力气', art: turn(jade, '酉', '申', '退')},
    {says: '帮你的爻化进才好，害你的爻化退才好', art: turn(jade, '寅', '卯', '进')},
  ),
};

/**
 * The mark says what the new line does to the old one. 寅 turning into 子 is marked 生 because water
 * makes wood, and turning into 酉 is marked 克 because metal overcomes wood.
 */
export const back: Film = {
  title: '回头生，回头克',
  look: jade,
  scenes: scenes(
    {says: '变出来的爻，会回过头来管原来的爻', art: turn(jade, '寅', '子', '生')},
    {says: '寅木变出子水，水生木：回头生', art: turn(jade, '寅', '子', '生')},
    {says: '好比出门在外，家里还在寄钱', art: turn(jade, '寅', '子', '生')},
    {says: '寅木变出酉金，金克木：回头克', art: turn(jade, '寅', '酉', '克')},
    {says: '好比自己挖的坑，最后绊了自己', art: turn(jade, '寅', '酉', '克')},
    {says: '用神回头生，事情越到后面越好', art: turn(jade, '寅', '子', '生')},
    {says: '用神回头克，见好就收', art: turn(jade, '寅', '酉', '克')},
  ),
};

// Clashes and harmonies of whole hexagrams.

const [clashing, agreeing] = [1, 2].map(kind => HEXAGRAMS.filter(({chonghe}) => chonghe === kind));
// The films speak these two numbers aloud, and the grid drawn by named has room for ten.
claim(clashing.length === 10 && agreeing.length === 8, 'ten clash, eight agree');

/**
 * Lines three apart belong together and share a colour. With upTo 1 places 0 and 3 are coloured,
 * with 2 also 1 and 4, and with 3 all six.
 */
const pairsIn = (name: string, upTo: number) => {
  const {code, lines} = hexagramNamed(name);
  const color = ['#f2c45a', '#ff8a75', '#8dbbff'];
  return [0, 1, 2, 3, 4, 5]
    .map(place => {
      const shown = place % 3 < upTo;
      const y = rowOf(place);
      return (
        yao(280, y, 210, ((code >> place) & 1) === 1, shown ? color[place % 3] : night.ink, 22) +
        word(560, y, BRANCHES[lines[place].branch], {size: 38, color: shown ? color[place % 3] : night.ink})
      );
    })
    .join('');
};
/**
 * Takes places 0 to 2, as the partner is three higher. For 乾为天 at 0 it pairs 子 with 午, checks that
 * they clash, and returns the sentence, so a film can't speak of a pair that isn't one.
 */
const pairWords = (name: string, place: number, verb: string) => {
  const {lines} = hexagramNamed(name);
  const [a, b] = [lines[place].branch, lines[place + 3].branch];
  claim((verb === '冲' ? isClash : isHarmony)(a, b), `${name} ${place}`);
  return `${['初爻和四爻', '二爻和五爻', '三爻和上爻'][place]}：${BRANCHES[a]}${BRANCHES[b]}相${verb}`;
};
/**
 * Five to a row, 178 apart, starting at x = 60. From index 5 on everything goes to the second row,
 * so an eleventh would be drawn over the sixth.
 */
const named = (list: typeof HEXAGRAMS) =>
  list
    .map(({code, name}, at) => {
      const [x, y] = [60 + (at % 5) * 178, at < 5 ? 175 : 360];
      return figure(x + 20, y, 88, code, () => night.ink) + word(x + 64, y + 34, name, {size: 26, color: night.ink});
    })
    .join('');

/**
 * Six places on is the opposite side of a circle of twelve.
 */
const clashCircle = [0, 1, 2, 3, 4, 5].map(branch => [branch, branch + 6] as const);
/**
 * Harmonies don't face each other, so they are searched for. With a < b each pair is listed once.
 */
const agreeCircle = BRANCHES.flatMap((_, a) =>
  BRANCHES.flatMap((__, b) => (a < b && isHarmony(a, b) ? [[a, b] as const] : [])),
);
// The first film says that opposite branches clash and the second that there are six harmonies;
// both are checked here.
claim(clashCircle.every(([a, b]) => isClash(a, b)) && agreeCircle.length === 6, 'the circles');

/**
 * The sentence for pair 0 goes with one coloured pair, for pair 1 with two, and so on: place + 1
 * keeps picture and words in step.
 */
export const clash: Film = {
  title: '六冲卦：事情容易散',
  look: night,
  scenes: scenes(
    {says: '地支排成一圈，正对面的两个相冲', art: ring(night, {}, clashCircle)},
    [0, 1, 2].map(place => ({says: pairWords('乾为天', place, '冲'), art: pairsIn('乾为天', place + 1)})),
    {says: '三对都冲，就是六冲卦', art: pairsIn('乾为天', 3)},
    {says: '六十四卦里，六冲卦有十个', art: named(clashing)},
    {says: '谈合作、谈感情，遇到它多半聚不拢', art: named(clashing)},
    {says: '官司和口舌，倒盼着它来冲散', art: named(clashing)},
  ),
};
/**
 * Built as the film before it, with the other verb. The pairs of 天地否 are 未午, 巳申 and 卯戌.
 */
export const harmony: Film = {
  title: '六合卦：事情能合到一处',
  look: night,
  scenes: scenes(
    {says: '地支还有六对相合，子丑、寅亥、卯戌……', art: ring(night, {}, agreeCircle)},
    [0, 1, 2].map(place => ({says: pairWords('天地否', place, '合'), art: pairsIn('天地否', place + 1)})),
    {says: '三对都合，就是六合卦', art: pairsIn('天地否', 3)},
    {says: '六合卦一共八个', art: named(agreeing)},
    {says: '谈婚事、谈合伙，见到它是好兆头', art: named(agreeing)},
    {says: '想了结的事见到它，反而拖着不放', art: named(agreeing)},
  ),
};

// The lines that help the use god, and those that harm it.

const places = around(4, 150, [480, 245]);
/**
 * The order fixes the places: top, right, bottom, left. The numbers in acts refer to it too, so
 * entries can't be moved alone.
 */
const parts = [
  {name: '用神', element: '木'},
  {name: '原神', element: '水'},
  {name: '忌神', element: '金'},
  {name: '仇神', element: '土'},
];
/**
 * Who acts, on whom, and how, as indexes into parts. The scenes pick arrows by their position in
 * this list.
 */
const acts = [
  [1, 0, '生'],
  [2, 0, '克'],
  [3, 1, '克'],
  [3, 2, '生'],
] as const;
// Relation 1 means that the first element makes the second, 2 that it overcomes it. Metal to wood,
// for example, must give 2. The cast merely satisfies the type of indexOf.
for (const [from, to, verb] of acts) {
  const [a, b] = [from, to].map(at => ELEMENTS.indexOf(parts[at].element as '水'));
  claim(relationOf(a, b) === (verb === '生' ? 1 : 2), `${parts[from].name}${verb}${parts[to].name}`);
}
/**
 * The arrows chosen must join parts below upTo, or they would point at an empty place. That is why
 * the third scene, with three parts, has just arrows 0 and 1.
 */
const gods = (upTo: number, shownActs: readonly number[]) =>
  shownActs
    .map(at => {
      const [from, to, verb] = acts[at];
      // Green for making, red for overcoming. A cut of 58 ends the arrow 12 outside a disc of
      // radius 46.
      return arrow(...places[from], ...places[to], verb === '生' ? rice.elements[1] : rice.mark, 58, 6);
    })
    .join('') +
  parts
    .slice(0, upTo)
    .map(({name, element}, at) => {
      const [x, y] = places[at];
      // The left part has its name on the outer side, away from the arrows; the other names stand
      // on the right.
      const label = word(x + (at === 3 ? -110 : 110), y, name, {size: 34, color: rice.ink});
      return `<circle cx="${x}" cy="${y}" r="46" fill="${solid[ELEMENTS.indexOf(element as '水')]}"/>${word(x, y, element, {size: 44, color: '#fff'})}${label}`;
    })
    .join('');

export const helpers: Film = {
  title: '原神、忌神、仇神',
  look: rice,
  scenes: scenes(
    {says: '假如用神属木', art: gods(1, [])},
    {says: '水生木：生用神的，叫原神', art: gods(2, [0])},
    {says: '金克木：克用神的，叫忌神', art: gods(3, [0, 1])},
    {says: '土克水，断了原神；土又生金，帮着忌神', art: gods(4, [0, 1, 2, 3])},
    {says: '它叫仇神，不动手，却让事情更难', art: gods(4, [0, 1, 2, 3])},
    {says: '原神动、忌神静，事情有望', art: gods(4, [0, 1, 2, 3])},
    {says: '忌神和原神一起动：金生水、水生木，反而成了', art: gods(4, [0, 1, 2, 3])},
  ),
};

// Strength.

const seasons = [
  ['春天', '木'],
  ['夏天', '火'],
  ['秋天', '金'],
  ['冬天', '水'],
] as const;
/**
 * In the order of relationOf, taken from the month: 0 the same element, 1 made by the month, 2
 * overcome by it, 3 overcoming it, 4 making it. This isn't the order in which the states are
 * recited.
 */
const STATES = ['旺', '相', '死', '囚', '休'];
/** The state of an element, by its relation to the month. */
const stateIn = (month: string, element: string) =>
  STATES[relationOf(ELEMENTS.indexOf(month as '水'), ELEMENTS.indexOf(element as '水'))];
// Fixes that order with the case of spring: wood itself, then fire, water, metal and earth.
claim(['木', '火', '水', '金', '土'].map(element => stateIn('木', element)).join('') === '旺相休囚死', 'spring');

/**
 * Shows the states in the order of the saying and searches for the element that has each one.
 * Tiles shrink from 128 to 64 as strength falls. States from upTo on are left blank but keep their
 * place, so the row grows without shifting.
 */
const stateRow = (month: string, upTo = 5) =>
  ['旺', '相', '休', '囚', '死']
    .map((state, at) => {
      const element = ELEMENTS.find(each => stateIn(month, each) === state)!;
      const [x, size] = [140 + at * 170, 128 - at * 16];
      if (at >= upTo) return '';
      return (
        tile(x, 215, size, element, night, solid[ELEMENTS.indexOf(element)]) +
        word(x, 345, state, {size: 40, color: night.ink})
      );
    })
    .join('');

/**
 * Spring is built up tile by tile in the first five scenes, so the loop over the seasons leaves it
 * out. There the element that comes second is looked up and not typed in.
 */
export const seasonsFilm: Film = {
  title: '旺相休囚死',
  look: night,
  scenes: scenes(
    {says: '春天是木的季节，木最旺', art: stateRow('木', 1)},
    {says: '木生火，火跟着沾光，叫相', art: stateRow('木', 2)},
    {says: '水生了木，力气给出去了，叫休', art: stateRow('木', 3)},
    {says: '金想克木，可木正旺，反被困住，叫囚', art: stateRow('木', 4)},
    {says: '土被旺木克着，叫死', art: stateRow('木', 5)},
    seasons.slice(1).map(([season, month]) => ({
      says: `${season}${month}旺，${ELEMENTS.find(element => stateIn(month, element) === '相')}相，往后照推`,
      art: stateRow(month),
    })),
    {says: '每季最后一个月，土来当家', art: stateRow('土')},
    {says: '用神旺相，事情有底气；休囚，就要找帮手', art: stateRow('土')},
  ),
};

/**
 * Draws the month or day on the left acting on a line at the right. It doesn't judge the relation:
 * the claims below do that for the examples whose strength matters.
 */
const acting = (title: string, actor: number, line: number, word1: string) =>
  tile(330, 220, 130, BRANCHES[actor], night, solidOf(actor)) +
  tile(630, 220, 130, BRANCHES[line], night, solidOf(line)) +
  arrow(330, 220, 630, 220, night.mark, 82, 8) +
  word(330, 330, title, {size: 32, color: night.soft}) +
  word(630, 330, word1, {size: 32, color: night.soft});
// Backs the scene where month and line share an element.
claim(wangXiangOf(of('卯'), of('寅'), of('午')) === '旺相', '卯 in 寅');
// Backs the scene where the month's wood makes the line's fire.
claim(wangXiangOf(of('巳'), of('卯'), of('丑')) === '旺相', '巳 in 卯');
// The day 酉 strikes the line 卯 in both of the last two scenes. In the month 寅 that has to count as
// a hidden movement, in 申 it must not. The first condition covers 寅 against 申, the broken month.
claim(
  isClash(of('寅'), of('申')) &&
    isHiddenMovement(of('卯'), of('寅'), of('酉')) &&
    !isHiddenMovement(of('卯'), of('申'), of('酉')),
  'the day strikes',
);

/**
 * The last two scenes show the same branches and differ in the label under the line, since
 * strength is what separates waking it from scattering it.
 */
export const monthDay: Film = {
  title: '月建和日辰',
  look: night,
  scenes: scenes(
    {says: '起卦那个月的地支叫月建，那天的叫日辰', art: acting('月建', of('寅'), of('卯'), '爻')},
    {says: '月建是寅木，爻是卯木，同类相帮：旺', art: acting('月建', of('寅'), of('卯'), '爻')},
    {says: '月建是卯木，爻是巳火，木生火：也有力', art: acting('月建', of('卯'), of('巳'), '爻')},
    {says: '月建是寅，爻是申，正好相冲：月破', art: acting('月建', of('寅'), of('申'), '爻')},
    {says: '月破的爻，这个月里使不上劲', art: acting('月建', of('寅'), of('申'), '爻')},
    {says: '日辰冲一个有力的静爻，把它冲醒：暗动', art: acting('日辰', of('酉'), of('卯'), '旺爻')},
    {says: '日辰冲一个没力的静爻，把它冲散：日破', art: acting('日辰', of('酉'), of('卯'), '弱爻')},
  ),
};

// When it comes about.

const clock = (
  lit: Readonly<Record<string, string>>,
  middle: string,
  links: readonly (readonly [string, string])[] = [],
) =>
  ring(
    jade,
    Object.fromEntries(Object.entries(lit).map(([branch, color]) => [of(branch), color])),
    links.map(([a, b]) => [of(a), of(b)] as const),
  ) + (middle && !links.length ? word(CENTRE[0], CENTRE[1], middle, {size: 44, color: jade.mark}) : '');
// Both timing films take 午 as their example: 子 wakes it and 未 holds it.
claim(isClash(of('午'), of('子')) && isHarmony(of('午'), of('未')), '午');

/**
 * Red is the line asked about, blue a branch that clashes with it. Once a link is drawn, clock
 * leaves out the word in the middle, where a line between opposite branches would cross it.
 */
export const stillTiming: Film = {
  title: '静爻：逢值、逢冲',
  look: jade,
  scenes: scenes(
    {says: '问什么时候有结果，先看用神动没动', art: clock({}, '应期')},
    {says: '用神是午火，安安静静没有动', art: clock({午: signal.red}, '用神')},
    {says: '它在睡觉，要等人来叫醒', art: clock({午: signal.red}, '静')},
    {says: '遇到午日，轮到它当班：逢值', art: clock({午: signal.red}, '午日')},
    {says: '遇到子日，子午相冲，把它冲醒：逢冲', art: clock({午: signal.red, 子: signal.blue}, '', [['子', '午']])},
    {says: '小事看日子，大事看月份、年份', art: clock({午: signal.red, 子: signal.blue}, '日 月 年')},
  ),
};
/**
 * Green marks the branch that holds the line. In the last scene two links are drawn, one for each
 * way of breaking the hold: 子 strikes 午 and 丑 strikes 未.
 */
export const movingTiming: Film = {
  title: '动爻：逢值、逢合',
  look: jade,
  scenes: scenes(
    {says: '用神还是午火，这回它动了', art: clock({午: signal.red}, '动')},
    {says: '它已经在跑，要等人让它停下来', art: clock({午: signal.red}, '动')},
    {says: '午和未相合，未日把它留住：逢合', art: clock({午: signal.red, 未: signal.green}, '', [['午', '未']])},
    {says: '遇到午日，它自己当班，也会应：逢值', art: clock({午: signal.red}, '午日')},
    {
      says: '要是起卦那天就是未日，它一开始就被绊住',
      art: clock({午: signal.red, 未: signal.green}, '', [['午', '未']]),
    },
    {
      says: '那就等冲开的日子：子日冲午，丑日冲未',
      art: clock({午: signal.red, 未: signal.green, 子: signal.blue, 丑: signal.blue}, '', [
        ['子', '午'],
        ['丑', '未'],
      ]),
    },
  ),
};
// The film above needs this clash for its last scene. Standing after it does no harm, as a throw
// here still fails the import.
claim(isClash(of('丑'), of('未')), '丑未');

/**
 * The sentences and pictures below are derived from this chart, so another date changes them
 * together.
 */
const voidSample = chartOf('1,1,1,1,1,1', '2026-03-05 10:30');
/**
 * Two branches are void at a time, written as one string of two signs; spreading splits it, and
 * the second is taken. Of 申酉 that would be 酉, with 卯 as the branch that strikes it.
 */
const [, emptyBranch] = [...voidSample.xunkong];
const clashOfEmpty = BRANCHES[clashOf(of(emptyBranch))];
/**
 * The pillars are parted by spaces: year, month, day, hour. The second sign of the day is its
 * branch.
 */
const sampleDay = voidSample.sizhu.split(' ')[2];
// What the day itself clashes with isn't void any more.
claim(sampleDay[1] !== clashOfEmpty, 'the void is struck');

/**
 * The void branch is grey while it is away and red once it is back or struck; the branch that
 * strikes it is blue. Its name is a computed key, so the lit place follows the chart. The last
 * scene returns to grey, because there the line stays away.
 */
export const voidTiming: Film = {
  title: '旬空：等它回来',
  look: jade,
  scenes: scenes(
    {
      says: `${sampleDay}日起卦，空${[...voidSample.xunkong].join('、')}`,
      art: clock(Object.fromEntries([...voidSample.xunkong].map(branch => [branch, signal.quiet])), '旬空'),
    },
    {says: `用神正好是${emptyBranch}，好比人不在家`, art: clock({[emptyBranch]: signal.quiet}, '不在家')},
    {says: '事情不是没有，是还没到时候', art: clock({[emptyBranch]: signal.quiet}, '不在家')},
    {says: '过了这一旬，它就回来了，叫出空', art: clock({[emptyBranch]: signal.red}, '出空')},
    {says: `到了${emptyBranch}日，它正好当班，叫填实`, art: clock({[emptyBranch]: signal.red}, `${emptyBranch}日`)},
    {
      says: `${clashOfEmpty}日来冲它，也能把它叫应，叫冲空`,
      art: clock({[emptyBranch]: signal.red, [clashOfEmpty]: signal.blue}, '', [[emptyBranch, clashOfEmpty]]),
    },
    {says: '可要是它又弱又受克，空了就难回来', art: clock({[emptyBranch]: signal.quiet}, '真空')},
  ),
};
