/*
 * Follows the stored guides through several starts of the app: none at first, then fetched, then
 * kept or replaced. The steps build on each other's storage, so their order matters.
 */
import {expect, test} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {reroute} from '../../testing/network.ts';
import {put} from '../../ground/shell/storage.ts';
import {GuideMeasureController} from './GuideMeasureController.ts';

await startApp();
const love = () => GuideMeasureController.getDataByType1IdAndType2Id(2);

test('guides come once, stay when the next start gets an error in their place, and change with their version', async () => {
  expect(await love()).toBeUndefined();
  await GuideMeasureController.initGuideDataStorage();
  expect((await love())?.guide[0].pageData.type1Id).toBe(2);

  // This answer has a version but no `guideData` list, so the stored copy stays.
  reroute(async () => new Response(JSON.stringify({isSucc: 1, version_number: 9, succText: '维护中'})));
  await GuideMeasureController.initGuideDataStorage();
  expect(await love()).toBeDefined();

  put('Guide', 'GuideStorage', {version_number: 9, guideData: [{typeID: '123', guide: []}]});
  // 1 and 23 join to the key `123`, while a second number of 0 is dropped and leaves `1`, which no
  // guide has.
  expect(await GuideMeasureController.getDataByType1IdAndType2Id(1, 23)).toBeDefined();
  expect(await GuideMeasureController.getDataByType1IdAndType2Id(1, 0)).toBeUndefined();
});
