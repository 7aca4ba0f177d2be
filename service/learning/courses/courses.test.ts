import {expect, test, vi} from 'vitest';
import {book, cancelOwed, coinsOf, purseOf as purse, tillOf, withdrawableOf} from '../../ground/ledger/index.ts';
import {DAY} from '../../ground/limits.ts';
import {closeSessions} from '../../ground/sessions.ts';
import {createUser, type MemberName, seedUser} from '../../ground/account/index.ts';
import {testService} from '../../testing/service.ts';
import {previewOf} from '../films/index.ts';
import {shareOf} from './buying.ts';

const {service, db, host, idOf, hashOf, as, desk} = await testService({seed: true});

const named = (subject: string) => db.get<{id: number}>('SELECT id FROM course WHERE subject = ?', subject)!.id;
const SOLD = named('六爻装卦从头学');
const FREE = named('天干数完，就是旬空');
const PRICE = 300;
const lessonOf = (courseId: number, place = 0) =>
  db.get<{id: number; duration: number}>('SELECT * FROM lesson WHERE courseId = ? AND place = ?', courseId, place)!;
const reader = (point4 = 1000) => seedUser(db, {nickName: '读者', createdAt: Date.now(), point4});

async function buy(who: number, topicId = SOLD, payType = 'AppYBPay') {
  const order = await as(who, 'publicPay/getOrderApp', {
    busType: 'CourseBus',
    payType,
    topicId,
    money: 0,
    orderPrice: 0,
  });
  if (!order.orderId) return order;
  return {
    orderId: order.orderId,
    ...(await as(who, 'publicPay/appSelectBusiness', {orderId: order.orderId, payState: '1000'})),
  };
}
const bytesAt = async (address: string, headers: Record<string, string> = {}) =>
  (await (await fetch(host + address, {headers})).arrayBuffer()).byteLength;

test('whoever has not bought a course gets its previews, whatever address, header or range they try', async () => {
  const [stranger, buyer] = [reader(), reader()];
  const {id: lessonId, duration} = lessonOf(SOLD);
  const preview = await as(stranger, 'course/playLesson', {lessonId});
  const wholeSize = await bytesAt((await as('沈知微', 'course/playLesson', {lessonId})).address);
  const size = await bytesAt(preview.address);
  expect([preview.isWhole, preview.previewTime, size < wholeSize / 2]).toEqual([false, previewOf(duration), true]);
  for (const range of ['bytes=0-', `bytes=0-${wholeSize}`, `bytes=${size}-`, `bytes=-${wholeSize}`])
    expect(await bytesAt(preview.address, {range})).toBeLessThanOrEqual(size);

  await buy(buyer);
  const whole = (await as(buyer, 'course/playLesson', {lessonId, from: duration - 1000})).address;
  expect(await bytesAt(whole)).toBe(wholeSize);
  const [path, pass] = whole.split('?');
  const identity = `bbsUserHash=${hashOf(stranger)}`;
  const [, , name] = path.split('/');
  const tries: [string, Record<string, string>][] = [
    [path, {}],
    [path, {identity}],
    [path, {authorization: `Bearer ${hashOf(stranger)}`}],
    [path, {cookie: `bbsUserHash=${hashOf(buyer)}`}],
    // A pass for another film, or for somebody else.
    [`${path.replace(name, preview.address.slice(6, 38))}?${pass}`.replace(name, '0'.repeat(32)), {}],
    [`${path}?${pass.replace(`.${buyer}.`, `.${stranger}.`)}`, {}],
    [`/film/${name}.mp4/../whole.mp4`, {identity}],
    ['/service/learning/films/seeded/coins.mp4', {identity}],
  ];
  for (const [address, headers] of tries) expect(await bytesAt(address, headers), address).toBeLessThan(1000);

  // The buyer's own address ends with their session.
  closeSessions(db, buyer);
  expect(await bytesAt(whole)).toBeLessThan(1000);
});

test('the preview of a course that was taken down opens for its buyers alone', async () => {
  const [stranger, buyer] = [reader(), reader()];
  const {id: lessonId} = lessonOf(SOLD);
  await buy(buyer);
  const open = (await as(stranger, 'course/playLesson', {lessonId})).address;
  desk(`courses-${SOLD} hide 有人说是自己的作品`);
  const own = (await as(buyer, 'course/playLesson', {lessonId})).address;
  expect([(await fetch(host + open)).status, (await fetch(host + own)).status]).toEqual([404, 200]);
  expect((await fetch(host + own.split('?')[0])).status).toBe(403);
  desk(`courses-${SOLD} restore`);
  expect((await fetch(host + open)).status).toBe(200);
});

const purseOf = async (who: MemberName) => {
  const {point4, awaited} = await as(who, 'bill/getPurse');
  return {point4, awaited};
};

test('a course is bought once, at its own price', async () => {
  const who = reader();
  const {awaited} = await purseOf('沈知微');
  const [first, second] = await Promise.all([buy(who), buy(who)]);
  expect([first, second].filter(({payState}) => payState === '1000')).toHaveLength(1);
  expect(coinsOf(db, who)).toBe(1000 - PRICE);
  expect(await purseOf('沈知微')).toMatchObject({awaited: awaited + 210});
  const told = 'SELECT subject, text FROM message WHERE toUserId = ? ORDER BY id DESC';
  expect(db.get(told, idOf('沈知微'))).toEqual({subject: '卖出课程，21 易币', text: '待到账 · 六爻装卦从头学'});
  expect((await buy(who)).succText).toBe('您已经买过这门课程');
  expect((await as(who, 'course/getCoursePurchased')).courses).toMatchObject([{topicId: SOLD, refund: 'open'}]);

  const poor = reader(PRICE - 1);
  expect((await buy(poor)).payState).not.toBe('1000');
  expect([coinsOf(db, poor), (await as(poor, 'course/getCourse', {topicId: SOLD})).course.hasWhole]).toEqual([
    299,
    false,
  ]);
  expect((await buy(idOf('沈知微'))).succText).toBe('这是您自己的课程');
  expect((await buy(who, FREE)).succText).toBe('这门课程免费，可以直接看');
});

test('no price loses a tenth of its author’s share', () => {
  const yuan = Array.from({length: 99}, (_, index) => index + 1);
  expect(yuan.filter(price => shareOf(price * 10) !== price * 7)).toEqual([]);
});

test('who pays for a course on two phones has it once, and the other payment to spend', async () => {
  const who = reader();
  const wanted = {busType: 'CourseBus', payType: 'AppAlipay', topicId: SOLD};
  const orders = [1, 2].map(() => as(who, 'publicPay/getOrderApp', wanted));
  const ends = [];
  for (const {orderId, payUrl} of await Promise.all(orders)) {
    await fetch(host + payUrl, {method: 'POST', body: new URLSearchParams({answer: 'pay'})});
    ends.push((await as(who, 'publicPay/appSelectBusiness', {orderId, payState: '1000'})).payState);
  }
  expect([ends, coinsOf(db, who)]).toEqual([['1000', '3000'], 1000 + PRICE]);
});

test('a course can be given back as long as no more than its preview was watched, and its author is paid when it can’t', async () => {
  const [who, other, late, quiet] = [reader(), reader(), reader(), reader()];
  const before = await purseOf('沈知微');
  const {id: lessonId, duration} = lessonOf(SOLD);
  const {orderId} = await buy(who);
  // The buyer sees the preview first, and goes on behind it in the whole film.
  const {address, isWhole, from} = await as(who, 'course/playLesson', {lessonId});
  expect([isWhole, from]).toEqual([false, 0]);
  // Otherwise one could fetch everything by hand and then ask for the money.
  const {courseware} = (await as(who, 'course/getCourse', {topicId: SOLD})).course;
  const headers = {authorization: `Bearer ${hashOf(who)}`};
  for (const whole of [address.replace('.mp4', '/whole.mp4'), `/courseware/${courseware[0].id}/0.webp`])
    expect(await bytesAt(whole, headers), whole).toBeLessThan(1000);
  const ask = (by: number, orderId: number) => as(by, 'publicPay/applyRefund', {orderId, reason: '买错了'});
  expect((await ask(who, orderId)).isSucc).toBe(1);
  expect(await purseOf('沈知微')).toEqual({...before, awaited: before.awaited + 210});
  desk(`refunds-${orderId} paid`);
  expect([coinsOf(db, who), await purseOf('沈知微')]).toEqual([1000, before]);
  expect(await as(who, 'course/playLesson', {lessonId, from: duration})).toMatchObject({isWhole: false});

  // Whoever goes on watching keeps it, also if they have asked for their money.
  const kept = await buy(other);
  await ask(other, kept.orderId);
  expect(await as(other, 'course/playLesson', {lessonId, from: previewOf(duration)})).toMatchObject({isWhole: true});
  expect(await purseOf('沈知微')).toEqual({...before, point4: before.point4 + 210});
  expect(() => desk(`refunds-${kept.orderId} paid`)).toThrow('已经处理过了');
  expect((await ask(other, kept.orderId)).isSucc).toBe(-1);

  // A week later nobody can ask any more, and only the share of the one who has waits for an answer.
  const [asked, silent] = [await buy(late), await buy(quiet)];
  await ask(late, asked.orderId);
  vi.useFakeTimers({toFake: ['Date'], now: Date.now() + 7 * DAY + 1});
  expect((await ask(quiet, silent.orderId)).isSucc).toBe(-1);
  await service.jobs.run();
  expect(await purseOf('沈知微')).toMatchObject({awaited: 210});
  desk(`refunds-${asked.orderId} refused 看过了`);
  vi.setSystemTime(Date.now() + DAY);
  await service.jobs.run();
  vi.useRealTimers();
  expect(await purseOf('沈知微')).toEqual({point4: before.point4 + before.awaited + 3 * 210, awaited: 0});
});

test('a course from the time when authors had their share at once comes back as the coins that were paid', async () => {
  const [who, author] = [reader(), createUser(db, {nickName: '作者'})];
  db.update('course', SOLD, {userId: author});
  const order = await as(who, 'publicPay/getOrderApp', {busType: 'CourseBus', payType: 'AppAlipay', topicId: SOLD});
  const {orderId: id, payUrl} = order;
  await fetch(host + payUrl, {method: 'POST', body: new URLSearchParams({answer: 'pay'})});
  await as(who, 'publicPay/appSelectBusiness', {orderId: id, payState: '1000'});
  const share = {from: tillOf(id), to: purse(author), amount: 210, kind: {}};
  cancelOwed(db, tillOf(id));
  book(db, {key: `course ${id}`, ...share});
  db.run('UPDATE courseSale SET returnableUntil = NULL WHERE orderId = ?', id);
  // The author has spent most of it since, and got given coins.
  book(db, {key: 'spent', from: purse(author), to: 'house', amount: 200, kind: {}});
  book(db, {key: 'given', from: 'house', to: purse(author), amount: 50, kind: {}});
  await as(who, 'publicPay/applyRefund', {orderId: id, reason: '买错了'});
  expect(desk.asks(`refunds-${id} paid`)).toContain('1 人共得到 30 易币，其中 20 易币由平台承担');
  desk(`refunds-${id} paid`);
  expect([coinsOf(db, who), withdrawableOf(db, who), coinsOf(db, author)]).toEqual([1300, 300, 50]);
  db.update('course', SOLD, {userId: idOf('沈知微')});
});

test('a play counts after a while, once a day for each viewer, and never for the author', async () => {
  const who = reader();
  const plays = () =>
    db.get<{effectivePlays: number}>('SELECT effectivePlays FROM course WHERE id = ?', FREE)!.effectivePlays;
  const before = plays();
  const {id: lessonId} = lessonOf(FREE);
  const watch = async (by: number, seconds: number) => {
    await as(by, 'course/playLesson', {lessonId});
    db.run('UPDATE lessonWatched SET startedAt = startedAt - ? WHERE userId = ?', seconds * 1000, by);
    await as(by, 'course/notePosition', {lessonId, at: 12_000, played: 60_000});
  };
  await watch(who, 5);
  expect(plays()).toBe(before);
  await watch(who, 20);
  await watch(who, 20);
  await watch(idOf('温如许'), 20);
  expect(plays()).toBe(before + 1);
  // On another device it goes on from there.
  expect(await as(who, 'course/playLesson', {lessonId})).toMatchObject({from: 12_000, isWhole: true});
  expect((await as(who, 'course/getHistory')).courses).toMatchObject([{topicId: FREE, lesson: 1, position: 12_000}]);
});

test('a film whose new version is shorter begins anew', async () => {
  const who = reader();
  const {id: lessonId} = lessonOf(FREE);
  await as(who, 'course/playLesson', {lessonId});
  db.run('UPDATE lessonWatched SET position = 9999999 WHERE userId = ?', who);
  expect((await as(who, 'course/playLesson', {lessonId})).from).toBe(0);
});

test('plays and income are for the author alone, and add up to the bill', async () => {
  const day = {topicId: SOLD, startTime: '2000-01-01', endTime: '2100-01-01', limit: 100};
  expect((await as(reader(), 'course/getCoursePlayByDay', day)).isSucc).toBe(-1);
  const {days, course} = await as('沈知微', 'course/getCoursePlayByDay', day);
  const earned = db.get<{sum: number}>(
    `SELECT coalesce(sum(CASE WHEN toAccount = ?1 THEN amount ELSE -amount END), 0) AS sum FROM transfer
     WHERE key GLOB 'share of*' AND ?1 IN (fromAccount, toAccount)`,
    `user:${idOf('沈知微')}`,
  )!;
  const income = days.reduce((sum: number, {income: each}: {income: number}) => sum + each, 0);
  expect(Math.round((income - course.awaited) * 10)).toBe(earned.sum);
});

test('courseware opens for those who have the course, page by page', async () => {
  const [stranger, buyer] = [reader(), reader()];
  const {courseware} = (await as(stranger, 'course/getCourse', {topicId: SOLD})).course;
  const [{id, pages}] = courseware;
  expect((await as(stranger, 'course/openCourseware', {id})).succText).toBe('购买课程后可看课件');
  await buy(buyer);
  const opened = await as(buyer, 'course/openCourseware', {id});
  expect(opened.pages).toHaveLength(pages);
  expect(await bytesAt(opened.pages[pages - 1])).toBeGreaterThan(10_000);
  const identity = `bbsUserHash=${hashOf(stranger)}`;
  expect(await bytesAt(opened.pages[0].split('?')[0], {identity})).toBeLessThan(1000);
});

test('the gallery, the search and the favourites show what stands there, and nothing that was withdrawn', async () => {
  const who = createUser(db, {});
  const {forms} = await as('', 'course/getForums', {gid: 125});
  expect(forms.map(({forumName}: {forumName: string}) => forumName)).toEqual(['古籍', '应期', '断卦', '入门']);
  const {courses} = await as('', 'course/getCourses', {forumId: 12504});
  expect(courses.map(({title, price}: {title: string; price: number}) => [title, price])).toEqual([
    ['老口诀，今天还管用', 8],
    ['《周易》乾坤两卦，一爻一爻读', 10],
  ]);
  const search = {searchText: '旬空', bbsGids: '125', currentPage: 1};
  const found = await as('', 'easyTopicAction/searchTopic', search);
  expect([found.topicList.length, found.isLoadAll]).toEqual([2, true]);
  await as(who, 'course/collectCourse', {topicId: FREE});
  expect((await as(who, 'course/getFavourites')).bookArr).toMatchObject([{relationId: FREE, topic: {price: 0}}]);

  const film = db.get<{name: string}>(
    'SELECT name FROM film JOIN lesson ON filmId = film.id WHERE courseId = ?',
    FREE,
  )!;
  const preview = `${host}/film/${film.name}.mp4`;
  expect((await fetch(preview)).status).toBe(200);
  db.run('UPDATE course SET auditStatus = 5 WHERE id = ?', FREE);
  expect((await as('', 'easyTopicAction/searchTopic', search)).topicList).toHaveLength(1);
  expect((await as(who, 'course/getCourse', {topicId: FREE})).succText).toBe('这门课程已经下架');
  expect((await as(who, 'course/getFavourites')).bookArr).toEqual([]);
  expect((await fetch(preview)).status).toBe(404);
  db.run('UPDATE course SET auditStatus = 0 WHERE id = ?', FREE);
});
