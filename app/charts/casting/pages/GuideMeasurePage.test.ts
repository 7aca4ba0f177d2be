import {expect, test} from 'vitest';
import {startApp} from '../../../testing/app.ts';
import {openPage, press, see} from '../../../testing/screen.tsx';
import {GuideMeasureController, initCharts} from '../../paipan/index.ts';
import {initCasting} from '../index.ts';

const {opened, logIn} = await startApp();
initCharts();
initCasting();

// While a page is drawn time stands still, and nothing comes over the network.
await GuideMeasureController.initGuideDataStorage();

test('whoever has read a question is led to one of the same kind, or to any other', async () => {
  logIn();
  await openPage('guideMeasurePage', {type1: 3, type2: 303});
  await see('能否复合');
  await press('对方心意');
  await press('财运/生意');
  expect(opened).toEqual([
    ['page_yaoGua', expect.objectContaining({type1Id: 3, type2Id: 302, desc: '对方心意'})],
    ['qiuCeGuide', expect.objectContaining({type1Id: 4})],
  ]);
});
