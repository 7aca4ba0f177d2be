import {expect, test} from 'vitest';
import {shot, startApp} from './phone.ts';

const app = startApp();

test('a newcomer agrees once and finds the five tabs', async () => {
  const phone = await app.phone();
  await phone.open();
  for (const tab of ['排盘', '消息', '易圈', '悬赏', '我的']) await phone.getByRole('tab', {name: tab}).waitFor();
  await shot(phone, 'start');

  await phone.reload();
  await phone.getByRole('tab', {name: '消息'}).click();
  expect(await phone.getByText('同意', {exact: true}).count()).toBe(0);
});
