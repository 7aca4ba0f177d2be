/*
 * Tests the cases through the service's own actions: ask saves a question with an answer, search
 * lets readCharts catch up and then asks as another user. All tests share one database, so exact
 * lists of ids depend on what earlier tests have left there. A new test needs a figure or features
 * that the others don't look for.
 */
import {expect, test, vi} from 'vitest';
import {createUser} from '../../ground/account/index.ts';
import {AS_CASE} from '../paipan/index.ts';
import type {FoundChart} from './foundCharts.ts';
import {readCharts} from './readCharts.ts';
import {testService} from '../../testing/service.ts';

const {db, as} = await testService();
const [asker, master] = ['隐姓埋名', '沈'].map(nickName => createUser(db, {nickName}));

/** Coins top line first. The moving top line of the first is 官鬼, the world holds 子孙. */
const JIAN = '3,1,0,1,0,0';
/**
 * The lines of JIAN with a 1 for the 3 on top: the same main figure, but nothing moves.
 */
const STILL_JIAN = '1,1,0,1,0,0';
const QIAN = '1,1,1,1,1,1';

/**
 * Saves a question through the service, then sets its state and adds answer and judgement straight
 * in the tables. The defaults make a case; each option takes away one condition or changes the
 * category.
 */
async function ask(qiguaData: string, {published = true, judged = true, offerStopTime = 0, type2 = 303} = {}) {
  const cast = {qigua: 2, qiguaData, inputTime: '2026-12-06 10:00', castId: Math.random(), userName: '王小姐'};
  const {pid} = await as(asker, 'lyPaipan/savePaipan', {...cast, description: '他回来吗', type1: 3, type2, sex: 2});
  db.update('chart', pid, {paipantype: published ? 0 : 1, offerStopTime});
  const answerId = db.insert('answer', {chartId: pid, userId: master, content: '月底有消息', at: 1});
  if (judged) db.insert('remark', {chartId: pid, answerId, userId: asker, evaluation: 1, content: '25 号来了', at: 2});
  return pid as number;
}

const search = async (features: string, more = {}) => {
  // The search itself stores nothing, so all waiting charts have to be read before it.
  while (readCharts(db));
  const {resultData} = await as(master, 'paipanFeaturesAction/similarPaipan', {features, selectedType1: 3, ...more});
  return resultData as {similarPaipanList: FoundChart[]; totalSimilarPaipan: number};
};
/**
 * Keeps the order of the result, so the tests check the ranking, too.
 */
const ids = async (features: string, more = {}) =>
  (await search(features, more)).similarPaipanList.map(({paipan}) => paipan.id);

test('only published questions whose end is known become cases, and show neither name nor face of the asker', async () => {
  const moving = await ask(JIAN);
  const still = await ask(STILL_JIAN, {type2: 302});
  await ask(JIAN, {published: false});
  await ask(JIAN, {judged: false});
  await ask(JIAN, {offerStopTime: Date.now() + 60_000});
  db.update('chart', await ask(JIAN), {releaseMode: 2});
  // This and the five before it lack one condition each. They are changed before the first search,
  // so readCharts meets them in their final state.
  db.update('chart', await ask(JIAN), {priceLevel: 4});

  // The first has both features; the second has only 子孙持世, which is 1 of 2 and just enough.
  expect(await ids('官鬼发动 子孙持世')).toEqual([moving, still]);
  const {similarPaipanList, totalSimilarPaipan} = await search('官鬼发动 子孙持世', {limit: 1});
  const [{paipan, matched}] = similarPaipanList;
  // The limit cuts the list to one, yet the total still counts both.
  expect([totalSimilarPaipan, matched]).toEqual([2, ['官鬼发动', '子孙持世']]);
  expect(paipan).toMatchObject({
    feedbackRate: {feedbackReplyNum: 1, totalReplyNum: 1},
    unifyFb: [{content: '25 号来了'}],
    stickyizeReplys: [{contentText: '月底有消息', user: {name: '沈'}}],
  });
  expect(JSON.stringify(similarPaipanList)).not.toMatch(/隐姓埋名|王小姐/);
  expect((await as(master, 'paipanFeaturesAction/getCountPaiPan')).countPaiPan).toEqual({
    totalPaiPanNum: 2,
    totalReplyNum: 2,
  });

  // The still one has two of these three, and Math.ceil(3 / 2) = 2 are needed.
  expect(await ids('上爻卯木 上爻发动 上爻持应')).toEqual([moving, still]);
  // Only the first changes into 水山蹇. The other has one of two names and stays in the list.
  expect(await ids('主卦风山渐 变卦水山蹇')).toEqual([moving, still]);
  // Of the two, the one in category 302 has no moving line, and the one that has it is in 303.
  expect(await ids('官鬼发动', {selectedType2: 302})).toEqual([]);
  // The only chart that fits is the one for which others are looked for, and that one is left out.
  expect(await ids('官鬼安静', {paipanId: still})).toEqual([]);
  // featuresFor turns 化回头生 into 动化生, the word of the vocabulary.
  expect(await ids('官鬼化回头生')).toEqual([moving]);
});

test('a case names its asker in no record that its page asks for', async () => {
  const pid = await ask(JIAN);
  const {id: answerId} = db.get<{id: number}>('SELECT id FROM answer WHERE chartId = ?', pid)!;
  await as(asker, 'publicReply/pumpAsk', {paiPanId: pid, askId: answerId, content: '哪一天？'});
  // The actions name the same chart differently, so one set of arguments carries all the names.
  const place = {pid, paiPanId: pid, paipanId: pid, paiPanReplyId: answerId, paiPanReplyType: 2};
  const read = async (shareKey: string) => {
    const asked = ['publicPaiPan/toPan', 'publicPaiPan/getReplyData', 'publicPaiPan/getPaiPanReplyData'];
    const more = ['publicPaiPan/getBigDataList', 'publicReply/loadMorePr', 'publicReply/loadMoreExprReply'];
    return JSON.stringify(await Promise.all([...asked, ...more].map(path => as(master, path, {...place, shareKey}))));
  };
  // Shows that the name does stand in these records without the key; otherwise its absence below
  // would prove nothing.
  expect(await read('')).toContain('隐姓埋名');
  expect(await read(AS_CASE)).not.toMatch(/隐姓埋名|王小姐/);
});

test('a question is a case once its asker has told how it turned out, though no answer was judged', async () => {
  const id = await ask('1,1,0,0,0,1', {judged: false});
  const tell = (content: string, isVerification: number) =>
    as(asker, 'publicPaiPan/saveFeedback', {paiPanId: id, content, isVerification, time: ''});
  await tell('还在等', 2);
  // With 2 the end is still open, so there is no case yet. This search has already run readCharts
  // to its end, so the next one also shows that later feedback still gets in.
  expect(await ids('风雷益')).toEqual([]);
  await tell('他回来了', 3);
  const [{paipan}] = (await search('风雷益')).similarPaipanList;
  expect(paipan.unifyFb.map(({content}) => content)).toEqual(['还在等', '他回来了']);
});

test('guests read the latest cases of all kinds, and those like a chart that nobody has saved', async () => {
  const guest = async (asked: object) => {
    const {resultData} = await as(0, 'paipanFeaturesAction/similarPaipan', asked);
    return {...resultData, ids: resultData.similarPaipanList.map(({paipan}: FoundChart) => paipan.id)};
  };
  const reunion = await ask(STILL_JIAN, {offerStopTime: 1});
  const feelings = await ask('0,0,0,1,1,0', {type2: 302, offerStopTime: 2});
  // Would come first by its time if it counted, as the latest have the highest offerStopTime.
  await ask(JIAN, {judged: false, offerStopTime: 3});
  while (readCharts(db));
  // Without a category the request goes to goodCases. The limit keeps out the cases of earlier
  // tests, whose offerStopTime is 0.
  expect((await guest({limit: 2})).ids).toEqual([feelings, reunion]);

  // A question like theirs comes before a chart like theirs, also when it was a man who asked.
  for (const kind of [302, 202]) {
    // Two questions of type 302 lead, and the third is a 303 that has both features. So the
    // category goes before the hits: 302 % 100 and 202 % 100 are both 2.
    const [first, , third] = (await guest({kind, features: '官鬼发动 子孙持世'})).similarPaipanList;
    expect([first.row.type2, third.matched.length]).toEqual([302, 2]);
  }
});

test('whatever is typed stays a word', async () => {
  const pure = await ask(QIAN);
  expect(await ids('乾为天')).toEqual([pure]);
  // None of these is in the vocabulary, so each term becomes the condition 0 and never reaches the
  // one hit it needs. The second argument of expect names the words that failed.
  for (const words of ["' OR 1=1 --", '%', '主卦', 'f0', '1))=1']) expect(await ids(words), words).toEqual([]);
});

test.each([
  ['taken back', {paipanState: 2}],
  ['raised above what everybody may read', {priceLevel: 4}],
])('a question that is %s is a case no more', async (_, change) => {
  const id = await ask('0,0,0,0,0,0');
  expect(await ids('坤为地')).toEqual([id]);
  // The chart has been read as a case by now, so the change has to take it out again.
  db.update('chart', id, change);
  expect(await ids('坤为地')).toEqual([]);
});

test('a chart with a fault keeps nobody from searching', async () => {
  const told = vi.spyOn(console, 'error').mockImplementation(() => {});
  // Would be 火水未济, the second name in the search below, and so be found if it could be read.
  const broken = await ask('1,0,1,0,1,0');
  db.update('chart', broken, {input: 'nonsense', desc: 'x'});
  const whole = await ask('0,1,0,1,0,1');
  expect(await ids('主卦水火既济 主卦火水未济')).toEqual([whole]);
  // Once, though readCharts runs until nothing is left: the faulty chart is not tried over and
  // over.
  expect(told).toHaveBeenCalledOnce();
  // Later tests get the real console back.
  told.mockRestore();
});

test('births are found by their signs, by the sex, and by no word that is none of them', async () => {
  const birth = {sex: 1, bornTime: '1990-06-15 07:20', description: '适合创业吗', autoSave: true};
  const {pid} = await as(asker, 'bzPaipan/qigua', birth);
  db.update('chart', pid, {paipantype: 0});
  const answerId = db.insert('answer', {chartId: pid, userId: master, content: '可以', at: 1});
  db.insert('remark', {chartId: pid, answerId, userId: asker, evaluation: 1, content: '成了', at: 2});
  const found = (features: string, selectedType2 = -1) => ids(features, {paipanTypeId: 1, selectedType2});
  expect(await found('年柱庚午 日干辛 时支辰')).toEqual([pid]);
  expect(await found('日干辛', 1001)).toEqual([pid]);
  expect(await found('日干辛', 1002)).toEqual([]);
  // 甲 has index 0, which must still count as a condition and not as a missing stem.
  expect(await found('日干甲')).toEqual([]);
  // The quote makes the first term unknown, and so are the others. No condition is left, and the
  // result is empty.
  expect(await found("日干辛' OR 1=1")).toEqual([]);
});

test('whoever pays for answers sees one that came true, from the same category and without its asker', async () => {
  const known = await ask(QIAN);
  // The same figure and answer, but not open for another minute, so its answer must not be the one
  // shown.
  await ask(QIAN, {offerStopTime: Date.now() + 60_000});
  while (readCharts(db));
  const {proven} = await as(master, 'paipanFeaturesAction/getProvenAnswer', {type1: 3});
  expect(proven).toMatchObject({paipanId: known, content: '月底有消息', outcome: '25 号来了', user: {name: '沈'}});
  expect(JSON.stringify(proven)).not.toContain('隐姓埋名');
  // No test has saved a question in category 4.
  expect((await as(master, 'paipanFeaturesAction/getProvenAnswer', {type1: 4})).proven).toBeUndefined();
});
