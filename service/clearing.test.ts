import {mkdtempSync, readFileSync, rmSync, statSync, writeFileSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {afterAll, expect, test} from 'vitest';
import {features} from './features.ts';
import {createUser} from './ground/account/index.ts';
import {dayOf} from './ground/beijing.ts';
import {Database} from './ground/database.ts';
import {migrate} from './ground/migrate.ts';
import {DAY, HOUR} from './ground/limits.ts';
import {notify} from './ground/messages/index.ts';
import {Outbox} from './ground/outbox.ts';
import {testService} from './testing/service.ts';

const dataDir = mkdtempSync(join(tmpdir(), 'ruvazu-'));
afterAll(() => rmSync(dataDir, {recursive: true}));
const {service, db, as} = await testService({dataDir});

/** Rows of so many days ago, by the table that is cleared of them: the first is too old, the second isn't. */
const AGES: Record<string, [number, number]> = {
  signIn: [9, 1],
  message: [8, 6],
  circleReading: [15, 1],
  masterVisit: [33, 29],
  quickTestEvent: [91, 60],
  identityChoice: [91, 60],
};

test('what nobody needs any more is cleared, part by part, and nothing else', () => {
  const userId = createUser(db, {});
  const rowOf = (table: string, days: number, index: number) => {
    const at = Date.now() - days * DAY;
    const day = dayOf(at);
    return {
      signIn: {userId, day, streak: 1},
      message: {
        toUserId: userId,
        fromUserId: 0,
        appId: 10,
        kind: 2,
        subKind: 2,
        subject: '',
        text: '',
        about: '{}',
        at,
      },
      circleReading: {userId, day: `${day} ${index}`, seconds: 5, at},
      masterVisit: {userId, visitType: index, day, count: 1},
      quickTestEvent: {event: 'click', name: '', device: '', at},
      identityChoice: {device: '', identity: 1, at},
    }[table]!;
  };
  for (const [table, [old, fresh]] of Object.entries(AGES)) {
    const isOnce = table === 'signIn';
    for (let index = 0; index < (isOnce ? 1 : 700); index++) db.insert(table, rowOf(table, old, index));
    db.insert(table, rowOf(table, fresh, 0));
  }
  const routines = Object.values(features).flatMap(({routines: own = {}}) => Object.entries(own));
  for (const [name, {run}] of routines) if (name.startsWith('clear')) while (run(service));
  const left = Object.keys(AGES).map(table => db.get<{n: number}>(`SELECT count(*) AS n FROM ${table}`)!.n);
  expect(left).toEqual(left.map(() => 1));
});

test('a deleted message loses its words, and the other phones of its user still hear of it', async () => {
  const to = createUser(db, {});
  notify(service, {to, subject: '一件私事', text: '谁也不该再看到'});
  const {time, systemPm} = await as(to, 'news/selectNewsList');
  await as(to, 'news/updateSystemNewsType', {awakeningType2s: '[]', type: 2});
  expect(db.get('SELECT subject, text FROM message WHERE toUserId = ?', to)).toEqual({subject: '', text: ''});
  const {changed} = await as(to, 'news/selectNewsList', {since: time, startPmId: systemPm.pmId});
  expect(changed.systemMessages).toEqual([{pmId: systemPm.pmId, isDeleted: 1}]);
});

test('codes leave the outbox after an hour, also when a full disk has cut one of its lines', () => {
  const file = join(dataDir, 'letters.ndjson');
  const outbox = new Outbox(file);
  writeFileSync(file, '{"time":"2026-');
  outbox.send({channel: 'sms', to: '13800000001', code: '123456', text: ''});
  expect(JSON.parse(readFileSync(file, 'utf8').split('\n')[1])).toMatchObject({code: '123456'});
  outbox.forgetOld();
  expect(readFileSync(file, 'utf8')).toContain('123456');
  outbox.forgetOld(Date.now() + 2 * HOUR);
  expect(readFileSync(file, 'utf8')).toBe('');
});

test('the log of a busy database is shortened as soon as nobody reads from it', async () => {
  const sizeOfLog = () => statSync(join(dataDir, 'ruvazu.db-wal')).size;
  const reader = new Database(join(dataDir, 'ruvazu.db'), true);
  migrate(db, {log: ['CREATE TABLE long (text TEXT)']});
  reader.transaction(() => {
    reader.get('SELECT count(*) FROM long');
    for (let index = 0; index < 20; index++) db.run('INSERT INTO long VALUES (?)', 'x'.repeat(1_000_000));
  });
  expect(sizeOfLog()).toBeGreaterThan(16_000_000);
  await service.jobs.run(Date.now() + 20_000);
  expect(sizeOfLog()).toBeLessThan(1_000_000);
  reader.close();
});
