/*
 * Walks the measuring page for one question and checks which page each press opens and with which
 * data. The module is set up first, because the page draws from stored guide data that must be
 * there before it opens.
 */
import {expect, test} from 'vitest';
import {startApp} from '../../../testing/app.ts';
import {openPage, press, see} from '../../../testing/screen.tsx';
import {GuideMeasureController, initCharts} from '../../paipan/index.ts';
import {initGuided} from '../guided/index.ts';
import {initCasting} from '../index.ts';

const {opened} = await startApp();
initCharts();
initCasting();
initGuided();

// While a page is drawn time stands still, and nothing comes over the network.
await GuideMeasureController.initGuideDataStorage();

test('whoever has read a question is led to one of the same kind, or to any other, also as a guest', async () => {
  await openPage('guideMeasurePage', {type1: 3, type2: 303});
  await see('能否复合');
  await press('对方心意');
  await press('财运/生意');
  // The first press stays within type 3 and opens a form; the second leaves for type 4 and its
  // guide.
  expect(opened).toEqual([
    ['quiCeFormPage', expect.objectContaining({type1Id: 3, type2Id: 302})],
    ['qiuCeGuide', expect.objectContaining({type1Id: 4})],
  ]);
});
