import type {ComponentType} from 'react';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import type {Word} from '../../ground/kit/Words.tsx';
import {slot} from '../../ground/shell/slot.ts';
import type {SavedReply} from './ReplyPageStore.ts';

declare module '../../ground/platform/emitter.ts' {
  interface Events {
    answerSaved: SavedReply;
  }
}

/** Sent with an answer, as the service has saved it, that was written or corrected on a page of its own. */
export const ANSWER_SAVED = 'answerSaved';

/** Other features' acts for an answer. A button stands there once its feature does. */
export const questionPlaces = slot({
  /** Takes a place among those who answer for a reward; false when there is none for this user, who has read why. */
  takePlace: undefined as ((chartId: number) => Promise<boolean>) | undefined,
  /** Lets the asker invite masters to the free places. */
  invite: undefined as ((chartId: number) => void) | undefined,
});

type Place = ComponentType<{page: ResultPageHandler}> | undefined;

/** The parts of a chart's page that features above questions show, from its top to its bottom. */
export const resultPlaces = slot({
  /** How far the reading by one master has come, if the asker has bought one. */
  oneToOne: undefined as Place,
  /** How it turned out. */
  unifyFeedbackPage: undefined as Place,
  /** Lets its asker tell how it turned out. */
  feedback: undefined as ((page: ResultPageHandler) => Word | undefined) | undefined,
});
