/*
 * Checks the main button's act for many viewers and moments, against a service with seeded data.
 * Each case names a viewer, a chart and at times a change to the database, which is made before
 * the page is built from what the service sends. All cases share one database and run in order, so
 * a change stays: those called "the same" build on the rows that earlier ones left, and moving or
 * skipping one can break the next.
 */
import {expect, test, vi} from 'vitest';
import {createUser, LEFT, type MemberName, memberId} from '../../../service/ground/account/index.ts';
import {PaiPanService} from '../../charts/paipan/index.ts';
import {type ResultPageData, ResultPageHandler} from '../../charts/result/index.ts';
import {Identity, IdentityVm} from '../../entrance/launch/index.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {startApp} from '../../testing/app.ts';
import {type MainAct, mainAct} from './mainAct.ts';
import {more} from './more.ts';
import {offerOf} from './Offer.ts';
import {threadOf} from './Thread.ts';

const {service, logIn, logOut} = await startApp({seed: true});
const {db} = service;

/**
 * The `%` lets the beginning of a question do, so the names below hold only its first words.
 */
const chartOf = (desc: string) => db.get<{id: number}>('SELECT id FROM chart WHERE desc LIKE ?', `${desc}%`)!.id;

/** Takes all seats of a question. */
function fill(chartId: number) {
  // Lowers or raises the number of places to those already taken, so that none is free and no
  // further masters are needed.
  db.run('UPDATE offer SET places = (SELECT count(*) FROM offerPlace WHERE chartId = ?1) WHERE chartId = ?1', chartId);
}

/** All that was said is this, so many days ago. */
const answered = (chartId: number, days: number, content: string) =>
  db.run('UPDATE answer SET content = ?, at = ? WHERE chartId = ?', content, Date.now() - days * 86_400_000, chartId);

const PLAIN = '走失的猫';
const RUNNING = '面试完一周了';
const OVER = '她答应周末见面';
const UNANSWERED = '这次考研初试';

type Before = (chartId: number) => void;
/**
 * An empty name stands for a guest.
 */
const cases: [moment: string, who: MemberName | '', desc: string, act: MainAct, before?: Before][] = [
  ['the owner of a plain chart', '陆怀舟', PLAIN, 'findMaster'],
  [
    'the same with all readings and a reward bought',
    '陆怀舟',
    PLAIN,
    'publishForNothing',
    chartId => db.insert('readingsBought', {chartId, userId: memberId(db, '陆怀舟'), offerAmount: 5}),
  ],
  [
    'the same when the operator has removed it',
    '陆怀舟',
    PLAIN,
    'askAnew',
    chartId => db.update('chart', chartId, {isRemoved: 1}),
  ],
  ['an asker with a free seat', '苏晚晴', RUNNING, 'invite'],
  [
    'an asker whose seats are taken',
    '苏晚晴',
    RUNNING,
    'raise',
    chartId => {
      fill(chartId);
      // The places have to lack their answers: `askersMoment` looks at `isAnswered` before it
      // comes to `canRaise`.
      db.run('UPDATE offerPlace SET answeredAt = NULL WHERE chartId = ?', chartId);
    },
  ],
  [
    'an asker who has set out the highest reward',
    '苏晚晴',
    RUNNING,
    'nothing',
    chartId => db.update('chart', chartId, {priceLevel: 99}),
  ],
  [
    'an asker who has got all answers that were paid for, before the day that was foretold',
    '苏晚晴',
    RUNNING,
    'pumpAsk',
    chartId => {
      db.run('UPDATE offerPlace SET answeredAt = 1 WHERE chartId = ?', chartId);
      // Told today, two weeks are not over, so the asker can only ask for more. The later case
      // moves the same words 15 days back, one day past the span, and gets `feedback`.
      answered(chartId, 0, '两周内有回音。');
    },
  ],
  [
    'the same when the master has left',
    '苏晚晴',
    RUNNING,
    'nothing',
    chartId => {
      // The answer goes to a user who is gone. It stays theirs in the next case, which still
      // expects `feedback`, because `isDue` is asked before `hasLeft`.
      const userId = createUser(db, {nickName: LEFT});
      db.run('UPDATE user SET userName = NULL WHERE id = ?', userId);
      db.run('UPDATE answer SET userId = ? WHERE chartId = ?', userId, chartId);
    },
  ],
  ['the same when it has come', '苏晚晴', RUNNING, 'feedback', chartId => answered(chartId, 15, '两周内有回音。')],
  [
    'the same once they have judged them',
    '苏晚晴',
    RUNNING,
    'askAnew',
    chartId => {
      // The judgement belongs to this one answer; with it nothing is left unjudged, and the moment
      // becomes `judged`.
      const {id: answerId} = db.get<{id: number}>('SELECT id FROM answer WHERE chartId = ?', chartId)!;
      const judgement = {evaluation: 1, content: '准', at: Date.now()};
      db.insert('remark', {chartId, answerId, userId: memberId(db, '苏晚晴'), ...judgement});
    },
  ],
  [
    'an asker who has yet to choose who answers',
    '林小满',
    UNANSWERED,
    'choose',
    chartId => db.update('chart', chartId, {releaseMode: 0}),
  ],
  ['an asker after the reward', '赵一鸣', OVER, 'askAgain'],
  ['a master with a free seat', '沈知微', '茶馆隔壁', 'takeSeat'],
  [
    'a master who has a seat',
    '顾南乔',
    '茶馆隔壁',
    'write',
    chartId => db.insert('offerPlace', {chartId, masterId: memberId(db, '顾南乔'), takenAt: Date.now()}),
  ],
  ['a master who has answered', '周慎之', '茶馆隔壁', 'addWords'],
  ['a master who comes too late', '沈知微', '茶馆隔壁', 'nothing', fill],
  ['a master after the reward', '沈知微', OVER, 'nothing'],
  [
    'a master who has to learn how to behave',
    '沈知微',
    '她是不是还在生我的气',
    'takeExam',
    () => db.run('UPDATE standing SET isNewEnterState = 3 WHERE userId = ?', memberId(db, '沈知微')),
  ],
  ['a reader', '方大有', '茶馆隔壁', 'askToo'],
  ['a guest', '', OVER, 'askToo'],
  // It holds from here on.
  ['a master who has come to ask', '周慎之', '茶馆隔壁', 'askToo', () => IdentityVm.updateIdentity(Identity.NEW_USER)],
];

test.each(cases)('%s', async (_, who, desc, act, before) => {
  const chartId = chartOf(desc);
  before?.(chartId);
  // Without logging out, a guest's case would run as the viewer of the case before.
  if (who) logIn(who);
  else logOut();
  const standing =
    who && db.get<{isNewEnterState: number}>('SELECT * FROM standing WHERE userId = ?', memberId(db, who));
  // `examLeadsHere` reads the state of the exams from this store, not from the chart, so it has to
  // be filled by hand. A guest has no row and gets null.
  userZyDataStore.setUserZyData(standing ? (standing as never) : null);
  const data = (await PaiPanService.getPaiPanData(chartId)) as ResultPageData;
  const page = new ResultPageHandler(data, {navigation: {setParams() {}}} as never);
  // For a saved chart that isn't the viewer's, `mainAct` is undefined until these data are there.
  await threadOf(page).answers.refresh();
  const leave = offerOf(page).follow(() => false);
  // An asker's act also waits for `offer.isKnown`, so the check is repeated until it holds.
  await vi.waitFor(() => expect(mainAct(page)).toBe(act));
  leave();
});

test('whoever has just cast a chart can keep it, guests too', async () => {
  const data = (await PaiPanService.getPaiPanData(chartOf(OVER))) as ResultPageData;
  // An id of 0 turns a seeded chart into one that isn't saved yet, which `askersMoment` tells
  // before all else.
  const page = new ResultPageHandler({...data, paipan: {...data.paipan, id: 0}}, {} as never);
  expect(mainAct(page)).toBe('save');
});

test('nothing is sold beside the question whether all is well', async () => {
  const {paipan, ...rest} = (await PaiPanService.getPaiPanData(chartOf(OVER))) as ResultPageData;
  const wordsFor = (need: 'none' | '') => {
    const asked = {id: 0, isOwner: true, desc: '孩子交给姐姐带，行吗？我累了', type1: 0, type2: 0, need};
    // Both pages have the same question and owner; only `need` differs, so nothing else can
    // explain a different list.
    const page = new ResultPageHandler({...rest, paipan: {...paipan, ...asked}}, {} as never);
    return more(page).flatMap(word => word?.text ?? []);
  };
  expect(wordsFor('none')).toContain('趋吉参考');
  expect(wordsFor('')).not.toContain('趋吉参考');
});
