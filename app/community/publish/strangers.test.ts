/*
 * Opens pages under the numbers of charts, orders and articles, as a stranger and as their owner,
 * and checks what each of them is told. The setup runs once: it starts the app on seeded data,
 * registers the pages, and lets the owner make an order and an article that the tests share. Each
 * test then logs in for itself, since the setup leaves the owner logged in.
 */
import {expect, test} from 'vitest';
import {memberId} from '../../../service/ground/account/index.ts';
import {startApp} from '../../testing/app.ts';
import {goOffline} from '../../testing/network.ts';
import {openPage, press, see, shown} from '../../testing/screen.tsx';
import {initCasting} from '../../charts/casting/index.ts';
import {initGuided} from '../../charts/casting/guided/index.ts';
import {initCharts} from '../../charts/paipan/index.ts';
import {ask} from '../../ground/network/ask.ts';
import {initRichEditor} from '../../ground/editor/index.ts';
import {init as initShellTexts} from '../../ground/shell/I18n.ts';
import type {PageData, PageName} from '../../ground/shell/pages.ts';
import {addBusSkinAll} from '../../ground/skins/index.ts';
import {initOrders} from '../../money/orders/index.ts';
import {initForum} from '../forum/index.ts';
import {initPublish} from './index.ts';

// Addresses name things by their numbers, and anybody may write another number there.

const {service, logIn, opened} = await startApp({seed: true});
const {db} = service;
addBusSkinAll();
await initShellTexts();
for (const init of [initCharts, initCasting, initGuided, initRichEditor, initOrders, initForum, initPublish]) init();

const owner = memberId(db, '林小满');
/**
 * The seed must hold a chart of the owner's for each condition, or reading the id fails before the
 * first test.
 */
const chartWhere = (condition: string) =>
  db.get<{id: number}>(`SELECT id FROM chart WHERE userId = ? AND ${condition}`, owner)!.id;
const [kept, published] = [chartWhere('paipantype = 1'), chartWhere('paipantype = 0')];

// The order and the article belong to whoever is logged in when they are made, so this comes
// first.
logIn('林小满');
const {orderId} = await ask('payManager', 'createOrder', {busType: 'RechargeBus', payType: 'AppAlipay', money: 10});
const article = {bbsGid: 108, forumId: 1084, subject: '旧题', content: '[b]旧稿[/b]'};
const {topicId} = await ask('easyTopicAction', 'addTopic', article);

// A kept chart is reported to strangers as not found, while a published one is admitted to exist
// but not to be theirs.
test.each<[PageName, object, says: string]>([
  ['savePaiPanSuccess', {paiPanId: kept}, '没有找到这个排盘'],
  ['savePaiPanSuccess', {paiPanId: published}, '这不是您的排盘'],
  ['releaseResultPage', {paiPanId: kept}, '没有找到这个排盘'],
  ['releaseResultPage', {paiPanId: published}, '这不是您的排盘'],
  ['releasePage', {paipanId: kept}, '没有找到这个排盘'],
  ['verifyOrderPage', {userOrderId: orderId}, '没有找到这个订单'],
  ['oneToOneQiGuaPage', {orderId}, '没有找到这个订单'],
  ['editedArticlePage', {topicId}, '只有作者才能修改'],
])('%s claims nothing of what isn’t its reader’s: %o', async (name, data, says) => {
  logIn();
  await openPage(name, ...([data] as PageData<typeof name>));
  await see(says);
  // Checked only after the refusal has appeared: on a page still empty this would pass without
  // proving anything.
  expect(shown()).not.toMatch(/已保存|已发布|等待确认付款|开始|保存修改/);
});

test('nobody is told that their question is published while it isn’t', async () => {
  logIn('林小满');
  // The chart is the reader's own here, so the answer concerns the missing reward and not the
  // ownership.
  await openPage('releaseResultPage', {paiPanId: kept});
  await see('没有进行中的悬赏');
});

test('an order of one’s own says that there is no network, and not that it is missing', async () => {
  logIn('林小满');
  await openPage('verifyOrderPage', {userOrderId: orderId});
  await see('等待确认付款');
  // The network goes only once the order is shown, so that the failure hits the second check and
  // not the first load.
  goOffline();
  await press('我已付款，重新核对');
  await see('请检查网络');
  expect(shown()).toContain('等待确认付款');
});

test('the address of an article’s last page leads its author to the editor first', async () => {
  logIn('林小满');
  await openPage('editedArticlePage', {topicId});
  // Polled, because the editor may open only after the page has; other fields in its data don't
  // matter.
  await expect.poll(() => opened.at(-1)).toMatchObject(['richEditorPage', {id: topicId}]);
});
