import type {ComponentType} from 'react';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {slot} from '../../ground/shell/slot.ts';
import type {SavedReply} from './ReplyPageStore.ts';

declare module '../../ground/platform/emitter.ts' {
  interface Events {
    answerSaved: SavedReply;
  }
}

/** Sent with an answer, as the service has saved it, that was written or corrected on a page of its own. */
export const ANSWER_SAVED = 'answerSaved';

/** What other features do with an answer. A button stands there once its feature does. */
export const questionPlaces = slot({
  /** Takes a place among those who answer for a reward; false when there is none for this user, who has read why. */
  takePlace: undefined as ((chartId: number) => Promise<boolean>) | undefined,
});

type Place = ComponentType<{page: ResultPageHandler}> | undefined;

/** What features that stand on questions show on a chart's page, from its top to its bottom. */
export const resultPlaces = slot({
  /** How its reward stands, for the asker. */
  offerStanding: undefined as Place,
  /** How far the reading has come that its asker has bought from one master. */
  oneToOne: undefined as Place,
  /** Who answers it. */
  offerPlaces: undefined as Place,
  unifyFeedbackPage: undefined as Place,
});
