/*
 * Plays out what happens around a question once it can be read: answering, judging, commenting,
 * thanking, selling the reasoning and reporting the outcome. Each person has a phone of their own,
 * and all phones share one service, so what one does has to turn up on another's page or in the
 * database. Tests often restart a phone to tell what the service keeps from what the page merely
 * shows. They run on the same data one after another, so what one test changes is still there for
 * the next.
 */
import sharp from 'sharp';
import {expect, test} from 'vitest';
import {coinsOf} from '../service/ground/ledger/index.ts';
import type {MemberName} from '../service/ground/account/index.ts';
import {type Phone, startApp} from './phone.ts';

const app = await startApp();
/** A question that nobody has answered yet. */
const {chartId, userId} = app.service.db.get<{chartId: number; userId: number}>(
  `SELECT id AS chartId, userId FROM chart WHERE offerStopTime > ? AND id NOT IN (SELECT chartId FROM answer)`,
  Date.now(),
)!;
// The answer written below is short; with a minimum of one word its length can't be what stops it.
app.service.db.run('UPDATE offer SET leastWords = 1 WHERE chartId = ?', chartId);
const link = `/?type=1&id=${chartId}`;

/** Readers see the beginning of each answer; a press opens it with all that was said and given below. */
async function unfold(phone: Phone) {
  // The first button has to be there before any are counted, or a page that is still loading would
  // seem to have nothing folded. The loop counts anew after each press, so it also opens what
  // comes to light by unfolding, and ends when no such button is left.
  const folded = phone.getByText(/^(展开全文|看后续|看推理过程)$/);
  await folded.first().waitFor();
  while (await folded.count()) await folded.first().click();
}

test('an answer reaches the asker while they look at their question, and their judgement the master', async () => {
  const asker = await app.phoneOf(userId);
  const master = await app.phoneOf('沈知微');
  const reader = await app.phoneOf('方大有');
  await reader.follow(link);
  await reader.getByText('还没有回答').waitFor();
  await asker.follow(link);
  await asker.getByText('有了回答会马上告诉您').waitFor({state: 'attached'});
  await master.follow(link);
  await master.tap('抢席作答');
  const text = '会有消息。官鬼动而化出，周三出空之前先别催。';
  await master.getByLabel('写断语').last().fill(text);
  await master.drafted(text);

  // There is no network for a moment: the text stays, also when its writer doesn't wait and the page is left.
  await master.context().setOffline(true);
  await master.tap('发布');
  await master.getByText('没有网络，连上后继续').waitFor();
  await master.tap('不等了');
  await master.context().setOffline(false);
  await master.restart();
  await master.tap('写下您的断语');
  await master.getByText(text).waitFor();
  // What is still being asked would be answered by the phone, and a strip that says so would move the button under the press.
  await master.waitForLoadState('networkidle');
  // Who waits needn't press again.
  await master.context().setOffline(true);
  await master.tap('发布');
  await master.getByText('没有网络，连上后继续').waitFor();
  await master.context().setOffline(false);
  await master.getByText('我的回答').waitFor();

  for (const phone of [asker, reader]) await phone.getByText(text).waitFor({state: 'attached'});
  // Nobody knows yet whether it is right: judging it is a word beside it, and the large button asks on.
  await asker.getByRole('button', {name: '追问'}).waitFor();
  await asker.getByText('评价', {exact: true}).first().click();
  await asker.tap('准');
  await asker.getByPlaceholder('哪里说中了').fill('当天下午就接到电话');
  await asker.tap('提交');
  await asker.getByLabel('求测人评价：准').waitFor();
  await master.getByText('当天下午就接到电话').waitFor({state: 'attached'});
  // The text was sent once and given up, then sent again and left to wait for the network. Both
  // attempts together may leave only one answer.
  const answers = app.service.db.all('SELECT id FROM answer WHERE chartId = ?', chartId);
  expect(answers).toHaveLength(1);

  // Nobody is told afterwards of what they have read as it came.
  const unread = 'SELECT count(*) AS n FROM message WHERE paipanId = ? AND toUserId = ? AND NOT isRead';
  // The message counts as unread as long as the asker stays on the page, though the answer is
  // already in front of them. Going back marks it as read, and the poll gives that request time to
  // arrive.
  expect(app.service.db.get(unread, chartId, userId)).toEqual({n: 1});
  await asker.tap('返回');
  await expect.poll(() => app.service.db.get(unread, chartId, userId)).toEqual({n: 0});
});

test('while a reward is open a visitor reads answers and comments, and gets no word of what asker and master say to each other', async () => {
  const {db} = app.service;
  // Needs a chart whose reward is still open and which has a judged remark on an answer: only then
  // is there something to hide from a visitor.
  const chart = db.get<{id: number; userId: number; answerId: number}>(
    `SELECT chart.id, chart.userId, answerId FROM remark JOIN chart ON chart.id = chartId
     WHERE offerStopTime > ? AND evaluation > 0 AND answerId IS NOT NULL`,
    Date.now(),
  )!;
  const answer = db.get<{content: string}>('SELECT content FROM answer WHERE id = ?', chart.answerId)!;
  db.update('answer', chart.answerId, {decrypt: '封在里面的话'});
  // Collects all remarks on the chart and all replies to them. `?1` stands in both halves of the
  // union, so the id is passed once.
  const talk = db.all<{content: string}>(
    `SELECT content FROM remark WHERE chartId = ?1 UNION ALL
     SELECT subRemark.content FROM subRemark JOIN remark ON remark.id = remarkId WHERE chartId = ?1`,
    chart.id,
  );
  const secrets = ['封在里面的话', ...talk.map(({content}) => content)];
  // Guards against an empty check: besides the sealed words there have to be at least two remarks
  // that could leak.
  expect(secrets.length).toBeGreaterThan(2);

  const visitor = await app.phoneOf('方大有');
  // Listening starts before the first page is opened, so that everything the visitor's phone
  // receives is kept, whether shown or not. A response whose body can't be read counts as empty
  // instead of failing the test.
  const received: (string | Buffer | Promise<string>)[] = [];
  visitor.on('response', response => received.push(response.text().catch(() => '')));
  visitor.on('websocket', socket => socket.on('framereceived', ({payload}) => received.push(payload)));
  const link = `/?type=1&id=${chart.id}`;
  await visitor.follow(link);
  await unfold(visitor);
  await visitor.getByText(answer.content).waitFor();
  await visitor.getByText(`${talk.length} 条评价与追问，悬赏结束后可见`).waitFor();
  expect(await visitor.getByLabel(/^求测人评价/).count()).toBe(0);

  // Words that are said meanwhile reach the master, and nobody else.
  const asker = await app.phoneOf(chart.userId);
  await asker.follow(link);
  await unfold(asker);
  await asker.getByText('追问', {exact: true}).first().click();
  await asker.getByLabel('追问', {exact: true}).last().fill('那我该先开口吗？');
  await asker.tap('发送');
  await asker.getByText('那我该先开口吗？').waitFor();
  await visitor.getByText('评论', {exact: true}).first().click();
  await visitor.getByLabel('评论', {exact: true}).last().fill('学习了，等个结果');
  await visitor.tap('发送');
  await visitor.getByText('学习了，等个结果').waitFor();
  await visitor.restart();
  await unfold(visitor);
  // Only the asker's new words raise the number. The visitor's own comment is open to everybody
  // and isn't counted among what is hidden.
  await visitor.getByText(`${talk.length + 1} 条评价与追问，悬赏结束后可见`).waitFor({state: 'attached'});
  const all = (await Promise.all(received)).join();
  // Filtering leaves the words that leaked, so a failure names them instead of only saying that
  // there were some.
  expect([...secrets, '那我该先开口吗？'].filter(text => all.includes(text))).toEqual([]);
  // Shows that the recording works: a text that the visitor may see has to be in it, or the empty
  // list above would prove nothing.
  expect(all).toContain('学习了，等个结果');

  // An end that lies a millisecond back closes the reward, and the same visitor may now read what
  // was held back.
  db.update('chart', chart.id, {offerStopTime: Date.now() - 1});
  await visitor.restart();
  await unfold(visitor);
  await visitor.getByText('那我该先开口吗？').waitFor({state: 'attached'});
});

test('a visitor reads 25 answers to their end, looks at one writer, and gets back to the top', async () => {
  const {db} = app.service;
  // Sorted by the number of answers, so the first row is the chart with the most of them.
  const busiest = 'SELECT chartId AS id FROM answer GROUP BY chartId ORDER BY count(*) DESC';
  const {id} = db.get<{id: number}>(busiest)!;
  const phone = await app.phoneOf('赵一鸣');
  await phone.follow(`/?type=1&id=${id}`);
  await phone.getByRole('heading', {name: '25 个回答'}).waitFor({state: 'attached'});
  // Its chart is folded, and all the same what the picture shows.
  const kept = phone.waitForEvent('download');
  await phone.getByLabel('更多').first().click();
  await phone.tap('存为图片');
  await kept;
  await phone.mouse.move(200, 400);
  const end = phone.getByText('到底了');
  // The number of turns of the wheel depends on how long the page becomes, so it scrolls until the
  // closing line is in sight, with a short pause for the page to catch up.
  while (!(await end.isVisible())) {
    await phone.mouse.wheel(0, 1500);
    await phone.waitForTimeout(50);
  }
  await phone.getByLabel('更多').last().click();
  await phone.getByText(/^只看 /).click();
  await phone.tap('看全部回答');
  await phone.getByRole('heading', {name: '25 个回答'}).waitFor();
  const top = phone.getByText('点这里回到顶部');
  while (!(await top.isVisible())) {
    await phone.mouse.wheel(0, 1500);
    await phone.waitForTimeout(50);
  }
  await top.click();
  await phone.getByRole('heading', {name: '占问'}).waitFor();
});

test('thanks say what goes before they do, and stand below the right answer, also after a reload', async () => {
  const {db} = app.service;
  const {id, chartId, userId} = db.get<{id: number; chartId: number; userId: number}>(
    "SELECT answer.* FROM answer JOIN chart ON chart.id = chartId WHERE chart.desc LIKE '她答应周末见面%'",
  )!;
  const asker = await app.phoneOf('赵一鸣');
  await asker.follow(`/?type=1&id=${chartId}`);
  await asker.getByText('打赏', {exact: true}).first().click();
  // Nothing is chosen for somebody who has never given anything.
  await asker.getByRole('button', {name: '选一份心意'}).waitFor();
  await asker.getByRole('radio', {name: /古钱/}).click();
  await asker.getByRole('button', {name: '送出古钱 · 16 易币'}).click();
  await asker.getByText('赵一鸣 送出 古钱 × 1').waitFor();
  await asker.getByText('打赏', {exact: true}).first().click();
  await asker.getByRole('radio', {name: '5 易币', exact: true}).click();
  await asker.getByRole('button', {name: '送出 5 易币'}).click();
  await asker.getByText('赵一鸣 打赏了这个回答').waitFor();
  await asker.restart();
  await unfold(asker);
  await asker.getByText('赵一鸣 送出 古钱 × 1').waitFor({state: 'attached'});
  // Two thanks were given, but only the gift has a `giftNum` above 0, so the 5 coins don't appear
  // here. The gift of 16 coins is kept as 160, in tenths of a coin, and its target names the very
  // answer it was given for.
  expect(db.all('SELECT target, toId, money FROM reward WHERE giftNum > 0')).toEqual([
    {target: `answer ${id}`, toId: userId, money: 160},
  ]);

  const master = await app.phoneOf(userId);
  await master.open();
  await master.tap('消息');
  await master.tap('收到打赏');
  await master.getByText('赵一鸣送了您古钱 ×1').waitFor();
});

test('thanks for which there are too few coins wait until some have been bought, and reach the master', async () => {
  const {db} = app.service;
  const answer = db.get<{id: number; chartId: number; userId: number}>(
    `SELECT answer.id, chartId, answer.userId FROM answer JOIN chart ON chart.id = chartId WHERE chart.desc LIKE '和前任复合%'`,
  )!;
  const asker = await app.phoneOf('林小满');
  await asker.follow(`/?type=1&id=${answer.chartId}`);
  await asker.getByText('打赏', {exact: true}).first().click();
  // Its first digit alone is an amount that is offered.
  await asker.getByPlaceholder('其他金额').pressSequentially('52');
  await asker.getByRole('button', {name: '送出 52 易币'}).click();
  await asker.tap('支付 ¥20');
  await asker.frameLocator('iframe').getByText('支付 ¥20.00').click();
  await asker.getByText('林小满 打赏了这个回答').waitFor();
  const given = db.all('SELECT toId, money FROM reward WHERE target = ?', `answer ${answer.id}`);
  // The whole 52 coins arrive as 520 tenths, although the asker had to buy coins in between: the
  // thanks weren't lost during the payment.
  expect(given).toEqual([{toId: answer.userId, money: 520}]);
});

test('who pays for how a master came to an answer reads it, also after a reload, and nobody else does', async () => {
  const {db} = app.service;
  const sold = db.get<{chartId: number; userId: number; infer: string}>("SELECT * FROM answer WHERE infer <> ''")!;
  const earned = coinsOf(db, sold.userId);
  // Waiting for the offer to pay proves that the reasoning is still closed to this person. Used
  // for the second reader as well, it shows that the first one's purchase opened it for nobody
  // else.
  const read = async (name: MemberName) => {
    const phone = await app.phoneOf(name);
    await phone.follow(`/?type=1&id=${sold.chartId}`);
    await unfold(phone);
    await phone.getByText('5 易币查看').waitFor({state: 'attached'});
    return phone;
  };
  const buyer = await read('何以宁');
  await buyer.tap('5 易币查看');
  await buyer.tap('支付 5 易币');
  await buyer.getByText(sold.infer).waitFor();
  await buyer.restart();
  await unfold(buyer);
  await buyer.getByText(sold.infer).waitFor({state: 'attached'});
  // The price of 5 coins reaches the master in full, as 50 tenths.
  expect(coinsOf(db, sold.userId) - earned).toBe(50);

  const other = await read('赵一鸣');
  // The first twelve characters are enough to look for: they would also give away a text that is
  // shown only in part.
  expect(await other.getByText(sold.infer.slice(0, 12)).count()).toBe(0);
});

test('an asker shows in words and a picture how it turned out, and whoever has the same question sees it', async () => {
  const {id} = app.service.db.get<{id: number}>("SELECT id FROM chart WHERE desc LIKE '备孕半年%'")!;
  const asker = await app.phoneOf('何以宁');
  await asker.follow(`/?type=1&id=${id}`);
  await asker.tap('现在反馈');
  await asker.tap('已有结果');
  await asker.getByRole('textbox', {name: '反馈'}).fill('他们同意了，合同在这里');
  // The file chooser is awaited from before the presses that open it, so that its event can't slip
  // by.
  const chooser = asker.waitForEvent('filechooser');
  await asker.tap('添加图片');
  await asker.tap('从相册选择');
  const picture = sharp({create: {width: 90, height: 50, channels: 3, background: '#7fa08c'}});
  await (await chooser).setFiles({name: 'contract.png', mimeType: 'image/png', buffer: await picture.png().toBuffer()});
  await asker.tap('提交');
  await asker.getByText('反馈成功').waitFor();

  const reader = await app.phoneOf('钱不凡');
  await reader.follow(`/?type=1&id=${id}`);
  await reader.getByText('他们同意了，合同在这里').waitFor();
  const shown = reader.getByLabel('第 1 张图片').locator('img');
  // An image that hasn't loaded, or can't be decoded, has a natural width of 0, so its element
  // alone proves nothing. The poll goes on until the uploaded picture has really arrived at the
  // reader's phone.
  await expect.poll(() => shown.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(1);
});
