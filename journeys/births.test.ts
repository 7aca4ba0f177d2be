/*
 * Fills in the form for a chart of eight signs, at first without a sex or a time of birth, then
 * saves the chart and looks it up again.
 */
import {test} from 'vitest';
import {startApp} from './phone.ts';

const app = await startApp();

test('somebody draws up their eight signs, keeps them, and finds them again', async () => {
  const phone = await app.phoneOf('林小满');
  await phone.go('birthPage');
  await phone.getByLabel('姓名').fill('王小明');
  await phone.tap('开始排盘');
  await phone.getByText('请选择出生时间').waitFor();
  await phone.tap('男');
  await phone.getByLabel(/^出生时间/).click();
  await phone.getByText('确定', {exact: true}).click();
  await phone.tap('开始排盘');
  await phone.getByText('元男').waitFor();
  await phone.tap('保存');
  await phone.getByText('反馈率').waitFor();
  // The reload drops whatever the page held in memory, so the name has to come from what was
  // saved.
  await phone.reload();
  await phone.getByText('王小明 男').waitFor();
  await phone.go('myPaipanPage');
  await phone.getByText('八字排盘').click();
  await phone.getByText('元男').waitFor();
});
