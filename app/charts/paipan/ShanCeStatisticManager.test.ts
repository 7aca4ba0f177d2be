/*
 * Runs the click, chart and question counters against the app's test service and reads back the
 * rows they leave in its table.
 */
import {beforeEach, expect, test} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {Position, ShanCeStatisticManager as manager} from './ShanCeStatisticManager.ts';

const {service} = await startApp();
// The manager is one shared object, so a chain left open would leak into the next test.
beforeEach(() => {
  manager.clean();
  service.db.run('DELETE FROM quickTestEvent');
});

/**
 * Clicks and charts are posted without waiting, hence the sorting here and the polling in the
 * tests.
 */
const counted = () =>
  service.db
    .all<{event: string; name: string; position: number | null}>('SELECT * FROM quickTestEvent')
    .map(({event, name, position}) => `${event} ${name} ${position}`)
    .sort();

// The first question cleans the chain, so the second sends nothing: two charts, one question.
test('a question closes the chain that began with a click, whatever was cast between', async () => {
  manager.clickEvent('财运', Position.HOME);
  manager.createPaiPanEvent();
  manager.createPaiPanEvent();
  await manager.createOfferPaiPanEvent();
  await manager.createOfferPaiPanEvent();
  await expect.poll(counted).toEqual(['chart 财运 0', 'chart 财运 0', 'click 财运 0', 'question 财运 0']);
  expect(manager.shanCeName).toBeUndefined();
});

test('a click that is not remembered ends the chain before it', async () => {
  manager.clickEvent('财运', Position.HOME);
  manager.clickEvent('感情', Position.XIAO_BAI, false);
  manager.createPaiPanEvent();
  await manager.createOfferPaiPanEvent();
  await expect.poll(counted).toEqual(['click 感情 null', 'click 财运 0']);
});
