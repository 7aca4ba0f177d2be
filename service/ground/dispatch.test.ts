import {mkdtempSync, readdirSync, readFileSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {afterEach, expect, test, vi} from 'vitest';
import {flag, openAction, reading, refuse, slowAction} from './action.ts';
import {Database} from './database.ts';
import {migrate} from './migrate.ts';
import {FileStore} from './files/index.ts';
import {openDispatch} from './dispatch.ts';
import type {Call} from './form.ts';
import {DAY, HOUR} from './limits.ts';
import {Outbox} from './outbox.ts';
import {replyTables} from './replies.ts';
import {openSession, sessionTables} from './sessions.ts';
import {pushTo} from '../testing/pushTo.ts';

afterEach(() => void vi.useRealTimers());

let tries = 0;
const shared = {most: 2, span: HOUR};
const door = {
  enter: slowAction({isRight: flag()}, async ({isRight}) => {
    tries++;
    return isRight ? {secret: `secret of try ${tries}`} : refuse(`密码错误 ${tries}`);
  }),
  look: openAction({}, () => ({}), shared),
  peep: openAction({}, () => ({}), shared),
  read: openAction({}, (_, {db}) => ({marks: db.all('SELECT * FROM mark').length})),
  view: reading(openAction({}, (_, {db}) => ({views: db.run('UPDATE mark SET at = at + 1 WHERE rowid = 1')}))),
  write: openAction({}, (_, {db}) => ({id: db.insert('mark', {at: Date.now()})})),
};

const noPush = pushTo();

function open(path = ':memory:') {
  const db = new Database(path);
  migrate(db, {sessions: sessionTables});
  migrate(db, {replies: replyTables});
  migrate(db, {marks: ['CREATE TABLE mark (at INTEGER)']});
  const dispatch = openDispatch({db, outbox: new Outbox(), files: new FileStore(db), push: noPush}, {door});
  const call = async (action: keyof typeof door, given: Partial<Call> = {}) => {
    const guest = {
      credentials: {},
      device: 'phone',
      language: 'zh_CN',
      address: '10.0.0.1',
      requestId: '',
      toLogin: false,
    } as const;
    return JSON.parse(await dispatch({module: 'door', action, params: {}, ...guest, ...given}));
  };
  return {db, call};
}

test.each([
  ['answer', {isRight: true}, 'secret'],
  ['refusal', {}, '密码错误'],
])(
  'the %s of a slow action is the first one also after a restart, and the data alone gives it away to nobody',
  async (_, params, word) => {
    const folder = mkdtempSync(join(tmpdir(), 'ruvazu-'));
    const path = join(folder, 'data.db');
    const repeated = {params, requestId: 'only-the-caller-knows'};
    const before = open(path);
    const first = await before.call('enter', repeated);
    expect(JSON.stringify(first)).toContain(word);
    before.db.close();

    const after = open(path);
    expect(await after.call('enter', repeated)).toEqual(first);
    expect(await after.call('enter', {...repeated, requestId: 'another'})).not.toEqual(first);
    const kept = readdirSync(folder).map(file => readFileSync(join(folder, file), 'utf8'));
    for (const secret of [word, repeated.requestId]) expect(kept.join()).not.toContain(secret);
    after.db.close();
    rmSync(folder, {recursive: true});
  },
);

test('the number of a draft gets the first reply for weeks, and other words under it are not taken for done', async () => {
  vi.useFakeTimers({toFake: ['Date']});
  const {db, call} = open();
  const first = await call('write', {requestId: 'draft.words'});
  vi.setSystemTime(Date.now() + 20 * DAY);
  await call('write', {requestId: 'another'});
  expect(await call('write', {requestId: 'draft.words'})).toEqual(first);
  expect(await call('write', {requestId: 'draft.changed'})).toMatchObject({isSucc: -1, code: 409});
  expect(db.all('SELECT * FROM mark')).toHaveLength(2);
});

test('a limit holds for all actions that share it, for each user and each address by itself, and ends with its span', async () => {
  const {db, call} = open();
  const {hash} = openSession(db, 7, '');
  const isHeard = async (action: keyof typeof door, given: Partial<Call>) => (await call(action, given)).isSucc === 1;
  const tryThrice = async (...callers: Partial<Call>[]) => [
    await isHeard('look', callers[0]),
    await isHeard('peep', callers.at(-1)!),
    await isHeard('look', callers[0]),
  ];
  const twice = [true, true, false];
  expect(await tryThrice({address: '10.0.0.1'})).toEqual(twice);
  expect(await tryThrice({address: '::ffff:10.0.0.2'})).toEqual(twice);
  // One owner has all addresses that begin alike.
  expect(await tryThrice({address: '2001:db8:1:1::5'}, {address: '2001:db8:1:1:9:9:9:9'})).toEqual(twice);
  expect(await tryThrice({address: '2001:db8:1:2::5'})).toEqual(twice);
  expect(await tryThrice({credentials: {hash}, address: '10.0.0.1'}, {credentials: {hash}})).toEqual(twice);
  const now = Date.now();
  vi.useFakeTimers({toFake: ['Date'], now: now + 100 * HOUR});
  expect(await tryThrice({address: '10.0.0.1'})).toEqual(twice);
  // The clock was wrong, and is set right.
  vi.setSystemTime(now + HOUR);
  expect(await tryThrice({address: '10.0.0.1'})).toEqual(twice);
});

test('nobody can fill the data, though an action declares no limit, and all may read on, also what notes that they came', async () => {
  const {db, call} = open();
  const {hash} = openSession(db, 5, 'phone');
  for (const credentials of [{}, {hash}]) {
    db.run('DELETE FROM mark');
    for (let n = 0; n < 1000; n++) await call('write', {credentials});
    expect(await call('write', {credentials})).toMatchObject({isSucc: -1});
    expect(await call('read', {credentials})).toEqual({isSucc: 1, marks: 1000});
    for (let n = 0; n < 1000; n++) await call('view', {credentials});
    expect(await call('view', {credentials})).toMatchObject({isSucc: 1});
  }
});
