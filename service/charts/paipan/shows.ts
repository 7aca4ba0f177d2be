import {type Kind, NAMED, readableBy} from '../../ground/shown.ts';
import {DELETED, PaipanType} from './chart.ts';
import {READABLE_AMONG} from './readers.ts';

export const shownCharts: Record<string, Kind> = {
  /** A chart says what it asks. Of one that was never public nothing outlasts its owner's wish. */
  chart: {
    sql: `SELECT id, userId, desc AS content FROM chart WHERE id ${NAMED}
      AND (paipanState <> ${DELETED} OR paipantype = ${PaipanType.PUBLISHED})`,
    wordsFor: readableBy(READABLE_AMONG),
  },
};
