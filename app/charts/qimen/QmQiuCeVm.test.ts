/*
 * Runs the form's model through a started app, with a result page that draws nothing, and reads
 * what was opened and told to the user.
 */
import {expect, test} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {goOffline, goOnline} from '../../testing/network.ts';
import {addPages} from '../../testing/pages.ts';
import {nowText} from '../inputs/index.ts';
import {QmQiuCeVm} from './QmQiuCeVm.ts';

const {logIn, told, opened} = await startApp();
addPages({publicResultPage: {screen: () => null}});

// The lunar flag changes only the reading: 14:20 falls in 未时, and the cast still goes out as the
// civil day.
test('a day that was chosen in the lunar calendar is cast as the same day, and now is told in the civil one', async () => {
  logIn();
  const vm = new QmQiuCeVm();
  vm.onSelectedTime('2021-05-21 14:20', true);
  expect(vm.otherCalendar).toBe('2021-05-21 14:20 未时');
  await vm.qigua();
  expect(opened).toMatchObject([['publicResultPage', {guaxiang: {sizhu: '辛丑 癸巳 己巳 辛未', ju: 2}}]]);
  vm.reset();
  expect([vm.isLunar, vm.time]).toEqual([false, nowText()]);
});

// The failed cast may reject; swallowing that lets the same model try again.
test('who casts without a network hears so, and goes on with it', async () => {
  logIn();
  const vm = new QmQiuCeVm();
  goOffline();
  await vm.qigua().catch(() => {});
  expect([told, opened]).toEqual([['网络异常，请检查网络后再试'], []]);
  goOnline();
  await vm.qigua();
  expect(opened).toHaveLength(1);
});
