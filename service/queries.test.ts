import {expect, test, vi} from 'vitest';
import {createUser} from './ground/account/index.ts';
import {FAVOURITE_COURSE} from './learning/courses/index.ts';
import {asker} from './testing/crowd/askAll.ts';
import {testService} from './testing/service.ts';

// A list that asks the database for each of its rows is as quick as any other while there are three rows in it.

const {db, as, idOf, hashOf} = await testService({seed: true});
const reader = idOf('林小满');
const ask = asker(db);

/** What an action asks the database. It answers at once, so that nothing else can ask meanwhile. */
function queriesOf(path: string, params: object) {
  const spies = (['get', 'all', 'allOnce', 'run'] as const).map(name => vi.spyOn(db, name));
  void ask(hashOf(reader), path, {...params});
  const asked = spies.flatMap(spy => spy.mock.calls.map(([sql]) => sql));
  for (const spy of spies) spy.mockRestore();
  return asked;
}

const now = Date.now();
const DAY = 86_400_000;
const master = () => createUser(db, {}, {masterLevel: 1, isNewEnterState: 1});

/** An answer of somebody else, judged, thanked for, and talked about. */
function addAnswer(chartId: number, owner: number) {
  const userId = master();
  const answerId = db.insert('answer', {chartId, userId, content: '世爻旺相', at: now});
  const remarkId = db.insert('remark', {chartId, answerId, userId: owner, evaluation: 1, content: '应验了', at: now});
  const sub = {isask: 0, isReply: 1, isThanks: 1, content: '多谢'};
  db.insert('subRemark', {...sub, remarkId, userId: createUser(db, {}), toUserId: userId, at: now});
  db.insert('reward', {target: `answer ${answerId}`, fromId: createUser(db, {}), toId: userId, money: 10, at: now});
}

function addOffer(chartId: number) {
  const {id: _, ...chart} = db.get<{id: number}>('SELECT * FROM chart WHERE id = ?', chartId)!;
  const asked = {userId: createUser(db, {}), castId: String(Math.random()), shareKey: null, releaseMode: 4};
  const id = db.insert('chart', {...chart, ...asked, offerStartTime: now, offerStopTime: now + DAY});
  db.insert('offer', {chartId: id, places: 3, leastWords: 50});
  db.insert('offerPlace', {chartId: id, masterId: master(), takenAt: now});
}

function addFloor(topicId: number) {
  const at = now;
  const floorId = db.insert('forumPost', {topicId, userId: createUser(db, {}), text: '说得好', at});
  const word = {topicId, floorId, toPostId: floorId, userId: createUser(db, {}), text: '是啊', at};
  db.insert('forumVote', {postId: db.insert('forumPost', word), userId: reader, at});
}

function addMessage() {
  const about = {appId: '10', kind: 1, subKind: 1, subject: '有人回答了', text: '', about: '{}'};
  db.insert('message', {...about, toUserId: reader, fromUserId: createUser(db, {}), paipanId: 1, at: now});
}

/** A course with two lessons that the reader has paid for, watched and kept. */
function addCourse() {
  const userId = master();
  const courseId = db.insert('course', {
    userId,
    forumId,
    subject: '六爻入门',
    about: '',
    cover: '',
    price: 60,
    at: now,
  });
  const film = {kind: 'course', ext: 'mp4', duration: 60_000, width: 960, height: 540, at: now};
  const filmId = db.insert('film', {...film, name: `film ${courseId}`});
  const lessons = [0, 1].map(place => db.insert('lesson', {courseId, place, title: '', filmId, duration: 60_000}));
  const orderId = addOrder({busType: 'CourseBus', state: 'paid', paidAt: now});
  db.insert('courseSale', {orderId, courseId, userId: reader, share: 42, at: now});
  db.insert('courseWatched', {userId: reader, courseId, lessonId: lessons[1], at: now});
  db.insert('favourite', {userId: reader, relationId: courseId, relationType: FAVOURITE_COURSE});
}

function addOrder(given = {}) {
  const paid = {payType: 'AppAlipay', productType: '', price: 60, cents: 600, wanted: '{}', about: '{}'};
  return db.insert('payOrder', {
    userId: reader,
    busType: 'VipBus',
    name: '会员',
    ...paid,
    createdAt: now,
    seenAt: now,
    ...given,
  });
}

const addParcel = () => addOrder({busType: 'ShopBus', about: '{"items": [{"goodsId": 1}], "address": {}}'});

const addOwnCourse = () =>
  db.insert('course', {userId: reader, forumId, subject: '六爻入门', about: '', cover: '', at: now});

function addProduct() {
  const {id, ...product} = db.get<{id: number}>('SELECT * FROM product')!;
  const {id: _, ...goods} = db.get<{id: number}>('SELECT * FROM goods WHERE productId = ?', id)!;
  db.insert('goods', {...goods, productId: db.insert('product', product)});
}

function addBroadcast() {
  const userId = master();
  const roomId = db.insert('liveRoom', {userId});
  const stopped = {startTime: now, stopTime: now};
  db.insert('liveRecord', {roomId, userId, forumId, title: '看卦', coverImg: '', price: 0, ...stopped});
}

const {forumId} = db.get<{forumId: number}>('SELECT forumId FROM course')!;
const {id: question, userId: owner} = db.get<{id: number; userId: number}>(
  'SELECT * FROM chart WHERE paipantype = 0 AND paipanState = 0 AND offerStopTime < ? AND id IN (SELECT chartId FROM answer)',
  now,
)!;
const {id: topic} = db.get<{id: number}>('SELECT id FROM forumTopic WHERE gid = 108 AND writeReadEndTime < ?', now)!;

test.each([
  ['a question', () => addAnswer(question, owner), 'publicPaiPan/getReplyData', {pid: question, limit: 100}],
  ['the hall', () => addOffer(question), 'publicPaiPan/allOffer', {}],
  ['a topic', () => addFloor(topic), 'easyPostAction/getPosts', {topicId: topic, limit: 100}],
  ['messages', addMessage, 'news/selectNewsList', {}],
  ['a category of courses', addCourse, 'course/getCourses', {forumId, limit: 100}],
  ['bought courses', addCourse, 'course/getCoursePurchased', {limit: 100}],
  ['watched courses', addCourse, 'course/getHistory', {limit: 100}],
  ['kept courses', addCourse, 'course/getFavourites', {limit: 100}],
  ['unpaid orders', addOrder, 'order/getUserUnPayOrders', {limit: 100}],
  ['paid orders', addCourse, 'order/getUserPayDoneOrders', {limit: 100}],
  ['parcels', addParcel, 'v2orders/list', {limit: 100}],
  ['courses of one’s own', addOwnCourse, 'course/getMyCourse', {limit: 100}],
  ['the shop', addProduct, 'productAction/listByListType', {limit: 100}],
  ['broadcasts', addBroadcast, 'liveRecord/selectRecordList', {size: 100}],
])('%s with many rows asks the database as often as with a few', async (_, add, path, params) => {
  const addSome = (rows: number) => db.transaction(() => Array.from({length: rows}, add).length);
  addSome(3);
  // The first time also keeps what was worked out.
  expect(await as(reader, path, params)).toMatchObject({isSucc: 1});
  const few = queriesOf(path, params);
  addSome(20);
  expect(queriesOf(path, params)).toEqual(few);
});
