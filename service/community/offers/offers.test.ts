import {beforeEach, expect, test} from 'vitest';
import {coinsOf, purseOf, book} from '../../ground/ledger/index.ts';
import {createUser, deleteAccount, type MemberName} from '../../ground/account/index.ts';
import type {Chart} from '../../charts/paipan/index.ts';
import {askOneMaster, noteAnswer, placesOf, ReleaseMode, RUNNING_OFFERS, takePlace} from './index.ts';
import {HOUR} from '../../ground/limits.ts';
import {testService} from '../../testing/service.ts';

const {service, db, idOf, as, desk} = await testService({seed: true});
const {jobs} = service;

const ASKER = '林小满';
let chartId = 0;
const chart = () => db.get<Chart>('SELECT * FROM chart WHERE id = ?', chartId)!;
const isInHall = () => Boolean(db.get(`${RUNNING_OFFERS} AND chart.id = ?`, Date.now(), chartId));
const coins = (...names: MemberName[]) => names.map(name => coinsOf(db, idOf(name)));

/** As if its time had come. */
async function due(kind: string) {
  db.run('UPDATE job SET dueAt = 0 WHERE kind = ? AND name = ?', kind, String(chartId));
  await jobs.run();
}

async function pay(level: number, more = {}) {
  const order = {busType: 'ReleasePaipanBus', payType: 'AppYBPay', paipanId: chartId, level, orderPrice: 0.01, ...more};
  const {orderId, succText} = await as(ASKER, 'payManager/createOrder', order);
  return orderId ? as(ASKER, 'payManager/queryOrder', {orderId, payState: 1000}) : succText;
}

beforeEach(async () => {
  const casting = {qigua: 2, qiguaData: '1,0,3,0,1,0', inputTime: '2026-01-05 10:00', type1: 6, type2: 602};
  const castId = String(Math.random());
  const {pid, ...rest} = await as(ASKER, 'lyPaipan/savePaipan', {...casting, desc: '能过线吗？', castId});
  expect(rest.succText ?? '').toBe('');
  chartId = pid;
  book(db, {key: castId, from: 'house', to: purseOf(idOf('林小满')), amount: 5000, kind: {}});
});

test('who pays for a question from two phones has their coupon back with the money that was one too many', async () => {
  const {userCoupons} = await as(ASKER, 'userCoupon/listUserCoupon', {couponType: 1});
  const {id: userCouponId} = userCoupons.find(({coupon}: {coupon: {name: string}}) => coupon.name === '悬赏八折');
  const order = {busType: 'ReleasePaipanBus', payType: 'AppYBPay', paipanId: chartId, level: 2};
  const [before] = coins(ASKER);
  const {orderId} = await as(ASKER, 'payManager/createOrder', {...order, userCouponId});
  // Until then nobody else can use it.
  expect(await as(ASKER, 'payManager/createOrder', {...order, userCouponId})).toMatchObject({isSucc: -1});
  await pay(2);
  expect(await as(ASKER, 'payManager/queryOrder', {orderId, payState: 1000})).toMatchObject({
    rewardData: {data: {isTwice: true}},
  });
  expect(coins(ASKER)).toEqual([before - 500]);
  expect(db.get('SELECT useStatus FROM userCoupon WHERE id = ?', userCouponId)).toEqual({useStatus: 0});
  // Nor does it earn what is given for published questions.
  expect(await as(ASKER, 'activity/getActivityInfo', {condition: orderId})).toMatchObject({isSucc: -1});
});

test('a reward is paid at the price of the service, shared out among those who answered, and the rest comes back', async () => {
  const [before] = coins('林小满');
  expect(await pay(2)).toMatchObject({payState: 1000});
  expect(coins('林小满')).toEqual([before - 500]);
  expect(chart()).toMatchObject({paipantype: 0, offerAmount: 50, releaseMode: ReleaseMode.UNDECIDED});
  expect(isInHall()).toBe(false);
  await due('offerOpens');
  expect(isInHall()).toBe(true);

  const taken = (['沈知微', '沈知微', '周慎之', '顾南乔'] as const).map(name => takePlace(db, chartId, idOf(name)));
  expect(taken).toEqual([true, false, true, false]);
  const masters = coins('沈知微', '周慎之');
  const short = await as('沈知微', 'publicReply/saveLunGua', {paiPanId: chartId, content: '能。'});
  expect(short.succText).toContain('至少要写 100 字');
  await as('沈知微', 'publicReply/saveLunGua', {paiPanId: chartId, content: '父母爻临月建，文书得力。'.repeat(10)});
  await due('offerEnds');
  await due('offerEnds');
  expect(coins('沈知微', '周慎之', '林小满')).toEqual([masters[0] + 250, masters[1], before - 250]);
  const told = 'SELECT subject FROM message WHERE paipanId = ? AND toUserId = ? AND subject LIKE ?';
  expect(db.all(told, chartId, idOf(ASKER), '悬赏已结束%')).toEqual([
    {subject: '悬赏已结束，没有回答的名额退回 25 易币'},
  ]);
});

test('a master whose answer was removed by mistake has their reward again, however often that happens', async () => {
  await pay(2);
  await due('offerOpens');
  await as('沈知微', 'paiPanGrab/grab', {paiPanId: chartId});
  await as('沈知微', 'publicReply/saveLunGua', {paiPanId: chartId, content: '父母爻临月建，文书得力。'.repeat(10)});
  await due('offerEnds');
  const [earned, paid] = coins('沈知微', ASKER);
  const {id: replyId} = db.get<{id: number}>('SELECT id FROM answer WHERE chartId = ?', chartId)!;
  const report = {paipanId: chartId, replyId, replyType: 4, accusationType: '恐吓'};
  await as('何以宁', 'accusationDovaroZevAction/putReport', report);
  const [number] = /accusations-\d+/.exec(desk('accusations'))!;
  for (let time = 0; time < 2; time++) {
    desk(`${number} uphold`);
    expect(coins('沈知微', ASKER)).toEqual([earned - 250, paid + 250]);
    // The asker pays for nobody's mistake.
    desk(`${number} reopen`);
    expect(coins('沈知微', ASKER)).toEqual([earned, paid + 250]);
  }
});

test('nobody pays twice for one question: a second payment comes back', async () => {
  const [before] = coins('林小满');
  const order = {busType: 'ReleasePaipanBus', payType: 'AppYBPay', paipanId: chartId, level: 1};
  const orders = await Promise.all([1, 2].map(() => as(ASKER, 'payManager/createOrder', order)));
  for (const {orderId} of orders) await as(ASKER, 'payManager/queryOrder', {orderId, payState: 1000});
  expect(coins('林小满')).toEqual([before - 200]);
  expect(await pay(1)).toBe('这个占问已经发布了');
});

test('masters who want to hear of new questions are told of one that they can answer, once it is open to them', async () => {
  // Both masters have level 2, which is too low for the dearest questions.
  for (const master of ['沈知微', '温如许'] as const)
    await as(master, 'applyForEnterAppAction/setReceiveSwitch', {receiveSwitch: 1});
  const told = () =>
    db
      .all<{toUserId: number}>('SELECT toUserId FROM message WHERE paipanId = ? AND subject LIKE ?', chartId, '新悬赏%')
      .map(({toUserId}) => toUserId);
  await pay(4);
  expect(told()).toEqual([]);
  await due('offerOpens');
  expect(told()).toEqual([idOf('沈知微')]);
});

test('a dear question is read by its asker, by examined masters, and by whom its asker lets', async () => {
  await pay(4);
  const read = async (who: MemberName, more = {}) =>
    (await as(who, 'publicPaiPan/toPan', {pid: chartId, ...more})).paipan?.id === chartId;
  expect([await read(ASKER), await read('沈知微'), await read('赵一鸣')]).toEqual([true, true, false]);
  const {shareKey} = await as(ASKER, 'publicPaiPan/getShareKey', {paiPanId: chartId});
  expect([await read('赵一鸣', {shareKey}), await read('赵一鸣'), await read('何以宁')]).toEqual([true, true, false]);
});

test('a running reward is raised for the difference', async () => {
  await pay(1);
  const [before] = coins('林小满');
  await pay(3);
  expect([...coins('林小满'), chart().offerAmount]).toEqual([before - 800, 100]);
  const canAppoint = async () =>
    (await as(ASKER, 'dovAroZevoint/getPanAptData', {paiPanId: chartId})).reChangeModeData.canAppoint;
  expect(await canAppoint()).toBe(true);
  takePlace(db, chartId, idOf('温如许'));
  expect(await canAppoint()).toBe(false);
  await due('offerEnds');
  expect(coins('林小满')).toEqual([before + 200]);
});

test('who appoints masters is the asker alone, and only as many as they have paid for', async () => {
  await pay(2);
  const appoint = (who: MemberName, ...ids: number[]) =>
    as(who, 'dovAroZevoint/appointUsers', {
      paiPanId: chartId,
      appointUserIds: ids[0],
      ...(ids[1] && {cancelAppointUserIds: ids[1]}),
    });
  const [first, second, third] = [idOf('沈知微'), idOf('周慎之'), idOf('顾南乔')];
  expect((await as('赵一鸣', 'dovAroZevoint/updatePaiPanMode', {paiPanId: chartId, mode: 2})).isSucc).toBe(-1);
  expect((await as(ASKER, 'dovAroZevoint/updatePaiPanMode', {paiPanId: chartId, mode: 2})).isSucc).toBe(1);
  expect((await appoint('沈知微', first)).isSucc).toBe(-1);
  expect((await appoint(ASKER, idOf('赵一鸣'))).isSucc).toBe(-1);
  expect((await appoint(ASKER, first)).isSucc).toBe(1);
  expect((await appoint(ASKER, second)).isSucc).toBe(1);
  expect((await appoint(ASKER, third)).succText).toBe('最多指定 2 位大师');
  expect((await appoint(ASKER, third, second)).isSucc).toBe(1);
  // A page that was left open on another phone takes nothing from their twelve hours.
  await as(ASKER, 'dovAroZevoint/updatePaiPanMode', {paiPanId: chartId, mode: 2});
  const opens = db.get<{dueAt: number}>(
    "SELECT dueAt FROM job WHERE kind = 'offerOpens' AND name = ?",
    String(chartId),
  )!;
  expect(opens.dueAt).toBeGreaterThan(Date.now() + 11 * HOUR);
  const news = 'SELECT count(*) AS n FROM message WHERE paipanId = ? AND toUserId = ? AND text LIKE ?';
  expect(db.get(news, chartId, second, '已改请别的大师%')).toEqual({n: 1});
  const refused = await as('周慎之', 'publicReply/saveLunGua', {paiPanId: chartId, content: '能。'.repeat(100)});
  expect(refused.succText).toBe('只有指定的大师可以回答');

  noteAnswer(db, chartId, first);
  await due('offerOpens');
  expect(chart().releaseMode).toBe(ReleaseMode.GRAB);
  expect(placesOf(db, chartId).map(({masterId}) => masterId)).toEqual([first]);
  const late = 'SELECT toUserId FROM message WHERE paipanId = ? AND subject LIKE ?';
  expect(db.all(late, chartId, '您没有按时回答%')).toEqual([{toUserId: third}]);
});

test('one answer that came true puts nobody above masters who have given hundreds', async () => {
  const standing = {masterLevel: 1, isNewEnterState: 1, accuracyRate: 100};
  const userId = createUser(db, {nickName: '初来'}, standing);
  db.insert('appointSwitch', {userId, isOpen: 1});
  db.insert('figures', {
    userId,
    paiPanTypeId: 0,
    type1: 4,
    charts: 1,
    answers: 1,
    words: 50,
    judged: 1,
    accurate: 1,
    thanks: 0,
  });
  const {userAptList, attentionUserAptList} = await as('赵一鸣', 'dovAroZevoint/getUserAptDataList');
  const names = [...attentionUserAptList, ...userAptList].map(({name}: {name: string}) => name);
  expect(names.indexOf('初来')).toBeGreaterThan(names.indexOf('程砚秋'));
});

test('masters whom the asker follows or has appointed are there to choose, however many better ones there are', async () => {
  const standing = {masterLevel: 1, isNewEnterState: 1};
  const [followed, appointed] = ['故人', '旧识'].map(nickName =>
    createUser(db, {nickName}, {...standing, accuracyRate: 1}),
  );
  for (let n = 0; n < 210; n++) createUser(db, {nickName: `高手${n}`}, {...standing, accuracyRate: 99});
  db.insert('attention', {userId: idOf(ASKER), followedId: followed, at: 1});
  await pay(2);
  takePlace(db, chartId, appointed, true);
  const {userAptList, attentionUserAptList} = await as(ASKER, 'dovAroZevoint/getUserAptDataList', {paiPanId: chartId});
  const idsOf = (list: {userId: number}[]) => list.map(({userId}) => userId);
  expect([idsOf(attentionUserAptList), idsOf(userAptList)]).toEqual([
    expect.arrayContaining([followed]),
    expect.arrayContaining([appointed]),
  ]);
});

test('a master who gives an appointment back is out of the choice, and one who takes orders again tells who waited', async () => {
  await pay(2);
  await as(ASKER, 'dovAroZevoint/updatePaiPanMode', {paiPanId: chartId, mode: 2});
  const appoint = (master: MemberName) =>
    as(ASKER, 'dovAroZevoint/appointUsers', {paiPanId: chartId, appointUserIds: idOf(master)});
  await appoint('顾南乔');
  await as('顾南乔', 'dovAroZevoint/declinePlace', {paiPanId: chartId});
  expect((await appoint('顾南乔')).succText).toContain('婉拒');
  expect((await as(ASKER, 'dovAroZevoint/getPanAptData', {paiPanId: chartId})).declinedIds).toEqual([idOf('顾南乔')]);

  const resting = '陆怀舟';
  for (const paiPanId of [chartId, 0])
    await as(ASKER, 'dovAroZevoint/noticeUser', {paiPanId, noticeUserId: idOf(resting)});
  await as(resting, 'dovAroZevoint/readRules');
  for (const status of [1, 0, 1]) await as(resting, 'dovAroZevoint/changeStatus', {status});
  const heard = db.all<{paipanId: number}>(
    'SELECT paipanId FROM message WHERE fromUserId = ? AND toUserId = ?',
    idOf(resting),
    idOf(ASKER),
  );
  expect(heard.map(({paipanId}) => paipanId).toSorted()).toEqual([0, chartId]);
  expect((await appoint(resting)).isSucc).toBe(1);
  const [order] = (await as(resting, 'dovAroZevoint/getMyOrders')).data;
  expect(order.offerStopTime - order.answerBy).toBeGreaterThan(59 * HOUR);
});

test('while the reward runs only the asker reads how things turned out, and nobody else can tell it', async () => {
  await pay(1);
  const said = {paiPanId: chartId, content: '过线了，多了十二分', isVerification: 3};
  expect((await as('赵一鸣', 'publicPaiPan/saveFeedback', said)).isSucc).toBe(-1);
  const future = await as(ASKER, 'publicPaiPan/saveFeedback', {...said, time: '2999-1-1'});
  expect(future.succText).toBe('应验时间不能晚于现在');
  takePlace(db, chartId, idOf('沈知微'));
  await as('沈知微', 'publicReply/saveLunGua', {paiPanId: chartId, content: '父母爻临月建，文书得力。'.repeat(10)});
  await as(ASKER, 'publicPaiPan/saveFeedback', said);
  await as(ASKER, 'publicPaiPan/saveFeedback', said);
  const told = JSON.stringify(db.all('SELECT * FROM message WHERE paipanId = ?', chartId));
  expect([told.includes('反馈：'), told.includes(said.content)]).toEqual([true, false]);
  const read = (who: MemberName) => as(who, 'publicPaiPan/getUnifyFb', {paiPanId: chartId});
  expect((await read(ASKER)).unifyFb).toHaveLength(1);
  expect(await read('沈知微')).toMatchObject({unifyFb: [], isHidden: true});
  db.update('chart', chartId, {offerStopTime: Date.now() - 1});
  expect((await read('沈知微')).unifyFb[0].content).toBe(said.content);
});

test('a coupon is no way to coins: an unanswered question gives back what was paid, and the coupon', async () => {
  const sql =
    "SELECT userCoupon.id FROM userCoupon JOIN coupon ON coupon.id = couponId WHERE userId = ? AND name = '悬赏八折'";
  const [before] = coins('林小满');
  const {id: userCouponId} = db.get<{id: number}>(sql, idOf('林小满'))!;
  await pay(2, {userCouponId});
  expect(coins('林小满')).toEqual([before - 400]);
  // It ends meanwhile.
  db.run('UPDATE userCoupon SET expirationTime = 1 WHERE id = ?', userCouponId);
  await due('offerEnds');
  expect(coins('林小满')).toEqual([before]);
  const {userCoupons} = await as(ASKER, 'userCoupon/listUserCouponByPaiPanType1Id');
  expect(userCoupons).toContainEqual(expect.objectContaining({id: userCouponId}));
});

test('an asker is asked how things turned out when all is over, unless they are in need, and again when they have said', async () => {
  const asks = async (who: MemberName = ASKER) =>
    (await as(who, 'publicPaiPan/getUnifyFb', {paiPanId: chartId})).asksNow as boolean;
  await pay(1);
  await as('沈知微', 'publicReply/saveLunGua', {paiPanId: chartId, content: '父母爻临月建，文书得力。'.repeat(10)});
  expect(await asks()).toBe(false);
  db.update('chart', chartId, {offerStopTime: Date.now() - 1});
  expect([await asks(), await asks('沈知微')]).toEqual([true, false]);
  const {desc} = chart();
  db.update('chart', chartId, {desc: '活着没意思，不想活了'});
  expect(await asks()).toBe(false);
  db.update('chart', chartId, {desc});
  const later = {paipanId: chartId, day: 7};
  expect((await as('沈知微', 'publicPaiPan/saveNextFeedbackTime', later)).isSucc).toBe(-1);
  await as(ASKER, 'publicPaiPan/saveNextFeedbackTime', later);
  expect(await asks()).toBe(false);
  await due('feedbackDue');
  const reminder = 'SELECT toUserId FROM message WHERE paipanId = ? AND subject LIKE ?';
  expect(db.all(reminder, chartId, '事情后来怎样了%')).toEqual([{toUserId: idOf(ASKER)}]);

  // They have judged the answer since.
  await as(ASKER, 'publicPaiPan/saveNextFeedbackTime', later);
  const {id: feedbackId} = db.get<{id: number}>('SELECT id FROM answer WHERE chartId = ?', chartId)!;
  await as(ASKER, 'publicReply/feedback', {paiPanId: chartId, feedbackId, evaluation: 1, content: '过了'});
  await due('feedbackDue');
  expect(db.all(reminder, chartId, '事情后来怎样了%')).toHaveLength(1);
});

test('askers hear how soon answers come, unless most questions had none', async () => {
  const wait = async () => (await as(ASKER, 'releasePaiPan/getReleaseData', {paipanId: chartId})).usualWait;
  db.run('UPDATE answer SET at = (SELECT offerStartTime FROM chart WHERE id = chartId) + 25 * 60000');
  expect(await wait()).toBe(25);
  db.run('UPDATE answer SET chartId = 1000');
  expect(await wait()).toBeUndefined();
});

test('an asker can leave once all have answered, and the masters still get their reward', async () => {
  const asker = createUser(db, {});
  db.update('chart', chartId, {userId: asker});
  const masterId = idOf('沈知微');
  askOneMaster(db, chart(), {masterId, price: 600, leastWords: 1, from: 'house'});
  expect(() => deleteAccount(service, asker)).toThrow('您还有悬赏没有结束');
  await as('沈知微', 'publicReply/saveLunGua', {paiPanId: chartId, content: '能过。'});
  const [before] = coins('沈知微');
  deleteAccount(service, asker);
  await due('offerEnds');
  expect(coins('沈知微')).toEqual([before + 600]);
});

test('the operator who deletes a master’s account hears of the reward that is still to come', async () => {
  const master = createUser(db, {nickName: '答完就走'}, {masterLevel: 6, isNewEnterState: 1});
  askOneMaster(db, chart(), {masterId: master, price: 600, leastWords: 1, from: 'house'});
  await as(master, 'publicReply/saveLunGua', {paiPanId: chartId, content: '能过。'});
  expect(desk.asks(`people-${master} delete 本人要求`)).toContain('待到账的 60 易币到账后');
});
