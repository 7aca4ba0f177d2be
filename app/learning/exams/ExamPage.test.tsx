/*
 * Plays the exam page against a test service and checks how a paper ends: by its clock, and by
 * being handed in elsewhere. Time moves only through pass, so whatever waits for an answer has to
 * move it on.
 */
import {expect, test, vi} from 'vitest';
import {ask} from '../../ground/network/ask.ts';
import {startApp} from '../../testing/app.ts';
import {backKey, openPage, pass, press, see, shown} from '../../testing/screen.tsx';
import {initExams} from './index.ts';

const {service, logIn, told, opened} = await startApp();
initExams();

/** An answer from the service takes a while, and time stands still here. */
async function answered<Reply>(asked: Promise<Reply>) {
  let isAnswered = false;
  const done = () => void (isAnswered = true);
  // Either outcome ends the loop; a failure then reaches the caller through the returned promise.
  asked.then(done, done);
  while (!isAnswered) await pass(20);
  return asked;
}

test('a paper whose time ends under an open question is handed in, and nothing is left to answer', async () => {
  logIn();
  await answered(ask('examAction', 'getExamPaper', {examPaperId: 1}));
  // Set before the page opens, so that its clock starts with one minute.
  service.db.run('UPDATE examSheet SET deadline = ?', Date.now() + 60_000);
  await openPage('examPage', {examId: 1});
  await see('第 1 题');
  // The paper has 20 questions: 19 steps lead to the last, where the button to hand in appears.
  for (let place = 1; place < 20; place++) await press('下一题');
  await press('交卷');
  await see('还有 20 题没有作答');
  await backKey();
  await see('第 1 题');
  await backKey();
  await see('先离开？');
  await pass(60_000);
  await vi.waitFor(async () => {
    await pass(20);
    expect([told, opened]).toEqual([['时间到，已经交卷'], [['startExamPage']]]);
  });
  expect(shown()).not.toContain('先离开？');
  expect(service.db.get('SELECT state, score FROM examSheet')).toEqual({state: 1, score: 0});
});

test('a paper that was handed in on another phone leads to its result, and takes no more answers', async () => {
  logIn();
  // The record is shared with the test before.
  opened.length = 0;
  const {answerSheetId} = await answered(ask('examAction', 'getExamPaper', {examPaperId: 1}));
  await openPage('examPage', {examId: 1});
  await see('第 1 题');
  // Stands for the other phone: the page knows nothing of it until it sends something itself.
  await answered(ask('examAction', 'saveAnswer', {answerSheetId, isSubmit: true}));
  for (let place = 1; place < 20; place++) await press('下一题');
  await press('交卷');
  await press('仍然交卷');
  await vi.waitFor(() => expect([told.at(-1), opened]).toEqual(['这份试卷已经交卷', [['startExamPage']]]));
});
