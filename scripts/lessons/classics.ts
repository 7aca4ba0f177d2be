/*
 * Builds five films: two go through the texts of a hexagram one by one, and three teach a verse,
 * with the explained row lit and an example beside it. The examples come from the hexagram table
 * and from charts cast for fixed dates, so the pictures follow the almanac code. All of it is
 * computed while the module loads, and a wrong world line or first month throws there, before the
 * films can be used.
 */
import {BRANCHES, STEMS} from '../../almanac/calendar/index.ts';
import {HEXAGRAM_TEXTS} from '../../almanac/liuyao/hexagramTexts.ts';
import {chartOf, hexagramNamed, linesOf} from './board.ts';
import {type Film, scenes} from './film.ts';
import {figure, looks, word} from './look.ts';

const {rice, night} = looks;

/** The words of the classic beside the line to which they belong. */
function verse(name: string, place: number, text: string) {
  // A place of -1 stands for the text on the whole hexagram: no line equals it, so the figure is
  // drawn in full ink. From 0 up, one line is lit and the others go soft.
  const {code} = hexagramNamed(name);
  // The first colon ends the heading; later ones are put back by the join. A text without a colon
  // gets a fixed heading.
  const [head, ...rest] = text.includes('：') ? text.split('：') : ['卦辞', text];
  // A phrase keeps its closing comma or stop. Words after the last such mark would be lost.
  const words = rest.join('：').match(/[^，。]+[，。]/g) ?? [];
  const rows: string[] = [];
  for (const part of words) {
    const last = rows.at(-1);
    // Ten signs to a row, marks included: two phrases of five share one, a third opens the next. A
    // longer phrase stays whole on a row of its own.
    if (last !== undefined && (last + part).length <= 10) rows[rows.length - 1] = last + part;
    else rows.push(part);
  }
  return (
    figure(90, 360, 220, code, at => (at === place ? rice.mark : place < 0 ? rice.ink : rice.soft)) +
    word(420, 110, head, {size: 34, color: rice.mark, anchor: 'start'}) +
    rows
      .map((row, at) => {
        // Five small rows end at 165 + 4 * 52 = 373, four large ones at 180 + 3 * 62 = 366, so
        // both fill about the same height.
        const isLong = rows.length > 4;
        return word(420, (isLong ? 165 : 180) + at * (isLong ? 52 : 62), row, {
          size: isLong ? 38 : 48,
          color: rice.ink,
          anchor: 'start',
        });
      })
      .join('')
  );
}

/** Shorter than on the page of a chart: they stand below a picture that goes on. */
const said: Record<string, readonly string[]> = {
  乾为天: [
    '开端大好，一路通达，贵在守正',
    '时机没到，先藏着力气',
    '才干露出来了，去见能帮你的人',
    '白天尽力，晚上反省，有险也没过失',
    '能进能退的关口，看准了再跳',
    '最好的时候，放手去做',
    '走到头还往上冲，会后悔',
  ],
  坤为地: [
    '像母马一样，柔顺而走得远',
    '踩到霜，就知道冰快来了',
    '正直、端方、宽厚，不用刻意',
    '有才不露，替人做事，能有始有终',
    '扎紧口袋，少说少动',
    '身在高位还谦和，大吉',
    '柔顺到头变成相争，两边都伤',
  ],
};
const classic = (name: string, title: string): Film => ({
  title,
  look: rice,
  scenes: scenes(said[name].map((says, at) => ({says, art: verse(name, at - 1, HEXAGRAM_TEXTS[name][at][0])}))),
});
export const qian = classic('乾为天', '乾卦：一条龙的一生');
export const kun = classic('坤为地', '坤卦：大地的脾气');

/** Verses that are learned by heart, the one that is explained lit. */
const poem = (lines: readonly string[], lit: number, art = '') =>
  lines
    .map((line, at) =>
      word(60, 130 + at * (lines.length > 4 ? 56 : 72), line, {
        size: lines.length > 4 ? 38 : 42,
        color: at === lit ? night.mark : night.soft,
        anchor: 'start',
      }),
    )
    .join('') + art;

const worldVerse = ['八卦之首世六当，', '以下初爻轮上扬，', '游魂八宫四爻立，', '归魂八卦三爻详。'];
const withWorld = (name: string) => {
  const {code, world} = hexagramNamed(name);
  // The factor 0.21 is the line step used by figure, which keeps the sign level with its line: for
  // world 5 it stands at 350 - 199.5 = 150.5.
  return (
    figure(620, 350, 190, code, place => (place === world ? night.mark : night.ink)) +
    word(860, 350 - world * 190 * 0.21, '世', {size: 34, color: night.mark}) +
    word(715, 400, name, {size: 30, color: night.ink})
  );
};
/**
 * Places count from zero, so the sixth line of the verse is 5 here.
 */
const world = (name: string, place: number) => {
  if (hexagramNamed(name).world !== place) throw new Error(`${name} has another world line`);
  return withWorld(name);
};

export const worldSong: Film = {
  title: '安世应歌',
  look: night,
  scenes: scenes(
    {says: '老师傅找世爻不用查书，靠四句话', art: poem(worldVerse, -1)},
    {says: '八宫领头的卦，世在第六爻', art: poem(worldVerse, 0, world('震为雷', 5))},
    {says: '第二卦起，世从初爻一步步往上', art: poem(worldVerse, 1, world('雷地豫', 0))},
    {says: '到了第六卦，世走到五爻', art: poem(worldVerse, 1, world('水风井', 4))},
    {says: '第七卦叫游魂，世退回四爻', art: poem(worldVerse, 2, world('泽风大过', 3))},
    {says: '第八卦叫归魂，世落在三爻', art: poem(worldVerse, 3, world('泽雷随', 2))},
    {says: '世找到了，隔两位就是应', art: poem(worldVerse, -1, world('泽雷随', 2))},
  ),
};

const spiritVerse = ['甲乙起青龙，丙丁起朱雀，', '戊日起勾陈，己日起螣蛇，', '庚辛起白虎，壬癸起玄武。'];
/**
 * The tosses are arbitrary, as just the day's stem and the spirits are read. The third pillar is
 * the day, and its first sign the stem.
 */
const spiritsFrom = (date: string) => {
  const chart = chartOf('1,1,1,1,1,1', `${date} 10:00`);
  const lines = linesOf(chart.zhugua);
  return {
    stem: chart.sizhu.split(' ')[2][0],
    first: lines[0].liushen,
    art: lines
      .map(({liushen}, place) =>
        word(830, 370 - place * 52, liushen, {size: 34, color: place ? night.ink : night.mark}),
      )
      .join(''),
  };
};
/**
 * Stems come round every ten days, so ten days in a row hold each of them once and startOf finds a
 * day for any stem.
 */
const days = Array.from({length: 10}, (_, at) => spiritsFrom(`2026-03-${String(at + 1).padStart(2, '0')}`));
const startOf = (stem: string) => days.find(day => day.stem === stem)!;

/**
 * Each row of the verse covers two of the six stems listed here, in order: 甲 and 丁 light row 0, 戊
 * and 己 row 1, 庚 and 癸 row 2. Another order would light the wrong row.
 */
export const spiritSong: Film = {
  title: '六神歌',
  look: night,
  scenes: scenes(
    {says: '六神从哪里起，也有一首歌', art: poem(spiritVerse, -1)},
    ['甲', '丁', '戊', '己', '庚', '癸'].map((stem, at) => ({
      says: `${stem}日：${startOf(stem).first}在初爻，其余往上排`,
      art: poem(spiritVerse, Math.floor(at / 2), startOf(stem).art),
    })),
    {says: '戊和己各管一天，别的都是两天一组', art: poem(spiritVerse, 1)},
  ),
};

const tigerVerse = [
  '甲己之年丙作首，',
  '乙庚之岁戊为头，',
  '丙辛必定寻庚起，',
  '丁壬壬位顺行流，',
  '若问戊癸何方发，',
  '甲寅之上好追求。',
];
/** The pillar of the first month, in the middle of February. */
const firstMonthOf = (year: number) => {
  // By then the year has turned at 立春 and the second solar month has not begun, so both pillars
  // are the ones wanted.
  const [yearPillar, month] = chartOf('1,1,1,1,1,1', `${year}-02-15 10:00`).sizhu.split(' ');
  return {year, yearPillar, month};
};
/**
 * Five years in a row meet the five pairs of year stems once each, in the order of the verse.
 */
const years = [2024, 2025, 2026, 2027, 2028].map(firstMonthOf);
const monthArt = ({year, yearPillar, month}: (typeof years)[number]) =>
  word(735, 150, `${year} 年`, {size: 32, color: night.soft}) +
  word(735, 215, `${yearPillar}年`, {size: 52, color: night.ink}) +
  word(735, 315, `正月${month}`, {size: 52, color: night.mark});
/**
 * Indexed by the year's stem modulo 5, since stems five apart share a first month: 甲 (0) and 己 (5)
 * both give 丙.
 */
const heads = ['丙', '戊', '庚', '壬', '甲'];
for (const {yearPillar, month} of years)
  if (heads[STEMS.indexOf(yearPillar[0]) % 5] !== month[0] || month[1] !== BRANCHES[2])
    throw new Error(`${yearPillar} begins with ${month}`);

export const tigerSong: Film = {
  title: '五虎遁：年上起月',
  look: night,
  scenes: scenes(
    {says: '正月总是寅月，寅属虎，天干要按年来找', art: poem(tigerVerse, -1)},
    years.map(each => {
      // The fifth pair takes two rows, a question and its answer. Remainder 4 therefore lights row
      // 5, where the stem is named.
      const at = STEMS.indexOf(each.yearPillar[0]) % 5;
      return {
        says: `${each.yearPillar}年，天干是${each.yearPillar[0]}，正月就是${each.month}`,
        art: poem(tigerVerse, at === 4 ? 5 : at, monthArt(each)),
      };
    }),
    {says: '正月定了，二月往下数一个，依次类推', art: poem(tigerVerse, -1)},
    {says: '年从立春换，月从节气换，不看初一', art: poem(tigerVerse, -1)},
  ),
};
