import type {Context} from './action.ts';
import type {Database} from './database.ts';
import {setImmediate as othersFirst} from 'node:timers/promises';
import {PATIENCE} from './some.ts';
import {transact} from './transact.ts';
import {HOUR, MINUTE} from './limits.ts';

export const jobTables = [
  `CREATE TABLE job (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    kind TEXT NOT NULL,
    name TEXT NOT NULL,
    data TEXT NOT NULL,
    dueAt INTEGER NOT NULL,
    tries INTEGER NOT NULL DEFAULT 0,
    UNIQUE (kind, name)
  ) STRICT;
  CREATE INDEX jobDue ON job (dueAt)`,
  'CREATE TABLE reached (what TEXT PRIMARY KEY, upTo INTEGER NOT NULL) STRICT, WITHOUT ROWID',
];

/** How far a routine has come in a table that grows: each run takes up where the last one ended. */
export const reachedIn = (db: Database, what: string, otherwise = 0) =>
  db.get<{upTo: number}>('SELECT upTo FROM reached WHERE what = ?', what)?.upTo ?? otherwise;

export const noteReached = (db: Database, what: string, upTo: number) =>
  db.run('INSERT OR REPLACE INTO reached VALUES (?, ?)', what, upTo);

export type JobContext = Omit<Context, 'device' | 'network' | 'language'>;

export type Jobs = {
  /** Each runs exactly once, in one transaction. One that answers false can't be done yet, and is tried again every hour. */
  jobs?: Record<string, (data: any, context: JobContext) => false | void>;
  /** They wait for something, such as for a payment service, and are run again when they fail or the service ends meanwhile. */
  slowJobs?: Record<string, (data: any, context: JobContext) => Promise<void>>;
  /**
   * Work that is done again and again, every `every` milliseconds. Everybody waits while it runs. If there may be much to do, do
   * a part (`some`) and answer true: it goes on as soon as others have had their turn.
   */
  routines?: Record<string, {every: number; run(context: JobContext): boolean | void}>;
};

/**
 * Has something done at a later time, also after a restart: `schedule(db, 'offerEnds', chartId, endsAt, {chartId})` runs the job
 * `offerEnds` of a feature's `jobs` or `slowJobs`. It is part of the transaction under way. A later call with the same kind and
 * name replaces the earlier one.
 */
export function schedule(db: Database, kind: string, name: string | number, at: number, data: object = {}) {
  db.run(
    `INSERT INTO job (kind, name, data, dueAt) VALUES (?, ?, ?, ?)
     ON CONFLICT (kind, name) DO UPDATE SET data = excluded.data, dueAt = excluded.dueAt, tries = 0`,
    kind,
    String(name),
    JSON.stringify(data),
    at,
  );
}

export const unschedule = (db: Database, kind: string, name: string | number) =>
  db.run('DELETE FROM job WHERE kind = ? AND name = ?', kind, String(name));

export const isScheduled = (db: Database, kind: string, name: string | number) =>
  db.get('SELECT 1 FROM job WHERE kind = ? AND name = ?', kind, String(name)) !== undefined;

type Row = {id: number; kind: string; name: string; data: string; tries: number};

const LOOK = 1000;
/** A fault may last: the pauses grow up to an hour. */
const pause = (tries: number) => Math.min(2 ** tries, 60) * MINUTE;

/** Runs what is due, one after another. */
export function openJobs(context: JobContext, features: Jobs[]) {
  const {db} = context;
  const quick = Object.assign({}, ...features.map(({jobs}) => jobs)) as NonNullable<Jobs['jobs']>;
  const slow = Object.assign({}, ...features.map(({slowJobs}) => slowJobs)) as NonNullable<Jobs['slowJobs']>;
  const routines = Object.assign({}, ...features.map(feature => feature.routines)) as NonNullable<Jobs['routines']>;
  const underWay = new Set<Promise<void>>();
  for (const [kind, {every}] of Object.entries(routines))
    if (!db.get('SELECT 1 FROM job WHERE kind = ?', kind)) schedule(db, kind, '', Date.now() + every);
  let latest = Infinity;

  /** Answers when all that was due at this moment has been done. */
  async function run(now = Date.now()) {
    await begin(now);
    await Promise.all(underWay);
  }

  let isClosed = false;

  /** While the machine's clock was ahead, routines were put off until a time that is now far away. */
  function bringForward(now: number) {
    for (const [kind, {every}] of Object.entries(routines))
      db.run('UPDATE job SET dueAt = ? WHERE kind = ? AND dueAt > ?', now + every, kind, now + every);
  }

  async function begin(now: number) {
    if (now < latest) bringForward(now);
    latest = now;
    let start = performance.now();
    while (!isClosed) {
      const job = db.get<Row>('SELECT id, kind, name, data, tries FROM job WHERE dueAt <= ? ORDER BY dueAt, id', now);
      if (!job) break;
      if (Object.hasOwn(slow, job.kind)) underWay.add(track(runSlowly(job, now)));
      else runQuickly(job, now);
      if (performance.now() - start < PATIENCE) continue;
      await othersFirst();
      start = performance.now();
    }
  }

  function runQuickly(job: Row, now: number) {
    try {
      transact(context, push => {
        // First, since the work may put a new one of its name there.
        db.run('DELETE FROM job WHERE id = ?', job.id);
        const own = {...context, push};
        const routine = routines[job.kind];
        if (routine) schedule(db, job.kind, '', routine.run(own) ? now : now + routine.every);
        else if (quick[job.kind]?.(JSON.parse(job.data), own) === false)
          schedule(db, job.kind, job.name, now + HOUR, JSON.parse(job.data));
      });
    } catch (error) {
      console.error(`The job ${job.kind} ${job.name} failed:`, error);
      postpone(job, now);
    }
  }

  async function runSlowly(job: Row, now: number) {
    // Out of the way while it runs. When the service ends before it is done, it is due again then.
    const dueAgain = postpone(job, now);
    try {
      await slow[job.kind](JSON.parse(job.data), context);
      // Work that has put itself off meanwhile is due anew, and may be so at the very same moment.
      db.run('DELETE FROM job WHERE id = ? AND dueAt = ? AND tries > 0', job.id, dueAgain);
    } catch (error) {
      console.error(`The job ${job.kind} ${job.name} failed:`, error);
    }
  }

  function postpone({id, tries}: Row, now: number) {
    const dueAt = now + pause(tries);
    db.run('UPDATE job SET dueAt = ?, tries = tries + 1 WHERE id = ?', dueAt, id);
    return dueAt;
  }

  function track(work: Promise<void>) {
    const tracked = work.finally(() => underWay.delete(tracked));
    return tracked;
  }

  let isLooking = false;
  const timer = setInterval(async () => {
    if (isLooking) return;
    isLooking = true;
    await begin(Date.now()).catch(error => console.error('Jobs could not be read:', error));
    isLooking = false;
  }, LOOK);
  return {
    run,
    async close() {
      clearInterval(timer);
      isClosed = true;
      await Promise.all(underWay);
    },
  };
}
