/*
 * Checks that the app can be used by keyboard, with a screen reader, in other languages on a small
 * screen and with a finger. reach and press walk through the focus order as somebody without a
 * mouse would, and reach gives up with a list of what it passed. The last test goes through the
 * five tabs and then the pages in PAGES on one phone, runs axe and smallOnes on each, and gathers
 * the faults, so that one run names them all.
 */
import axe from 'axe-core';
import {expect, test} from 'vitest';
import {OWNER, pageData} from './phones/pages.ts';
import {type Phone, startApp} from './phone.ts';

const app = await startApp();
const TABS = ['排盘', '消息', '易圈', '悬赏', '我的'];

/** Goes on with the tab key to what says this. */
async function reach(phone: Phone, name: string | RegExp) {
  // Kept for the error alone: it tells where the focus went instead.
  const passed: string[] = [];
  // Focus that is caught in a loop would go round for ever, so the search ends after 120 presses.
  for (let step = 0; step < 120; step++) {
    await phone.keyboard.press('Tab');
    const label = await phone.evaluate(() => {
      const element = document.activeElement!;
      return element.getAttribute('aria-label') ?? element.textContent;
    });
    // A string has to equal the whole label, while a pattern only has to fit some of it.
    if (typeof name === 'string' ? label === name : name.test(label)) return;
    passed.push(label.slice(0, 20));
  }
  throw new Error(`The keyboard doesn't reach ${name}, but ${[...new Set(passed)].join(' | ')}`);
}

/** Links and buttons answer the enter key, what is chosen the space bar. */
async function press(phone: Phone, name: string | RegExp, key: 'Enter' | 'Space' = 'Enter') {
  await reach(phone, name);
  await phone.keyboard.press(key);
}

test('somebody without a mouse casts a chart, keeps it and puts it to the masters', async () => {
  const phone = await app.phoneOf('许清川');
  await phone.open();
  await phone.getByLabel('占问', {exact: true}).waitFor();
  await reach(phone, '占问');
  await phone.keyboard.type('新租的店面能签三年吗');
  await reach(phone, /^点击铜钱/);
  for (let press = 0; press < 12; press++) await phone.keyboard.press('Enter');
  await phone.getByText('摇卦结束').waitFor();
  await press(phone, '看卦');
  await phone.getByRole('img', {name: /^六爻，.+，[阴阳]/}).waitFor();
  await expect.poll(() => phone.title()).toBe('排盘结果 · Ruvazu');
  await press(phone, '保存，看推演');
  await press(phone, '找大师解读');
  await press(phone, /^3 位大师/, 'Space');
  await press(phone, /^去支付/);
  await press(phone, '男', 'Space');
  await reach(phone, '年龄');
  await phone.keyboard.type('35');
  await press(phone, '继续支付');
  await phone.getByText('支付方式').waitFor();
  await press(phone, /^支付 /);
  // The page of who takes the money is not ours.
  await phone.frameLocator('iframe').getByText('支付 ¥100.00').press('Enter');
  await phone.getByRole('radio', {name: '公开悬赏'}).waitFor();
  await phone.rest();
  await press(phone, '公开悬赏');
  await phone.getByText('占问已发布').waitFor();
});

test('the keyboard goes on where it was before a sheet or a page', async () => {
  const phone = await app.phone();
  await phone.open();
  await phone.getByText('万年历').waitFor();
  // Names the element that has the focus, by its label. It is polled below, because the focus may
  // move a little later than the sheet or page does.
  const focused = () => phone.evaluate(() => document.activeElement!.getAttribute('aria-label'));
  await press(phone, /^起卦方式/);
  const sheet = phone.getByRole('dialog', {name: '起卦方式'});
  await sheet.waitFor();
  await phone.keyboard.press('Escape');
  await sheet.waitFor({state: 'detached'});
  await expect.poll(focused).toMatch(/^起卦方式/);
  await press(phone, '万年历');
  await phone.getByRole('heading', {name: '万年历'}).waitFor();
  // Screen readers say what has opened.
  await expect.poll(focused).toBe('万年历');
  expect(await phone.title()).toBe('万年历 · Ruvazu');
  await press(phone, '返回');
  await phone.getByText('六爻排盘').waitFor();
  await expect.poll(focused).toBe('万年历');
});

test('one press leads past all fields of the first screen to the tabs', async () => {
  const phone = await app.phoneOf('许清川');
  await phone.open();
  await phone.getByText('万年历').waitFor();
  await phone.keyboard.press('Tab');
  await phone.getByRole('link', {name: '跳到底部标签'}).press('Enter');
  // The link leads to the first tab and not beyond, so the next Tab lands on 消息 and Enter opens
  // it.
  expect(await phone.evaluate(() => document.activeElement!.getAttribute('role'))).toBe('tab');
  await phone.keyboard.press('Tab');
  await phone.keyboard.press('Enter');
  await phone.getByRole('tab', {name: '消息', selected: true}).waitFor();
});

test('who sends a word by keyboard goes on at the button that had opened the form, and hears that it has gone', async () => {
  const phone = await app.phoneOf(OWNER);
  await phone.go('publicResultPage', pageData.publicResultPage);
  await phone.getByText('展开全文').first().waitFor();
  await press(phone, '追问');
  await phone.getByRole('textbox', {name: '追问'}).waitFor();
  await phone.keyboard.type('那三月再签呢？');
  await press(phone, '发送');
  await phone.getByRole('status').getByText('已发送').waitFor();
  expect(await phone.evaluate(() => document.activeElement!.textContent)).toBe('追问');
});

test.each(['en_US', 'ja_JP'])('in %s no line of short things breaks on a small phone', async language => {
  const phone = await app.phoneOf('沈知微', {width: 360, height: 640}, language);
  // The language is stored before any script of the app runs, so the first page already comes in
  // it.
  const chosen = JSON.stringify({data: language, at: 1});
  await phone.addInitScript(text => localStorage.setItem('unimportant/app-language/-1', text), chosen);
  await phone.open();
  const broken: string[] = [];
  // Counts from the end, because pages can have tabs of their own before the five at the bottom:
  // with seven in all, -5 becomes 2, the third.
  for (let tab = -TABS.length; tab < 0; tab++) {
    const tabs = phone.getByRole('tab');
    await tabs.nth(tab + (await tabs.count())).click();
    const lines = phone.getByTestId('line').filter({visible: true});
    // Messages have none.
    if (tab !== -4) await lines.first().waitFor();
    const found = await lines.evaluateAll(shown =>
      shown.flatMap(line => {
        // Parts without width take no place in the line and are left out.
        const parts = [...line.children].map(part => part.getBoundingClientRect()).filter(({width}) => width > 0);
        // A part has broken off when it starts at or below the foot of the first. With a first
        // part from 100 to 120, one that starts at 104 is on its line, and one at 124 is not. The
        // empty array drops out of flatMap.
        return parts.some(({top}) => top >= parts[0].bottom) ? line.textContent : [];
      }),
    );
    broken.push(...found);
  }
  expect(broken).toEqual([]);
});

const PAGES = (
  'soundControl calendarPage birthPage qmQiuCePage walletPage bill vipPage balanceExplain recharge signPage rankPage ' +
  'personalDataPage accountAndSafe invitationPage taskIndex myReportPage homeSet listPage searchPage page_shanchePage ' +
  'guidedCastPage publicResultPage chooseFeatures similarPaipanPage releasePage releaseModeChoicePage floorDetailPage bigDataPage LabelChoose ' +
  'topicPage bbsHomePage systemNewsList UserDataPage courseDetails ShopHomePage ProductDetailPage'
).split(' ') as (keyof typeof pageData)[];

/** What keeps somebody from using the page that is seen. */
const faultsOf = async (phone: Phone) => {
  // Puts axe into the page. Loading another page drops it, so this is done at each look.
  await phone.evaluate(axe.source);
  return phone.evaluate(async () => {
    const {violations} = await (globalThis as unknown as {axe: typeof axe}).axe.run({
      runOnly: {type: 'tag', values: ['wcag2a', 'wcag2aa', 'wcag21aa', 'wcag22aa']},
      // Who speaks to their phone says what they read.
      rules: {'label-content-name-mismatch': {enabled: true}},
      resultTypes: ['violations'],
    });
    // Lesser impacts pass. What remains is shortened to the rule and the start of the elements
    // that break it.
    return violations
      .filter(({impact}) => impact === 'serious' || impact === 'critical')
      .map(({id, nodes}) => `${id}: ${nodes.map(({html}) => html.slice(0, 200)).join('\n  ')}`);
  });
};

/** What a finger would miss: it takes presses less than 44 points across or down. Browsers round a little. */
const smallOnes = (phone: Phone) =>
  phone.evaluate(() => {
    const found: string[] = [];
    for (const control of document.querySelectorAll(
      'button, [role=link], [role=radio], [role=checkbox], [role=switch]',
    )) {
      // What is hidden, inert or disabled takes no presses, so its size doesn't matter.
      if (control.closest('[inert], [aria-hidden=true], [aria-disabled=true]')) continue;
      // elementFromPoint sees only what is on the screen, so the control is brought to the middle
      // first. That happens at once, because a position measured during a slide would be wrong.
      control.scrollIntoView({block: 'center', inline: 'center', behavior: 'instant'});
      // Words that go on in the next line have several places.
      const {x, y, width, height} = control.getClientRects()[0] ?? {x: -1, y: -1, width: 0, height: 0};
      const takes = (across: number, down: number) => {
        const hit = document.elementFromPoint(x + width / 2 + across, y + height / 2 + down);
        // A toast lies over the page for a moment.
        return control.contains(hit) || !!hit?.closest('[role=alert]');
      };
      // Leaves out controls that something else covers in the middle, and those without a box:
      // these got -1 above, where elementFromPoint finds nothing.
      if (!takes(0, 0)) continue;
      // Goes outwards point by point until something else would be hit, at most 44 points.
      const reach = (across: number, down: number) => {
        let far = 0;
        while (far < 44 && takes(across * (far + 1), down * (far + 1))) far++;
        return far;
      };
      // The middle itself isn't counted. A control 44 points wide reaches about 22 to one side and
      // 21 to the other, so 43 passes; one 32 wide comes to about 31 and is reported.
      const size = [reach(-1, 0) + reach(1, 0), reach(0, -1) + reach(0, 1)];
      if (Math.min(...size) < 41) found.push(`${size.join(' x ')} for ${control.ariaLabel ?? control.textContent}`);
    }
    return found;
  });

test('nothing serious stands in anybody’s way on the pages that people use most', async () => {
  const phone = await app.phoneOf(OWNER);
  // Elements that fade in are pale for a moment.
  await phone.emulateMedia({reducedMotion: 'reduce'});
  const faults: string[] = [];
  const look = async (name: string) => {
    // A list that goes on has a sign at its foot, too, but no grey rows.
    await phone.waitForFunction(
      () =>
        document.title !== 'Ruvazu' &&
        !document.body.innerText.includes('加载中') &&
        [...document.querySelectorAll('[aria-label=加载中]:not(:has(svg))')].every(rows => rows.closest('[inert]')),
    );
    let found = await faultsOf(phone);
    if (found.length) {
      // Something may still have been on its way.
      await phone.waitForTimeout(1000);
      // The second result replaces the first, so only what lasts is reported.
      found = await faultsOf(phone);
    }
    // Sizes come last, since measuring them scrolls the page.
    faults.push(...[...found, ...(await smallOnes(phone))].map(fault => `${name} ${fault}`));
  };
  await phone.open();
  for (const tab of TABS) {
    await phone.getByRole('tab', {name: tab}).click();
    await look(tab);
  }
  for (const page of PAGES) {
    await phone.go(page, pageData[page] as object);
    await look(page);
  }
  expect(faults).toEqual([]);
});
