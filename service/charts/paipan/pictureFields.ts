import {z} from 'zod';
import type {Database} from '../../ground/database.ts';
import {addressOf, type FileRow, IS_OPEN} from '../../ground/files/index.ts';
import type {Chart} from './CastChart.ts';
import {PICTURES} from './chartTypes.ts';

/** What a picture reading keeps besides its files. */
const input = z.object({direction: z.string(), completeTime: z.string()});

/** The name under which its files stand. */
export const record = (id: number) => `chart ${id}`;

/** For queries: a question that is published again, and perhaps once more, with those that it is a copy of. */
export const EARLIER = `WITH RECURSIVE earlier (id) AS (
  SELECT CAST(? AS INTEGER) UNION ALL SELECT copyOf FROM chart JOIN earlier USING (id) WHERE copyOf IS NOT NULL)`;

/** It shows the pictures of the first time. */
const FILES = `${EARLIER}
  SELECT file.* FROM earlier JOIN file ON usedBy = 'chart ' || earlier.id WHERE ${IS_OPEN} ORDER BY file.id`;

/** The first of its pictures, as small as a row shows it. */
export const glimpseOf = (db: Database, {id, paiPanTypeId}: Pick<Chart, 'id' | 'paiPanTypeId'>) => {
  const file = paiPanTypeId === PICTURES ? db.get<FileRow>(`${FILES} LIMIT 1`, id) : undefined;
  return file && {picture: `${addressOf(file)}?size=100`};
};

/** How its record tells it. */
export const pictureFields = (db: Database, chart: Pick<Chart, 'id' | 'input'>) => ({
  ...input.parse(JSON.parse(chart.input)),
  input1: db.all<FileRow>(FILES, chart.id).map(addressOf),
});
