/*
 * Drives `VideoModal` without a view against the app's service and its database: the tests
 * themselves call `onTime`, `onRunning`, `onEnd` and `onFail`, as a film would. One started app
 * serves all tests, and each logs in before it opens a course. Where the model starts a request
 * without handing back its promise, the tests poll for the result.
 */
import {expect, test} from 'vitest';
import {ask} from '../../ground/network/ask.ts';
import {startApp} from '../../testing/app.ts';
import {goOffline, goOnline} from '../../testing/network.ts';
import {VideoModal} from './VideoModal.ts';

const {service, logIn} = await startApp({seed: true});
const {db} = service;
const idOf = (subject: string) => db.get<{id: number}>('SELECT id FROM course WHERE subject = ?', subject)!.id;

async function open(subject: string) {
  const {lessons, lessonId, hasWhole} = (await ask('course', 'getCourse', {topicId: idOf(subject)})).course;
  return new VideoModal(lessons, {lessonId, hasWhole});
}
const SOLD = '六爻装卦从头学';

test('behind its preview a lesson goes on once the course is bought, and until then says that it is over', async () => {
  const userId = logIn();
  const video = await open(SOLD);
  await video.play();
  const {previewTime} = video.film!;
  expect([video.isPreview, video.length]).toEqual([true, previewTime]);
  // Marks the first picture as seen; without it `show` would put no film into `behind` later on.
  video.onRunning(true);
  // Asks for the lesson from `previewTime` on. The answer is still no whole film and begins where
  // the preview stops, so `show` only changes the phase and leaves `film` as it was.
  await video.onEnd();
  expect(video.phase).toBe('previewEnd');

  db.run(
    `INSERT INTO payOrder (userId, busType, productType, payType, name, price, cents, wanted, about, createdAt)
     VALUES (?, 'CourseBus', '', 'AppYBPay', '', 300, 3000, '{}', '{}', 1)`,
    userId,
  );
  const {id: orderId} = db.get<{id: number}>('SELECT max(id) AS id FROM payOrder')!;
  db.insert('courseSale', {orderId, courseId: idOf(SOLD), userId, share: 210, at: Date.now()});
  video.open();
  await expect.poll(() => video.film?.isWhole).toBe(true);
  expect([video.phase, video.position, video.isPreview]).toEqual(['playing', previewTime, false]);
  // The picture stays until the next one is there.
  expect(video.behind?.film.isWhole).toBe(false);
  video.onRunning(true);
  expect(video.behind).toBe(undefined);
});

test('of two lessons that are pressed quickly the later one plays, though its answer may come first', async () => {
  logIn();
  const video = await open('干支三课：一天到六十年');
  // `play` sets `at` before it waits for anything, so `next` already counts from 2, finds no
  // lesson behind it and does nothing. The answer to `play(1)` is dropped, as its request is no
  // longer the latest.
  await Promise.all([video.play(1), video.play(2), video.next()]);
  expect([video.at, video.film?.duration]).toEqual([2, video.lessons[2].duration]);
});

test('who jumps while the film is still on its way begins there', async () => {
  logIn();
  const video = await open('五行生克，一圈就记住');
  const playing = video.play(0);
  // With no `film` yet, `seek` makes a second request from 9000.4, which is rounded to 9000, and
  // the answer to the first no longer counts.
  video.seek(9000.4);
  await playing;
  await expect.poll(() => video.film?.from).toBe(9000);
});

test('the lesson before does not go on under the name of one that is still on its way', async () => {
  logIn();
  const video = await open('干支三课：一天到六十年');
  await video.play(0);
  video.onTime(9000, 12_000);
  goOffline();
  await video.play(1);
  expect([video.phase, video.film, video.position, video.length]).toEqual([
    'failed',
    undefined,
    0,
    video.lessons[1].duration,
  ]);
  goOnline();
  // Nobody says that there is a network again.
  await expect.poll(() => video.film?.duration).toBe(video.lessons[1].duration);
  // The new attempt names no place, since `film` is undefined; the 9000 of the lesson before must
  // not slip into this one.
  expect(video.film!.from).toBe(0);
});

test('a film that breaks off is asked for again where it was, and a second time waits for the network', async () => {
  logIn();
  const video = await open('五行生克，一圈就记住');
  await video.play(0);
  video.onTime(9000.4567, 12_000);
  video.onFail();
  await expect.poll(() => video.take).toBe(2);
  expect([video.phase, video.film!.from]).toEqual(['playing', 9000]);
  // Comes within `PATIENCE` of the first failure, so the model stops here instead of asking again
  // and again.
  video.onFail();
  expect([video.phase, video.failure]).toEqual(['failed', '视频没有打开，请检查网络']);
  video.goOn();
  await expect.poll(() => video.take).toBe(3);
  expect([video.phase, video.position]).toEqual(['playing', 9000]);
});

test('only what was really watched is told to the service, not what was jumped over', async () => {
  const userId = logIn();
  const video = await open('五行生克，一圈就记住');
  await video.play(0);
  // Twelve steps of 250 ms, each below `STEP`, count as 3000 played. The jump adds nothing,
  // because `seek` moves `position` itself, and the step after it adds 250: 3250 in all, though
  // the place is 20,250.
  for (let at = 250; at <= 3000; at += 250) video.onTime(at, at);
  video.seek(20_000);
  video.onTime(20_250, 21_000);
  video.pause();
  const watched = () => db.get<{position: number}>('SELECT position FROM lessonWatched WHERE userId = ?', userId);
  await expect.poll(watched).toEqual({position: 20_250});
  expect(db.get('SELECT 1 FROM effectivePlay WHERE userId = ?', userId)).toBeUndefined();
});
