import {mkdtempSync, readFileSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {afterAll, expect, test, vi} from 'vitest';
import {features} from '../../features.ts';
import {createUser} from '../account/index.ts';
import {testService} from '../../testing/service.ts';
import type {Kinds} from './Kind.ts';

const dataDir = mkdtempSync(join(tmpdir(), 'desk-'));
afterAll(() => rmSync(dataDir, {recursive: true}));
const {db, desk, host} = await testService({seed: true, dataDir});
const kinds: Kinds = Object.assign({}, ...Object.values(features).map(feature => feature.desk));
const queries = Object.entries(kinds).flatMap(([name, {waiting, done, find}]) =>
  [waiting, done, find].flatMap(sql => (sql ? [[name, sql] as const] : [])),
);

test.each(queries)('%s: what is found by its number has each column once, as on the list', (_, sql) => {
  db.run(`CREATE TEMP VIEW listed AS ${sql.replaceAll('?1', "''")}`);
  const columns = db.all<{name: string}>("SELECT name FROM pragma_table_info('listed')").map(({name}) => name);
  db.run('DROP VIEW listed');
  expect(columns.filter(name => name.includes(':'))).toEqual([]);
  expect(columns).toContain('id');
});

test('a long list comes in pages, also of what was found, and a bare number is no page', () => {
  for (let index = 0; index < 45; index++)
    db.insert('opinion', {title: '', opinion: `意见${index}。`, contact: 'a@example.com', device: '', at: index});
  const seen = ['', ' page 2', ' page 3'].map(page => desk(`opinions${page}`).match(/意见\d+。/g)!.length);
  expect(seen).toEqual([20, 20, 5]);
  expect(desk('opinions')).toMatch(/意见反馈：45\n[^]*更多：npm run desk opinions page 2\n/);
  expect(desk('people page 2')).toContain('没有');
  expect(() => desk('opinions 2')).toThrow('编号写成 opinions-17');
});

test('of a thousand alarms the first are shown, and no query asks for one alone', () => {
  const [userId, reportedId] = [createUser(db, {}), createUser(db, {})];
  const report = {userId, reportedId, paipanId: 0, replyId: 0, replyType: 0, reasons: '骂人', cause: '', at: 1};
  db.transaction(() => {
    for (let index = 0; index < 1000; index++) {
      const thing = String(db.insert('accusation', {...report, decision: index + 1, content: `举报${index}。`}));
      db.insert('alarm', {kind: 'accusations', thing, isClear: 1, reach: '', at: index});
    }
  });
  const queries = [vi.spyOn(db, 'all'), vi.spyOn(db, 'get')];
  const shown = desk('');
  const asked = queries.reduce((sum, {mock}) => sum + mock.calls.length, 0);
  for (const each of queries) each.mockRestore();
  expect(shown.match(/举报\d+。/g)).toHaveLength(20);
  expect(shown).toContain('还有 980 件');
  // Each may read all reports: one for each alarm would stop a busy service for half a minute.
  expect(asked).toBeLessThan(1000);
  db.run('DELETE FROM accusation');
});

test('a decision that somebody else has made meanwhile isn’t made again, and not on what has changed since', async () => {
  const headers = {
    'Content-Type': 'application/json',
    Authorization: `Bearer ${readFileSync(join(dataDir, 'desk.key'))}`,
  };
  const ask = async (words: string, how = {}) => {
    const body = JSON.stringify({words: words.split(' '), ...how});
    return (await fetch(`${host}/desk`, {method: 'POST', headers, body})).json();
  };
  const id = db.insert('opinion', {title: '', opinion: '打不开', contact: 'a@example.com', device: '', at: 1});
  const words = `opinions-${id} reply 请更新`;
  const seen = await ask(words);
  expect(seen.question).toContain('请更新');
  expect(await ask(words, {isCertain: true, seen})).toMatchObject({lines: [expect.stringMatching(/^已处理/)]});
  expect((await ask(words, {isCertain: true, seen})).succText).toContain('请再看一遍');
  expect((await ask(words, {isCertain: true})).lines).toHaveLength(1);
  const notice = db.insert('notice', {subject: '元旦', content: '放假', jumpType: 0, jumpPath: '', at: 1});
  const withdrawal = `notices-${notice} withdraw`;
  const before = await ask(withdrawal);
  db.run('UPDATE notice SET clicks = 7 WHERE id = ?', notice);
  expect((await ask(withdrawal, {isCertain: true, seen: before})).lines).toHaveLength(1);
  // Scripts look things up, too.
  expect((await ask('people 沈知微', {isCertain: true})).lines[1]).toContain('沈知微');
});
