/*
 * Watches films in the app and judges them by the video element's own clock. playsPast asks filmOf
 * again and again until the film has come far enough, and jumpTo moves the clock so that nobody
 * waits for a whole lesson. The tests share one service; the second one puts itself between the
 * server and its requests and stays there, passing everything on once one film request was
 * dropped.
 */
import {expect, test} from 'vitest';
import {seedUser} from '../service/ground/account/index.ts';
import {type Phone, startApp} from './phone.ts';

const app = await startApp();
const SOLD = '六爻装卦从头学';

const toGallery = async (phone: Phone) => {
  await phone.open();
  await phone.tap('易圈');
  await phone.tap('视频');
};
const openCourse = (phone: Phone, title: string) => phone.getByText(title, {exact: true}).first().click();
/** The film that plays, unless an earlier one still shows its last picture. */
const filmOf = (phone: Phone) =>
  phone.locator('video').evaluateAll((films: HTMLVideoElement[]) => {
    // With no video on the page this throws, which playsPast takes as not yet playing. With two of
    // them neither counts.
    const [{src, currentTime}] = films;
    return films.length === 1 ? {src, seconds: currentTime} : {src: '', seconds: 0};
  });
/** Answers how far another film than the `earlier` one has come by then, in seconds. */
const playsPast = async (phone: Phone, seconds: number, earlier = '', timeout = 20_000) => {
  // The last value is kept outside the poll, so that callers can also check that the film hasn't
  // come much further than expected.
  let reached = 0;
  const look = async () => {
    const film = await filmOf(phone).catch(() => ({src: '', seconds: 0}));
    return (reached = film.src === earlier ? 0 : film.seconds);
  };
  await expect.poll(look, {timeout}).toBeGreaterThan(seconds);
  return reached;
};
const jumpTo = (phone: Phone, seconds: number) =>
  phone
    .locator('video')
    .last()
    .evaluate((film: HTMLVideoElement, to) => void (film.currentTime = to), seconds);

test('a newcomer watches a free lesson, buys another course at the end of its preview, and has it on both phones', async () => {
  const member = seedUser(app.service.db, {nickName: '新来的', createdAt: Date.now(), point4: 400});
  const phone = await app.phoneOf(member);
  await toGallery(phone);
  await openCourse(phone, '天干数完，就是旬空');
  await playsPast(phone, 1);
  await jumpTo(phone, 28);
  // The next lesson comes by itself.
  await phone.getByText('秒后播放第 2 课').waitFor();
  await phone.getByRole('button', {name: '第 2 课 · 正在播放 六旬各空什么'}).waitFor();

  await toGallery(phone);
  await openCourse(phone, SOLD);
  await playsPast(phone, 1);
  await jumpTo(phone, 13);
  await phone.getByText('试看结束').waitFor();
  await phone.getByText('购买 ¥30').last().click();
  await phone.getByText('易币', {exact: true}).last().click();
  await phone.tap('支付 30 易币');
  // It goes on where it stopped, in the whole film.
  expect(await playsPast(phone, 14)).toBeLessThan(25);
  await playsPast(phone, 16);

  await phone.go('myCourse');
  await phone.getByText(/^看到|^第 1 课 · 看到/).waitFor();
  const second = await app.phoneOf(member, undefined, 'tablet');
  await second.go('courseDetails', {
    topicId: app.service.db.get<{id: number}>('SELECT id FROM course WHERE subject = ?', SOLD)!.id,
  });
  expect(await playsPast(second, 15)).toBeLessThan(40);
  expect(await second.getByText('购买', {exact: false}).count()).toBe(0);
});

test('a film whose line has died without a word comes anew', async () => {
  const {server} = app.service;
  const [answer] = server.listeners('request') as ((...request: unknown[]) => void)[];
  let isDead = true;
  server.removeAllListeners('request').on('request', (request, reply) => {
    // isDead is read before it is cleared: the first request for a film gets no answer at all,
    // while other requests, and later ones for films, go to the service's own listener.
    if (!isDead || !request.url!.startsWith('/film/')) answer(request, reply);
    isDead &&= !request.url!.startsWith('/film/');
  });
  const phone = await app.phoneOf('许清川');
  await toGallery(phone);
  await openCourse(phone, '五行生克，一圈就记住');
  // The app has to notice the silence by itself first, hence the longer time.
  await playsPast(phone, 1, '', 40_000);
  expect(isDead).toBe(false);
});

test('a film that loses its network goes on where it was when that is back', async () => {
  const phone = await app.phoneOf('赵一鸣');
  await toGallery(phone);
  await openCourse(phone, '五行生克，一圈就记住');
  await playsPast(phone, 1);
  await jumpTo(phone, 12);
  await playsPast(phone, 13);
  await phone.context().setOffline(true);
  // Another lesson can't come now.
  await phone.getByText('五行相克').click();
  await phone.getByText('重试').waitFor();
  await phone.context().setOffline(false);
  // Nobody presses the retry button: the lesson has to start by itself once the network is back.
  await playsPast(phone, 1);
  // The address of the lesson now playing is kept, so that playsPast doesn't take its progress for
  // that of the one returned to.
  const {src} = await filmOf(phone);
  await phone.getByText('五行相生', {exact: true}).click();
  // From the beginning it would take longer.
  await playsPast(phone, 12, src, 8_000);
});
