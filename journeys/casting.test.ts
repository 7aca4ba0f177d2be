/*
 * Casts hexagrams by every method on offer and checks what remains of a cast after a restart, a
 * failure of the service or a look at the chart. The usual proof is a comparison: the lines are
 * read off the casting page and again off the chart, the top line first in both, and have to
 * agree. The test of the outage runs a service of its own, which it can stop without taking the
 * shared one from the other tests.
 */
import {expect, test} from 'vitest';
import {webDir} from '../scripts/build.ts';
import {startService} from '../service/server.ts';
import {type Phone, startApp} from './phone.ts';

const app = await startApp();

/**
 * The label changes between the two presses of a toss, so the pattern covers both wordings.
 */
const coins = (phone: Phone) => phone.getByLabel(/^(点击铜钱|再点一下)/);

/** Six tosses; answers the lines as they are read off the screen, the top line first. */
async function toss(phone: Phone) {
  // Two presses make one toss, so twelve make six. After four presses, as in a later test, two
  // tosses are done and four are left.
  for (let press = 0; press < 12; press++) await coins(phone).click();
  await phone.getByText('摇卦结束').waitFor();
  return phone.getByText(/^[老少][阴阳]$/).allTextContents();
}

/**
 * Old and young lines count alike: 老阳 and 少阳 are both whole, which is how the first hexagram shows
 * them before any line changes.
 */
const isYang = (line: string) => line.endsWith('阳');

/** Whole and broken lines of the chart's first hexagram. */
const chartLines = async (phone: Phone) => {
  await phone.getByText('排盘结果').waitFor();
  // Charts opened earlier may still be in the document, so only visible rows count.
  const lines = phone.getByTestId('yao').filter({visible: true});
  await lines.first().waitFor();
  // This reads what is there without waiting, hence the wait for the first row above. In each row
  // the first mark found is taken, which belongs to the first hexagram.
  return lines.evaluateAll(rows =>
    rows.map(row => row.querySelector('[aria-label="阳"], [aria-label="阴"]')!.getAttribute('aria-label') === '阳'),
  );
};

async function choose(phone: Phone, method: string) {
  // At its left end, where its name stands.
  await phone.getByLabel(/^起卦方式/).click({position: {x: 10, y: 20}});
  await phone.getByRole('radio', {name: method}).click();
  // The choice holds once the sheet is gone.
  await phone.getByLabel(`起卦方式：${method}`).waitFor();
}

test('a guest asks a question, tosses the coins six times and reads the chart', async () => {
  const phone = await app.phone();
  await phone.open();
  await phone.getByLabel('占问', {exact: true}).fill('今年换工作是否顺利');
  const lines = await toss(phone);
  await phone.shot('casting');
  await phone.tap('看卦');
  expect(await chartLines(phone)).toEqual(lines.map(isYang));
  await phone.getByText('今年换工作是否顺利').filter({visible: true}).waitFor();

  // The chart isn't saved: its tosses are still there, until something else is asked.
  await phone.tap('返回');
  await phone.getByText('摇卦结束').waitFor();
  await phone.getByLabel('占问', {exact: true}).fill('今年搬家好不好');
  // The tosses answered the old question, so a new one has to clear them away.
  await phone.getByText('摇卦结束').waitFor({state: 'detached'});
});

test('every other method leads to its chart', async () => {
  const phone = await app.phone({width: 360, height: 640});
  await phone.open();
  // The keys are the names by which choose finds each method; the functions enter what that method
  // needs, which for two of them is nothing.
  const entries: Record<string, () => Promise<unknown>> = {
    手工指定: async () => {
      for (let line = 0; line < 6; line++) await phone.getByRole('radio', {name: '老阳'}).nth(line).click();
    },
    电脑自动: async () => {},
    时间起卦: async () => {},
    单数起卦: () => phone.getByLabel('随意写下一个数').fill('368'),
    双数起卦: async () => {
      await phone.getByLabel('第一个数').fill('12');
      await phone.getByLabel('第二个数').fill('7');
    },
    汉字起卦: () => phone.getByLabel('写下最先想到的字或词').fill('平安'),
    卦名起卦: async () => {
      for (const name of ['天风姤', '乾为天']) {
        // A name that has been chosen replaces its placeholder, so the first one left in the
        // second round belongs to the second hexagram.
        await phone.getByText('请选择', {exact: true}).first().click();
        await phone.tap(name);
      }
    },
    摇动起卦: async () => {
      await phone.tap('开始摇卦');
      for (let count = 0; count < 6; count++) {
        await phone.tap('不方便摇动，点这里代替');
        await phone.tap('停止');
      }
    },
  };
  for (const [method, enter] of Object.entries(entries)) {
    await choose(phone, method);
    await enter();
    await phone.tap(method === '摇动起卦' ? '看卦' : '开始起卦');
    expect(await chartLines(phone), method).toHaveLength(6);
    // The next round needs the casting page again to choose its method.
    await phone.tap('返回');
  }
});

test('tosses are there again after a restart, and a time stays the same moment in either calendar', async () => {
  const phone = await app.phone();
  await phone.open();
  await phone.getByLabel('占问', {exact: true}).fill('钥匙能否找到');
  for (let press = 0; press < 4; press++) await coins(phone).click();
  await phone.getByText('还需 4 次').waitFor();
  const lines = await phone.getByText(/^[老少][阴阳]$/).allTextContents();
  await phone.restart();
  await phone.told('已为您恢复上次的起卦');
  expect(await phone.getByText(/^[老少][阴阳]$/).allTextContents()).toEqual(lines);

  await phone.getByLabel(/^起卦时间/).click();
  for (let turn = 0; turn < 3; turn++) await phone.getByLabel('日', {exact: true}).press('ArrowUp');
  await phone.tap('确定');
  const time = () => phone.getByLabel(/^起卦时间/).getAttribute('aria-label');
  await expect.poll(time).toMatch(/\d-\d/);
  const civil = await time();
  await phone.tap('农历');
  await expect.poll(time).toMatch(/月.+时$/);
  await phone.tap('公历');
  // The way to the lunar calendar and back has to end at the very same text, so nothing of the
  // moment may get lost in between.
  await expect.poll(time).toBe(civil);
});

test('while the service is away the tosses wait, also over a restart, and become the same chart', async () => {
  // Port 0 lets the system pick a free one. It is remembered, because browser storage belongs to
  // an origin, port included, and the service has to come back at the same address.
  let service = await startService({port: 0, webDir});
  const {port} = service;
  const phone = await app.phone(undefined, 'keepsPages');
  await phone.follow(`http://localhost:${port}`);

  /** Six tosses and a cast that fails; the service is back afterwards. */
  const castInVain = async (question: string) => {
    await phone.getByLabel('占问', {exact: true}).fill(question);
    const lines = await toss(phone);
    // The service goes after the last toss and before the cast, so the tosses exist only on the
    // phone when the request fails.
    await service.stop();
    await phone.tap('看卦');
    await phone.getByText('正在起卦…').waitFor();
    // The app waits for a service that may only be starting again.
    await phone.getByRole('button', {name: '看卦'}).waitFor({timeout: 20_000});
    service = await startService({port, webDir});
    return lines.map(isYang);
  };

  const first = await castInVain('雨伞能否找到');
  await phone.tap('看卦');
  expect(await chartLines(phone)).toEqual(first);
  await phone.tap('返回');

  const second = await castInVain('钥匙能否找到');
  // Going to another origin and back loads the app afresh, so the second cast has to come from
  // storage and not from memory.
  await phone.goto(`${app.address}/test/testbbs.jsp`);
  await phone.follow(`http://localhost:${port}`);
  await phone.told('已为您恢复上次的起卦');
  expect(await phone.getByLabel('占问', {exact: true}).inputValue()).toBe('钥匙能否找到');
  await phone.tap('看卦');
  expect(await chartLines(phone)).toEqual(second);
  // This service was started by the test itself, so the test has to stop it too.
  await service.stop();
});

test('who looks at the chart of a quiet cast comes back to its hexagram, until it is saved', async () => {
  const phone = await app.phoneOf('林小满');
  await phone.go('guidedCastPage', {desc: '钥匙在哪里？'});
  await phone.tap('准备好了');
  for (let toss = 1; toss <= 6; toss++) {
    await phone.tap(`第 ${toss} 次摇卦`);
    await phone.tap('停');
  }
  await phone.tap('看详细卦象');
  const lines = await chartLines(phone);
  await phone.tap('返回');
  await phone.tap('看详细卦象');
  // The second look has to show the same lines; a cast drawn anew would almost surely differ.
  expect(await chartLines(phone)).toEqual(lines);
  await phone.tap('保存，看推演');
  await phone.told('保存成功');
  await phone.tap('返回');
  // Once the chart is saved, the way back leads past the finished cast.
  await phone.getByText('快速求测').waitFor();
});
