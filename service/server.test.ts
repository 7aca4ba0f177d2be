import {type ChildProcess, spawn} from 'node:child_process';
import {once} from 'node:events';
import {mkdirSync, mkdtempSync, rmSync, writeFileSync} from 'node:fs';
import {connect} from 'node:net';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {text as readAll} from 'node:stream/consumers';
import {setTimeout} from 'node:timers/promises';
import {afterAll, beforeAll, expect, test} from 'vitest';
import {z} from 'zod';
import {action, json, list, openAction, refuse, slowAction, text, whole} from './ground/action.ts';
import {actions} from './actions.ts';
import {Database} from './ground/database.ts';
import {migrate} from './ground/migrate.ts';
import {HOUR} from './ground/limits.ts';
import {type Service, type Settings, startService} from './server.ts';
import {startFailure} from './ground/startFailure.ts';
import {openSession} from './ground/sessions.ts';

const counter = {
  add: openAction({by: whole(1)}, ({by}, {db}) => {
    db.run('UPDATE talliedCalls SET n = n + ?', by);
    if (by > 100) refuse('太多');
    return db.get<{n: number}>('SELECT n FROM talliedCalls')!;
  }),
  whoAmI: action({}, (_, {userId}) => ({userId})),
  once: openAction({}, () => ({}), {most: 1, span: HOUR}),
  echo: openAction(
    {ids: list(whole()), record: json(z.object({name: text()})).optional(), order: json(z.array(whole())).optional()},
    params => params,
  ),
  wait: slowAction({}, async (_, {db}) => {
    waits++;
    await setTimeout(50);
    return db.get<{users: number}>('SELECT count(*) AS users FROM user')!;
  }),
};
let waits = 0;

let service: Service;
const webDir = mkdtempSync(join(tmpdir(), 'ruvazu-'));
const earlierDir = `${webDir}-earlier`;
beforeAll(async () => {
  Object.assign(actions, {counter});
  mkdirSync(earlierDir);
  for (const [folder, edition] of Object.entries({[webDir]: 'new', [earlierDir]: 'old'})) {
    writeFileSync(join(folder, 'index.html'), `the ${edition} app`);
    writeFileSync(join(folder, `${edition}Page.js`), `the ${edition} page`);
  }
  service = await startService({port: 0, seed: false, webDir});
  writeFileSync(join(webDir, 'nextPage.js'), 'the next page');
  migrate(service.db, {counter: ['CREATE TABLE talliedCalls (n INTEGER); INSERT INTO talliedCalls VALUES (0)']});
});
afterAll(async () => {
  await service.stop();
  for (const folder of [webDir, earlierDir]) rmSync(folder, {recursive: true});
});

const FORM = 'application/x-www-form-urlencoded;charset=UTF-8;';

async function post(body: string, {path = '/', port = service.port, ...headers}: Record<string, any> = {}) {
  const reply = await fetch(`http://localhost:${port}${path}`, {
    method: 'POST',
    headers: {'content-type': FORM, ...headers},
    body,
  });
  return reply.json();
}

const brackets = '['.repeat(5e5) + ']'.repeat(5e5);

test.each([
  ['an unknown module', 'module=nothing&action=none'],
  ['a name that every object has', 'module=constructor&action=name'],
  ['an unknown action of a path', '', {path: '/mail/none'}],
  ['no module at all', ''],
  ['broken escapes', 'module=%E4%ZZ&action=%'],
  ['broken JSON', '{"module":', {'content-type': 'application/json'}],
  ['JSON that is no record', '5', {'content-type': 'application/json'}],
  [
    'more JSON than anybody sends',
    `{"module":"counter","action":"echo","x":${brackets}}`,
    {'content-type': 'application/json'},
  ],
  ['a form with as much of it', `module=counter&action=echo&order=[${'1,'.repeat(5e5)}1]`],
  ['a text for a number', 'module=counter&action=add&by=many'],
  ['a body of nothing but pairs', 'a&'.repeat(100_000)],
  ['a body that is far too long', 'a'.repeat(5_000_000)],
  ['a body of another kind', 'module=counter&action=add', {'content-type': 'text/plain'}],
])('%s is refused with a text', async (_, body, headers?) => {
  expect(await post(body, headers)).toMatchObject({isSucc: -1, succText: expect.stringMatching(/./)});
});

test.each(['/%E4%A', '/../../package.json', '/nothing.png'])(
  'nothing lies at %s, which is said with a text',
  async path => {
    const reply = await fetch(`http://localhost:${service.port}${path}`);
    expect(reply.ok).toBe(false);
    expect(await reply.json()).toMatchObject({isSucc: -1, succText: expect.stringMatching(/./)});
  },
);

test.each([
  ['a query that only resembles a call opens the app', '/?utm_module=x', 'the new app'],
  ['a page is there', '/newPage.js', 'the new page'],
  ['a tab that was open before an update finds its pages', '/oldPage.js', 'the old page'],
  ['a build that comes while the service runs is served whole', '/nextPage.js', 'the next page'],
])('%s', async (_, path, text) => {
  expect(await (await fetch(`http://localhost:${service.port}${path}`)).text()).toBe(text);
});

test('a repeated attempt gets the first reply and changes nothing; another device may use the same id', async () => {
  const call = 'module=counter&action=add';
  const first = await post(call, {'request-id': 'a', 'app-info': 'phone'});
  expect(await post(call, {'request-id': 'a', 'app-info': 'phone'})).toEqual(first);
  expect(await post(call, {'request-id': 'a', 'app-info': 'tablet'})).toEqual({isSucc: 1, n: first.n + 1});
  expect(await post(call, {'request-id': 'b', 'app-info': 'phone'})).toEqual({isSucc: 1, n: first.n + 2});
});

test('an attempt that overtakes the first one waits for its reply', async () => {
  const before = waits;
  const attempt = () => post('module=counter&action=wait', {'request-id': 'c', 'app-info': 'phone'});
  const [first, second] = await Promise.all([attempt(), attempt()]);
  expect(second).toEqual(first);
  expect(waits).toBe(before + 1);
});

test('a refused action has changed nothing', async () => {
  const {n} = await post('module=counter&action=add&by=1');
  expect(await post('module=counter&action=add&by=101')).toMatchObject({isSucc: -1, succText: '太多'});
  expect(await post('module=counter&action=add&by=1')).toMatchObject({n: n + 1});
});

test('guests are told apart by the address that the proxy in front names, and can invent none themselves', async () => {
  const behind = await startService({port: 0, seed: false, proxy: '127.0.0.1'});
  const knock = async (port: number, guest: string) =>
    (await post('module=counter&action=once', {port, 'x-forwarded-for': guest})).isSucc;
  const guests = ['203.0.113.1', '203.0.113.2', '203.0.113.1'];
  expect([await knock(service.port, guests[0]), await knock(service.port, guests[1])]).toEqual([1, -1]);
  for (const [index, isSucc] of [1, 1, -1].entries()) expect(await knock(behind.port, guests[index])).toBe(isSucc);
  await behind.stop();
});

test('who calls is what the session says, in whatever way the identity came', async () => {
  const {hash, jsessionId, autoLoginToken} = openSession(service.db, 1234, 'phone');
  const call = 'module=counter&action=whoAmI';
  const known = {isSucc: 1, userId: 1234};
  expect(await post(`${call}&cookie=bbsUserId=99;bbsUserHash=${hash};bbsAutoLogin=1;JSESSIONID=${jsessionId}`)).toEqual(
    known,
  );
  expect(await post(call, {token: autoLoginToken})).toEqual(known);
  expect(await post(call, {jsessionid: jsessionId})).toEqual(known);
  const record = JSON.stringify({module: 'counter', action: 'whoAmI', cookie: `bbsUserHash=${hash}`});
  expect(await post(record, {'content-type': 'application/json'})).toEqual(known);

  expect(await post(`${call}&userId=1234&cookie=bbsUserId=1234;bbsUserHash=guess`)).toMatchObject({
    isSucc: -1,
    code: 403,
  });
  // Any page can make a browser send its cookies.
  expect(await post(call, {cookie: `bbsUserHash=${hash}`})).toMatchObject({isSucc: -1, code: 403});
  const toLogin = await post(call, {touroku: 'ltufs'});
  expect(toLogin).toMatchObject({code: 403, data: {redirectPage: 'loginPage'}});
});

test.each([
  ['several', 'ids=10&ids=2&ids=9', [10, 2, 9]],
  ['one', 'ids=5', [5]],
  ['none', '&', []],
])('a list of %s element(s) in a form is a list', async (_, pairs, ids) => {
  expect(await post(`module=counter&action=echo&${pairs}`)).toEqual({isSucc: 1, ids});
});

test('records arrive whole as JSON text in a form and as they are in a JSON body', async () => {
  const given = {record: {name: '甲 & "乙"'}, order: [9, 7, 8]};
  const form = Object.entries(given).map(([name, value]) => `&${name}=${encodeURIComponent(JSON.stringify(value))}`);
  expect(await post(`module=counter&action=echo${form.join('')}`)).toEqual({isSucc: 1, ids: [], ...given});
  const body = JSON.stringify({...given, ids: [3]});
  expect(await post(body, {path: '/counter/echo', 'content-type': 'application/json'})).toEqual({
    isSucc: 1,
    ids: [3],
    ...given,
  });
});

test('a service that stops ends the answer that it works on, and waits for nobody else', async () => {
  const stopped = await startService({port: 0, seed: false});
  const half = connect(stopped.port, 'localhost').on('error', () => {});
  half.write('POST / HTTP/1.1\r\nHost: x\r\nContent-Length: 9\r\n\r\nmod');
  const before = waits;
  const answer = post('module=counter&action=wait', {port: stopped.port});
  await expect.poll(() => waits).toBe(before + 1);
  await stopped.stop();
  expect(await answer).toEqual({isSucc: 1, users: 0});
});

function run(dataDir: string, port = 0) {
  const env = {...process.env, PORT: String(port), DATA_DIR: dataDir, READERS: '0'};
  return spawn(process.execPath, [join(import.meta.dirname, 'main.ts')], {env, stdio: ['ignore', 'pipe', 'pipe']});
}

async function start(dataDir: string): Promise<[ChildProcess, number]> {
  const child = run(dataDir);
  const [line] = await once(child.stdout, 'data');
  return [child, Number(String(line).match(/localhost:(\d+)/)![1])];
}

test('a killed service has kept all that it confirmed, and SIGTERM ends it cleanly', async () => {
  const dataDir = mkdtempSync(join(tmpdir(), 'ruvazu-'));
  const [killed, port] = await start(dataDir);
  const save = (title: string) =>
    post(`module=errorLog&action=save&errorLogArr=${encodeURIComponent(JSON.stringify([{title}]))}`, {port});
  const titles = Array.from({length: 20}, (_, n) => `failure ${n}`);
  for (const title of titles) expect(await save(title)).toEqual({isSucc: 1});
  killed.kill('SIGKILL');
  await once(killed, 'exit');

  const [stopped] = await start(dataDir);
  stopped.kill('SIGTERM');
  expect(await once(stopped, 'exit')).toEqual([0, null]);
  const db = new Database(join(dataDir, 'ruvazu.db'));
  expect(db.all<{title: string}>('SELECT title FROM errorReport ORDER BY id').map(({title}) => title)).toEqual(titles);
  db.close();
  rmSync(dataDir, {recursive: true});
});

test('a start that can not succeed says in one line what to change', async () => {
  const dataDir = mkdtempSync(join(tmpdir(), 'ruvazu-'));
  const file = join(dataDir, 'file');
  writeFileSync(file, '');
  const running = await startService({port: 0, seed: false, dataDir});
  const faults: [name: string, settings: Partial<Settings>][] = [
    ['DATA_DIR', {dataDir}],
    ['DATA_DIR', {dataDir: file}],
    ['PORT', {port: running.port}],
    ['TRUST_PROXY', {proxy: 'nginx'}],
  ];
  for (const [name, settings] of faults) {
    const error = await startService({port: 0, seed: false, ...settings}).catch(thrown => thrown);
    expect(startFailure(error, String(running.port), dataDir)).toContain(name);
  }
  const failing = run(join(dataDir, 'other'), running.port);
  const ended = once(failing, 'exit');
  expect(await readAll(failing.stderr)).toMatch(/^.*PORT.*\n$/);
  expect(await ended).toEqual([1, null]);
  await running.stop();
});

test('a document comes compressed, and again only when it has changed', async () => {
  const address = `http://localhost:${service.port}/guide/sx/guideMeasure.json`;
  const first = await fetch(address);
  const tag = first.headers.get('etag')!;
  expect(first.headers.get('content-encoding')).toBe('gzip');
  expect(await first.json()).toHaveProperty('guideData');
  expect((await fetch(address, {headers: {'If-None-Match': `W/${tag}`}})).status).toBe(304);
  expect((await fetch(address, {headers: {'If-None-Match': '"older"'}})).status).toBe(200);
});
