/*
 * Follows messages and notices from the service to the browser. The journeys call the service's
 * own functions, `tell` within `transact` or the operator's command, in place of a second person's
 * phone. They then watch what open pages make of it: a talk that is new, read or deleted on two
 * phones, a browser notice, a popup. One service and its seeded members serve them all.
 */
import {expect, test} from 'vitest';
import {memberId} from '../service/ground/account/index.ts';
import {tell} from '../service/ground/messages/index.ts';
import {transact} from '../service/ground/transact.ts';
import {operator} from '../service/testing/operator.ts';
import {type Phone, startApp} from './phone.ts';

const app = await startApp();
const {db} = app.service;

async function openMessages(phone: Phone) {
  await phone.open();
  await phone.getByRole('tab', {name: '消息'}).click();
  // The list has to stand before a journey tells anything, so that the message comes to an open
  // page.
  await phone.getByText('公告', {exact: true}).waitFor();
}

test('a message comes to both phones of its user, is read on both when one opens it, and is gone from both after two presses', async () => {
  // Takes an answer whose writer isn't the asker, so that the message has somebody else as its
  // sender.
  const answer = db.get<{id: number; chartId: number; userId: number; content: string; asker: number; desc: string}>(
    `SELECT answer.*, chart.userId AS asker, desc FROM answer JOIN chart ON chart.id = chartId
     WHERE answer.userId <> chart.userId ORDER BY answer.id LIMIT 1`,
  )!;
  const phone = await app.phoneOf(answer.asker);
  // The same member under another device name, so the two phones count as two devices.
  const other = await app.phoneOf(answer.asker, undefined, 'second phone');
  await openMessages(phone);
  await openMessages(other);
  const {chartId: paipanId, userId: from, content: text, id: paipanReplyId} = answer;
  transact(app.service, push => tell({db, push}, 'answered', {paipanId, from, text, about: {paipanReplyId}}));

  // Its label says how much is new.
  const talk = (where: Phone, unread = '') => where.getByRole('button', {name: `${unread}${answer.desc}`}).first();
  // The closing space parts the count from the question. Without this prefix `talk` finds the row
  // whether read or not, since a name matches in part.
  const unread = '1 条未读 ';
  await talk(other, unread).waitFor();
  await talk(phone, unread).click();
  await phone.getByText(text.slice(0, 12)).filter({visible: true}).last().waitFor();
  await talk(other, unread).waitFor({state: 'detached'});

  const box = (await talk(other).boundingBox())!;
  // Drags the row 140 pixels to the left, from 200 to 60 within it. The eight steps give the moves
  // between, which a single jump would leave out.
  await other.mouse.move(box.x + 200, box.y + 40);
  await other.mouse.down();
  await other.mouse.move(box.x + 60, box.y + 40, {steps: 8});
  await other.mouse.up();
  await other.tap('删除');
  // The first press must only ask again, so the talk is still there.
  await talk(other).waitFor();
  await other.tap('确认删除');
  await talk(other).waitFor({state: 'detached'});
  await phone.goBack();
  await talk(phone).waitFor({state: 'detached'});
});

test('a browser asks for notices along with the messages, and shows what comes while its user looks at another page', async () => {
  const phone = await app.phoneOf('赵一鸣');
  // Without a screen the browser refuses whatever is asked.
  await phone.addInitScript(() => {
    // The class notes a title only once permission was granted, so the list at the end also proves
    // that the app has asked for it.
    const shown: string[] = [];
    class Notice {
      static permission = 'default';
      static requestPermission = async () => (Notice.permission = 'granted');
      constructor(title: string) {
        if (Notice.permission === 'granted') shown.push(title);
      }
      close() {}
    }
    Object.assign(window, {Notification: Notice, shown});
  });
  const to = memberId(db, '赵一鸣');
  const tellOf = (order: string) =>
    transact(app.service, push => tell({db, push}, 'orderMoved', {to, order, state: `已发货：${order}`}));
  await openMessages(phone);
  tellOf('香炉');
  await phone.getByText('已发货：香炉').waitFor();
  await phone.evaluate(() => {
    // The document's own property hides the one it inherits. It is set before the event, as
    // listeners read it then.
    Object.defineProperty(document, 'visibilityState', {value: 'hidden'});
    document.dispatchEvent(new Event('visibilitychange'));
  });
  tellOf('线香');
  const shown = () => phone.evaluate(() => (window as unknown as {shown: string[]}).shown);
  // Exactly one title: the message that came while the page was in view raised no notice.
  await expect.poll(shown).toEqual(['已发货：线香']);
});

test('a notice pops up once, at the start after it has come', async () => {
  operator(app.service)('notices popup 冬至征文｜写下今年最准的一卦');
  const phone = await app.phoneOf('林小满');
  await phone.open();
  const stored = () => phone.evaluate(() => Object.keys(localStorage).some(key => key.includes('showNotice')));
  // The first start only stores the notice. Opening again too early would find nothing to pop up.
  await expect.poll(stored).toBe(true);
  await phone.open();
  await phone.tap('知道了');
  await phone.open();
  await expect.poll(stored).toBe(false);
  await phone.waitForTimeout(500);
  expect(await phone.getByText('知道了').count()).toBe(0);
});
