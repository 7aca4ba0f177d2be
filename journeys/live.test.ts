/*
 * Follows live broadcasts through real browser pages: a master sends the camera's picture, while
 * viewers watch, write, pay and lose their connection. The tests share one service, one data
 * folder and one room, so a broadcast left running is stopped before each of them. Most journeys
 * begin with broadcast() and enter(), which return only when the broadcast is on and the picture
 * moves, and finish with end().
 */
import {mkdtempSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {beforeEach, expect, test} from 'vitest';
import {webDir} from '../scripts/build.ts';
import {memberId} from '../service/ground/account/index.ts';
import {coinsOf} from '../service/ground/ledger/index.ts';
import {transact} from '../service/ground/transact.ts';
import {live} from '../service/learning/live/index.ts';
import {startService} from '../service/server.ts';
import {type Phone, startApp} from './phone.ts';

/**
 * Kept in a variable because the test that restarts the service has to open the same data again.
 */
const dataDir = mkdtempSync(join(tmpdir(), 'ruvazu-'));
const app = await startApp({dataDir});

// A broadcast that a failed journey has left on the air would fail all others.
beforeEach(() => {
  // Read anew before each test, since one of them puts another service in its place.
  const {service} = app;
  const userId = memberId(service.db, '沈知微');
  transact(service, push => live.stop!({db: service.db, push, userId}));
});

/**
 * Has to be the room in which the master of broadcast() goes on the air.
 */
const ROOM = {roomId: 1};
/** A busy machine takes its time to connect. A broadcast that has broken off is waited for a minute. */
const PATIENCE = {timeout: 40_000};

/** A master who broadcasts what the test camera sees. */
async function broadcast(price = '免费') {
  const anchor = await app.phoneOf('沈知微');
  // Granted before the page asks for the camera, so that no permission prompt holds up the
  // journey.
  await anchor.context().grantPermissions(['camera', 'microphone']);
  await anchor.go('liveHome');
  await anchor.getByRole('checkbox', {name: '同意开播协议'}).click();
  await anchor.tap('价格');
  await anchor.tap(price);
  await anchor.tap('开始直播');
  await anchor.getByText(/^直播中/).waitFor(PATIENCE);
  return anchor;
}

/**
 * Needs a broadcast that is on the air and open to this viewer without paying; otherwise the wait
 * for a moving picture runs out.
 */
async function enter(name: Parameters<typeof app.phoneOf>[0]) {
  const viewer = await app.phoneOf(name);
  await viewer.go('liveRoomPlay', ROOM);
  await moves(viewer);
  return viewer;
}

/**
 * Counts the frames shown or dropped so far. Without a video element it gives 0, so polling may
 * start before the player is there.
 */
const frames = (phone: Phone) =>
  phone.evaluate(() => document.querySelector('video')?.getVideoPlaybackQuality().totalVideoFrames ?? 0);

/** The picture is no still one. */
async function moves(phone: Phone) {
  // A first frame alone could be a frozen picture. If 10 frames are counted then, the second poll
  // waits for at least 14.
  await expect.poll(() => frames(phone), PATIENCE).toBeGreaterThan(0);
  const before = await frames(phone);
  await expect.poll(() => frames(phone), PATIENCE).toBeGreaterThan(before + 3);
}

/**
 * The first tap asks, the second confirms. The test of the paid broadcast taps by itself, because
 * it reads the notice in between.
 */
async function end(anchor: Phone) {
  await anchor.tap('结束');
  await anchor.tap('结束');
  await anchor.getByText('直播已结束').waitFor();
}

async function say(phone: Phone, words: string) {
  const bar = phone.getByRole('textbox', {name: '说说你的看法吧'});
  await bar.fill(words);
  await bar.press('Enter');
}

test('a master broadcasts, two watch, one asks and gives a gift, the other is banned, and all see the end', async () => {
  const anchor = await broadcast();
  const [asker, troll] = [await enter('林小满'), await enter('赵一鸣')];
  await say(asker, '世爻月破，这卦还能聚吗？');
  for (const phone of [anchor, troll]) await phone.getByText('世爻月破，这卦还能聚吗？').waitFor();
  // Follows the first message at once, and so is refused. The words have to stay in the box, so
  // that the asker need not type them again.
  await say(asker, '再问一句');
  await asker.told('你发送消息太快了！');
  expect(await asker.getByRole('textbox').inputValue()).toBe('再问一句');

  await say(anchor, '提问请带上月日');
  await troll.getByText('提问请带上月日').waitFor();

  await asker.tap('送礼物');
  await asker.getByRole('radio', {name: /莲花/}).click();
  await asker.getByText(/^送出莲花/).click();
  for (const phone of [anchor, troll]) await phone.getByText('莲花x1').waitFor();

  await say(troll, '加我好友，免费改运');
  await anchor.getByText('加我好友，免费改运').click();
  await anchor.tap('禁言');
  await anchor.tap('单场直播禁言');
  await troll.getByText('您已被禁言').waitFor();
  // A banned viewer has no text box left at all, not merely a disabled one.
  expect(await troll.getByRole('textbox').count()).toBe(0);

  // The back button asks each time.
  for (let time = 0; time < 2; time++) {
    await anchor.evaluate(() => history.back());
    await anchor.getByRole('alertdialog').getByText('取消', {exact: true}).click();
    // Without this wait the next round could find the old dialog and pass without a new one.
    await anchor.getByRole('alertdialog').waitFor({state: 'detached'});
  }
  await end(anchor);
  for (const phone of [asker, troll]) await phone.getByText('直播已结束').waitFor();
  await anchor.getByText('1 人送了礼物').waitFor();
  // The number stands beside the words in the same parent element, hence the step up; it counts
  // the asker and the banned viewer.
  expect(await anchor.getByText('人看过').locator('..').innerText()).toMatch(/^2/);
});

test('a paid broadcast shows itself to those who pay, also if they came before, and pays them back if it ends at once', async () => {
  const {db} = app.service;
  const coins = () => coinsOf(db, memberId(db, '林小满'));
  const before = coins();
  const viewer = await app.phoneOf('林小满');
  await viewer.go('liveRoomPlay', ROOM);
  // The viewer is in the room before the broadcast begins, so the offer to pay has to appear on an
  // open page.
  await viewer.getByText('直播已结束').waitFor();
  const anchor = await broadcast('20元');
  await viewer.tap('支付 ¥20 观看');
  expect(await viewer.getByText('说说你的看法吧').count()).toBe(0);
  await viewer.getByText(/^余额/).click();
  await viewer.tap('支付 20 易币');
  await moves(viewer);
  // The ledger counts in tenths: a ticket of 20 takes 200 from the balance.
  expect(coins()).toBe(before - 200);

  await anchor.tap('结束');
  await anchor.getByText(/已付的票款会退给观众/).waitFor();
  await anchor.tap('结束');
  await anchor.getByText(/1 位观众的票款会退回/).waitFor();
  await viewer.getByText('直播已结束').waitFor();
  // Polled, because the money may come back a moment after the notice.
  await expect.poll(coins).toBe(before);
});

test('a link into a room whose broadcast is over says so, and leads on', async () => {
  const phone = await app.phoneOf('何以宁');
  await phone.follow(`/liveRoom/show/125/10/1.html`);
  await phone.getByText('直播已结束').waitFor();
  await phone.tap('返回');
  await phone.getByRole('tab').first().waitFor();
});

test('after the service was gone the broadcast goes on by itself, and viewers never look at a still picture', async () => {
  const anchor = await broadcast();
  const viewer = await enter('林小满');
  // The open pages know only this address, so the new service has to listen on the same port.
  const {port} = app.service;
  await app.service.stop();
  await viewer.getByText('您的网络断开了').waitFor(PATIENCE);
  // Replaces the service in the shared app, because the preparation before each test and the later
  // tests reach it there.
  Object.assign(app, {service: await startService({port, dataDir, webDir})});
  await viewer.getByText('您的网络断开了').waitFor({state: 'detached', ...PATIENCE});
  await moves(viewer);
  await anchor.getByText(/^直播中/).waitFor();
  await say(viewer, '还在吗');
  await anchor.getByText('还在吗').waitFor();
  await end(anchor);
});

test('a master whose phone was gone goes on with the broadcast, and viewers know meanwhile', async () => {
  const anchor = await broadcast();
  const viewer = await enter('林小满');
  const address = anchor.url();
  // Leaving the page ends its camera and its connection, as if the phone were gone. The address
  // was noted before, for the way back.
  await anchor.goto('about:blank');
  await viewer.getByText('大师的网络断开了').waitFor(PATIENCE);
  await anchor.follow(address);
  await viewer.getByText('大师的网络断开了').waitFor({state: 'detached', ...PATIENCE});
  await moves(viewer);
  await end(anchor);
});

test('a broadcast that ends without a network ends for its viewers as soon as there is one', async () => {
  const anchor = await broadcast();
  const viewer = await enter('林小满');
  await anchor.context().setOffline(true);
  // The master's page has to report the end even while offline. The viewer sees only a broken
  // connection until the network returns.
  await end(anchor);
  await viewer.getByText('大师的网络断开了').waitFor(PATIENCE);
  await anchor.context().setOffline(false);
  await viewer.getByText('直播已结束').waitFor(PATIENCE);
});

test('a network that lets no UDP through shows the picture all the same', async () => {
  const anchor = await broadcast();
  const viewer = await app.phoneOf('林小满');
  // Init scripts run before a page's own scripts, so this has to be registered before the room is
  // opened.
  await viewer.addInitScript(() => {
    // Drops whole candidate lines that name udp and keeps those for tcp. It is applied to the
    // offer on its way out and to the answer on its way in, so neither side reads a UDP candidate
    // from the other.
    const withoutUdp = (sdp: string) => sdp.replace(/a=candidate:\S+ \d udp .*\r\n/g, '');
    // Holds on to the originals before they are replaced; otherwise the new fetch would call
    // itself.
    const {fetch, RTCPeerConnection} = window;
    window.fetch = (to, given) =>
      fetch(to, typeof given?.body === 'string' ? {...given, body: withoutUdp(given.body)} : given);
    window.RTCPeerConnection = class extends RTCPeerConnection {
      override setRemoteDescription({type, sdp = ''}: RTCSessionDescriptionInit) {
        return super.setRemoteDescription({type, sdp: withoutUdp(sdp)});
      }
    };
  });
  await viewer.go('liveRoomPlay', ROOM);
  await moves(viewer);
  await end(anchor);
});

test('whoever forbids the camera reads how to allow it', async () => {
  const anchor = await app.phoneOf('顾南乔');
  await anchor.context().clearPermissions();
  await anchor.go('liveHome');
  await anchor.getByText('没有摄像头权限').waitFor();
  await anchor.context().grantPermissions(['camera', 'microphone']);
  // Trying again has to be enough once the camera is allowed, without loading the page anew.
  await anchor.tap('重试');
  // No broadcast has started here: what moves is the master's own preview.
  await moves(anchor);
});
