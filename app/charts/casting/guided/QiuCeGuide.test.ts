/*
 * Drives the guide from opening to the cast and compares the page data that page_yaoGua is opened
 * with. The app is started once and the pages are registered before the cases run.
 */
import {expect, test} from 'vitest';
import {startApp} from '../../../testing/app.ts';
import {openPage, press, see, write} from '../../../testing/screen.tsx';
import {initCharts} from '../../paipan/index.ts';
import {initGuided} from './index.ts';

const {logIn, opened} = await startApp();
initCharts();
initGuided();

test.each([
  ['the category that its words tell', {}, [], {type1Id: 13, type2Id: 1302, desc: '钥匙在哪里？'}],
  ['the category of its opener', {type1Id: 13, type2Id: 1302}, [], {type1Id: 13, type2Id: 1302}],
  ['the words that were there before the category', {}, ['找寻失物'], {type1Id: 13, desc: '钥匙在哪里？'}],
])('the guide casts with %s', async (_, data, presses, cast) => {
  logIn();
  await openPage('qiuCeGuide', data);
  await see('起卦方式');
  await write('占问', '钥匙在哪里？');
  // Pressed after the writing, so the last row shows that a new category keeps self-written words.
  for (const name of presses) await press(name);
  await press('开始求测');
  expect(opened).toEqual([['page_yaoGua', expect.objectContaining(cast)]]);
});
