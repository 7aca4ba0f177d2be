/*
 * Walks through the editor for one aspect: the first press on 完成 must ask for the missing grounds,
 * and the second must leave.
 */
import {expect, test} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {openPage, press, see, write} from '../../testing/screen.tsx';
import {initJudgements} from './index.ts';

const {logIn, opened} = await startApp();
initJudgements();

test('a conclusion asks for its grounds', async () => {
  logIn();
  await openPage('AssertionEditorPage', {paiPanId: 5, type1: 4, type2: 0, labelId: '132'});
  await see('添加建议');
  await write('断语', '有财');
  await press('完成');
  await see('写出依据');
  await write('依据', '妻财持世');
  await press('完成');
  // A single back shows that the refused press did not navigate.
  expect(opened).toEqual([['back']]);
});
