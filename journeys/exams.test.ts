/*
 * Goes through an exam that a link opened: first by trying to leave it, then by answering without
 * a network, and at last by going on with it on a second phone.
 */
import {expect, test} from 'vitest';
import {type Phone, startApp} from './phone.ts';

const app = await startApp();

const isAsked = async (phone: Phone) => {
  await phone.evaluate(() => history.back());
  await phone.getByText('先离开？').waitFor();
  await phone.getByText('取消', {exact: true}).click();
  await phone.getByText('先离开？').waitFor({state: 'detached'});
};

test('an exam that was opened by its link is never left by accident, and keeps what was answered without a network', async () => {
  const phone = await app.phoneOf('方大有');
  await phone.go('examPage', {examId: 1});
  await phone.getByText('下一题').waitFor();
  const address = phone.url();
  // Three times, because a guard that is used up by the first press of back would let the second
  // through.
  for (let time = 0; time < 3; time++) await isAsked(phone);
  expect(phone.url()).toBe(address);

  await phone.context().setOffline(true);
  for (let question = 0; question < 3; question++) {
    await phone.getByRole('radio').nth(1).click();
    await phone.getByText('下一题').click();
  }
  // The phone ends the app in its user's pocket, and later there is a network again.
  await phone.goto('about:blank');
  await phone.context().setOffline(false);
  await phone.open();
  // Unanswered questions are empty in the sheet and drop out. The second choice, nth(1), is stored
  // as '2', so three answers give three of them.
  const given = () => {
    const {answers} = app.service.db.get<{answers: string}>('SELECT answers FROM examSheet')!;
    return (JSON.parse(answers) as string[]).filter(Boolean);
  };
  await expect.poll(given).toEqual(['2', '2', '2']);

  const other = await app.phoneOf('方大有', undefined, 'other');
  await other.go('examPage', {examId: 1});
  await other.getByText('第 4 题').waitFor();
});
