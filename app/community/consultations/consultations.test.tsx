/*
 * Plays the paid one-to-one readings through the running app: handing a chart to a master, the
 * reminder after a login, and the notice to a master who takes no orders. The tests share one
 * seeded service and its database, so every order gets an id of its own. Orders are written
 * straight into the tables, while charts are saved through the service as the logged-in user.
 * Results are checked on the screen and in the database.
 */
import {expect, test, vi} from 'vitest';
import {hold, purseOf} from '../../../service/ground/ledger/index.ts';
import {memberId} from '../../../service/ground/account/index.ts';
import {startApp} from '../../testing/app.ts';
import {pageOnTop} from '../../testing/pages.ts';
import {draw, openPage, pass, press, see} from '../../testing/screen.tsx';
import {initCharts} from '../../charts/paipan/index.ts';
import {initResult} from '../../charts/result/initResult.ts';
import {ask} from '../../ground/network/ask.ts';
import {init as initShellTexts} from '../../ground/shell/I18n.ts';
import {addBusSkinAll} from '../../ground/skins/index.ts';
import {initConsultations, pointUser} from './index.ts';

const {service, logIn, told} = await startApp({seed: true});
const {db} = service;
addBusSkinAll();
await initShellTexts();
initCharts();
initResult(() => null);
initConsultations();

const [asker, master] = [memberId(db, '林小满'), memberId(db, '沈知微')];

/** Makes an order as if it had been paid. */
function order(orderId: number) {
  db.insert('consultation', {orderId, userId: asker, masterId: master, price: 600, leastWords: 300});
  const [from, backTo] = ['house', purseOf(asker)] as const;
  // The held amount equals the order's price, and 1e9 ms is about eleven and a half days, so the
  // hold can't end while the tests run.
  hold(db, {name: `consultation ${orderId}`, from, backTo, amount: 600, until: Date.now() + 1e9});
  return orderId;
}

/**
 * Saves for whoever is logged in, so a login comes first. The castId joins question and age, which
 * keeps the three charts below apart although two share a question and two an age.
 */
async function cast(desc: string, age: number) {
  const casting = {
    age,
    sex: 1,
    qigua: 2,
    qiguaData: '1,0,3,0,1,0',
    inputTime: '2026-01-05 10:00',
    type1: 6,
    type2: 602,
  };
  return (await ask('lyPaipan', 'savePaipan', {...casting, desc, castId: desc + age})).pid;
}

logIn('林小满');
const [unasked, ageless, asked] = [
  await cast('', 41),
  await cast('该不该换工作？', 0),
  await cast('该不该换工作？', 41),
];

/**
 * A null chartId means that no chart has been handed over yet. The order's row itself has to
 * exist.
 */
const chartOf = (orderId: number) =>
  db.get<{chartId: number | null}>('SELECT chartId FROM consultation WHERE orderId = ?', orderId)!.chartId;

test('a chart goes to the master once its owner has agreed, and not before the master can know whom it is about', async () => {
  logIn('林小满');
  const orderId = order(1);
  for (const [paiPanId, lack, missing] of [
    [unasked, '补充占问', '请写下您想问的事'],
    [ageless, '补充年龄', '请填写年龄'],
  ] as const) {
    await openPage('oneToOneQiGuaResultPage', {orderId, paiPanId});
    await see(lack);
    await press('请 沈知微 解读这一卦');
    await see('大师需要知道');
    await press('继续');
    await see(missing);
    await press('取消');
  }

  await openPage('oneToOneQiGuaResultPage', {orderId, paiPanId: asked});
  await see('该不该换工作？');
  await press('请 沈知微 解读这一卦');
  await press('取消');
  expect(chartOf(orderId)).toBeNull();
  // The button takes no second press before the dialog has left.
  await pass(1000);
  await press('请 沈知微 解读这一卦');
  await press('交给 TA');
  await vi.waitFor(async () => {
    await pass(20);
    expect(chartOf(orderId)).toBe(asked);
  });
});

test('who has paid and left hears of it at the next login', async () => {
  // The order has to be there before the login, since the reminder is looked up at that moment,
  // and Home has to be on top, because remindOfOrder stays silent on other pages.
  order(2);
  pageOnTop('Home');
  await draw();
  logIn('林小满');
  await see('您请了 沈知微 一对一解读');
});

test('a master who takes no orders is told that somebody would like them to, once', async () => {
  logIn('林小满');
  await draw();
  const resting = memberId(db, '陆怀舟');
  await pointUser({id: resting, name: '陆怀舟'});
  await see('现在没有接单');
  await press('提醒 TA');
  await see('已提醒 TA');
  // The whole list is compared, so a second message would fail here too.
  expect(told).toEqual(['已提醒 TA，开启接单后您就能请 TA 解读']);
  const notices = 'SELECT count(*) AS count FROM masterNotice WHERE masterId = ?';
  expect(db.get<{count: number}>(notices, resting)!.count).toBe(1);
});
