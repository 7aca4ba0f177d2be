import {judge} from '../judgements/index.ts';
import {RatingSheet} from './RatingSheet.tsx';
import type {Act, Floor} from './talk.ts';
import {thank} from './thank.ts';
import type {Thread} from './Thread.ts';

/** What a press on one of the viewer's buttons for an answer does. */
export function actOn(thread: Thread, floor: Floor, act: Act) {
  if (act === 'reward') thank(thread, floor);
  else if (act === 'assertionEdit' && floor.dataType === 2 && floor.judgements?.length)
    judge(thread.chart, {answer: floor});
  else if (act === 'feedback') RatingSheet.show(thread, floor);
  else thread.pen.write({kind: act, to: floor.user, floor});
}
