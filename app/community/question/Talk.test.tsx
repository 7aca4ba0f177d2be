/*
 * Draws Talk over a seeded service and checks that its fold never hides a word the reader has come
 * for or has just written.
 */
import {expect, test} from 'vitest';
import {PaiPanService} from '../../charts/paipan/index.ts';
import {startApp} from '../../testing/app.ts';
import {draw, pass, see, shown} from '../../testing/screen.tsx';
import {initQuestion} from './initQuestion.ts';
import type {News} from '../../charts/result/index.ts';
import {Talk} from './Talk.tsx';
import {Thread} from './Thread.ts';

const {service, logIn} = await startApp({seed: true});
initQuestion();
const {db} = service;

test('in a long talk the word that a message leads to is there at once, and so is one that has just been written', async () => {
  const userId = logIn('赵一鸣');
  // With a single answer in the chart, the first row of the thread is sure to be the one that gets
  // the remarks.
  const {id: answerId, chartId} = db.get<{id: number; chartId: number}>(
    'SELECT id, chartId FROM answer GROUP BY chartId HAVING count(*) = 1',
  )!;
  db.run('DELETE FROM subRemark');
  db.run('DELETE FROM remark');
  // Nine are more than the five that Talk shows unfolded, so the last one would be behind the
  // press.
  const said = Array.from({length: 9}, (_, n) =>
    db.insert('remark', {chartId, answerId, userId, content: `第${n}句`, at: n}),
  );
  const {paipan} = (await PaiPanService.getPaiPanData(chartId))!;
  const open = async (unReads?: News) => {
    const thread = new Thread({paipan, data: {unReads}});
    await thread.answers.refresh();
    return {thread, floor: thread.answers.rows[0]};
  };
  // The first thread has news of the last remark, the second has none.
  const [led, {thread, floor}] = [await open({erIds: [said[8]]}), await open()];
  const redraw = await draw(<Talk {...led} />);
  await see('第8句');

  // The new key makes React mount Talk afresh, so it counts the nine words again as those it has
  // found. A tenth then unfolds it.
  await redraw(<Talk key="next" thread={thread} floor={floor} />);
  expect(shown()).not.toContain('第8句');
  // Awaited only at the end, after the fake screen has shown the text and time has passed.
  const sending = thread.pen.send({kind: 'comment', chartId, to: floor.user, floor}, '我也来说一句');
  await see('我也来说一句');
  await pass(1000);
  await sending;
});
