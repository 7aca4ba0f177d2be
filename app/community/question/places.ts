import type {ComponentType} from 'react';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {slot} from '../../ground/shell/slot.ts';
import type {SavedReply} from './ReplyPageStore.ts';
import type {Floor} from './talk.ts';
import type {Thread} from './Thread.ts';

declare module '../../ground/platform/emitter.ts' {
  interface Events {
    answerSaved: SavedReply;
  }
}

/** Sent with an answer, as the service has saved it, that was written or corrected on a page of its own. */
export const ANSWER_SAVED = 'answerSaved';

/** What other features do with an answer. A button stands there once its feature does. */
export const questionPlaces = slot({
  reward: undefined as ((thread: Thread, floor: Floor) => void) | undefined,
  /** Takes a place among those who answer for a reward; false when there is none for this user, who has read why. */
  takePlace: undefined as ((chartId: number) => Promise<boolean>) | undefined,
  /** Stands there once the last answer has come. */
  belowAnswers: undefined as ComponentType<{page: ResultPageHandler}> | undefined,
});
