/*
 * Drives the casting pages through a started app and its service: entries are made, casts sent,
 * and the charts that were opened or stored are compared. The clock is faked and the network can
 * be broken, cut or held, so that the time of a chart can be told from the time of its sending.
 * Much turns on what survives: a failed cast, a restart, a lost reply or an ended session must
 * neither lose tosses nor double a chart. QiguaStore and the stored input are shared by the tests
 * and emptied before each.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest';
import {emitter} from '../../ground/platform/emitter.ts';
import {put, remove} from '../../ground/shell/storage.ts';
import {startApp} from '../../testing/app.ts';
import {breakService, goOffline, goOnline, holdReplies, loseReplies} from '../../testing/network.ts';
import {closeSessions} from '../../../service/ground/sessions.ts';
import {castsToKeep} from '../paipan/castsToKeep.ts';
import {CHART_SAVED, initCharts, PaiPanService, qiguaType} from '../paipan/index.ts';
import {Config} from './Config.ts';
import {initCasting} from './index.ts';
import {missingIn} from './methods/entries.ts';
import {qiguaTypeText} from './methods/qiguaTypeText.ts';
import {QiguaAction} from './QiguaAction.ts';
import {qiguaEntity} from './QiguaEntity.ts';
import {qiguaInputDao} from './qiguaInputDao.ts';
import {QiguaStore} from './QiguaStore.ts';
import {ResultPageAction} from './ResultPageAction.ts';

const {MANNUAL, APPOINTED, SINGULAR, EVEN, TIME, AUTOMATED, DIVINENAME, HANZI} = qiguaType;
/**
 * Six line codes as the form keeps them, enough for a complete cast.
 */
const SIX = '0,2,1,3,0,1';

/**
 * Entries of opened are pairs with the page's data second, hence opened[0][1].paipan for the first
 * chart.
 */
const {service, logIn, told, opened} = await startApp();
Config.network.retryNum = 0;
initCharts();
initCasting();

beforeEach(() => {
  // A clock that goes on by itself, and can be put forward.
  vi.useFakeTimers({
    toFake: ['Date', 'setTimeout', 'clearTimeout'],
    now: new Date(2024, 1, 4, 22, 59),
    shouldAdvanceTime: true,
  });
  // The question lives in memory and the entry in storage. Both must go, or the next page would
  // restore the last test's tosses.
  QiguaStore.remove();
  qiguaInputDao._deleteAll();
});
afterEach(() => {
  // The page is stopped while its timers are still the faked ones.
  end();
  vi.useRealTimers();
});

/** Presses start, holds the question in mind, and waits for the answer. */
async function cast(page: QiguaAction) {
  page.goQigua();
  // Gets past the pause between the press and the sending. The answer comes from the service at
  // its own pace, so it is polled for.
  await vi.advanceTimersByTimeAsync(2000);
  await vi.waitFor(() => expect(page.isQiguaing).toBe(false));
}

/**
 * Stops the page that is open. It may be called again for the same page, by open, by restart and
 * after the test, so stopping twice must do no harm.
 */
let end = () => {};

/** The page as the app opens it. */
async function open() {
  end();
  const page = new QiguaAction();
  // Stored input has to be in the form before the page starts to watch tosses and question.
  await page.initQiguaInputData();
  const ends = [page.keepTosses(), page.followQuestion()];
  end = () => ends.forEach(stop => stop());
  return page;
}

/** Restarts the app: only what it has stored is still there. */
function restart() {
  // The old page is stopped first, so that it can't take the emptied question for a change made by
  // the user. The stored entry is left alone.
  end();
  QiguaStore.remove();
  return open();
}

// Each row gives a name, the method, what is entered and the input the chart must show. Where the
// app works the input out, the row only asks for a pattern or for something to be there.
test.each([
  ['lines', MANNUAL, '1,1,1,1,1,1', '1,1,1,1,1,1'],
  ['lines of the computer', AUTOMATED, '', expect.stringMatching(/^[0-3](,[0-3]){5}$/)],
  ['year, month, day and hour', TIME, '', expect.anything()],
  ['digits', SINGULAR, '0368', '0368'],
  [
    'two numbers',
    EVEN,
    '{"evenQigua1":"12","evenQigua2":"7","movingTime":true,"evenNumbersSum":false}',
    expect.anything(),
  ],
  ['strokes', HANZI, '平安', '平安'],
  ['two names', DIVINENAME, '{"zhuguaCode":"111110","bianguaCode":"111110"}', expect.anything()],
])('%s lead to a chart, and the next question begins anew', async (_, method, entry, input) => {
  const page = await open();
  page.setQuestion(' 能成吗 ');
  page.setCategory([4, 401]);
  page.onQiguaTypeChange(method);
  page.setQiguaData(entry);
  await cast(page);
  expect(opened[0][1].paipan).toMatchObject({
    desc: '能成吗',
    type1: 4,
    qigua: method,
    input,
    theTime: '2024-02-04 22:59',
  });
  // The method is kept for the next question, while entry, category and time are cleared.
  expect(page).toMatchObject({qigua: method, qiguaData: '', type1: 0, inputTime: ''});
  expect(QiguaStore.get()).toBe('');
  // The stored copy must go too, or a restart would bring the answered question back.
  expect(await qiguaInputDao._selectFirst()).toBeUndefined();
});

test('tosses wait in the form for who steps back from their chart, until it is saved', async () => {
  const page = await open();
  page.setQuestion('能成吗');
  page.setQiguaData(SIX);
  await cast(page);
  // Nine hours on, the same tosses must still give the chart of 22:59.
  vi.setSystemTime(new Date(2024, 1, 5, 8, 0));
  await cast(page);
  expect(opened.map(([, {paipan}]) => [paipan.input, paipan.theTime])).toEqual(
    Array(2).fill([SIX, '2024-02-04 22:59']),
  );
  // The event below carries the same chart but an empty input. It doesn't match the waiting tosses
  // and must leave them, whereas the chart itself clears them.
  const [, {paipan}] = opened[0];
  // Another chart is saved meanwhile, such as one of a birth.
  emitter.emit(CHART_SAVED, {...paipan, input: ''});
  expect(page.qiguaData).toBe(SIX);
  emitter.emit(CHART_SAVED, paipan);
  expect(page).toMatchObject({qiguaData: '', inputTime: ''});
  expect(QiguaStore.get()).toBe('');
});

test.each([
  ['five tosses', APPOINTED, '1,1,1,1,1', '请摇完六次再起卦哟'],
  ['a missing line', MANNUAL, '1,1,,1,1,1', '您还有爻没有选择哟'],
  ['a sign in a number', SINGULAR, '-5', '请输入 1 到 12 位数字'],
  ['two missing numbers', EVEN, '', '请输入 1 到 12 位数字'],
  ['letters', HANZI, 'ab', '请输入 1 到 10 个汉字'],
  ['a missing name', DIVINENAME, '{"zhuguaCode":"111110","bianguaCode":"0"}', '请先选好主卦和变卦'],
])('%s can’t be cast, which is said until the entry changes', (_, method, entry, missing) => {
  // No stored input is needed here: the check happens within goQigua, before anything is sent, so
  // nothing is awaited.
  const page = new QiguaAction();
  page.onQiguaTypeChange(method);
  page.setQiguaData(entry);
  page.goQigua();
  expect(page).toMatchObject({isQiguaing: false, entryError: missing});
  // The message goes with any change, even to an entry that is still incomplete.
  page.setQiguaData('1');
  expect(page.entryError).toBe('');
});

test('tosses, question and notes outlive the app from the first toss on', async () => {
  const page = await open();
  page.setQuestion('能成吗');
  page.setQiguaData('3');
  // The latest toss stands first: a 3, then a 1.
  page.setQiguaData('1,3');
  // Category and notes change after the last toss, so they have to be stored on their own account.
  page.setCategory([4, 401]);
  QiguaStore.setMyDescribe('等了三年');
  // A look at another method changes nothing.
  page.onQiguaTypeChange(SINGULAR);
  page.onQiguaTypeChange(APPOINTED);
  expect(page.qiguaData).toBe('1,3');

  const next = await restart();
  // Exactly one message, from the restart; opening the empty form at first says nothing.
  expect(told).toEqual(['已为您恢复上次的起卦']);
  expect(next).toMatchObject({qigua: APPOINTED, qiguaData: '1,3', type1: 4, inputTime: ''});
  expect(QiguaStore).toMatchObject({description: '能成吗', myDescribe: '等了三年'});

  // A user who starts over, or has begun to ask something else, isn't reminded.
  next.setQiguaData('');
  const anew = await restart();
  expect(anew.qiguaData).toBe('');
  anew.setQiguaData('2');
  QiguaStore.set('换工作');
  // open and not restart, so that the new question is still in QiguaStore when the page looks at
  // the stored toss.
  expect((await open()).qiguaData).toBe('');
});

test('a cast that fails becomes the same chart later, also after a restart', async () => {
  const page = await open();
  page.setQiguaData(SIX);
  breakService();
  await cast(page);
  expect(told).toContain('服务器异常，请稍后再试');
  expect(page.qiguaData).toBe(SIX);
  goOnline();
  // The clock moves on before the restart. The chart can show 22:59 only if the failed cast stored
  // its time with the tosses.
  vi.setSystemTime(new Date(2024, 1, 5, 8, 0));
  const next = await restart();
  await cast(next);
  expect(opened[0][1].paipan).toMatchObject({input: SIX, theTime: '2024-02-04 22:59'});
});

test('another question that follows a failed cast gets neither its lines nor its time', async () => {
  const page = await open();
  page.setQuestion('能成吗');
  page.setQiguaData(SIX);
  breakService();
  await cast(page);
  vi.setSystemTime(new Date(2024, 1, 5, 8, 0));
  const next = await restart();
  expect(next).toMatchObject({qiguaData: SIX, inputTime: '2024-02-04 22:59'});
  // A blank at the end makes no other question, so the lines stay; the next one differs in its
  // words and drops lines and time.
  next.setQuestion('能成吗 ');
  expect(next.qiguaData).toBe(SIX);
  next.setQuestion('何时下雨');
  expect(next).toMatchObject({qiguaData: '', inputTime: ''});
});

// The clock stands at 22:59. From 21:59 it is 60 minutes, which passes without a word; from 21:58
// it is 61, which doesn't. The same digits read as lunar get no note.
test.each([
  ['an hour old', '2024-02-04 21:59', false, ''],
  ['a minute older', '2024-02-04 21:58', false, '起卦时间已过去一个多小时，请留意'],
  ['read as a lunar one', '2024-02-04 21:58', true, ''],
])('a time %s: what is said about it', (_, time, isLunar, note) => {
  const page = new QiguaAction();
  page.changeInputTime(time, isLunar);
  expect(page.timeNote).toBe(note);
});

test('what is tossed anew after a failure is a chart of its own time, unless a time was given', async () => {
  for (const [given, later] of [
    ['', '2024-02-05 08:00'],
    ['2024-01-01 09:00', '2024-01-01 09:00'],
  ]) {
    // The round before has left the clock on the next morning.
    vi.setSystemTime(new Date(2024, 1, 4, 22, 59));
    const page = await open();
    if (given) page.changeInputTime(given, false);
    page.setQiguaData(SIX);
    breakService();
    await cast(page);
    goOnline();
    vi.setSystemTime(new Date(2024, 1, 5, 8, 0));
    const next = await restart();
    // Other tosses than those that failed, so the kept 22:59 no longer applies. They get the
    // present 08:00, or the 09:00 that was given.
    next.setQiguaData('1,1,1,1,1,1');
    await cast(next);
    // pop takes the chart out, so that the next round finds only its own.
    expect(opened.pop()?.[1].paipan.theTime).toBe(later);
    end();
  }
});

// Offline, the cast doesn't reach the service. With a lost reply it may have been received, so
// sending it again must not store a second chart.
test.each([
  ['a user without a network', goOffline],
  ['one whose line loses the answer', loseReplies],
])('%s has the same chart at once, and finds it kept once when the line is back', async (_, cut) => {
  const userId = logIn();
  put('autoSavePan', 1, {autoSaveIsOpen: true});
  const page = await open();
  page.setQuestion('能成吗');
  page.setQiguaData(SIX);
  cut();
  await cast(page);
  const {paipan, guaxiang} = opened[0][1];
  // These fields may differ between the chart made on the device and the stored one, so they are
  // left out. The rest, here named told, hides the list of messages within this test.
  const {id, user: _user, zyData: _data, saveTime: _time, ...told} = paipan;
  expect(paipan).toMatchObject({desc: '能成吗', theTime: '2024-02-04 22:59'});
  // A service in trouble hasn't refused it.
  breakService();
  // Fails while the service is broken; the cast has to stay in the queue for the next attempt.
  await castsToKeep.send();
  goOnline();
  await castsToKeep.send();
  // Sent once more after the success, to see that the queue is empty and one row remains.
  await castsToKeep.send();
  remove('autoSavePan', 1);
  expect(page.qiguaData).toBe('');
  const kept = service.db.all<{id: number}>('SELECT id FROM chart WHERE userId = ?', userId);
  expect(kept).toHaveLength(1);
  const {paipan: saved, guaxiang: drawn} = await PaiPanService.fetchChart(kept[0].id);
  // The fetched drawing has been through JSON, which drops undefined fields. The local one takes
  // the same way before they are compared.
  expect(drawn).toEqual(JSON.parse(JSON.stringify(guaxiang)));
  // The chart made on the device has id 0, since the service hadn't numbered it.
  expect([id, saved]).toMatchObject([0, told]);
});

test('a chart for one’s own master waits for the network, since it can only be given to them by its id', async () => {
  logIn();
  const given: number[] = [];
  // isSaved asks for a stored chart, and open receives it in place of the usual page.
  const page = new QiguaAction({isSaved: true, open: ({paipan}) => given.push(paipan.id)});
  page.setQiguaData(SIX);
  goOffline();
  await cast(page);
  // Unlike an ordinary cast offline, nothing opens, and the tosses stay for another try.
  expect([given, page.qiguaData]).toEqual([[], SIX]);
  goOnline();
  await cast(page);
  expect(given).toEqual([expect.any(Number)]);
  expect(given[0]).toBeGreaterThan(0);
});

test('a chart that is cast while an earlier one is being kept is kept, too', async () => {
  const userId = logIn();
  goOffline();
  const page = await open();
  page.setQiguaData(SIX);
  await cast(page);
  const release = holdReplies();
  const first = castsToKeep.send();
  // Waits until the first reply is really held. Otherwise the second cast might be added before
  // the first sending is under way.
  await vi.waitFor(() => expect(release.held()).toBe(1));
  castsToKeep.add({qigua: MANNUAL, qiguaData: '1,1,1,1,1,1', inputTime: '2024-02-04 22:59', castId: 'second'});
  // Called while the first sending still runs. It must not simply count as done, or the added cast
  // would stay behind.
  const second = castsToKeep.send();
  release();
  await Promise.all([first, second]);
  expect(service.db.all('SELECT id FROM chart WHERE userId = ?', userId)).toHaveLength(2);
});

test('a chart that was cast offline outlives a session that ended meanwhile, and is kept at the next login', async () => {
  const userId = logIn();
  goOffline();
  const page = await open();
  page.setQiguaData(SIX);
  await cast(page);
  // Ends the session at the service only; the app isn't told and goes on as logged in.
  closeSessions(service.db, userId);
  goOnline();
  const charts = () => service.db.all('SELECT id FROM chart WHERE userId = ?', userId).length;
  // Refused for want of a session. The cast must remain queued, as the same user's login below
  // shows.
  await castsToKeep.send();
  expect(charts()).toBe(0);
  logIn(userId);
  await castsToKeep.send();
  expect(charts()).toBe(1);
});

test('with automatic saving the chart comes back saved', async () => {
  const userId = logIn();
  put('autoSavePan', 1, {autoSaveIsOpen: true});
  const page = await open();
  page.setQiguaData(SIX);
  await cast(page);
  remove('autoSavePan', 1);
  // A positive id and the user's own id show that the service stored the chart at once.
  expect(opened[0][1].paipan).toMatchObject({userId});
  expect(opened[0][1].paipan.id).toBeGreaterThan(0);
});

test('a refusal leaves the entry to be mended, and the time its own', async () => {
  const page = await open();
  page.onQiguaTypeChange(SINGULAR);
  page.setQiguaData('十二');
  // A setting that allows more than the service can read.
  const {singularReg} = Config.qigua.lySingularQigua;
  // A single dot matches any character, so the form lets 十二 pass and the refusal comes from the
  // service.
  Config.qigua.lySingularQigua.singularReg = '.';
  await cast(page);
  // Put back before the checks, so that one that fails doesn't leave the loose pattern to later
  // tests.
  Config.qigua.lySingularQigua.singularReg = singularReg;
  expect(opened).toEqual([]);
  expect(told).toEqual(['请输入正确的数字']);
  // inputTime stays empty: a refused cast, unlike a failed one, doesn't fix its time, and the
  // mended entry gets that of its own sending.
  expect(page).toMatchObject({qiguaData: '十二', inputTime: ''});
});

test('two presses cast once, and leaving before the cast is sent takes it back', async () => {
  const page = await open();
  page.setQiguaData(SIX);
  page.goQigua();
  page.leave();
  // Far longer than the pause before sending, so a cast that leave hadn't taken back would show up
  // as an extra chart.
  await vi.advanceTimersByTimeAsync(5000);
  // cast presses again straight after this, which makes the two presses; the second must find the
  // first under way.
  page.goQigua();
  await cast(page);
  expect(opened).toHaveLength(1);
});

// In 2023 the leap second month began on 22 March. 15 April is therefore its 25th day, still so at
// 23:40, and 21 March is the 30th of the ordinary second month.
test.each([
  ['in a leap month', '2023-04-15 23:40', '闰二月廿五'],
  ['on the last day of a long month', '2023-03-21 00:10', '二月三十'],
])('a moment %s stays the same when it is read in the lunar calendar', async (_, time, lunar) => {
  const page = await open();
  page.changeInputTime(time, false);
  page.setQiguaData(SIX);
  // Changes how the moment is shown, not the moment: timeInput keeps the solar value and only its
  // isLunar turns true.
  page.showLunar(true);
  expect(page.timeInput).toMatchObject({value: time, isLunar: true});
  await cast(page);
  expect(opened[0][1]).toMatchObject({paipan: {theTime: time}, guaxiang: {nongli: lunar}});
});

test('a time that nobody gave follows the clock, and one that was given stays until the question has its chart', () => {
  const page = new QiguaAction();
  expect(page.timeInput.value).toBe('2024-02-04 22:59');
  // Nothing is set on the page here. The value moves from 22:59 to 23:01 with the clock alone.
  vi.setSystemTime(new Date(2024, 1, 4, 23, 1));
  expect(page.timeInput.value).toBe('2024-02-04 23:01');
  page.changeInputTime('2024-02-05 09:00', false);
  expect(page.timeNote).toBe('所选时间还没有到，请留意');
  // One minute past the given time: the note about a time still to come goes, but the time stays.
  vi.setSystemTime(new Date(2024, 1, 5, 9, 1));
  expect(page.timeInput.value).toBe('2024-02-05 09:00');
  expect(page.timeNote).toBe('');
  // This is the present minute, which counts as no time given, so a minute later the value has
  // moved on to 09:02.
  page.changeInputTime('2024-02-05 09:01', false);
  vi.setSystemTime(new Date(2024, 1, 5, 9, 2));
  expect(page.timeInput.value).toBe('2024-02-05 09:02');
});

test('half an emoji, which can’t be sent, leaves the question as it was', () => {
  const page = new QiguaAction();
  page.setQuestion('今年');
  // The first half of a surrogate pair without its second, which has no valid UTF-8 form.
  page.setQuestion('今年\ud83d');
  expect([QiguaStore.get(), page.questionError]).toEqual(['今年', '有无法识别的字符，请重新输入']);
  // The next text that can be sent clears the error.
  page.setQuestion('今年好');
  expect(page.questionError).toBe('');
});

test('every method explains itself without repeating its name; a code without a method reads as the automatic one', () => {
  // The list leaves out 7, which has no method of its own and is compared with 6 below.
  for (const code of [1, 2, 3, 4, 5, 6, 8, 9, 10]) expect(qiguaTypeText(code)).not.toContain('：');
  expect(qiguaTypeText(7)).toBe(qiguaTypeText(6));
  expect(missingIn(7, '')).toBe('');
});

test('the tosses of a guided question stay until they have their chart, which is that of their own hour', async () => {
  const page = new ResultPageAction(qiguaEntity({type1Id: 15, type2Id: 1501, desc: '求职应聘'}));
  // Four presses are two tosses; the eight further down bring the other four.
  for (let press = 0; press < 4; press++) page.yaoGua();
  // Should the app end now, the casting tab goes on with them.
  expect(await open()).toMatchObject({qiguaData: page.guaData.join(), type1: 15});
  for (let press = 0; press < 8; press++) page.yaoGua();
  // Noted before the cast, since success empties the page's own lines.
  const lines = page.guaData.join();
  breakService();
  await page._qiguaYao();
  expect(page.guaArr).toHaveLength(6);

  vi.setSystemTime(new Date(2024, 1, 4, 23, 1));
  goOnline();
  // The first call sets isQiguaing before it waits, so the second returns at once. The chart
  // carries the time of the failed attempt, not 23:01.
  await Promise.all([page._qiguaYao(), page._qiguaYao()]);
  expect(opened.map(([, {paipan}]) => paipan)).toMatchObject([
    {qigua: 2, input: lines, type1: 15, theTime: '2024-02-04 22:59'},
  ]);
  expect(page.lines).toEqual([]);
});

test('tosses for a guided question leave those that wait in the form', async () => {
  const form = await open();
  form.setQiguaData(SIX);
  // The page stores its toss through guidedInputDao, the form through its own. Neither may
  // overwrite the other.
  const page = new ResultPageAction(qiguaEntity());
  page.yaoGua();
  page.yaoGua();
  expect(await restart()).toMatchObject({qiguaData: SIX});
  // leave deletes what the guided page stored, and must not reach the form's tosses.
  page.leave();
  expect(await restart()).toMatchObject({qiguaData: SIX});
});

test('only digits make a number', async () => {
  const page = new ResultPageAction(qiguaEntity());
  // Empty, with a blank inside, and 13 digits, one more than allowed.
  for (const typed of ['', '12 3', '1234567890123']) await page.skipPage(typed);
  expect(told).toEqual(Array(3).fill('请输入 1 到 12 位数字'));
  // A lone 0 is a number like others: the check looks at the digits of the text, not at whether
  // the value is zero.
  await page.skipPage('0');
  expect(opened[0][1].paipan).toMatchObject({qigua: 3, input: '0'});
});
