import {afterAll, beforeEach, expect, onTestFinished, test, vi} from 'vitest';
import {type Service, startService} from '../server.ts';
import {openJobs, schedule} from './jobs.ts';
import {HOUR, MINUTE} from './limits.ts';
import {pushTo} from '../testing/pushTo.ts';
import {migrate} from './migrate.ts';

const service: Service = await startService({port: 0, seed: false});
afterAll(() => service.stop());
const {db} = service;
migrate(db, {done: ['CREATE TABLE done (name TEXT)']});
const done = () => db.all<{name: string}>('SELECT name FROM done').map(({name}) => name);
beforeEach(() => void db.run('DELETE FROM done'));

const pushed: unknown[] = [];
const push = pushTo((...item: unknown[]) => void pushed.push(item));
const later = {
  note({name}: {name: string}, context: Pick<Service, 'db' | 'push'>) {
    context.db.insert('done', {name});
    context.push(7, {name});
    if (name === 'broken') throw new Error('a fault');
  },
};
function open(slow = async () => {}) {
  const opened = openJobs({...service, push}, [{jobs: later, slowJobs: {ask: slow}}]);
  // Nobody waits for the job that a test has left hanging.
  onTestFinished(() => void opened.close());
  return opened;
}

test('a job runs once, at its time, and one of its name takes its place', async () => {
  const jobs = open();
  const now = Date.now() + 10_000;
  schedule(db, 'note', 1, now, {name: 'first'});
  schedule(db, 'note', 1, now + 5000, {name: 'second'});
  await jobs.run(now);
  expect(done()).toEqual([]);
  await jobs.run(now + 5000);
  await jobs.run(now + 9000);
  expect(done()).toEqual(['second']);
  expect(pushed).toEqual([[7, {name: 'second'}]]);
  await jobs.close();
});

test('a job that fails leaves nothing behind, holds up no other, and is tried again', async () => {
  const fault = vi.spyOn(console, 'error').mockReturnValue();
  const jobs = open();
  const now = Date.now() + 10_000;
  schedule(db, 'note', 2, now, {name: 'broken'});
  schedule(db, 'note', 3, now, {name: 'whole'});
  await jobs.run(now);
  expect(done()).toEqual(['whole']);
  await jobs.run(now + HOUR);
  expect(fault).toHaveBeenCalledTimes(2);
  db.run('DELETE FROM job');
  await jobs.close();
});

test('what waits for somebody is done again when the service ended meanwhile', async () => {
  let asked = 0;
  const now = Date.now() + 10_000;
  schedule(db, 'ask', 1, now);
  const first = open(async () => {
    asked++;
    await new Promise(() => {});
  });
  void first.run(now);
  const second = open(async () => void asked++);
  await second.run(now);
  expect(asked).toBe(1);
  await second.run(now + 120_000);
  await second.run(now + 9_000_000);
  expect(asked).toBe(2);
  await second.close();
});

test('a question that is put off for a minute is asked again, whichever millisecond it is', async () => {
  const now = Date.now() + 10_000;
  let asked = 0;
  const jobs = open(async () => {
    if (++asked === 1) schedule(db, 'ask', 2, now + MINUTE);
  });
  schedule(db, 'ask', 2, now);
  await jobs.run(now);
  await jobs.run(now + MINUTE);
  expect(asked).toBe(2);
  await jobs.close();
});

test('a routine that has much to do goes on part by part, and others have their turn between', async () => {
  const turns: string[] = [];
  let parts = 0;
  const run = () => {
    for (const end = performance.now() + 25; performance.now() < end; );
    turns.push('part');
    setImmediate(() => turns.push('other'));
    return ++parts % 3 > 0;
  };
  const jobs = openJobs(service, [{routines: {manyParts: {every: MINUTE, run}}}]);
  const now = Date.now() + 70_000;
  await jobs.run(now);
  await jobs.run(now + 1000);
  expect(turns.slice(0, 5)).toEqual(['part', 'other', 'part', 'other', 'part']);
  expect(parts).toBe(3);
  await jobs.run(now + MINUTE);
  expect(parts).toBe(6);
  await jobs.close();
});

test('routines go on after a clock that was far ahead is set right', async () => {
  let runs = 0;
  const jobs = openJobs(service, [{routines: {afterClock: {every: MINUTE, run: () => void runs++}}}]);
  const now = Date.now();
  await jobs.run(now + 1000 * HOUR);
  await jobs.run(now);
  await jobs.run(now + MINUTE);
  expect(runs).toBe(2);
  await jobs.close();
});
