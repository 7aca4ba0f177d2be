/*
 * Checks the way from a kind of question to the page it opens or the chart it leaves in the
 * service's database. The tests drive `askAbout` and `AskForm` without drawing a page, and then
 * look at `opened` and at the latest chart. They compare `opened` as a whole, so it has to be
 * empty when a test begins.
 */
import {expect, test} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {goOffline} from '../../testing/network.ts';
import {getAge} from '../../ground/shell/dates.ts';
import {initCasting} from '../casting/index.ts';
import {initGuided} from '../casting/guided/index.ts';
import {initCharts, SexEnum} from '../paipan/index.ts';
import {AskForm} from './AskForm.ts';
import {askAbout, initAsking, kinds} from './index.ts';
import {DAY, LIFE, PHONE, YEAR} from './kinds.ts';

const {logIn, opened, service} = await startApp();
for (const init of [initCharts, initCasting, initGuided, initAsking]) init();

/**
 * A name that isn't in the list gives `undefined` in spite of the `!`, and `askAbout` then throws
 * as it takes the kind apart.
 */
const kindNamed = (name: string) => kinds.find(kind => kind.name === name)!;
const latest = () => service.db.get('SELECT * FROM chart ORDER BY id DESC LIMIT 1');

test('each kind of question has its form, also when the service doesn’t say how it is put', async () => {
  // With the request failing, `askAbout` falls back to the kind's own name as title. The failure
  // isn't remembered, so the next test can still get the service's entries.
  goOffline();
  await askAbout(kindNamed('每日运势'));
  await askAbout(kindNamed('学业/考试'));
  expect(opened).toEqual([
    ['page_shanchePage', {type1Id: DAY, title: '每日运势'}],
    ['qiuCeGuide', {type1Id: 6, title: '学业/考试'}],
  ]);
});

test('the service puts the special questions', async () => {
  await askAbout(kindNamed('今年运势'));
  // The fallback passes only `type1Id` and `title`, so `subject` shows that the entry came from
  // the service.
  expect(opened).toEqual([['page_shanchePage', expect.objectContaining({type1Id: YEAR, subject: '今年的运势'})]]);
});

test.each([
  ['a phone number', PHONE, {}, '138 1234-5678', {input: '13812345678', type1: 25, desc: '问'}],
  ['a day to come', DAY, {date: '2099-01-02'}, '', {type1: 10, desc: '问(2099-01-02运势)'}],
  ['a life', LIFE, {date: '1990-05-06'}, '', {theTime: '1990-05-06 00:00', type1: 9, age: getAge('1990-05-06')}],
])('%s becomes a chart', async (_, type1Id, given, phone, chart) => {
  logIn();
  const form = new AskForm({type1Id, subject: '问'});
  // The first try stops at the missing sex, before any login or cast. That is why one opened page
  // is expected at the end.
  await form.ask();
  expect(form.faults.sex).toBeTruthy();
  form.change({sex: SexEnum.woman, ...given});
  // For the day and the life this sets an empty phone, which their kinds don't check.
  form.setPhone(phone);
  await form.ask();
  expect(latest()).toMatchObject({...chart, sex: SexEnum.woman});
  expect(opened).toHaveLength(1);
});

test.each([
  ['a day that has passed', DAY, {date: '2020-01-01'}, 'date'],
  ['ten digits', PHONE, {phone: '1381234567'}, 'phone'],
  ['a life without its beginning', LIFE, {}, 'date'],
] as const)('%s is not asked about', async (_, type1Id, given, field) => {
  logIn();
  const form = new AskForm({type1Id});
  // With the sex given, the field under test is the only one left to complain.
  form.change({sex: SexEnum.man, ...given});
  await form.ask();
  expect([Object.keys(form.faults), opened]).toEqual([[field], []]);
});

test('a year is asked with coins, of whom it is about', async () => {
  logIn();
  const form = new AskForm({type1Id: YEAR, type2Id: 901, subject: '今年的运势'});
  form.change({sex: SexEnum.woman});
  await form.ask();
  // The kind 9.1 is cut to category 9, while 901 picks the subject within it.
  expect(opened).toEqual([
    ['page_yaoGua', expect.objectContaining({type1Id: 9, type2Id: 901, desc: '今年的运势', sex: SexEnum.woman})],
  ]);
});

test('what has no form of its own is cast in whatever way its user likes', async () => {
  logIn();
  // Kind 13 isn't special, so the form opens the guide though no sex was chosen.
  const form = new AskForm({type1Id: 13, subject: '钥匙在哪里？'});
  await form.ask();
  expect(opened).toEqual([['qiuCeGuide', {type1Id: 13, desc: '钥匙在哪里？'}]]);
});
