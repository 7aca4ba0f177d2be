import {expect, onTestFinished, test, vi} from 'vitest';
import {drafts} from './drafts.ts';
import {MoneyUtils} from './MoneyUtils.ts';
import {replyDelayTimer} from './replyDelayTimer.ts';

test('two drafts that are kept at once in one record are both there', async () => {
  drafts.save('feedback', '一', 'title', 7);
  drafts.save('feedback', '二', 'text', 7);
  expect(await drafts.get('feedback', undefined, 7)).toEqual({title: '一', text: '二'});
  drafts.clear('feedback', 'title', 7);
  expect([await drafts.get('feedback', 'title', 7), await drafts.get('feedback', 'text', 7)]).toEqual([
    undefined,
    '二',
  ]);
});

test('a page that closes keeps what is written and clears what is empty', async () => {
  drafts.firmWind('reply', '会录用', 88);
  expect(await drafts.get('reply', 88)).toBe('会录用');
  drafts.firmWind('reply', {text: ''}, 89);
  expect(await drafts.get('reply', 89)).toEqual({text: ''});
  drafts.firmWind('reply', '', 88);
  expect([await drafts.get('reply', 88), await drafts.get('reply')]).toEqual([undefined, undefined]);
});

test.each([
  ['accMul', 0.1, 3, 0.3],
  ['accMul', 1.15, 100, 115],
  ['accMul', 19.9, 0.85, 16.915],
  ['accDiv', 0.3, 0.1, 3],
] as const)('%s of %d and %d is %d to the digit', (name, a, b, result) => expect(MoneyUtils[name](a, b)).toBe(result));

test('a delay that was paused and shortened ends when it should, and one that was taken back never', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const done: string[] = [];
  const first = replyDelayTimer.start(() => done.push('first'), 1000);
  const second = replyDelayTimer.start(() => done.push('second'), 1000);
  vi.advanceTimersByTime(400);
  replyDelayTimer.pause(first);
  replyDelayTimer.remove(second);
  vi.advanceTimersByTime(5000);
  expect(done).toEqual([]);
  replyDelayTimer.reStart(first);
  replyDelayTimer.update(first, 700);
  vi.advanceTimersByTime(299);
  expect([done, replyDelayTimer.returnTimer(first)?.delayTime]).toEqual([[], 700]);
  vi.advanceTimersByTime(1);
  expect([done, replyDelayTimer.returnTimer(first)]).toEqual([['first'], undefined]);
});
