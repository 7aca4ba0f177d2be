import {type Kind, NAMED, readableBy} from '../../ground/shown.ts';
import {DELETED, IS_PUBLIC} from './chart.ts';
import {IS_SOLD} from './forgetting.ts';
import {READABLE_AMONG} from './readers.ts';

export const shownCharts: Record<string, Kind> = {
  /** A chart says what it asks. Of one that was never public only buyers keep what its owner has deleted. */
  chart: {
    sql: `SELECT id, userId, desc AS content FROM chart WHERE id ${NAMED}
      AND (paipanState <> ${DELETED} OR ${IS_PUBLIC} OR ${IS_SOLD})`,
    wordsFor: readableBy(READABLE_AMONG),
  },
};
