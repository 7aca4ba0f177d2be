/*
 * Plays two masters who want the one place for answering a question, with its asker on a third
 * phone. Their pages stay open while the place is taken, the question extended and the place given
 * back, so the waits prove that a change on one phone reaches the others.
 */
import {expect, test} from 'vitest';
import {startApp} from './phone.ts';

const app = await startApp();

test('of two masters who find the same question in the hall, one has its only place, until they give it back', async () => {
  const question = '她是不是还在生我的气？';
  let [first, second] = [await app.phoneOf('沈知微'), await app.phoneOf('周慎之')];
  for (const master of [first, second]) {
    await master.open();
    await master.tap('悬赏');
    await master.getByText(question).first().waitFor();
  }
  await first.shot('hall1');
  // Both open the question while its place is still free, so the second has to learn of the loss
  // on an open page.
  for (const master of [first, second]) {
    await master.getByText(question).first().click();
    await master.getByText('空席').waitFor();
  }
  await first.tap('抢席作答');
  await first.getByLabel('写断语').last().waitFor();
  await first.shot('hall2');

  // The other sees at once that it has gone, and that it is there again.
  await second.getByText('名额已满，看看别的占问吧').waitFor();
  // Whoever writes an answer reads what its asker adds meanwhile.
  const {id, userId} = app.service.db.get<{id: number; userId: number}>(
    'SELECT id, userId FROM chart WHERE desc = ?',
    question,
  )!;
  app.service.db.update('chart', id, {myDescribe: ''});
  const asker = await app.phoneOf(userId);
  await asker.follow(`/?type=1&id=${id}`);
  await asker.getByText('2 个回答').waitFor();
  await asker.tap('补充说明');
  await asker.getByPlaceholder('说说事情的来龙去脉').fill('上周为了钱的事吵过一次');
  // Only asks for confirmation; the second tap on the same word saves.
  await asker.tap('保存');
  await asker.getByText('请确认描述与占事背景一致，保存后不能修改').waitFor();
  await asker.tap('保存');
  // Attached is enough here: the text may be in the page without being visible.
  await first.getByText('上周为了钱的事吵过一次').waitFor({state: 'attached'});
  await second.shot('hall3');
  await first.tap('收起');
  await first.tap('让出席位');
  await first.tap('让出席位');
  await second.tap('抢席作答');
  await second.getByLabel('写断语').last().waitFor();
  await first.getByText('您的名额已让给别的大师，不能再回答').waitFor();
  // From here on, first is whoever holds the place now.
  [first, second] = [second, first];

  // 25 characters four times make an answer of 100.
  await first.getByLabel('写断语').last().fill('世应相生，她的气已经消了大半，午日以后会主动找您。'.repeat(4));
  await first.tap('发布');
  await first.getByText('我的回答').waitFor();
  await first.tap('返回');
  // Counts from 0, so this waits for a second exact match.
  await first.getByText('已回答', {exact: true}).nth(1).waitFor();
  await first.shot('hall3b');
  await first.tap('我的接单');
  await first.shot('hall4');
  await first.tap('已回答');
  await first.getByText(question).last().waitFor();
  await first.shot('hall5');
  expect(await first.getByText('已回答').count()).toBeGreaterThan(1);
});
