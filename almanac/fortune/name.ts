/*
 * Counts the strokes of a name, sums them into five grids and reads these beside the birth. Each
 * grid is looked up in a table of numbers and also gives an element by its last digit. The
 * elements of 人格 and 总格 are then held against what `natureOf` finds useful or harmful, and that of
 * 人格 against 天格 and 地格. Callers should ask `isName` first, since an uncounted character has 0
 * strokes and would silently lower the sums.
 */
import {type BaziGuaxiang, type Element, ELEMENTS} from '../bazi/index.ts';
import {natureOf} from './nature.ts';
import {NUMBERS} from './numbers.ts';
import type {Fortune} from './report.ts';
import {FIRST_CHARACTER, STROKE_DIGITS, STROKES} from './tables/nameStrokes.ts';

const DOUBLE_SURNAMES =
  '欧阳 上官 司马 诸葛 司徒 夏侯 慕容 东方 皇甫 尉迟 公孙 令狐 长孙 宇文 端木 南宫 独孤 公冶 濮阳 轩辕 申屠 呼延';

/** As the old dictionary counts them; 0 for what isn't in it. */
export const nameStrokesOf = (character: string) =>
  STROKE_DIGITS.indexOf(STROKES[character.codePointAt(0)! - FIRST_CHARACTER] ?? '0');

/** Two to four characters that all can be counted. */
export const isName = (name: string) => /^.{2,4}$/u.test(name) && [...name].every(nameStrokesOf);

const MOST = 81;
/**
 * 81 keeps its own entry, while larger numbers go round by 80: 82 reads as 2, 160 as 80 and 161 as
 * 1.
 */
const withinTable = (number: number) => (number > MOST ? ((number - 1) % 80) + 1 : number);
/** 1 and 2 are of wood, 3 and 4 of fire, and so on to 9 and 0 of water. */
const elementOfNumber = (number: number): Element => ELEMENTS[Math.floor(((number + 9) % 10) / 2)];

const GRIDS = {
  天格: '祖上传下的姓，长辈与上级',
  人格: '一生的主运，自己的性情',
  地格: '三十六岁以前，家人与晚辈',
  外格: '朋友与环境',
  总格: '三十六岁以后，一生的收成',
};
type Grid = keyof typeof GRIDS;

/** The five grids of a name. Where surname or given name are of one character, a one stands for the missing other. */
export function gridsOf(name: string): Record<Grid, number> {
  const strokes = [...name].map(nameStrokesOf);
  // A name of two characters is split one and one even if both form a double surname, so the given
  // name isn't left empty.
  const size = name.length > 2 && DOUBLE_SURNAMES.split(' ').includes(name.slice(0, 2)) ? 2 : 1;
  const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0);
  const [surname, given] = [strokes.slice(0, size), strokes.slice(size)];
  const [noSurname, noGiven] = [surname.length === 1 ? 1 : 0, given.length === 1 ? 1 : 0];
  // The grid joins the two names where they meet: the last character of the surname and the first
  // of the given name.
  const person = surname.at(-1)! + given[0];
  return {
    天格: sum(surname) + noSurname,
    人格: person,
    地格: sum(given) + noGiven,
    外格: sum(strokes) - person + noSurname + noGiven,
    总格: sum(strokes),
  };
}

/**
 * Ordered by steps round the cycle of elements from 人格 to the other one; the keys of both tables
 * of texts below must match.
 */
const RELATIONS = ['比和', '相生', '相克', '受克', '得生'];

export function nameFortune(chart: BaziGuaxiang, name: string): Fortune {
  const {useful, harmful, element, day} = natureOf(chart);
  const grids = gridsOf(name);
  // The entries keep the order in which `gridsOf` writes its keys, and the destructuring below
  // relies on it to skip 外格.
  const entries = Object.entries(grids) as [Grid, number][];
  const goods = entries.filter(([, number]) => NUMBERS[withinTable(number)][0] === '吉').length;
  const [sky, person, earth, , whole] = entries.map(([, number]) => elementOfNumber(number));
  // Where both grids share an element, the set keeps it from being told twice.
  const brings = [...new Set([person, whole])];
  const fits = brings.filter(each => useful.includes(each));
  // An element needed for the climate alone is in neither list, so it counts neither as a fit nor
  // as a burden.
  const burdens = brings.filter(each => harmful.includes(each));
  // From wood to water is (4 − 0 + 5) % 5 = 4, 得生: water feeds wood.
  const relation = (other: Element) => RELATIONS[(ELEMENTS.indexOf(other) - ELEMENTS.indexOf(person) + 5) % 5];
  return {
    title: name,
    summary: `五格 ${goods} 吉，${fits.length ? `补上了命里要的${fits.join('、')}` : '与八字各走各的'}`,
    sections: [
      {
        title: '五格',
        texts: entries.map(([grid, number]) => {
          const [grade, image, text] = NUMBERS[withinTable(number)];
          return `${grid} ${number} 画，属${elementOfNumber(number)}，${grade}。${GRIDS[grid]}：${image}，${text}。`;
        }),
      },
      {
        title: '三才',
        texts: [
          `天人地为${sky}${person}${earth}。人格${person}与天格${sky}${relation(sky)}，${TOWARDS_OTHERS[relation(sky)]}；与地格${earth}${relation(earth)}，${TOWARDS_FAMILY[relation(earth)]}。`,
        ],
      },
      {
        title: '与您的八字',
        texts: [
          `您是${day}${element}日主，喜${useful.join('、')}。名字的主运属${person}，后运属${whole}。${
            fits.length ? `${fits.join('、')}正是命里要的，叫得越多越得力。` : ''
          }${burdens.length ? `${burdens.join('、')}是您要避的，笔名、网名里可以用带${useful[0]}的字来调和。` : ''}`,
        ],
      },
      {
        title: '各字画数',
        texts: [`${[...name].map(each => `${each} ${nameStrokesOf(each)}`).join('，')}。按康熙字典的繁体计画。`],
      },
    ],
  };
}

const TOWARDS_OTHERS: Record<string, string> = {
  比和: '与长辈平起平坐，互相敬重',
  相生: '肯为上级和长辈出力',
  相克: '有主见，不轻易服人',
  受克: '早年管束多，磨出耐性',
  得生: '得长辈提携',
};
const TOWARDS_FAMILY: Record<string, string> = {
  比和: '与家人像朋友',
  相生: '为家里付出多',
  相克: '在家里拿得定主意',
  受克: '为家事操心',
  得生: '家人是您的后盾',
};
