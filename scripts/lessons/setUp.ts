/*
 * Builds lesson films on Liuyao, each a list of scenes that pair a caption with an SVG drawing.
 * One chart is cast when the module loads, and its lines, changed lines and palace feed captions
 * and pictures alike. Some captions are worked out from that chart and others are fixed words that
 * suit it, so another cast touches both. Places count from 0 at the bottom line. Scenes are built
 * at once, so the constants they use must stand above them, and two checks stop the loading if the
 * taught rules disagree with the almanac.
 */
import {STEMS} from '../../almanac/calendar/index.ts';
import {HEXAGRAMS, TRIGRAMS} from '../../almanac/liuyao/hexagrams.ts';
import {board, chartOf, codeOf, hexagramNamed, linesOf, rowOf} from './board.ts';
import {type Film, scenes} from './film.ts';
import {bar, figure, looks, word, yao} from './look.ts';

/** The course sets one chart up from the coins to the changed hexagram: 水雷屯, whose third line moves. */
const look = looks.rice;
const TIME = '2026-03-05 10:30';
/**
 * The string runs from the top line down: its fourth figure, the 2, is the third line from the
 * bottom, an old yin that moves. Read upwards it is 1, 0, 2, 0, 1, 0, which is 震 below and 坎
 * above.
 */
const chart = chartOf('0,1,0,2,0,1', TIME);
const lines = linesOf(chart.zhugua);
const changed = linesOf(chart.biangua);
/**
 * The ending is fixed, so this finds the head hexagram of 坎 only; a chart from another palace
 * would ask for a name that no hexagram has.
 */
const palace = hexagramNamed(`${chart.zhugua.gong[0]}为水`);
const lineNames = ['初爻', '二爻', '三爻', '四爻', '五爻', '上爻'];

const coin = (x: number, y: number, isFront: boolean, r = 62) => {
  const signs = isFront ? ['通', '宝', '易', '卦'] : ['', '', '·', '·'];
  const at = [
    [0, -0.64],
    [0, 0.64],
    [0.64, 0],
    [-0.64, 0],
  ];
  const marks = signs.map((sign, index) =>
    word(x + at[index][0] * r, y + at[index][1] * r, sign, {size: r * 0.4, color: '#5e3d0c'}),
  );
  return `<circle cx="${x}" cy="${y}" r="${r}" fill="#d8a94f" stroke="#8c5f1e" stroke-width="5"/><rect x="${x - r * 0.28}" y="${y - r * 0.28}" width="${r * 0.56}" height="${r * 0.56}" fill="${look.ground}" stroke="#8c5f1e" stroke-width="4"/>${marks.join('')}`;
};

/** So many coins with the characters up. */
const toss = (fronts: number, name: string, isYang: boolean, mark: string) =>
  [0, 1, 2].map(place => coin(170 + place * 150, 235, place < fronts)).join('') +
  yao(620, 235, 220, isYang, mark ? look.mark : look.ink, 26) +
  word(885, 235, mark, {size: 44, color: look.mark}) +
  word(730, 150, name, {size: 40, color: look.ink});

/**
 * The six throws are one scene for each line, with upTo rising by one and lit on the new line.
 * Place 2 gives “第三次，往上画，是三爻”; the first and last places have captions of their own.
 */
export const coins: Film = {
  title: '三枚铜钱，摇出六爻',
  look,
  scenes: scenes(
    {says: '三枚铜钱合在手心，只想一件事', art: [0, 1, 2].map(at => coin(290 + at * 190, 235, at !== 1, 80)).join('')},
    {says: '掷下去，数有几个背面、几个字面', art: [0, 1, 2].map(at => coin(290 + at * 190, 235, at > 0, 80)).join('')},
    {says: '一背两字，叫少阳，画一长画', art: toss(2, '少阳', true, '')},
    {says: '两背一字，叫少阴，画两短画', art: toss(1, '少阴', false, '')},
    {says: '三个都是背，叫老阳，旁边画圈：它会变', art: toss(0, '老阳', true, '○')},
    {says: '三个都是字，叫老阴，旁边画叉：它也会变', art: toss(3, '老阴', false, '×')},
    lineNames.map((name, place) => ({
      says:
        place === 0
          ? '第一次掷的，画在最下面，叫初爻'
          : place === 5
            ? `掷满六次，从下往上，得了一卦：${chart.zhugua.name}`
            : `第${'一二三四五六'[place]}次，往上画，是${name}`,
      art: board(look, lines, {
        x: 360,
        upTo: place + 1,
        lit: [place],
        columns: [
          {x: 640, of: (_, at) => lineNames[at], size: 30},
          {x: 300, of: ({fadong, yingyang}) => (fadong ? (yingyang ? '○' : '×') : ''), size: 34},
        ],
      }),
    })),
  ),
};

const gongs = ['乾为天', '坎为水', '艮为山', '震为雷', '巽为风', '离为火', '坤为地', '兑为泽'].map(hexagramNamed);
const members = HEXAGRAMS.filter(({gong}) => gong === palace.gong);
const generation = ['坎为水', '水泽节', '水雷屯'].map(hexagramNamed);
const big = (name: string, lit: readonly number[], more = '') => {
  const hexagram = hexagramNamed(name);
  return (
    figure(370, 385, 220, hexagram.code, place => (lit.includes(place) ? look.mark : look.ink)) +
    word(750, 235, name, {size: 46, color: look.ink}) +
    more
  );
};
/**
 * The 385 and 220 must stay those of the figure in big, or the signs leave their lines: one place
 * up is 220 * 0.21 = 46.2. 应 stands three places from 世 and wraps round, so world 1 gives 4 and
 * world 5 gives 2.
 */
const worldMark = (name: string, isWithResponse: boolean) => {
  const {world} = hexagramNamed(name);
  const at = (place: number) => 385 - place * 220 * 0.21;
  return (
    word(640, at(world), '世', {size: 34, color: look.mark}) +
    (isWithResponse ? word(640, at((world + 3) % 6), '应', {size: 34, color: look.elements[0]}) : '')
  );
};

export const palaceFilm: Film = {
  title: '认八宫，定世应',
  look,
  scenes: scenes(
    {
      says: '六十四卦分住八宫，每宫八卦',
      art: gongs
        .map(({code, gong}, at) => {
          const [x, y] = [110 + (at % 4) * 215, at < 4 ? 190 : 390];
          return figure(x, y, 90, code, () => look.ink) + word(x + 135, y - 45, gong, {size: 30, color: look.ink});
        })
        .join(''),
    },
    {says: '领头的上下卦相同，世在最上面一爻', art: big('坎为水', [5], worldMark('坎为水', false))},
    {says: '初爻一变，成了水泽节，世落到初爻', art: big('水泽节', [0], worldMark('水泽节', false))},
    {says: '二爻再变，成了水雷屯，世在二爻', art: big('水雷屯', [0, 1], worldMark('水雷屯', false))},
    {says: '变到哪一爻，世就站在哪一爻', art: big('水雷屯', [1], worldMark('水雷屯', false))},
    {
      says: '只有末尾两卦例外：第七卦世在四爻，第八卦世在三爻',
      art: ['地火明夷', '地水师']
        .map((name, at) => {
          const [x, {code, world}] = [170 + at * 400, hexagramNamed(name)];
          // The 31.5 is 150 * 0.21, the step between lines at this width: world 3 puts 世 at 235.5,
          // world 2 at 267.
          return (
            figure(x, 330, 150, code, place => (place === world ? look.mark : look.ink)) +
            word(x + 185, 330 - world * 31.5, '世', {size: 32, color: look.mark}) +
            word(x + 75, 385, name, {size: 32, color: look.ink})
          );
        })
        .join(''),
    },
    {says: '和世隔两位的，就是应', art: big('水雷屯', [], worldMark('水雷屯', true))},
    {says: '世是自己，应是对方，或所问的那件事', art: big('水雷屯', [], worldMark('水雷屯', true))},
    {
      says: `${palace.gong}八卦都属${palace.gong[0]}，五行是水：后面定六亲要用`,
      art: members
        .toSorted((a, b) => generationOf(a.name) - generationOf(b.name))
        .map(({code, name}, at) => {
          const [x, y] = [110 + (at % 4) * 215, at < 4 ? 165 : 350];
          return figure(x + 20, y, 90, code, () => look.ink) + word(x + 65, y + 38, name, {size: 26, color: look.ink});
        })
        .join(''),
    },
  ),
};

/** The place in a palace follows from its world line and its soul. */
function generationOf(name: string) {
  // Souls are asked for first, since the seventh hexagram has its world at 3 and would otherwise
  // count as the fourth change. With 1 and 2 for the souls they get 6 and 7; the head, whose world
  // is 5, gets 0, and worlds 0 to 4 get 1 to 5.
  const {world, youhunguihun} = hexagramNamed(name);
  if (youhunguihun) return 5 + youhunguihun;
  return world === 5 ? 0 : world + 1;
}
// Runs on loading: worlds 5, 0 and 1 must come out as 0, 1 and 2, the order in which the film
// tells these hexagrams.
if (generation.some(({name}, place) => generationOf(name) !== place)) throw new Error('The palace is told wrongly');

/**
 * The low three bits are the lower trigram and the bits above them the upper one, here 震 and 坎.
 */
const [lower, upper] = [codeOf(lines) & 7, codeOf(lines) >> 3].map(
  code => TRIGRAMS.find(trigram => trigram.code === code)!,
);
/**
 * The order of this string is the order of look.elements, so 火 takes colour 2. The fixed indexes
 * elsewhere, 0 for water and 2 for fire, rely on the same order.
 */
const elementColor = ({wuxing}: {wuxing: string}) => look.elements['水木火土金'.indexOf(wuxing)];
const branchColumn = {x: 620, of: ({zhi}: {zhi: string}) => zhi, color: elementColor, size: 38};
const elementColumn = {...branchColumn, x: 672, of: ({wuxing}: {wuxing: string}) => wuxing, size: 34};
const list = (branches: string) => [...branches].join('、');

/** The branches of each trigram, three for below and three for above. */
const allBranches = (colorOf: (place: number) => string) =>
  TRIGRAMS.map(({name, branches}, at) => {
    const [x, y] = [at < 4 ? 120 : 560, 100 + (at % 4) * 88];
    // The extra 18 sets the last three branches apart: place 2 is at x + 158, place 3 at x + 220.
    const signs = [...branches].map((branch, place) =>
      word(x + 70 + place * 44 + (place > 2 ? 18 : 0), y, branch, {size: 32, color: colorOf(place)}),
    );
    return word(x, y, name, {size: 40, color: look.mark}) + signs.join('');
  }).join('');

/**
 * Captions take their branches from TRIGRAMS, while the columns show the zhi of the chart's own
 * lines, so the two sources have to agree. The dividing bar is 2 thick and therefore starts 1
 * above the middle between rows 2 and 3.
 */
export const najia: Film = {
  title: '纳甲：给六爻配地支',
  look,
  scenes: scenes(
    {
      says: `先把卦分成两半：上面是${upper.name}，下面是${lower.name}`,
      art:
        board(look, lines, {}) +
        word(650, rowOf(4), `${upper.name} · ${upper.image}`, {size: 40, color: look.ink}) +
        word(650, rowOf(1), `${lower.name} · ${lower.image}`, {size: 40, color: look.ink}) +
        bar(300, (rowOf(2) + rowOf(3)) / 2 - 1, 430, 2, look.faint),
    },
    {
      says: `${lower.name}在下面，从初爻起配${list(lower.branches.slice(0, 3))}`,
      art: board(look, lines, {columns: [{...branchColumn, of: ({zhi}, place) => (place < 3 ? zhi : '')}]}),
    },
    {
      says: `${upper.name}在上面，从四爻起配${list(upper.branches.slice(3))}`,
      art: board(look, lines, {columns: [branchColumn]}),
    },
    {
      says: '八个卦各有一套，背熟八套，六十四卦都会装',
      art: allBranches(() => look.ink),
    },
    {
      says: '左边三个给下卦用，右边三个给上卦用',
      art: allBranches(place => look.elements[place < 3 ? 0 : 4]),
    },
    {
      says: '每个地支都有五行：子是水，寅是木，辰是土',
      art: board(look, lines, {columns: [branchColumn, elementColumn]}),
    },
    {says: '有了五行，爻与爻才能比谁生谁、谁克谁', art: board(look, lines, {columns: [branchColumn, elementColumn]})},
  ),
};

const relations: Readonly<Record<string, string>> = {
  兄弟: '和我一样的，是兄弟',
  子孙: '我生的，是子孙',
  官鬼: '克我的，是官鬼',
  父母: '生我的，是父母',
  妻财: '我克的，是妻财',
};
/**
 * A Set keeps the order of first appearance, so the kinds are told from the bottom line upwards,
 * each once.
 */
const told = [...new Set(lines.map(({liuqing}) => liuqing))];
/**
 * The last scene of the film needs a line with a fushen that has a zhi: with -1 here,
 * lines[hiddenAt] would be undefined and the loading would fail.
 */
const hiddenAt = lines.findIndex(({fushen}) => fushen.zhi);
/**
 * Rows of a kind that isn't known yet stay blank, so a longer slice of told in each scene uncovers
 * the column step by step.
 */
const kinColumn = (known: readonly string[]) => ({
  x: 790,
  of: ({liuqing}: {liuqing: string}) => (known.includes(liuqing) ? liuqing : ''),
  size: 34,
});

export const kin: Film = {
  title: '六亲怎么定',
  look,
  scenes: scenes(
    {
      says: `${chart.zhugua.name}住在${chart.zhugua.gong}，${palace.gong[0]}属水，水就是“我”`,
      art:
        board(look, lines, {columns: [branchColumn, elementColumn]}) +
        word(150, 110, '我 = 水', {size: 42, color: look.elements[0]}),
    },
    told.map((kind, place) => {
      const lit = lines.flatMap(({liuqing}, at) => (liuqing === kind ? at : []));
      // There is at least one match, as told was made from these same lines. The lowest gives the
      // caption its branch, though all of them are lit.
      const {zhi, wuxing} = lines[lit[0]];
      return {
        says: `${relations[kind]}：${zhi}${wuxing}`,
        art:
          board(look, lines, {lit, columns: [branchColumn, elementColumn, kinColumn(told.slice(0, place + 1))]}) +
          word(150, 110, '我 = 水', {size: 42, color: look.elements[0]}),
      };
    }),
    {
      says: '我克的是妻财，水克火，可六爻里没有火',
      art: board(look, lines, {columns: [branchColumn, elementColumn, kinColumn(told)]}),
    },
    {
      says: `缺的到${palace.name}里找：${lines[hiddenAt].fushen.zhi}火妻财，伏在${lineNames[hiddenAt]}下面`,
      art:
        board(look, lines, {lit: [hiddenAt], columns: [branchColumn, elementColumn, kinColumn(told)]}) +
        word(150, rowOf(hiddenAt), `${lines[hiddenAt].fushen.zhi}火 妻财`, {size: 30, color: look.elements[2]}),
    },
  ),
};

/**
 * The pillars are parted by blanks and the day is the third; its first sign is the stem that the
 * film marks.
 */
const day = chart.sizhu.split(' ')[2];
const starts = [
  ['甲乙', '青龙'],
  ['丙丁', '朱雀'],
  ['戊', '勾陈'],
  ['己', '螣蛇'],
  ['庚辛', '白虎'],
  ['壬癸', '玄武'],
];
/** Ten days in a row say whether the table above is right. */
for (let at = 1; at <= 10; at++) {
  // Stems repeat after ten days, so days in a row try every row of the table. The padding turns 1
  // into 01.
  const cast = chartOf('0,1,0,2,0,1', `2026-03-${String(at).padStart(2, '0')} 10:30`);
  const stem = cast.sizhu.split(' ')[2][0];
  const [, first] = starts.find(([stems]) => stems.includes(stem))!;
  // Only the bottom line is compared, as the table names no more than where the spirits begin.
  if (linesOf(cast.zhugua)[0].liushen !== first) throw new Error(`${stem} begins with another spirit`);
}

export const spirits: Film = {
  title: '六神，从日干排起',
  look,
  scenes: scenes(
    {
      says: '六神按起卦那天的天干排，先看日干',
      art: STEMS.map((stem, at) =>
        word(150 + (at % 5) * 165, at < 5 ? 170 : 310, stem, {size: 60, color: stem === day[0] ? look.mark : look.ink}),
      ).join(''),
    },
    starts.map(([stems, spirit], place) => ({
      says: `${[...stems].join('、')}日，初爻起${spirit}`,
      art: starts
        .map(([of, name], at) => {
          const [x, y] = [at < 3 ? 170 : 600, 130 + (at % 3) * 110];
          // The row being told is marked, earlier ones are dark, and later ones are faint but
          // already in their places.
          const color = at === place ? look.mark : at < place ? look.ink : look.faint;
          return word(x, y, of, {size: 42, color}) + word(x + 140, y, name, {size: 42, color});
        })
        .join(''),
    })),
    {
      says: `比如${day}日，${lines[0].liushen}在初爻`,
      art: board(look, lines, {
        columns: [branchColumn, {x: 770, of: ({liushen}, place) => (place === 0 ? liushen : ''), size: 36}],
      }),
    },
    {
      says: `往上依次是${lines
        .slice(1, 4)
        .map(({liushen}) => liushen)
        .join('、')}……`,
      art: board(look, lines, {columns: [branchColumn, {x: 770, of: ({liushen}) => liushen, size: 36}]}),
    },
    {
      says: '六神只说事情的样子，吉凶还要看生克',
      art: board(look, lines, {columns: [branchColumn, {x: 770, of: ({liushen}) => liushen, size: 36}]}),
    },
  ),
};

const mover = lines.findIndex(({fadong}) => fadong);
/**
 * A line keeps its place when it changes, so one index gives it before and after.
 */
const [from, to] = [lines[mover], changed[mover]];
/**
 * The changed board is the first one moved right by 430, columns as well: 130 to 560, 355 to 785,
 * 395 to 825. Whoever moves one of these must move the others.
 */
const two = (isChanged: boolean) =>
  board(look, lines, {
    x: 130,
    width: 170,
    lit: [mover],
    columns: [
      {...branchColumn, x: 355},
      {...elementColumn, x: 395},
    ],
  }) +
  (isChanged
    ? board(look, changed, {
        x: 560,
        width: 170,
        lit: [mover],
        columns: [
          {...branchColumn, x: 785},
          {...elementColumn, x: 825},
        ],
      })
    : '');

/**
 * The first caption and its × are fixed words for an old yin, so the moving line has to be cast as
 * a 2; the branches, elements and names come from the chart.
 */
export const change: Film = {
  title: '动爻变出变卦',
  look,
  scenes: scenes(
    {
      says: `${lineNames[mover]}掷的是三个字：老阴，会变`,
      art: `${two(false)}${word(100, rowOf(mover), '×', {size: 40, color: look.mark})}`,
    },
    {says: `阴变成阳，${chart.zhugua.name}就变出了${chart.biangua.name}`, art: two(true)},
    {says: '左边叫主卦，说事情眼下的样子', art: two(true)},
    {says: '右边叫变卦，说事情往后的走向', art: two(true)},
    {says: `这一爻原来是${from.zhi}${from.wuxing}，变成了${to.zhi}${to.wuxing}`, art: two(true)},
    {
      says: `变卦的六亲仍按${chart.zhugua.gong}算：${to.zhi}${to.wuxing}是${to.liuqing}`,
      art: two(true) + word(905, rowOf(mover), to.liuqing, {size: 28, color: look.mark}),
    },
    {says: '变出来的爻，只管它自己这一爻', art: two(true)},
    {says: '一卦里谁动了，事情就从谁那里起', art: two(true)},
  ),
};
