/*
 * Tests the start of the app while its files are late, lost or held back, and what survives a
 * reload or the back button. Many tests put a route on the file names before the app opens, since
 * a file that has already been asked for can no longer be stopped. A flag or a promise then
 * decides when the files get through, so the screen can be examined both before and after they
 * arrive. Languages and themes are likewise set before the app's own scripts run.
 */
import {expect, test} from 'vitest';
import {startApp} from './phone.ts';

const app = await startApp();

test('a newcomer agrees once and finds the five tabs', async () => {
  const phone = await app.phone();
  await phone.open();
  for (const tab of ['排盘', '消息', '易圈', '悬赏', '我的']) await phone.getByRole('tab', {name: tab}).waitFor();
  await phone.shot('start');

  await phone.restart();
  await phone.getByRole('tab', {name: '消息'}).click();
  // count() does not wait. The tap on the tab before it gives a consent that is asked for again
  // the time to show.
  expect(await phone.getByText('同意', {exact: true}).count()).toBe(0);
});

test('the tabs react before their pages have come, which can be asked for again', async () => {
  const phone = await app.phone();
  let isCut = true;
  // The handler looks at isCut for every request, so changing the flag is enough to let the next
  // attempt through.
  await phone.route(/features-/, route => (isCut ? route.abort() : route.continue()));
  await phone.begin();
  await phone.tap('同意');
  await phone.getByRole('tab', {name: '消息'}).click();
  await phone.getByRole('tab', {name: '消息', selected: true}).waitFor();
  await phone.getByText('重试').waitFor();
  isCut = false;
  await phone.tap('重试');
  await phone.getByText(/^登录后，解读和回复都在这里/).waitFor();
  await phone.getByRole('tab', {name: '消息', selected: true}).waitFor();
});

test('the first screen comes in the theme that was chosen, before the themes themselves', async () => {
  const phone = await app.phoneOf('许清川');
  // An init script runs before the scripts of the page, so the choice is in storage when the first
  // screen is drawn.
  await phone.addInitScript(() =>
    localStorage.setItem('unimportant/app-theme/-1', JSON.stringify({data: 'tomato', at: Date.now()})),
  );
  // These files never come in this test, so the colour has to be there without them.
  await phone.route(/features-/, route => route.abort());
  await phone.begin();
  const colour = () => phone.getByText('排盘', {exact: true}).evaluate(label => getComputedStyle(label).color);
  expect(await colour()).toBe('rgb(209, 24, 23)');
});

test('a file that is lost on the way comes without a press', async () => {
  const phone = await app.phone();
  for (const name of [/FirstForm-/, /features-/, /NewsPage-/]) {
    // Declared inside the loop, so each of the three patterns loses its own first request and lets
    // the later ones through.
    let isLost = false;
    await phone.route(name, route => (isLost ? route.continue() : ((isLost = true), route.abort())));
  }
  await phone.open();
  await phone.getByText('快速求测').waitFor();
  await phone.getByRole('tab', {name: '消息'}).click();
  await phone.getByText(/^登录后，解读和回复都在这里/).waitFor();
  expect(await phone.getByText('重试').count()).toBe(0);
});

test('the casting form is there before the rest, which takes its place without a jump between two touches', async () => {
  const phone = await app.phone({width: 360, height: 560});
  let send = () => {};
  // The function given to a promise runs at once, so send already holds resolve here. Until it is
  // called, the route keeps the file waiting.
  const sent = new Promise<void>(resolve => (send = resolve));
  await phone.route(/features-/, route => sent.then(() => route.continue()));
  await phone.begin();
  await phone.tap('同意');
  const question = phone.getByPlaceholder('想问什么事');
  await question.fill('何时下雨');
  // Listening starts before the file is let go; started after send(), it could miss the response.
  const come = phone.waitForResponse(/features-/);
  send();
  await come;
  // Leaves time for a change of forms that must not happen: the file is there, but the question
  // still has the focus.
  await phone.waitForTimeout(1000);
  // Nobody who writes is disturbed.
  const rest = phone.getByText('快速求测');
  expect(await rest.count()).toBe(0);
  // The label changes between the two touches, so the pattern has to match both wordings.
  const coins = phone.getByLabel(/^(点击铜钱|再点一下)/);
  await coins.tap();
  await phone.waitForTimeout(1000);
  expect(await rest.count()).toBe(0);
  await coins.tap();
  // Gives the distance from the top and the turn of each side within one round: 1980 degrees
  // become 180. Comparing this before and after the change of forms shows a jump or a coin that
  // has turned over.
  const standing = () =>
    coins.evaluate(element => [
      element.getBoundingClientRect().top,
      // The side that is seen.
      ...Array.from(element.querySelectorAll('svg'), ({parentElement}) =>
        parentElement!.style.transform.replace(/.*rotateX\((\d+)deg\).*/, (_, turn) => `${turn % 360}`),
      ),
    ]);
  // The poll keeps its latest reading here, so what is compared later is the same reading that
  // matched. One such reading is 212.5,0,180,0,0,180,180: a top that is not 0, and six sides at
  // rest.
  let before: unknown[] = [];
  // Neither in the air, where whole degrees come up too, nor just taken away with the first form.
  await expect.poll(async () => (before = await standing()).join()).toMatch(/^[1-9][\d.]*(,(0|180)){6}$/);
  await rest.waitFor();
  expect(await standing()).toEqual(before);
  expect(await question.inputValue()).toBe('何时下雨');
  // The throw made in the first form counts: one of six is done, and five are left.
  await phone.getByText('还需 5 次').waitFor();
});

test('a page that is wanted while somebody writes in the first form opens, and finds what was written', async () => {
  const phone = await app.phone();
  await phone.open();
  await phone.getByPlaceholder('想问什么事').fill('何时下雨');
  await phone.tap('补充说明');
  await phone.getByRole('heading', {name: '补充说明'}).waitFor();
  await phone.tap('返回');
  await phone.getByText('快速求测').waitFor();
  expect(await phone.getByPlaceholder('想问什么事').inputValue()).toBe('何时下雨');
});

test('a text or a page that does not come leaves the rest of the app standing, and can be asked for again', async () => {
  const phone = await app.phone();
  let isCut = true;
  await phone.route(/(AgreementText|NewsPage)-/, route => (isCut ? route.abort() : route.continue()));
  await phone.begin();
  await phone.tap('《隐私政策》');
  // The text of the policy was cut off, yet the way back from it still has to work, and so does
  // the consent.
  await phone.tap('返回');
  await phone.tap('同意');
  await phone.getByRole('tab', {name: '消息'}).click();
  await phone.getByText('内容没有打开，请检查网络').waitFor();
  isCut = false;
  await phone.tap('重试');
  await phone.getByText(/^登录后，解读和回复都在这里/).waitFor();
});

test('the back button closes what lies on the first page, and does not leave the app', async () => {
  const phone = await app.phone();
  await phone.begin();
  await phone.tap('《隐私政策》');
  await phone.getByRole('heading', {name: '隐私政策'}).waitFor();
  await phone.goBack();
  // This press works only if going back has closed the policy and left the consent below it open.
  await phone.tap('同意');
  await phone.restart();
  await phone.getByPlaceholder('想问什么事').fill('何时下雨');
  await phone.tap('在线起卦');
  await phone.getByText('手工指定').waitFor();
  await phone.goBack();
  // Waits until the list is gone from the page, so the question is read after the way back is
  // complete.
  await phone.getByText('手工指定').waitFor({state: 'detached'});
  expect(await phone.getByPlaceholder('想问什么事').inputValue()).toBe('何时下雨');
});

test('the second tap of an unsteady finger leaves open what the first has opened', async () => {
  const phone = await app.phone();
  await phone.open();
  // The second tap falls where the list may just have opened, and must neither close it nor choose
  // from it.
  await phone.getByText('在线起卦', {exact: true}).dblclick({delay: 20});
  // By then it would have left again.
  await phone.waitForTimeout(700);
  // The list has to be open still for this choice, and it is the choice that closes it.
  await phone.tap('手工指定');
  await phone.getByRole('dialog').waitFor({state: 'detached'});
});

test('a reload keeps the page, the tab below it, and the way back to both', async () => {
  const phone = await app.phone();
  await phone.open();
  await phone.getByRole('tab', {name: '我的'}).click();
  await phone.tap('登录 / 注册');
  await phone.getByRole('heading', {name: '账号登录', exact: true}).waitFor();
  // The Navigation API lists the history entries of this origin. Equal lists before and after show
  // that the reload has neither added nor dropped a step, on which the way back below depends.
  const entries = () => phone.evaluate(() => navigation.entries().map(({url}) => url));
  const before = await entries();
  await phone.restart();
  await phone.getByRole('heading', {name: '账号登录', exact: true}).waitFor();
  expect(await entries()).toEqual(before);
  await phone.goBack();
  await phone.getByRole('tab', {name: '我的', selected: true}).waitFor();
  // Now the reload happens on the tab itself. The check after it takes the first selected tab that
  // appears, so a start on another tab would fail even if it were corrected at once.
  await phone.restart();
  // From the first moment on, and not after a look at another tab.
  expect(await phone.getByRole('tab', {selected: true}).textContent()).toBe('我的');
});

test('a reader of traditional Chinese waits for no dictionary, and finds no simplified text once it has come', async () => {
  const phone = await app.phone();
  await phone.goto(`${app.address}/test/testbbs.jsp`);
  await phone.evaluate(() =>
    localStorage.setItem('unimportant/app-language/-1', JSON.stringify({data: 'zh_TW', at: 1})),
  );
  let send = () => {};
  const sent = new Promise<void>(resolve => (send = resolve));
  // Holds the dictionary back. The word 時間 has to appear while it is still on its way, and the
  // remaining texts are checked after it is let go.
  await phone.route(/\/full-/, route => sent.then(() => route.continue()));
  await phone.begin();
  await phone.tap('同意');
  await phone.getByText('時間', {exact: true}).waitFor();
  send();
  await phone.getByRole('tab', {name: '懸賞'}).waitFor();
  await phone.getByPlaceholder('想問什麼事').waitFor();
  await phone.getByText('靜心求測').waitFor();
});

test.each([
  ['de-DE', 'Agree'],
  ['ja-JP', '同意する'],
  ['zh-TW', '歡迎使用 Ruvazu'],
])(
  'a browser in %s asks for consent in a language of its reader before the books have come',
  async (language, words) => {
    const phone = await app.phone();
    await phone.addInitScript(name => Object.defineProperty(navigator, 'languages', {value: [name]}), language);
    // Only the first of the language files goes through. For the others the handler does nothing,
    // which leaves them waiting for good, so the words can come from nowhere else.
    let isFirst = true;
    // The few words of the first screen come first.
    await phone.route(/(en_US|ja_JP|zh_TW|full)-/, route =>
      isFirst ? ((isFirst = false), route.continue()) : undefined,
    );
    await phone.begin();
    await phone.getByText(words, {exact: true}).waitFor();
    const shown = await phone.getByRole('dialog').or(phone.getByRole('tablist')).allInnerTexts();
    // A German reader is answered in English here, and no Chinese character may be left in the
    // dialog or the tabs.
    if (language === 'de-DE') expect(shown.join()).not.toMatch(/\p{Script=Han}/u);
  },
);

test.each([
  ['en', 'Agree', 'Lunar'],
  ['ja', '同意する', '旧暦'],
])('in %s the casting form says the same before the books have come as after', async (language, agree, lunar) => {
  const phone = await app.phone();
  await phone.addInitScript(name => Object.defineProperty(navigator, 'languages', {value: [name]}), language);
  let send = () => {};
  const sent = new Promise<void>(resolve => (send = resolve));
  let isFirst = true;
  await phone.route(/(en_US|ja_JP|full)-/, route => {
    // The flag is read before it is cleared, so only the first request passes at once. The others
    // wait for send() and are not dropped, because the texts are compared again once they have
    // come.
    const isOpening = isFirst;
    isFirst = false;
    return isOpening ? route.continue() : sent.then(() => route.continue());
  });
  // Returns as soon as the page begins to arrive. Waiting for it to load could take as long as the
  // files that are held back.
  await phone.goto(app.address, {waitUntil: 'commit'});
  await phone.tap(agree);
  await phone.tap(lunar);
  // The coins are found by their drawing, because their label depends on the language.
  const coins = phone.locator('[role=button]:has(svg[viewBox="0 0 24 24"] radialGradient)');
  for (let press = 0; press < 2; press++) await coins.click();
  const words = () =>
    phone.evaluate(() => {
      // Labels and placeholders are not part of innerText, so they are gathered separately; words
      // left untranslated there would otherwise go unnoticed.
      const said = Array.from(document.querySelectorAll<HTMLInputElement>('[aria-label], [placeholder]'), element => [
        element.ariaLabel ?? '',
        element.placeholder ?? '',
      ]);
      return [...document.body.innerText.split('\n'), ...said.flat()].map(text => text.trim()).filter(Boolean);
    });
  await phone.waitForTimeout(1500);
  const before = await words();
  if (language === 'en') expect(before.join()).not.toMatch(/\p{Script=Han}/u);
  send();
  // Counted from 0, this is the third heading, which shows that the full page has taken over.
  await phone.locator('[role=heading]').nth(2).waitFor();
  await phone.waitForTimeout(1000);
  const after = new Set(await words());
  // Every text from before has to be there still, while new ones may join them. The number below
  // makes sure there was something to compare: an empty list would pass here.
  expect(before.filter(text => !after.has(text))).toEqual([]);
  expect(before.length).toBeGreaterThan(20);
});

test.each([320, 480, 1280])('the names of fields stay whole in a window %i points wide', async width => {
  const phone = await app.phone({width, height: 800});
  await phone.addInitScript(() => Object.defineProperty(navigator, 'languages', {value: ['en']}));
  await phone.begin();
  await phone.getByText('Agree', {exact: true}).click();
  for (const name of ['Question', 'Category', 'Method']) {
    const word = phone.getByText(name, {exact: true}).first();
    const lines = () =>
      word.evaluate(element => {
        const range = document.createRange();
        range.selectNodeContents(element);
        // A range gives at least one rectangle for each line of text, so the number of different
        // tops is the number of lines. A name broken in two gives 2.
        return new Set(Array.from(range.getClientRects(), ({top}) => top)).size;
      });
    // The first form may just be giving its place to the pages.
    await expect.poll(lines, {message: name}).toBe(1);
  }
});
