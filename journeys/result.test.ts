/*
 * Opens charts by link, by page name and after reloads, and checks that they stay readable,
 * complete and private. Most tests get a chart first, either from cast, which asks the service
 * without logging in and packs the answer into a link, or from a row in the database. They then
 * drive a phone and read the screen back through linesOf and paleWords. Lines read before a
 * reload, a login or a save are compared with those read after it.
 */
import type {Locator} from 'playwright-core';
import {expect, test} from 'vitest';
import {contrast} from '../app/ground/skins/accent.ts';
import {linkTo} from '../app/entrance/links/handleUrl.ts';
import {openSession} from '../service/ground/sessions.ts';
import {createUser} from '../service/ground/account/index.ts';
import {type Phone, startApp} from './phone.ts';

const app = await startApp();

/** The six lines of the chart on the screen with all that stands beside them. */
const linesOf = (phone: Phone) =>
  phone.evaluate(() =>
    [...document.querySelectorAll('[data-testid="yao"]')].map(row => [
      row.textContent,
      ...[...row.querySelectorAll('[role="img"]')].map(sign => sign.getAttribute('aria-label')),
    ]),
  );

/** Words of the chart that are hard to read on its card, or are made quiet by letting the card shine through. */
async function paleWords(phone: Phone) {
  const words = await phone.evaluate(() => {
    const texts = [...document.querySelectorAll('[data-testid="yao"] [dir]')];
    return texts.map(text => {
      // The computed colour comes as text such as "rgb(209, 24, 23)". The first three numbers
      // become #d11817 below, and the slice leaves out the digits of an alpha value.
      const parts = getComputedStyle(text).color.match(/\d+/g)!.slice(0, 3);
      let isSolid = true;
      // Opacity is not inherited in computed styles, so a text inside a faded parent still reports
      // 1 for itself. Only the walk up to the root finds the parent that fades it.
      for (let at: Element | null = text; at; at = at.parentElement) isSolid &&= getComputedStyle(at).opacity === '1';
      return {
        text: text.textContent,
        isSolid,
        colour: `#${parts.map(part => (+part).toString(16).padStart(2, '0')).join('')}`,
      };
    });
  });
  const onAccent = '#ffffff';
  // 4.5 is the least contrast that WCAG AA asks of normal text. White words are let through
  // because they are taken to stand on the accent colour; measured against the white card they
  // would come to 1 and always fail.
  return words.filter(({isSolid, colour}) => !isSolid || (colour !== onAccent && contrast(colour, '#ffffff') < 4.5));
}

/** A chart that nobody has saved, and the link that opens it. */
async function cast(qiguaData: string, description: string) {
  const casting = {
    module: 'lyPaipan',
    action: 'qigua',
    qigua: 2,
    qiguaData,
    inputTime: '2024-02-04 17:00',
    description,
  };
  // No token goes with the request, so the chart belongs to nobody. What the service answers is
  // all that the link has to carry.
  const answer = await fetch(`${app.address}/lyPaipan/qigua`, {
    method: 'POST',
    headers: {'Content-Type': 'application/json'},
    body: JSON.stringify({...casting, type1: 15, type2: 1501, sex: 1}),
  });
  const {paipan, guaxiang, isHideGZInfo, gaiLiangZhis} = await answer.json();
  return `/?${linkTo('publicResultPage', {paipan, guaxiang, isHideGZInfo, gaiLiangZhis})}`;
}

test('a chart of the community opens by its link, every word of it readable, and again on the way forward after a reload', async () => {
  const phone = await app.phone();
  await phone.follow('/?type=1&id=1000');
  await phone.getByText('备孕半年，今年有没有好消息？').waitFor();
  await phone.tap('备孕半年，今年有没有好消息？');
  // Reads the lines once; the poll below then repeats its own reading until no pale word is left.
  expect(await linesOf(phone)).toHaveLength(6);
  // The chart comes in bit by bit, and moves what stands below it.
  await expect.poll(() => paleWords(phone)).toEqual([]);
  await phone.tap('神煞与工具');
  await phone.tap('梅花卦象');
  for (const name of ['主卦', '互卦', '变卦', '错卦', '综卦']) await phone.getByText(name, {exact: true}).waitFor();

  // The app was entered by a link, yet the way back has to lead to its first page. The reload
  // happens there, so going forward must open the chart from the browser's history alone.
  await phone.goBack();
  await phone.getByRole('tab', {name: '排盘'}).waitFor();
  await phone.restart();
  await phone.getByText('快速求测').waitFor();
  await phone.goForward();
  await phone.getByText('备孕半年，今年有没有好消息？').waitFor();
});

test('a guest’s chart outlives a reload and the login, is saved once, found again with the same lines, and completed later', async () => {
  const {db} = app.service;
  const userId = createUser(db, {nickName: '沈知秋', email: 'shen@example.com'});
  const phone = await app.phone();
  await phone.follow(await cast('0,2,1,3,0,1', '今年换工作是否顺利？'));
  const save = phone.getByRole('button', {name: /^保存/});
  await save.waitFor();
  const lines = await linesOf(phone);
  // linesOf puts the text of a row first and the labels of its signs after it, in document order.
  // This row has a third sign, 老阴, between the 阴 and the 阳 that it turns into.
  expect(lines[1]).toEqual(['青龙父母申金世月破父母酉金', '阴', '老阴', '阳']);
  await phone.restart();
  await save.waitFor();
  expect(await linesOf(phone)).toEqual(lines);

  // Two quick presses while logged out: the login has to lead on to one save, and the single row
  // counted below shows that the second press made no other.
  await save.dblclick();
  await phone.getByText('登录后保存此盘').waitFor();
  await phone.logIn('shen@example.com');
  await phone.told('保存成功');
  const charts = db.all<{id: number}>('SELECT id FROM chart WHERE userId = ?', userId);
  expect(charts).toHaveLength(1);
  // The long link with the chart inside has given way to the short one with its id, so the reload
  // that follows has to fetch the saved chart.
  expect(phone.url()).toBe(`${app.address}/?type=1&id=${charts[0].id}`);

  await phone.restart();
  await phone.getByText('补充年龄').waitFor();
  expect(await linesOf(phone)).toEqual(lines);
  const topOf = async (part: Locator) => (await part.first().boundingBox())!.y;
  // The reasons have to start higher on the screen than the first line of the chart.
  expect(await topOf(phone.getByText('看理由'))).toBeLessThan(await topOf(phone.getByTestId('yao')));
  await phone.shot('result');

  await phone.tap('补充年龄');
  await phone.getByLabel('年龄').fill('30');
  await phone.tap('保存');
  // U+2060 is a word joiner, which keeps 30 and 岁 on one line. It is part of the text, so the
  // pattern has to contain it.
  await phone.getByText(/求职应聘 · 能否录用 · 男 30\u2060岁/).waitFor();
  // count() does not wait, so it is asked only after the new age is on the screen.
  expect(await phone.getByText('补充年龄').count()).toBe(0);
});

test('what has to be loaded while there is no network says so, and opens as soon as there is one', async () => {
  const phone = await app.phoneOf('沈知微');
  await phone.go('publicResultPage', {cast: {qigua: 2, input: '0,0,0,1,3,2', theTime: '2026-12-24 10:26'}});
  // The chart has to be up before the network goes, since only what is loaded afterwards is
  // tested.
  await phone.getByText('地风升').first().waitFor();
  await phone.context().setOffline(true);
  await phone.tap('截图');
  await phone.getByText('网络异常，请检查网络后再试').waitFor();
  await phone.tap('卦辞与爻辞');
  await phone.getByText('内容没有打开，请检查网络').waitFor();
  // Nobody has to press anything.
  await phone.context().setOffline(false);
  await phone.getByText(/^元亨/).waitFor();
});

test('a chart that its owner shares opens for who has the link, without telling whose it is, and for nobody else', async () => {
  const {db} = app.service;
  const owner = createUser(db, {nickName: '沈知秋'});
  const ask = async (path: string, fields: Record<string, string>) => {
    // Every call opens a session of its own for the owner, so the chart is saved and shared
    // without a login on any screen.
    const headers = {token: openSession(db, owner, '').autoLoginToken};
    return (await fetch(app.address + path, {method: 'POST', headers, body: new URLSearchParams(fields)})).json();
  };
  const casting = {qigua: '2', qiguaData: '0,2,1,3,0,1', inputTime: '2024-02-04 17:00', desc: '要不要搬家？'};
  const {pid} = await ask('/lyPaipan/savePaipan', casting);
  const {shareKey} = await ask('/publicPaiPan/getShareKey', {paiPanId: pid});

  const phone = await app.phone();
  // The bare id is not enough for a guest: it leads to the login. Only the address with the share
  // key opens the chart, and it has to do so again after a reload.
  await phone.follow(`/?type=1&id=${pid}`);
  await phone.getByText('登录后看这个排盘').waitFor();
  await phone.follow(`/share/paipan/6/0/${pid}.html?key=${shareKey}`);
  await phone.getByText('要不要搬家？').waitFor();
  await phone.restart();
  await phone.getByText('要不要搬家？').waitFor();
  await phone.getByText('****').first().waitFor();
  // The masked name is awaited first. Without that, a page still empty would pass this count of
  // zero as well.
  expect(await phone.getByText('沈知秋').count()).toBe(0);
  await phone.shot('shared');
});

test.each([
  ['a small phone with large texts', {width: 360, height: 640}, 3],
  ['a small phone with small texts', {width: 360, height: 640}, -2],
  ['a usual phone with large texts', {width: 390, height: 844}, 3],
  ['a usual phone', {width: 390, height: 844}, 0],
])(
  'on %s the columns of a chart are straight, nothing is cut off, and its answer is read without scrolling',
  async (_, size, step) => {
    const phone = await app.phone(size);
    // Storage belongs to an origin, so some page of this address has to be open before the text
    // size can be written. The app itself starts only afterwards and finds the size there.
    await phone.goto(`${app.address}/test/testbbs.jsp`);
    const font = JSON.stringify({data: {size: step}, at: 1});
    await phone.evaluate(text => localStorage.setItem('important/fontScale/fontSize', text), font);
    await phone.follow(
      await cast('2,3,2,3,3,2', '想辞掉现在的工作去南方和老同学合伙开一间小小的茶馆，家里人会不会支持？'),
    );
    await phone.getByText('水风井').first().waitFor();
    const {columns, cut} = await phone.evaluate(() => {
      const yaos = [...document.querySelectorAll('[aria-label="阳"], [aria-label="阴"]')];
      const texts = [...document.querySelectorAll<HTMLElement>('[data-testid="yao"] *')];
      return {
        columns: new Set(yaos.map(yao => yao.getBoundingClientRect().x)).size,
        cut: texts.flatMap(text =>
          (text.scrollWidth > text.clientWidth + 1 && text.clientWidth) ||
          // A word in two lines covers what stands below it.
          (text.dir && text.clientHeight > 2 * Number.parseFloat(getComputedStyle(text).fontSize))
            ? text.textContent
            : [],
        ),
      };
    });
    expect([columns, cut]).toEqual([2, []]);
    const endOf = async (part: Locator) => {
      const {y, height} = (await part.boundingBox())!;
      return y + height;
    };
    // The bar is the lower limit of what is seen without scrolling. At step 0 the whole chart must
    // end above it; at other steps, -2 included, only the answer must.
    const bar = await phone.getByRole('button', {name: /^保存/}).last().boundingBox();
    const answer = await endOf(phone.getByText('录用有望').first());
    const lines = await endOf(phone.getByTestId('yao').last());
    expect(answer).toBeLessThan(lines);
    // Larger texts leave no room for both.
    expect(step ? answer : lines).toBeLessThan(bar!.y);
  },
);
