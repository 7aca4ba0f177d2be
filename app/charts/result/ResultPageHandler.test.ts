/*
 * Runs the page handler of a chart against a test service with its own database, from saving and
 * releasing to notes, sharing, following and completing the question. Most tests cast a chart, act
 * on its handler and then compare the handler's state with the stored row. The app, the page on
 * top and the lists of messages and opened pages are shared, so the order of the setup matters. A
 * fresh login precedes each test.
 */
import {beforeEach, expect, test, vi} from 'vitest';
import {castChart, initCharts, type PaiPanPage, PaiPanService} from '../paipan/index.ts';
import {ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {startApp} from '../../testing/app.ts';
import {goOffline, goOnline, loseReplies} from '../../testing/network.ts';
import {pageOnTop} from '../../testing/pages.ts';
import {initResult} from './initResult.ts';
import {missingOf} from './info/about.ts';
import {CompletePanData} from './question/CompletePanDataModal.tsx';
import {linkToChart} from './linkToChart.ts';
import {_gotoReleasePage, _savePaipan} from '../../community/question/ReleaseButton.tsx';
import {ResultPageHandler} from './ResultPageHandler.ts';
import {shareManger} from './shareRecord.ts';

/**
 * The app has to run before charts and results are set up in it. The names taken here are the
 * handles by which tests change the login and see messages and opened pages.
 */
const {service, logIn, logOut, toLogin, told, opened} = await startApp();
initCharts();
initResult(() => null);
beforeEach(() => void logIn());

const that = pageOnTop();
const {setParams} = that.navigation;

const question = {description: '今年换工作是否顺利？', type1: 15, type2: 1501, sex: 1, userName: '沈', age: 30};

/**
 * Casts a chart with a complete question and leaves it unsaved. Values in asked replace those of
 * question, so a test names only what it changes.
 */
async function newPage(asked: Partial<typeof question> = {}) {
  const outcome = await castChart({
    qigua: 2,
    qiguaData: '0,2,1,3,0,1',
    inputTime: '2024-02-04 17:00',
    ...question,
    ...asked,
  });
  // Stops a test whose chart was not cast, and lets TypeScript know that an answer exists below.
  if (outcome.end !== 'cast') throw new Error(outcome.end);
  return new ResultPageHandler(outcome.answer, that);
}

async function savedPage(asked?: Partial<typeof question>) {
  const page = await newPage(asked);
  await page.checkSave();
  // Drops the message about the save, so that a test sees only its own. The array is emptied in
  // place because it is shared.
  told.length = 0;
  return page;
}

/**
 * Reads the row straight from the database, past the handler and whatever it holds in memory.
 */
const chartOf = (id: number) => service.db.get<Record<string, unknown>>('SELECT * FROM chart WHERE id = ?', id);
const charts = () => service.db.get<{n: number}>('SELECT count(*) AS n FROM chart')!.n;

test('saving and publishing at once keeps one chart, and the address then opens it', async () => {
  const page = await newPage();
  const before = charts();
  // The three calls start before any has ended, so they must share one save: one more row, and the
  // same id from both checks.
  const [saved, published] = await Promise.all([page.checkSave(), page.checkSave(), _gotoReleasePage(page)]);
  expect([charts() - before, saved === published, page.paipanId]).toEqual([1, true, saved]);
  expect(setParams).toHaveBeenLastCalledWith({pageData: expect.objectContaining({paipan: page.paipan})});
  expect(opened).toEqual([['releasePage', {paipanId: saved}]]);
});

test('a guest who saves a chart finds it saved after the login, and as it is when they leave without one', async () => {
  const page = await newPage();
  logOut();
  // toLogin does nothing here, like a guest who turns back: the save gives 0 and the page remains
  // unsaved.
  expect([await _savePaipan(page), toLogin.mock.calls.length, page.isSave]).toEqual([0, 1, false]);
  // For this one call the login succeeds, and the same press then goes on to save the chart.
  toLogin.mockImplementationOnce(logIn);
  const id = await _savePaipan(page);
  expect(chartOf(id)).toMatchObject({desc: question.description, input: '0,2,1,3,0,1'});
  expect(told).toEqual(['保存成功']);
});

test('a failed save leaves the chart for another press, which makes no second one', async () => {
  const page = await newPage();
  const before = charts();
  loseReplies();
  expect([await page.checkSave(), page.isSave]).toEqual([0, false]);
  goOnline();
  expect(await page.checkSave()).toBeGreaterThan(0);
  // Counted from before the first press, so a row stored by the save that seemed to fail would
  // show up as a second one.
  expect(charts() - before).toBe(1);
});

test('a missing question is asked for, and what was known before is not lost to the answer', async () => {
  const page = await newPage({description: ''});
  // Not awaited yet: the save waits for the question, and only getFullData below lets it end.
  const refused = page.checkSave();
  await vi.waitFor(() =>
    expect(page.checks).toMatchObject({description: '', type1: 15, type2: 1501, name: '沈', age: 30}),
  );
  // Closing the form answers the waiting save with 0. The description is then null, no longer the
  // empty text.
  page.getFullData({closeModal: 'through'});
  expect([await refused, page.isSave, page.checks.description]).toEqual([0, false, null]);

  const saving = page.checkSave();
  page.getFullData({description: '要不要搬家？', name: '沈', sex: 1, sexName: '男', age: 30});
  // The answer carried no types, so 15 and 1501 must come from what was known at the cast.
  expect(chartOf(await saving)).toMatchObject({desc: '要不要搬家？', type1: 15, type2: 1501, sex: 1, age: 30});
});

test('only this chart’s own news changes the page, and only a reward that the service knows marks it', async () => {
  const page = await savedPage();
  const stop = page.listen();
  const asked = vi.spyOn(PaiPanService, 'getPaiPanData');
  // An id one higher belongs to another chart, so this description must not arrive on the page.
  ListenerManager.sendListener('checkPaiPanDataSuccess', {paiPanId: page.paipanId + 1, description: '别人的'});
  ListenerManager.sendListener(ListenerManager.NAME.xuanshang);
  await vi.waitFor(() => expect(page.paipan.desc).toBe(question.description));
  await page.updatePaipanType();
  // Neither the news nor the direct call has asked the service through getPaiPanData, and the page
  // is not marked as rewarded.
  expect([asked.mock.calls.length, page.isPaipanType]).toEqual([0, false]);

  // Puts the reward into the database directly, ending a minute from now, so that it still runs
  // when the page asks.
  service.db.update('chart', page.paipanId, {paipantype: 0, offerAmount: 50, offerStopTime: Date.now() + 60_000});
  await page.updatePaipanType();
  expect(page.paipan).toMatchObject({paipantype: 0, offerState: 1, offerAmount: 50});

  await PaiPanService.completePaiPanData({id: page.paipanId, name: '小李'});
  // The name reaches the page through listen, some time after the call has ended, hence the wait.
  await vi.waitFor(() => expect(page.paipan.name).toBe('小李'));
  stop();
});

test('notes that were not saved come back in the editor', async () => {
  const page = await savedPage();
  await page.describe();
  page.setText('房东只给三天');
  goOffline();
  await page.saveEdit();
  // The failed save keeps the editor open with its text.
  expect([page.isEditModal, page.text]).toEqual([true, '房东只给三天']);
  page.closeEdit();

  goOnline();
  // A second handler with data fetched anew: the text it shows cannot come from the first
  // handler's memory, nor from the service, which never got it.
  const later = new ResultPageHandler((await PaiPanService.getPaiPanData(page.paipanId)) as PaiPanPage, that);
  await later.describe();
  expect(later.text).toBe('房东只给三天');
  await later.saveEdit();
  expect([later.isEditModal, chartOf(page.paipanId)?.myDescribe]).toEqual([false, '房东只给三天']);
});

test('nobody writes on a stranger’s chart', async () => {
  const page = await savedPage();
  // Another login makes a different user, to whom the chart of the first one is a stranger's.
  logIn();
  page.checkSetDesc();
  await vi.waitFor(() => expect(told).toEqual(['只有排盘人才能修改！']));
  // Goes past the refused editor and saves directly, which must leave the stored notes empty as
  // well.
  page.setText('改掉');
  await page.saveEdit();
  expect([page.isEditModal, page.canDescribe, chartOf(page.paipanId)?.myDescribe]).toEqual([false, false, '']);
});

test('an unpublished chart is shared with a link that opens it, and by nobody but its owner', async () => {
  const page = await savedPage();
  const shown = vi.fn();
  shareManger.fill({showShareModal: shown});
  await page.share();
  const [{webpageUrl}] = shown.mock.calls[0];
  // The key from the shared link is what opens the chart for others; the checks below use it in
  // place of a login.
  const shareKey = new URL(webpageUrl).searchParams.get('key')!;
  // The page's own address opens it as well from now on.
  expect(linkToChart(setParams.mock.lastCall![0].pageData)).toBe(`type=1&id=${page.paipanId}&key=${shareKey}`);

  logOut();
  // Without the key a guest gets nothing, and with it the chart, though not as its owner and
  // without the owner's id.
  expect(await PaiPanService.getPaiPanData(page.paipanId)).toBeUndefined();
  const data = (await PaiPanService.getPaiPanData(page.paipanId, false, shareKey))!;
  const reader = new ResultPageHandler(data, that);
  expect([reader.isOwner, reader.paipanUserId, reader.paipan.desc]).toEqual([false, 0, question.description]);
  // A reader who was given the link can pass it on.
  await reader.share();
  expect(shown.mock.calls[1][0].webpageUrl).toBe(webpageUrl);
});

test('a chart is followed and left again, but not before it is saved', async () => {
  const page = await newPage();
  // An unsaved chart has no row to follow, so the call only gives a hint. After the save the same
  // call switches following on and then off.
  await page.attentionOperation();
  expect(told).toEqual(['请先保存排盘，再关注']);
  await page.checkSave();
  await page.attentionOperation();
  expect(page.isFollowed).toBe(true);
  await page.attentionOperation();
  expect(page.isFollowed).toBe(false);
});

test('the owner adds to a saved chart what its question lacked, and the page then shows it', async () => {
  // Sex 3 and age 0 stand for values not given. The missing types do not appear among what
  // missingOf lists.
  const page = await savedPage({type1: 0, type2: 0, sex: 3, age: 0});
  expect(missingOf(page.paipan)).toEqual(['性别', '年龄']);
  const stop = page.listen();
  const data = new CompletePanData(page.paipan);
  const {form} = data;
  form.onTypeSelected([4, 401]);
  form.setSex(2);
  // The form takes the age as typed text; the row below holds the number 35.
  form.checkAge('35');
  expect(await data.submit()).toBe(true);
  expect(chartOf(page.paipanId)).toMatchObject({desc: question.description, type1: 4, type2: 401, sex: 2, age: 35});
  // Only the number 401 was chosen, and the page shows its name once the news of the change has
  // arrived.
  await vi.waitFor(() => expect(page.paipan.type2Name).toBe('近期财运'));
  expect(missingOf(page.paipan)).toEqual([]);
  stop();
});

test('a refused change of the question does not reach the record that pages show', async () => {
  const {paipan} = await savedPage();
  const data = new CompletePanData(paipan);
  // Spaces at the ends are cut and the one between the words stays, as the record below shows.
  data.form.checkTitle(' 换个 问法 ');
  expect(data.record()).toMatchObject({description: '换个 问法', type1Name: '求职应聘', sexName: '男'});
  logIn();
  // Submitted under another login the change is refused, and paipan, which the form was made from,
  // must still hold the old question.
  expect([await data.submit(), paipan.desc]).toEqual([false, question.description]);
});
