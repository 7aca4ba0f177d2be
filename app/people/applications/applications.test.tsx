/*
 * Runs the application pages in the started app: one test for where complaints appear, one for the
 * researcher form opening.
 */
import {expect, test} from 'vitest';
import {initApplications} from './index.ts';
import {startApp} from '../../testing/app.ts';
import {openPage, pass, press, see, write} from '../../testing/screen.tsx';

const {logIn, told} = await startApp();
initApplications();

test('what is wrong with a field stands under it, and what has no field of its own is told', async () => {
  logIn();
  await openPage('masterBeginApply');
  await see('提交审核');
  await press('提交审核');
  await see('请填写姓名');
  expect(told).toEqual([]);
  await write('姓名', '沈知微');
  await press('提交审核');
  // The complaint about the region arrives some time after the press, so the test lets time pass
  // until something is told.
  while (!told.length) await pass(50);
  expect(told).toEqual(['请选择所在地区']);
});

test('the app shows people the record that is closed to web pages', async () => {
  logIn();
  await openPage('researcherPage');
  await see('身份证号');
});
