/*
 * Drives the charts through their public exports against a single app, whose service keeps its
 * charts in a database that the tests can query. The saving tests share one path: `cast` makes an
 * unsaved chart, `logIn` sets the user, and `PaiPanService` saves, changes or opens the chart.
 * Results are then checked against a fresh read from the service, its row count, or what `opened`,
 * `told` and `toLogin` have recorded. The app is started once for the whole file, so a test
 * measures row counts from its own starting point.
 */
import {expect, test, vi} from 'vitest';
import {Config} from './Config.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {provideLogin} from '../../ground/shell/login.ts';
import {initStackPages} from '../../ground/shell/pages.ts';
import {startApp} from '../../testing/app.ts';
import {goOffline} from '../../testing/network.ts';
import {
  autoQigua,
  castChart,
  initCharts,
  LUN_GUA_MODE,
  type LyCast,
  chartHelp,
  PaiPanService,
  ReceiveOrderStore,
  ShanCeController,
} from './index.ts';

const {service, logIn, toLogin, told, opened} = await startApp();
// Adds the login listener that resets `chartHelp`; the help test below depends on it.
initCharts();

const charts = () => service.db.get<{n: number}>('SELECT count(*) AS n FROM chart')!.n;

const LINES = '0,2,1,3,0,1';

/** An unsaved chart, as a casting page gets it. */
async function cast(casting: Partial<LyCast> = {}) {
  // The fixed time gives repeated casts the same input. `casting` is spread last, so a test's own
  // method and data replace these defaults.
  const inputTime = '2024-02-04 17:00';
  const outcome = await castChart({qigua: 2, qiguaData: LINES, inputTime, type1: 4, type2: 401, ...casting});
  // Throwing here narrows the type to the one outcome that carries an `answer`, and names the
  // other end in the failed test.
  if (outcome.end !== 'cast') throw new Error(outcome.end);
  return outcome.answer;
}

// Each row is a title, the method's number in `qiguaType` and the data in the form that method
// takes: comma-separated lines, plain digits or characters, or a JSON text.
test.each([
  ['在线起卦', 2, LINES],
  ['手工指定', 1, '1,1,1,1,1,1'],
  ['电脑自动', 6, autoQigua()],
  ['时间起卦', 5, JSON.stringify({inputTime: '2024-02-04 17:00', dateType: 0, isLeapMonth: false})],
  ['单数起卦', 3, '123456789012'],
  ['双数起卦', 4, JSON.stringify({evenQigua1: '12', evenQigua2: '7', movingTime: true, evenNumbersSum: false})],
  ['汉字起卦', 9, '平安'],
  ['卦名起卦', 8, JSON.stringify({zhuguaCode: '111110', bianguaCode: '0'})],
  ['摇动起卦', 10, '3,3,3,3,3,3'],
])('%s: saving a chart later changes no line of it', async (_, qigua, qiguaData) => {
  // The chart is cast before anybody logs in, so its id is 0 and it has to survive the login
  // before it can be saved.
  const page = await cast({qigua, qiguaData});
  expect(page.paipan).toMatchObject({id: 0, qigua, type1Name: '财运/生意', type2Name: '近期财运'});
  logIn();
  const {pid} = await PaiPanService.savePaipan(page.paipan);
  const saved = await PaiPanService.getPaiPanData(pid);
  // The hexagrams are read back by pid, so this compares what the service gives later with what
  // the user saw at casting.
  expect(saved?.guaxiang).toEqual(page.guaxiang);
});

test('a chart is saved once, however many ask for it and however often', async () => {
  const {paipan} = await cast();

  // A guest's saving must reject and send the user to the login once; the same chart object is
  // then saved after the login.
  await expect(PaiPanService.savePaipan(paipan)).rejects.toThrow();
  expect(toLogin).toHaveBeenCalledOnce();

  const userId = logIn();
  const before = charts();
  // Both calls start before either has an answer, so this covers overlapping saves. The third is a
  // copy with another question, sent once they are done: it must get the same pid, add no row, and
  // still bring its `desc` to the stored chart.
  const answers = await Promise.all([PaiPanService.savePaipan(paipan), PaiPanService.savePaipan(paipan)]);
  answers.push(await PaiPanService.savePaipan({...paipan, desc: '补上的问题'}));
  expect(new Set(answers.map(({pid}) => pid)).size).toBe(1);
  expect(charts()).toBe(before + 1);
  expect((await PaiPanService.getPaiPanData(answers[0].pid))?.paipan).toMatchObject({userId, desc: '补上的问题'});
});

test('a saved chart is no new chart when it is saved again, whatever it asks by then', async () => {
  logIn();
  const {pid, paipan} = await PaiPanService.savePaipan((await cast()).paipan);
  await PaiPanService.completePaiPanData({id: pid, desc: '后来补的'});
  // The question differs both from the one first saved and from the one set in between, so the pid
  // can't depend on the text.
  expect((await PaiPanService.savePaipan({...paipan, desc: '再改'})).pid).toBe(pid);
});

test('a chart opens by its id, and its question again as a new one', async () => {
  logIn();
  const {pid} = await PaiPanService.savePaipan({...(await cast()).paipan, desc: '问'});
  await PaiPanService.goPaiPanPage(pid);
  await PaiPanService.republishPaiPan(pid);
  // The first entry comes from opening the chart, the second from asking again: the same question,
  // but under a new id.
  expect(opened.map(([, {paipan}]) => paipan.desc)).toEqual(['问', '问']);
  expect(opened[1][1].paipan.id).not.toBe(pid);

  // No chart has the id 7. Opening it resolves and republishing rejects with no value, yet both
  // tell the user the same text and neither opens a page.
  await PaiPanService.goPaiPanPage(7);
  await expect(PaiPanService.republishPaiPan(7)).rejects.toBeUndefined();
  expect(told).toEqual(['没有找到这个排盘', '没有找到这个排盘']);
  expect(opened).toHaveLength(2);
});

test('changed data are told to other pages only once the service has taken them', async () => {
  logIn();
  const {paipan} = await cast();
  const {pid} = await PaiPanService.savePaipan(paipan);
  const heard = vi.fn();
  const subscription = emitter.addListener('checkPaiPanDataSuccess', heard);

  await PaiPanService.completePaiPanData({id: pid, desc: '改过的问题'});
  expect(heard).toHaveBeenCalledWith(expect.objectContaining({id: pid, desc: '改过的问题'}));
  // This second login brings another user, who doesn't own the chart. The service refuses the
  // change, so the listener must still have been called just once.
  logIn();
  await expect(PaiPanService.completePaiPanData({id: pid, desc: '别人的'})).rejects.toThrow();
  expect(heard).toHaveBeenCalledOnce();
  subscription.remove();
});

test('a master’s switch goes back when the service doesn’t take it', async () => {
  const userId = logIn();
  // The level is written straight into the database, before `load` reads it, because the switch is
  // shown only to a user of sufficient standing.
  service.db.run('UPDATE standing SET masterLevel = 3 WHERE userId = ?', userId);
  const store = new ReceiveOrderStore();
  await store.load();
  expect(store).toMatchObject({isShowSwitch: true, isFirstSelect: true, receive: false});
  expect(await store.toggle()).toBe(true);
  expect(await store.toggle()).toBe(false);
  expect(store.receive).toBe(false);
  // The switch is off by now, so a toggle without a network would turn it on; it has to end up off
  // again.
  goOffline();
  await store.toggle();
  expect(store.receive).toBe(false);
});

test('help is open to the members of its group, and closed again for the next user', async () => {
  logIn();
  provideLogin({groups: async () => [Config.lyLunGuaHelp.openGroupId]});
  chartHelp.setLunGuaMode(LUN_GUA_MODE.help);
  // The first call only starts the request for the groups and answers `undefined`; the wait below
  // is for that request to set `isEnable`.
  expect(chartHelp.isEnableFun()).toBeUndefined();
  await vi.waitFor(() => expect(chartHelp.isHelp()).toBe(true));

  logIn();
  provideLogin({groups: async () => []});
  // The mode is still `help` from the first user. What closes the help is the login event, which
  // put `isEnable` back to `undefined` before any groups were asked for.
  expect(chartHelp.isHelp()).toBe(false);
  chartHelp.isEnableFun();
  // `false` and not `undefined` shows that the new user's groups have been answered, and that the
  // group isn't among them.
  await vi.waitFor(() => expect(chartHelp.isEnable).toBe(false));
});

test('shortcuts lead only to pages that there are, and stand there without a network', async () => {
  // No page is registered yet, so each row loses all its shortcuts, and empty rows are dropped.
  expect((await ShanCeController.getShanCeDataSource()).shanCeArray).toEqual([]);
  initStackPages({quiCeFormPage: {screen: () => null}});
  const {shanCeArray} = await ShanCeController.getShanCeDataSource();
  expect(shanCeArray.map(row => row.length)).toEqual([5, 5]);
  // Offline, the fetch fails and the built-in `shortcuts` take its place; they must pass the same
  // filter to the same rows.
  goOffline();
  expect((await ShanCeController.getShanCeDataSource()).shanCeArray).toEqual(shanCeArray);
});
