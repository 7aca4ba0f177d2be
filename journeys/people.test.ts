/*
 * Lets members of the seeded community deal with each other: a reader follows a master, a
 * recommendation passes its examination, a newcomer earns the right to answer. Where two people
 * take part, each has a phone, and what one does has to show on the other's. The database supplies
 * fitting charts and the right answers of the exam, and tells what was paid. One service serves
 * all journeys, so later ones meet what earlier ones have left.
 */
import {expect, test} from 'vitest';
import {operator} from '../service/testing/operator.ts';
import {type Phone, startApp} from './phone.ts';

const app = await startApp();
const {db} = app.service;

test('who reads a good answer finds its master, follows them, and is found by them', async () => {
  // Looks up the master's earliest answer to a chart of this type, so that the journey doesn't
  // hang on a fixed id.
  const {chartId, desc} = db.get<{chartId: number; desc: string}>(
    `SELECT chartId, desc FROM answer JOIN user ON user.id = answer.userId JOIN chart ON chart.id = chartId
     WHERE nickName = '沈知微' AND paipantype = 0 ORDER BY answer.id LIMIT 1`,
  )!;
  const reader = await app.phoneOf('方大有');
  await reader.follow(`/?type=1&id=${chartId}`);
  await reader.getByText(desc, {exact: true}).waitFor();
  await reader.getByRole('link', {name: '沈知微'}).first().click();
  await reader.getByText('首席咨询师', {exact: true}).waitFor();
  await reader.getByText('各类准确率').waitFor();
  await reader.tap('关注');
  await reader.getByText('关注成功').waitFor();
  await reader.tap('知道了');
  await reader.getByText('已关注', {exact: true}).waitFor();

  const master = await app.phoneOf('沈知微');
  await master.open();
  await master.getByRole('tab', {name: '我的'}).click();
  await master.getByRole('button', {name: '粉丝'}).click();
  await master.getByText('方大有').waitFor();
  await master.getByText('回关', {exact: true}).first().click();
  await master.getByText('互相关注', {exact: true}).first().waitFor();
});

test('what a master recommends reaches readers once it has been examined, and the master learns that they came', async () => {
  const {id: userId} = db.get<{id: number}>("SELECT id FROM user WHERE nickName = '沈知微'")!;
  const master = await app.phoneOf('沈知微');
  await master.go('goodsListPage', {userId});
  await master.tap('推荐一件商品');
  await master.getByText('请选择').click();
  await master.getByText('六寸小罗盘').click();
  await master.getByLabel('标题（5 至 15 字）').fill('看方位先看它');
  await master.getByLabel('推荐理由（至少 20 字）').fill('家里看方位用得最多的就是这一只，指针稳，刻度清楚。');
  await master.tap('提交审核');
  await master.getByText('审核中').waitFor();

  const reader = await app.phoneOf('林小满');
  await reader.go('UserDataPage', {userId});
  // Waits for a recommendation that is already public. Only then does a count of 0 mean that the
  // new one is held back, and not that the list is still loading.
  await reader.getByText('起卦前先点一支').waitFor();
  expect(await reader.getByText('看方位先看它').count()).toBe(0);
  const {id} = db.get<{id: number}>('SELECT id FROM recommendation WHERE examineStatus = 1')!;
  // The operator's commands name a row by a number of the desk's own, so `numberOf` translates the
  // id first.
  const desk = operator(app.service);
  desk(`${desk.numberOf('recommendations', id)} pass`);
  await reader.restart();
  await reader.getByText('看方位先看它').click();
  await reader.getByText('加入购物车').waitFor();

  // The reader has opened the item once, and the master's page has to be loaded again to show
  // that.
  await master.restart();
  await master.getByText('1 次点开').waitFor();
});

test('the daily sign-in pays once, however often it is pressed', async () => {
  const phone = await app.phoneOf('赵一鸣');
  await phone.open();
  await phone.getByRole('tab', {name: '我的'}).click();
  await phone.tap('每日签到');
  // Two presses in quick succession: the second may go out before the first is answered.
  await phone.getByRole('button', {name: '签到', exact: true}).dblclick();
  await phone.getByText('今天已签到').waitFor();
  await phone.restart();
  await phone.getByText('明天签到得 0.1 易币').waitFor();
  // The list covers the sign-ins of all members, so a second payment would add a row. The amount 1
  // is the 0.1 易币 that the page speaks of.
  expect(db.all("SELECT amount FROM transfer WHERE key LIKE 'sign in%'")).toEqual([{amount: 1}]);
});

/** Gives the right answer to every question of the paper that is open, and hands it in. */
async function sit(phone: Phone) {
  await phone.getByText('下一题', {exact: true}).waitFor();
  // The query names neither user nor order, so just one sheet may be in this state. For the second
  // paper that means the first must have left it, which is why the journey waits for the pass in
  // between.
  const {questions} = db.get<{questions: string}>('SELECT questions FROM examSheet WHERE state = 3')!;
  const asked: {content: string; options: string[]; right: number[]}[] = JSON.parse(questions);
  for (const [place, {content, options, right}] of asked.entries()) {
    // The next question has to be on the page before its options are pressed, or a press could
    // still go to the one before.
    await phone.getByRole('heading', {name: content, exact: true}).waitFor();
    // `right` counts from 1 and the array from 0: a 2 presses `options[1]`. A question with
    // several right answers gets a press for each.
    for (const option of right)
      await phone
        .getByLabel(content)
        .getByText(options[option - 1], {exact: true})
        .click();
    // With ten questions, places 0 to 8 go on to the next one, and place 9 hands the paper in.
    await phone.tap(place < asked.length - 1 ? '下一题' : '交卷');
  }
}

test('a newcomer who may not answer a question passes both papers, and answers it', async () => {
  // The chart must still offer its reward and have no answer yet, so that a seat is left for the
  // newcomer.
  const {id} = db.get<{id: number}>(
    'SELECT id FROM chart WHERE offerStopTime > ? AND id NOT IN (SELECT chartId FROM answer)',
    Date.now(),
  )!;
  const newcomer = await app.phoneOf('何以宁');
  await newcomer.follow(`/?type=1&id=${id}`);
  await newcomer.tap('我来回答');
  await newcomer.getByRole('checkbox', {name: '我已阅读考核须知'}).click();
  await newcomer.tap('开始专业考核');
  await sit(newcomer);
  await newcomer.getByText('专业考核已通过').waitFor();
  await newcomer.tap('开始礼仪考核');
  await sit(newcomer);
  await newcomer.tap('同意规则并入驻');
  // Both papers are passed, but this press still leads to a switch that has to be turned on first.
  // The same press is repeated below, and only then does the field for the answer open.
  await newcomer.tap('抢席作答');
  await newcomer.tap('去开启接单');
  await newcomer.getByRole('switch').click();
  await newcomer.tap('同意并开启');
  // The switch must show as on before the way back, so that the second try doesn't overtake the
  // change.
  await newcomer.getByRole('switch', {checked: true}).waitFor();
  await newcomer.tap('返回');
  await newcomer.tap('抢席作答');
  await newcomer.getByLabel('写断语').last().waitFor();
});
