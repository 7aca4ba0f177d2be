/*
 * Checks the moment from which an answer can be judged. Each is given on 25 December 2026 at
 * 20:00, and the clock stands first at a moment when it is due, then two hours earlier, when it
 * isn't.
 */
import {expect, test, vi} from 'vitest';
import {isDue} from './isDue.ts';
import type {Floor} from './talk.ts';

const answer = (replyContent: string) =>
  ({dataType: 2, replyContent, replyTime: new Date(2026, 11, 25, 20).getTime()}) as Floor;

// Without an hour the day begins at midnight. Spans count from the hour of the answer: three days
// end on the 28th at 20:00, so 21:00 is due and 19:00 isn't.
test.each([
  ['no day', '能成，别急。', [2026, 12, 28, 21]],
  ['the first of two days', '12月29日（丑日）有回音，2027年4月见钱。', [2026, 12, 29]],
  ['a day after New Year', '应在1月3号前后', [2027, 1, 3]],
  ['a day that has passed', '12月20日那次吵架伤到她了。', [2026, 12, 28, 21]],
  ['a month, which has to end', '三月能定下来', [2027, 4, 1]],
  ['the same in English', 'Expect an offer in March.', [2027, 4, 1]],
  ['a span', '两周内会有消息', [2027, 1, 8, 21]],
  ['a span in English', 'You will hear within two weeks', [2027, 1, 8, 21]],
  ['a span that belongs to the question', '他只给三个月，不用理会。', [2026, 12, 28, 21]],
  ['a day in English', 'It comes about 1 January.', [2027, 1, 1]],
  ['an American one', 'Wait until Jan. 1st, then ask.', [2027, 1, 1]],
  ['a day in Japanese', '1月10日ごろ連絡があります', [2027, 1, 10]],
])('an answer that names %s isn’t judged before', (_, text, [year, month, day, hour = 0]) => {
  vi.useFakeTimers({now: new Date(year, month - 1, day, hour)});
  const onTheDay = isDue(answer(text));
  vi.setSystemTime(Date.now() - 2 * 3_600_000);
  expect([isDue(answer(text)), onTheDay]).toEqual([false, true]);
  vi.useRealTimers();
});
