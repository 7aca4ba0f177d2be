import type {Context} from '../../ground/action.ts';
import {addressOf} from '../../ground/files/index.ts';
import {type Kind, NAMED, readableBy} from '../../ground/shown.ts';

type Row = {id: number; chartId: number; content: string; isVerification: number; verificationTime: number | null};

/** How matters turned out, as their askers have told it, for pages that everybody may read once the reward is over. */
export function toldOfEach({db, files}: Pick<Context, 'db' | 'files'>, chartIds: readonly number[]) {
  const rows = db.each<Row>(
    'chartId',
    'SELECT * FROM unifyFb WHERE chartId IN (SELECT value FROM json_each(?)) ORDER BY id',
    chartIds,
  );
  const pictures = files.usedByEach(chartIds.flatMap(rows).map(({id}) => toldName(id)));
  return (chartId: number) =>
    rows(chartId).map(({id, content, isVerification, verificationTime}) => ({
      id,
      content,
      isVerification,
      verificationTime: verificationTime ? {time: verificationTime} : null,
      attachments: pictures(toldName(id)).map(addressOf),
    }));
}

export const toldOf = (context: Pick<Context, 'db' | 'files'>, chartId: number) =>
  toldOfEach(context, [chartId])(chartId);

/** While the reward runs, others could write the end as their answer. */
export const shownTold: Record<string, Kind> = {
  feedback: {
    sql: `SELECT unifyFb.id, userId, content, 'chart ' || chartId AS within FROM unifyFb JOIN chart ON chart.id = chartId
      WHERE unifyFb.id ${NAMED}`,
    wordsFor: readableBy(
      `SELECT unifyFb.id FROM unifyFb JOIN chart ON chart.id = chartId WHERE unifyFb.id ${NAMED}
       AND (userId = ?2 OR coalesce(offerStopTime, 0) <= unixepoch('subsec') * 1000)`,
    ),
  },
};

/** The name under which its pictures are kept. */
export const toldName = (id: number) => `feedback ${id}`;

const OF_CHARTS = 'FROM unifyFb WHERE chartId IN (SELECT value FROM json_each(?))';

/** The pictures of how matters turned out. */
export function forgetToldPictures({db, files}: Pick<Context, 'db' | 'files'>, chartIds: readonly number[]) {
  for (const {id} of db.all<{id: number}>(`SELECT id ${OF_CHARTS}`, JSON.stringify(chartIds)))
    files.release(toldName(id));
}

export function forgetTold(context: Pick<Context, 'db' | 'files'>, chartIds: readonly number[]) {
  forgetToldPictures(context, chartIds);
  context.db.run(`DELETE ${OF_CHARTS}`, JSON.stringify(chartIds));
}
