import type {ComponentType} from 'react';
import {slot} from '../../ground/shell/slot.ts';
import type {ResultPageHandler} from './ResultPageHandler.ts';

type Place = ComponentType<{page: ResultPageHandler}> | undefined;

/** What other features show on a chart's result page, from its top to its bottom. */
export const resultPlaces = slot({
  /** How its reward stands, for the asker. */
  offerStanding: undefined as Place,
  /** How far the reading has come that its asker has bought from one master. */
  oneToOne: undefined as Place,
  /** Who answers it. */
  offerPlaces: undefined as Place,
  /** What the service has to tell its asker beyond the answers. */
  report: undefined as Place,
  similarPaipan: undefined as Place,
  unifyFeedbackPage: undefined as Place,
  CommodityRecommend: undefined as Place,
});
