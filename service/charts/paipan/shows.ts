import {type Kind, NAMED, readableBy} from '../../ground/shown.ts';
import {DELETED, MOST_OPEN_LEVEL, PaipanType} from './chart.ts';
import {READABLE} from './readers.ts';

/** The same as `readableChart` says, for many charts. */
const FOR_VIEWER = `SELECT chart.id FROM json_each(?1) JOIN chart ON chart.id = value WHERE ${READABLE.replace('?', '?2')}
  AND (paipanState <> ${DELETED} OR userId = ?2
    OR EXISTS (SELECT 1 FROM tookPart WHERE tookPart.userId = ?2 AND chartId = chart.id)
    OR EXISTS (SELECT 1 FROM chartAttention WHERE chartAttention.userId = ?2 AND chartId = chart.id))
  AND (priceLevel <= ${MOST_OPEN_LEVEL} OR userId = ?2
    OR EXISTS (SELECT 1 FROM standing WHERE standing.userId = ?2 AND isNewEnterState = 1)
    OR EXISTS (SELECT 1 FROM chartReader WHERE chartReader.userId = ?2 AND chartId = chart.id))`;

export const shownCharts: Record<string, Kind> = {
  /** A chart says what it asks. Of one that was never public nothing outlasts its owner's wish. */
  chart: {
    sql: `SELECT id, userId, desc AS content FROM chart WHERE id ${NAMED}
      AND (paipanState <> ${DELETED} OR paipantype = ${PaipanType.PUBLISHED})`,
    wordsFor: readableBy(FOR_VIEWER),
  },
};
