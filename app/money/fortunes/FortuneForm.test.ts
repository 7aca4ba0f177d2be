/*
 * Takes a fortune form from empty to filled against the test service, and checks its faults and
 * the page it opens.
 */
import {expect, test} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {FortuneForm} from './FortuneForm.ts';
import {initFortunes} from './index.ts';

const {service, logIn, opened} = await startApp();
initFortunes();

test('nothing is asked for before the form is whole, and a member reads at once', async () => {
  const userId = logIn();
  // The membership ends 1e9 ms from now, more than eleven days, so it holds throughout the test.
  service.db.insert('vip', {userId, type: 0, endTime: Date.now() + 1e9});
  const form = new FortuneForm('name');
  await form.get(0);
  expect([form.problem, form.fault('sex'), form.fault('time')]).toEqual([
    '请填写两到四个汉字的姓名',
    expect.any(String),
    '请选择出生时间',
  ]);
  form.write('许清川');
  form.change({sex: 1, time: '1985-03-05 09:30'});
  // The list of opened pages holds just this one, which also proves that the first `get` opened
  // nothing.
  await form.get(0);
  expect(opened).toEqual([['fortunePage', {id: 1}]]);
});
