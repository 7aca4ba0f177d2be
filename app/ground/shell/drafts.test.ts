import {expect, onTestFinished, test, vi} from 'vitest';
import {drafts} from './drafts.ts';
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

test('a delay that was changed counts from its beginning, and one that was taken back never ends', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const done: string[] = [];
  const [first, second, third] = ['first', 'second', 'third'].map(name =>
    replyDelayTimer.start(() => done.push(name), 1000),
  );
  vi.advanceTimersByTime(400);
  replyDelayTimer.remove(second);
  replyDelayTimer.update(first, 700);
  replyDelayTimer.update(third, 100);
  vi.advanceTimersByTime(299);
  expect([done, replyDelayTimer.returnTimer(first) !== undefined]).toEqual([['third'], true]);
  vi.advanceTimersByTime(5000);
  expect([done, replyDelayTimer.returnTimer(first)]).toEqual([['third', 'first'], undefined]);
});
