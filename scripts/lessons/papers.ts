/*
 * Prints two handouts as PDF: the hexagrams grouped by palace, and a table of what each kind of
 * line stands for. Their bodies are built as HTML strings at load, from the same tables and line
 * drawings that the films use. printPapers then gives each body to a page in Chromium and passes
 * the printed bytes to its caller, who decides where they go.
 */
import {chromium} from 'playwright-core';
import {findChineseFont, findChromium} from '../chromium.ts';
import {BRANCHES} from '../../almanac/calendar/index.ts';
import {divineNameData} from '../../almanac/liuyao/divineNameData.ts';
import {ELEMENTS, LIUQING, relationOf} from '../../almanac/liuyao/branches.ts';
import {hexagramNamed} from './board.ts';
import {solid, yao} from './look.ts';

function card(name: string) {
  const {code, lines, world, element, youhunguihun, chonghe} = hexagramNamed(name);
  // Places count from the bottom, but rows of a table run downwards, so the sixth line comes
  // first.
  const rows = [5, 4, 3, 2, 1, 0].map(place => {
    const {branch, element: own} = lines[place];
    // The two marks stand three lines apart and wrap round: a world at 5 puts the other at 2.
    const mark = place === world ? '世' : place === (world + 3) % 6 ? '应' : '';
    // A bar 7 high around y = 4 fills the box of 8 from 0.5 to 7.5.
    const drawn = `<svg width="62" height="8" viewBox="0 0 62 8">${yao(0, 4, 62, ((code >> place) & 1) === 1, '#2b211a', 7)}</svg>`;
    // The hexagram's element goes first and the line's own second. The order matters: water to
    // wood is relation 1, wood to water 4.
    return `<tr><td>${drawn}</td><td>${LIUQING[relationOf(element, own)]}</td><td style="color:${solid[own]}">${BRANCHES[branch]}${ELEMENTS[own]}</td><td class="mark">${mark}</td></tr>`;
  });
  // Both numbers are 0 for an ordinary hexagram. Dropping the empty names avoids a stray space
  // when just one applies.
  const kinds = [['', '游魂', '归魂'][youhunguihun], ['', '六冲', '六合'][chonghe]].filter(Boolean).join(' ');
  return `<section><h2>${name}<small>${kinds}</small></h2><table>${rows.join('')}</table></section>`;
}

const sheet = (title: string, note: string, body: string) =>
  `<article><h1>${title}<small>${note}</small></h1>${body}</article>`;

const hexagrams = divineNameData
  .map(({gongName, gongValue}) => {
    // The first hexagram listed for a palace supplies the element in the heading.
    const {element} = hexagramNamed(gongValue[0].name);
    return sheet(gongName, `属${ELEMENTS[element]}`, `<div>${gongValue.map(({name}) => card(name)).join('')}</div>`);
  })
  .join('');

const things = [
  ['父母', '长辈、老师；房屋、车船、衣服；合同、证件、消息；学业、考试；占天气为雨'],
  ['兄弟', '兄弟姐妹、朋友、同事、对手；占求财为破耗'],
  ['子孙', '晚辈、学生、宠物；医生和药；占避祸、占病为喜神'],
  ['妻财', '妻子、女友；钱财、货物、工资；失物；占天气为晴'],
  ['官鬼', '丈夫、男友；工作、职位；官司；病症；占平安为忧患'],
  ['世爻', '问事的人自己：一年运势、自己的安危'],
  ['应爻', '对方、合伙人、要去的地方'],
];
const gods = sheet(
  '六亲取用神一览',
  '所问的事归哪一类，就看哪一爻',
  `<table class="wide">${things.map(([kind, list]) => `<tr><th>${kind}</th><td>${list}</td></tr>`).join('')}</table>
   <p>用神有两个：先取发动的；都不动，取离世爻近的，或临月建、日辰的。</p>
   <p>六爻里没有：到本宫首卦里找，看它伏在哪一爻下面。</p>`,
);

/**
 * Every sheet starts a new page; the last is exempt, or an empty page would follow. The rules for
 * plain tags apply to both papers, and the class wide overrides the table sizes for the second.
 */
const style = `<style>
  @page { size: A5; margin: 10mm }
  body { margin: 0; font-family: 'Noto Sans CJK SC'; color: #2b211a }
  article { break-after: page } article:last-child { break-after: auto }
  h1 { font: 700 22px 'Noto Serif CJK SC'; margin: 0 0 12px } h1 small { font: 400 13px 'Noto Sans CJK SC'; margin-left: 12px; color: #6b5a48 }
  div { display: grid; grid-template-columns: 1fr 1fr; gap: 10px 18px }
  h2 { font: 700 14px 'Noto Serif CJK SC'; margin: 0 0 2px } h2 small { font: 400 10px 'Noto Sans CJK SC'; margin-left: 6px; color: #b3261e }
  table { border-collapse: collapse; font-size: 11px; line-height: 18.8px } td { padding: 0 10px 0 0 } svg { display: block } .mark { color: #b3261e; font-weight: 700 }
  .wide { font-size: 14px; line-height: 24px } .wide th { font: 700 17px 'Noto Serif CJK SC'; padding: 8px 18px 8px 0; white-space: nowrap; vertical-align: top; color: #b3261e } .wide td { padding: 8px 0 }
  p { font-size: 14px; line-height: 24px; margin: 10px 0 0 }
</style>`;

/** What goes with two of the courses, by the name of its file. */
const papers: Readonly<Record<string, string>> = {hexagrams, gods};

/**
 * The font lookup runs before the browser starts, so if it throws there is nothing to close. The
 * save callback is not awaited.
 */
export async function printPapers(save: (name: string, paper: Buffer) => void) {
  findChineseFont();
  const browser = await chromium.launch({executablePath: findChromium()});
  try {
    for (const [name, body] of Object.entries(papers)) {
      const page = await browser.newPage();
      await page.setContent(`<!doctype html><html lang="zh-CN"><title>${name}</title>${style}${body}</html>`);
      // Without preferCSSPageSize the A5 of the style would give way to the default paper size.
      save(name, await page.pdf({preferCSSPageSize: true, printBackground: true}));
    }
  } finally {
    // Runs also when a page or the save callback throws, so no browser process is left behind.
    await browser.close();
  }
}
