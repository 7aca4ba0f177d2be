/*
 * Walks through rewardGuide on a seeded app: it finds an answer that the asker judged right, lets
 * the prompt appear, presses the reward button, then asks again. The second call stays silent
 * because the first press stored a flag under the asker's and the chart's ids.
 */
import {expect, test} from 'vitest';
import {PaiPanService} from '../../charts/paipan/index.ts';
import {startApp} from '../../testing/app.ts';
import {draw, press, see, shown} from '../../testing/screen.tsx';
import {initQuestion} from './initQuestion.ts';
import {rewardGuide} from './rewardGuide.ts';
import {Thread} from './Thread.ts';

const {service, logIn} = await startApp({seed: true});
initQuestion();
const {db} = service;

test('an asker whose master was right is asked once for thanks, and not again about the same question', async () => {
  // A reward already given by this asker would make rewardGuide return before asking.
  db.run('DELETE FROM reward');
  const {chartId, userId} = db.get<{chartId: number; userId: number}>(
    'SELECT chartId, remark.userId FROM remark JOIN chart ON chart.id = chartId WHERE evaluation = 1 AND answerId AND remark.userId = chart.userId',
  )!;
  logIn(userId);
  const {paipan} = (await PaiPanService.getPaiPanData(chartId))!;
  const thread = new Thread({paipan});
  await thread.answers.refresh();
  const floor = thread.answers.rows.find(({exprReplys}) => exprReplys?.some(({evaluation}) => evaluation === 1))!;
  await draw();
  // Only kind and floor matter to rewardGuide; the rest completes the Writing.
  const ask = () => rewardGuide(thread, {kind: 'pumpAsk', chartId, to: floor.user, floor});
  await ask();
  await see(`${floor.user.nickName} 说准了`);
  await press('打赏');
  await see('选一份心意');
  await ask();
  expect(shown()).not.toContain('说准了');
});
