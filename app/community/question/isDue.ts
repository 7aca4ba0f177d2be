import {dayNumber, toMoment} from '../../../almanac/calendar/index.ts';
import {foretoldIn} from './foretoldIn.ts';
import {contentOf, type Floor} from './talk.ts';
import {now} from '../../ground/shell/clock.ts';

/** Where no day is told, it takes so many until something may have come of it. */
const SOME_DAYS = 3;

/** Whether the first day has come for which something was foretold. Who judges before that can only guess. */
export function isDue(floor: Floor) {
  const [text, at] =
    floor.dataType === 2 ? [contentOf(floor), floor.replyTime] : [floor.yingQi ?? '', floor.creationDate];
  const told = toMoment(at);
  return dayNumber(toMoment(now())) >= (foretoldIn(text, told) ?? dayNumber(told) + SOME_DAYS);
}
