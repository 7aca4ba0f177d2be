/*
 * Checks that ExamSheet loses no answer given in time, whatever network and clock do. Each test
 * opens paper 1, cuts the network or moves the clock, and then compares what the service has
 * stored.
 */
import {beforeEach, expect, test, vi} from 'vitest';
import {ask} from '../../ground/network/ask.ts';
import {startApp} from '../../testing/app.ts';
import {goOffline, goOnline} from '../../testing/network.ts';
import {openSheet, QuestionType, sendKeptAnswers} from './ExamSheet.ts';

const {service, logIn} = await startApp();
const MINUTE = 60_000;

type Row = {id: number; answers: string; state: number; startedAt: number; deadline: number};
/**
 * The newest sheet, which is the one that the running test has opened.
 */
const row = () => service.db.get<Row>('SELECT * FROM examSheet ORDER BY id DESC')!;
const given = () => (JSON.parse(row().answers) as string[]).filter(Boolean);

beforeEach(() => {
  logIn();
  // Only the date is held still; timers go on by themselves, so waiting for answers works as
  // usual.
  vi.useFakeTimers({toFake: ['Date'], now: Date.now()});
  return () => vi.useRealTimers();
});

test('what was answered without a network arrives with the paper, which stays open until then', async () => {
  const sheet = await openSheet(1);
  goOffline();
  sheet.choose(3);
  sheet.go(sheet.paper.questions.findIndex(({type}) => type === QuestionType.SEVERAL));
  // Choosing an option again takes it away, and the rest is sorted: 3, then 1,3, then 1,2,3, then
  // 1,3.
  for (const option of [3, 1, 2, 2]) sheet.choose(option);
  await expect(sheet.handIn()).rejects.toThrow();
  // State 3 is a paper still open, 1 one that was handed in.
  expect([given(), row().state]).toEqual([[], 3]);
  goOnline();
  await sheet.handIn();
  expect([given(), row().state]).toEqual([['3', '1,3'], 1]);
});

test('an answer from before never takes the place of one that another phone has given since', async () => {
  const sheet = await openSheet(1);
  goOffline();
  sheet.choose(1);
  sheet.go(1);
  sheet.choose(1);
  vi.setSystemTime(Date.now() + MINUTE);
  goOnline();
  // Given a minute later than the phone's own first answer, so this one counts; the second
  // question has no rival.
  await ask('examAction', 'saveAnswer', {answerSheetId: row().id, questionNum: 1, content: '4'});
  await sendKeptAnswers();
  expect(given()).toEqual(['4', '1']);
  expect((await openSheet(1)).answers.slice(0, 3)).toEqual(['4', '1', '']);
});

test('a phone whose clock was set hands in nothing before the time is over', async () => {
  const sheet = await openSheet(1);
  sheet.choose(2);
  // As if the phone were an hour ahead.
  service.db.run('UPDATE examSheet SET deadline = deadline + ?', 60 * MINUTE);
  // The phone takes the time to be over and hands in, but the service answers with what remains.
  vi.setSystemTime(sheet.until);
  await sendKeptAnswers();
  expect([given(), row().state]).toEqual([['2'], 3]);
  expect(sheet.until).toBe(row().deadline);
  vi.setSystemTime(sheet.until);
  await sendKeptAnswers();
  expect(row().state).toBe(1);
});

test.each([
  ['count if the phone finds a network soon after the end', 4, ['2']],
  ['are too late after a quarter of the time', 6, []],
])('answers that were given in time %s', async (_, minutes, counted) => {
  const sheet = await openSheet(1);
  goOffline();
  sheet.choose(2);
  vi.setSystemTime(row().deadline + minutes * MINUTE);
  goOnline();
  await sendKeptAnswers();
  expect(given()).toEqual(counted);
  // Nothing is left that would be sent again.
  const late = {answerSheetId: row().id, questionNum: 2, content: '1', left: 1000};
  await expect(ask('examAction', 'saveAnswer', late)).rejects.toThrow('已经交卷');
});
