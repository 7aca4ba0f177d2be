import {chmodSync, copyFileSync, existsSync, mkdtempSync, rmSync, statSync, writeFileSync} from 'node:fs';
import {constants} from 'node:sqlite';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {afterAll, beforeAll, expect, onTestFinished, test} from 'vitest';
import {testService} from '../testing/service.ts';
import {Database} from './database.ts';
import {neverReuseIds} from './ids.ts';
import {migrate} from './migrate.ts';

let folder: string;
beforeAll(() => {
  folder = mkdtempSync(join(tmpdir(), 'ruvazu-'));
});
afterAll(() => rmSync(folder, {recursive: true}));

test('a full disk fails as what it is, and leaves the data as it was', () => {
  const db = new Database(':memory:');
  migrate(db, {notes: ['CREATE TABLE note (text TEXT)']});
  db.run('PRAGMA max_page_count = 20');
  const fill = () => {
    for (;;) db.insert('note', {text: 'x'.repeat(5000)});
  };
  expect(() => db.transaction(fill)).toThrow('disk is full');
  expect(db.all('SELECT * FROM note')).toEqual([]);
});

test('no table gives an id away a second time, also none that an earlier version has made', async () => {
  const {db, service} = await testService();
  onTestFinished(service.stop);
  const ownKeys = db.all<{key: string}>(
    `SELECT list.name || '.' || field.name AS key FROM pragma_table_list AS list, pragma_table_info(list.name) AS field
     WHERE list.type = 'table' AND list.schema = 'main' AND list.wr = 0 AND field.pk = 1 AND field.type = 'INTEGER'
       AND (SELECT count(*) FROM pragma_table_info(list.name) WHERE pk) = 1
       AND field.name NOT IN (SELECT "from" FROM pragma_foreign_key_list(list.name))
       AND (SELECT sql FROM sqlite_master WHERE name = list.name) NOT LIKE '%AUTOINCREMENT%' ORDER BY key`,
  );
  // These are named by their order, sale or topic.
  const named = [
    'article.topicId',
    'cancelledShare.saleId',
    'consultation.orderId',
    'givenUpOrder.orderId',
    'parcel.orderId',
    'topicRevision.topicId',
  ];
  expect(ownKeys.map(({key}) => key)).toEqual(named);

  const old = new Database(':memory:');
  migrate(old, {
    notes: [
      `CREATE TABLE note (id INTEGER PRIMARY KEY, text TEXT);
     CREATE TABLE reply (noteId INTEGER NOT NULL REFERENCES note);
     CREATE TRIGGER answered AFTER INSERT ON reply BEGIN UPDATE note SET text = 'answered' WHERE id = new.noteId; END;
     CREATE INDEX notesByText ON note (text);
     INSERT INTO note (text) VALUES ('a'), ('b')`,
    ],
  });
  migrate(old, {ids: [neverReuseIds]});
  old.run('DELETE FROM note WHERE id = 2');
  expect(old.insert('note', {text: 'c'})).toBe(3);
  old.insert('reply', {noteId: 3});
  expect(old.all('SELECT * FROM note INDEXED BY notesByText ORDER BY text')).toEqual([
    {id: 1, text: 'a'},
    {id: 3, text: 'answered'},
  ]);
});

test('whoever reads waits for no other program, and nothing is lost that one writes between a look and a change', () => {
  const path = join(folder, 'shared.db');
  const db = new Database(path);
  const other = new Database(path);
  migrate(db, {counts: ['CREATE TABLE counted (n INTEGER); INSERT INTO counted VALUES (0)']});
  const read = () => db.get<{n: number}>('SELECT n FROM counted')!.n;
  other.transaction(() => {
    other.run('UPDATE counted SET n = 5');
    expect(db.transaction(read)).toBe(0);
  });
  let looks = 0;
  db.transaction(() => {
    const n = read();
    if (!looks++) other.run('UPDATE counted SET n = 10');
    db.transaction(() => db.run('UPDATE counted SET n = ?', n + 1));
  });
  expect([read(), looks]).toEqual([11, 2]);
  for (const each of [db, other]) each.close();
});

test('nobody but the owner reads the data, also where an earlier version left it open to all', () => {
  const path = join(folder, 'private.db');
  const files = [path, `${path}-wal`, `${path}-shm`];
  for (const file of files.slice(0, 2)) writeFileSync(file, '');
  for (const file of files.slice(0, 2)) chmodSync(file, 0o644);
  const db = new Database(path);
  migrate(db, {notes: ['CREATE TABLE note (text TEXT)']});
  expect(files.map(file => (statSync(file).mode & 0o777).toString(8))).toEqual(['600', '600', '600']);
  db.close();
});

test('data without their key, or with another one, are left alone until the right one is back', () => {
  const [path, other] = [join(folder, 'sealed.db'), join(folder, 'other.db')];
  const db = new Database(path);
  migrate(db, {notes: ["CREATE TABLE note (text TEXT); INSERT INTO note VALUES (sealed('旧'))"]});
  db.close();
  new Database(other).close();
  copyFileSync(`${path}.key`, join(folder, 'backup'));
  rmSync(`${path}.key`);
  expect(() => new Database(path)).toThrow(`${path}.key`);
  expect(existsSync(`${path}.key`)).toBe(false);
  copyFileSync(`${other}.key`, `${path}.key`);
  expect(() => new Database(path)).toThrow(`${path}.key`);
  copyFileSync(join(folder, 'backup'), `${path}.key`);
  const again = new Database(path);
  expect(again.get('SELECT opened(text) AS text FROM note')).toEqual({text: '旧'});
  again.close();
});

test('a database that got lost is missed, and no new one takes its place', () => {
  const path = join(folder, 'lost.db');
  new Database(path).close();
  rmSync(path);
  expect(() => new Database(path)).toThrow(`${path} is missing`);
  expect(existsSync(path)).toBe(false);
});

test('a query that gets another limit is not planned anew', () => {
  const db = new Database(':memory:');
  migrate(db, {notes: ['CREATE TABLE note (id INTEGER PRIMARY KEY) STRICT; INSERT INTO note VALUES (1), (2), (3)']});
  const latest = (limit: number) => db.all('SELECT id FROM note ORDER BY id DESC LIMIT ?', limit);
  expect(latest(1)).toEqual([{id: 3}]);
  let asked = 0;
  // SQLite asks for permission while it plans.
  db['file'].setAuthorizer(() => {
    asked++;
    return constants.SQLITE_OK;
  });
  // Permissions have changed, and everything is planned once more.
  latest(1);
  asked = 0;
  expect(latest(2)).toEqual([{id: 3}, {id: 2}]);
  expect(asked).toBe(0);
});
