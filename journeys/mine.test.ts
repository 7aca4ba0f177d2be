/*
 * Two journeys through lists of charts: one sorts a chart into a group and searches for it, the
 * other looks for cases by the shape of their chart. Both rely on questions and names of the
 * seeded community and judge only by what the pages show.
 */
import {expect, test} from 'vitest';
import {startApp} from './phone.ts';

const app = await startApp();

test('somebody sorts a chart into a new group, and finds it again by a word', async () => {
  const phone = await app.phoneOf('林小满');
  await phone.go('listPage');
  await phone.getByText('室友借的钱月底能还吗？').waitFor();
  await phone.getByText('管理', {exact: true}).click();
  // A name matches in part, so one word of the question picks its row.
  await phone.getByRole('checkbox', {name: '室友'}).click();
  await phone.getByText('已选 1 个排盘').waitFor();
  await phone.getByRole('button', {name: '移动'}).click();
  await phone.getByRole('button', {name: '新建分组'}).click();
  await phone.getByLabel('分组名').fill('钱的事');
  await phone.getByText('保存', {exact: true}).click();
  await phone.getByRole('button', {name: '钱的事'}).click();
  await phone.getByText('完成', {exact: true}).click();
  // With the new group chosen, the chart can show up only if it was really moved.
  await phone.getByRole('radio', {name: '钱的事'}).click();
  await phone.getByText('室友借的钱月底能还吗？').waitFor();

  await phone.getByText('搜索占问或卦名').click();
  await phone.getByRole('searchbox').fill('室友');
  // The end of the list shows that the search is through. Only what is visible counts, since pages
  // below may hold the same question.
  await phone.getByText('到底了').filter({visible: true}).waitFor();
  expect(await phone.getByText('室友借的钱月底能还吗？').filter({visible: true}).count()).toBe(1);
});

test('a master finds out how questions like this one have ended', async () => {
  const phone = await app.phoneOf('沈知微');
  await phone.go('chooseFeatures');
  await phone.getByText('按卦象找').click();
  await phone.getByText('请选择').click();
  await phone.getByText('确定', {exact: true}).click();
  await phone.getByLabel('上爻，六亲：不限').click();
  await phone.getByText('官鬼', {exact: true}).last().click();
  await phone.getByRole('button', {name: '搜索案例'}).click();
  await phone.getByText('25 号他主动找我了').filter({visible: true}).first().waitFor();
  // Counted only after a fitting case has appeared: before that, an empty list would pass as well.
  expect(await phone.getByText('苏晚晴').filter({visible: true}).count()).toBe(0);
});
