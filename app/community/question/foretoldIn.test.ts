/*
 * Checks which day is read from a foretelling, or that none is, with 25 December 2026 as today.
 * The sentences are Chinese, Japanese and English, and a last test moves today past New Year.
 */
import {expect, test} from 'vitest';
import {dayOfNumber} from '../../../almanac/calendar/index.ts';
import {foretoldIn} from './foretoldIn.ts';

test.each([
  ['能成，别急。子月水旺，他心里有你', undefined],
  ['12月29日（丑日）有回音，2027年4月见钱。', '2026-12-29'],
  ['1月1日后会有消息', '2027-1-1'],
  ['三月十五号到账', '2027-3-15'],
  ['三月能定下来', '2027-4-1'],
  ['明年九月入职', '2027-10-1'],
  ['農曆二月見面', '2027-4-7'],
  ['正月里见分晓', '2027-3-8'],
  ['立春后他会找你', '2027-2-4'],
  ['年前有消息', '2027-2-6'],
  ['下周三回话', '2027-1-4'],
  ['这周会有消息，五月见钱', '2026-12-28'],
  ['下周回话，二月入职', '2027-1-4'],
  ['这周有信，下个月见面', '2026-12-28'],
  ['三個月內能成', '2027-3-25'],
  ['两三天内有回音', '2026-12-28'],
  ['12月20日那次吵架伤到她了。', undefined],
  ['你们九月吵过，他还在气头上。', undefined],
  ['去年三月走的', undefined],
  ['他只给三个月，不用理会。', undefined],
  ['You will hear within two weeks', '2027-1-8'],
  ['It comes about 1 January.', '2027-1-1'],
  ['Wait until Feb. 1st, then ask.', '2027-2-1'],
  ['Expect an offer in March.', '2027-4-1'],
  ['Maybe he marries next spring.', '2027-2-6'],
  ['1月10日ごろ連絡があります', '2027-1-10'],
  ['2週間以内に', '2027-1-8'],
  ['来月連絡があります', '2027-2-1'],
])('%s', (text, due) => {
  const found = foretoldIn(text, {year: 2026, month: 12, day: 25});
  // The 0 only gives `dayOfNumber` something to work on: without a day, `found &&` below yields
  // undefined whatever it returns.
  const {year, month, day} = dayOfNumber(found ?? 0);
  expect(found && `${year}-${month}-${day}`).toBe(due);
});

test('in January, December is over', () => {
  // The year before is tried first: 20 December 2026 lies 16 days back, within `LATELY`, so it
  // isn't moved to December 2027.
  expect(foretoldIn('12月20日那次吵架伤到她了。', {year: 2027, month: 1, day: 5})).toBeUndefined();
});
