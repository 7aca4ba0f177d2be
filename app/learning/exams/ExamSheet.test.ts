import {expect, test} from 'vitest';
import {ask} from '../../ground/network/ask.ts';
import {goOffline, goOnline} from '../../testing/network.ts';
import {startApp} from '../../testing/app.ts';
import {ExamSheet, QuestionType} from './ExamSheet.ts';

const {service, logIn} = await startApp();

test('what was answered without a network arrives with the paper, which stays open until then', async () => {
  logIn();
  const sheet = new ExamSheet(await ask('examAction', 'getExamPaper', {examPaperId: 1}));
  const row = () => service.db.get<{answers: string; state: number}>('SELECT answers, state FROM examSheet')!;
  goOffline();
  sheet.choose(3);
  sheet.go(sheet.paper.questions.findIndex(({type}) => type === QuestionType.SEVERAL));
  for (const option of [3, 1, 2, 2]) sheet.choose(option);
  await expect(sheet.handIn()).rejects.toThrow();
  expect([row().answers.replace(/[^\d]/g, ''), row().state, sheet.isKept]).toEqual(['', 3, false]);
  goOnline();
  await sheet.handIn();
  const {answers, state} = row();
  expect([JSON.parse(answers)[0], JSON.parse(answers)[sheet.place], state]).toEqual(['3', '1,3', 1]);
  expect(sheet.isKept).toBe(true);
});
