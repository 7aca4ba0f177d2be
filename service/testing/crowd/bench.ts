import {join} from 'node:path';
import {Database} from '../../ground/database.ts';
import {prepareTables} from '../../server.ts';
import {askAll, hardest, type Timed} from './askAll.ts';
import {crowd} from './fill.ts';

/** How much of the community there is: `CROWD=1 npm run bench crowd` measures the whole, and needs minutes to fill it. */
const part = Number(process.env.CROWD || 0.1);
const SLOWEST = 10;
/** Milliseconds. Whatever takes longer holds up everybody who asks something meanwhile. */
const GOAL = 10;

export async function bench() {
  return slowestActions(crowd(part));
}

/** For whom they are slowest. */
async function slowestActions(folder: string) {
  const db = new Database(join(folder, 'ruvazu.db'));
  prepareTables(db, true);
  const slowest = new Map<string, Timed>();
  for (const asked of hardest(db))
    for (const timed of await askAll(db, asked))
      if (timed.isReading && timed.time >= (slowest.get(timed.name)?.time ?? 0)) slowest.set(timed.name, timed);
  db.close();
  return [...slowest.values()]
    .sort((one, other) => other.time - one.time)
    .slice(0, SLOWEST)
    .map(({name, time}) => ({name, ours: `${time.toFixed(1)} ms`, beside: `goal: below ${GOAL} ms`}));
}
