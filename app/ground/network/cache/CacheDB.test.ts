/*
 * Runs the cache against SQLite databases in memory that stand for the phone's files, and the
 * error reports against a real service started once for the whole run. Each test begins with the
 * cache cleared and has to open it again, directly or through ErrorLogDAO, while the login of user
 * 7 is provided once. Saving and sending reports give no promise to wait for, so those tests poll
 * the waiting reports and the service's database until the result shows.
 */
import {afterAll, beforeAll, beforeEach, expect, test, vi} from 'vitest';
import {type Service, startService} from '../../../../service/server.ts';
import {Config} from '../../shell/Config.ts';
import {emitter, ListenerManager} from '../../shell/ListenerManager.ts';
import {provideLogin} from '../../shell/login.ts';
import {get, put} from '../../shell/storage.ts';
import {CacheDB, DBConfig} from './CacheDB.ts';
import {NEWS, SYSTEM_NEWS} from './definitions.ts';
import {ErrorLogDAO} from './ErrorLogDAO.ts';
import {ErrorLogUtil} from './ErrorLogUtil.ts';
import {openInMemory} from './memory';
import {provideSqlite} from './sqlite.ts';
import type {Sqlite} from './driver.ts';

/** The phone's files. */
let files: Record<string, Sqlite> = {};
/**
 * Counts the calls of open, so that a test can tell whether several calls of init shared one.
 */
let opened = 0;
let isSecondTab = false;
provideSqlite({
  async open(name) {
    opened++;
    if (isSecondTab) return openInMemory!();
    files[name] ??= await openInMemory!();
    // The file outlives a close: close does nothing here, so the same rows are there at the next
    // open. With isTemporary false, CacheDB stores its versions and removes the file on clear.
    return {...files[name], close: async () => {}, isTemporary: false};
  },
  remove: async name => void delete files[name],
});

const news = (pmId: number, more = {}) => ({toUserId: 7, pmId, unReadSum: 0, ...more});

beforeEach(async () => {
  await CacheDB.clear();
  opened = 0;
});

test('a collection is refused before the cache is open, and a bad definition always', async () => {
  expect(() => CacheDB.collection(NEWS)).toThrow('Database is not opened. Please initialize the CacheDB object first');
  expect(() => CacheDB.collection({...NEWS, name: ' '})).toThrow('Cache and cache.name must be nonempty');
  expect(() => CacheDB.collection({...NEWS, collection: [] as any})).toThrow('must be an instance of Object');
  // Calls made at the same time and later ones share the first promise, so the file is opened
  // once.
  await Promise.all([CacheDB.init(), CacheDB.init()]);
  await CacheDB.init();
  expect(opened).toBe(1);
  expect(CacheDB.collection({...NEWS})).toBe(CacheDB.collection(NEWS));
});

test('rows are found, sorted, changed and removed by every form of query', async () => {
  await CacheDB.init();
  const list = CacheDB.collection(NEWS);
  const subject = `'; DROP TABLE news_list; -- "引号"`;
  await list.insertMany([news(3), news(1, {subject}), news(2, {toUserId: 8}), news(4, {unReadSum: null})]);
  const ids = async (query: Parameters<typeof list.find>[0]) =>
    (await list.find(query).sort({pmId: 'DESC'}).toArray()).map(({pmId}) => pmId);

  expect(await ids({})).toEqual([4, 3, 2, 1]);
  expect(await ids({toUserId: 7, subject})).toEqual([1]);
  expect(await ids({unReadSum: null})).toEqual([4]);
  expect(await ids({$and: [{toUserId: 7}, {pmId: {$lt: 4}}]})).toEqual([3, 1]);
  expect(await ids(' pmId in (2,4)')).toEqual([4, 2]);
  // In this order the rows are 2 (user 8), then 1, 3 and 4 (user 7); skipping one and taking two
  // leaves 1 and 3.
  expect(await list.find({}).sort({toUserId: 'DESC', pmId: 'ASC'}).skip(1).limit(2).toArray()).toMatchObject([
    {pmId: 1, subject},
    {pmId: 3},
  ]);

  // Adding to null gives null in SQL, so row 4 keeps its null while rows 1 and 3 go from 0 to 3.
  await list.update({toUserId: 7}, {$set: {unReadSum: {$inc: 3}, subject: '已读'}});
  await list.update({pmId: 2}, ' unReadSum = 9 ');
  expect((await list.find({}).sort({pmId: 'ASC'}).toArray()).map(row => row.unReadSum)).toEqual([3, 9, 3, null]);
  await list.delete({pmId: 3});
  expect(await ids({})).toEqual([4, 2, 1]);
  await list.insertOne(news(4, {subject: '新'}));
  expect(await list.find({pmId: 4}).toArray()).toMatchObject([{subject: '新'}]);
});

test.each<[string, (list: any) => Promise<unknown>]>([
  ['a query', list => list.find({'1=1 --': 1}).toArray()],
  ['an order', list => list.find({}).sort({'pmId; --': 'ASC'}).toArray()],
  ['a change', list => list.update({}, {$set: {'pmId = 1 --': 2}})],
])('a name that is no column gets into no statement through %s', async (_, work) => {
  await CacheDB.init();
  await expect(work(CacheDB.collection(NEWS))).rejects.toThrow('has no column');
});

test('a collection whose definition has changed starts anew with the new columns', async () => {
  await CacheDB.init();
  // Shares its name with SYSTEM_NEWS but has a single column, so the table in the file gets the
  // old shape.
  const former = {...SYSTEM_NEWS, keys: {}, uniqueIndex: undefined, collection: {target: 'TEXT'}} as const;
  await CacheDB.collection(former).insertOne({target: '旧'});
  const list = CacheDB.collection(NEWS);
  await list.insertOne(news(1));
  expect(await get('DB', 1)).toEqual(DBConfig);

  // The next start of the app, after an update.
  const kept = {...files};
  await CacheDB.clear();
  files = kept;
  // 0.5 is below the current version 1, so the next open drops this table and leaves the others.
  put('DB', 1, {...DBConfig, [SYSTEM_NEWS.name]: 0.5});
  // A browser's second tab never sees the file, and must leave it to the next start.
  isSecondTab = true;
  // Had this start stored the versions, the next one would find nothing outdated and keep the old
  // table, which has no topicId.
  await CacheDB.init();
  await CacheDB.clear();
  isSecondTab = false;
  await CacheDB.init();
  await CacheDB.collection(SYSTEM_NEWS).insertOne({topicId: 5});
  expect(await CacheDB.collection(SYSTEM_NEWS).find({}).toArray()).toMatchObject([{topicId: 5, target: null}]);
  expect(await CacheDB.collection(NEWS).find({}).toArray()).toHaveLength(1);
});

test('a full collection forgets its oldest rows', async () => {
  await CacheDB.init();
  // It needs a name of its own, as collections are kept by name. Three rows make the highest _id
  // 3, and 3 - 2 = 1 removes the first.
  const list = CacheDB.collection({...NEWS, name: 'small', maxSize: 2});
  await list.insertMany([news(1), news(2), news(3)]);
  expect((await list.find({}).sort({_id: 'ASC'}).toArray()).map(({pmId}) => pmId)).toEqual([2, 3]);
});

let service: Service;
beforeAll(async () => {
  service = await startService({port: 0, seed: false});
  provideLogin({userId: () => 7});
});
afterAll(() => service.stop());

const reach = (isReachable: boolean) =>
  Object.assign(Config.network, {
    agreement: 'http://',
    retryPause: 10,
    startTime: 0,
    domains: [isReachable ? `localhost:${service.port}` : 'localhost:1'],
  });
const received = () =>
  service.db.all<{title: string}>('SELECT title, userId, date, vision FROM errorReport ORDER BY id');

test('a report that finds no service is kept, and sent at a later start', async () => {
  service.db.run('DELETE FROM errorReport');
  reach(false);
  ErrorLogUtil.save({title: '下单失败', userId: 0, type: 1});
  ErrorLogUtil.save({title: '支付失败', date: '2024-02-04 12:00:00'});
  await expect.poll(() => ErrorLogDAO.select()).toHaveLength(2);
  const waiting = await ErrorLogDAO.select();
  expect(waiting.every(({userId}) => userId === 7)).toBe(true);

  // A failed resend must not insert its reports again, or there would be four. Nothing marks its
  // end, hence the fixed pause.
  ErrorLogUtil.saveList(waiting, true);
  await new Promise(resolve => setTimeout(resolve, 100));
  expect(await ErrorLogDAO.select()).toHaveLength(2);

  reach(true);
  // init waits a second before it resends; the faked timer fires at once, and real timers are back
  // before poll needs them.
  vi.useFakeTimers({toFake: ['setTimeout']});
  ErrorLogUtil.init();
  vi.runAllTimers();
  vi.useRealTimers();
  await expect.poll(() => ErrorLogDAO.select()).toEqual([]);
  expect(received()).toMatchObject([
    {title: '下单失败', vision: '1.0.0(1.0.0)', date: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/)},
    {title: '支付失败', userId: 7, date: '2024-02-04 12:00:00'},
  ]);
  // The earlier init also subscribed to this event, so the error becomes a report without a call
  // of save here.
  emitter.emit(ListenerManager.NAME.broken, new Error('没有卦象'));
  await expect.poll(() => received().at(-1)).toMatchObject({title: '页面出错', userId: 7});
});

test('however many reports have gathered, none is sent for ever', async () => {
  reach(true);
  const gathered = Array.from({length: 101}, (_, at) => ({title: `${at}`}));
  ErrorLogDAO.insert(gathered);
  await expect.poll(() => ErrorLogDAO.select()).toHaveLength(gathered.length);
  ErrorLogUtil.saveList(await ErrorLogDAO.select(), true);
  await expect.poll(() => ErrorLogDAO.select()).toEqual([]);
  // Titles run from 0 to 100, so 100 in the newest row shows that the end of the batch arrived.
  expect(received().at(-1)).toMatchObject({title: '100'});
});
