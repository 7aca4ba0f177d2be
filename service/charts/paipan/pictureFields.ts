import {z} from 'zod';
import type {Database} from '../../ground/database.ts';
import {addressOf, type FileRow} from '../../ground/files/index.ts';
import type {Chart} from './chart.ts';

/** What a picture reading keeps besides its files. */
const input = z.object({direction: z.string(), completeTime: z.string()});

/** Under which its files stand. */
export const record = (id: number) => `chart ${id}`;

/** How its record tells it. A question that is published again shows the pictures of the first time. */
export const pictureFields = (db: Database, chart: Pick<Chart, 'id' | 'copyOf' | 'input'>) => ({
  ...input.parse(JSON.parse(chart.input)),
  input1: db
    .all<FileRow>('SELECT * FROM file WHERE usedBy = ? ORDER BY id', record(chart.copyOf ?? chart.id))
    .map(addressOf),
});
