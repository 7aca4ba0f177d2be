/*
 * Measures how soon viewers see a live broadcast and what it costs the service. The service runs
 * in a child process forked from this same module, which reports its address, sessions and room,
 * and later its processor time. Chromium pages publish and watch through functions that pageWith
 * puts on their window. The order matters: requests are timed once before anybody publishes, and
 * again while all viewers are connected.
 */
import {fork} from 'node:child_process';
import {once} from 'node:events';
import {setTimeout as pause} from 'node:timers/promises';
import {type Browser, chromium} from 'playwright-core';
import {findChromium} from '../../scripts/chromium.ts';
import {memberId} from '../../service/ground/account/index.ts';
import {openSession} from '../../service/ground/sessions.ts';
import {startService} from '../../service/server.ts';

const VIEWERS = 20;
const SECONDS = 5;

/**
 * The first hash is the master's session; each one after it belongs to a viewer.
 */
type Place = {address: string; hashes: string[]; roomId: number};

/** A broadcast at 640 x 360: how soon somebody sees it, and what twenty of them cost the service and everybody else who asks it. */
export async function bench() {
  // In a process of its own, the service's processor time contains nothing of the browser or of
  // this bench.
  const child = fork(import.meta.filename);
  const [place] = (await once(child, 'message')) as [Place];
  // Whatever the message, the child answers with its processor time so far. Answers carry no mark
  // of their question, so two calls must not overlap.
  const used = async () => {
    child.send('');
    return (await once(child, 'message'))[0] as number;
  };
  const browser = await chromium.launch({
    executablePath: findChromium(),
    args: [
      '--use-fake-device-for-media-stream',
      '--use-fake-ui-for-media-stream',
      '--autoplay-policy=no-user-gesture-required',
    ],
  });
  const open = () => pageWith(browser, place);
  // For comparison: sender and receiver on one page, with no service between them.
  const direct = await (await open()).evaluate(() => window.watchDirectly());
  const idle = await answerTime(place);
  await (await open()).evaluate(hash => window.publish(hash), place.hashes[0]);
  const first: number[] = [];
  // All on one page: twenty browsers would leave the service no core.
  const page = await open();
  // One after the other, so each start is timed by itself, while the earlier viewers stay
  // connected.
  for (const hash of place.hashes.slice(1)) first.push(await page.evaluate(own => window.watch(own), hash));
  const before = await used();
  await pause(SECONDS * 1000);
  // Microseconds of work over the measured span, in percent: 1,000,000 in 5 seconds, divided by
  // 50,000, are 20 % of one core.
  const share = ((await used()) - before) / (SECONDS * 10_000);
  // Has to come before the browser closes, while the viewers still draw their streams.
  const busy = await answerTime(place);
  await browser.close();
  child.kill();
  // Sorts the given array in place; of 20 values it takes index 10, the upper of the two in the
  // middle.
  const median = (values: number[]) => values.sort((a, b) => a - b)[values.length >> 1];
  return [
    {
      name: 'live, time to the first picture',
      ours: `${median(first).toFixed(0)} ms`,
      beside: `${direct.toFixed(0)} ms (within one page)`,
    },
    {
      name: `live, ${VIEWERS} viewers`,
      ours: `${share.toFixed(0)} % of a core`,
      beside: `${busy.toFixed(1)} ms for a request (${idle.toFixed(1)} ms without)`,
    },
  ];
}

/** The slowest of a hundred requests, but for the worst five: a pause of the relay would show there. */
async function answerTime({address}: Place) {
  const times: number[] = [];
  for (let asked = 0; asked < 100; asked++) {
    const start = performance.now();
    // Reads the body to its end, so that the time covers the whole answer.
    await (await fetch(`${address}/test/testbbs.jsp`)).text();
    times.push(performance.now() - start);
    await pause(5);
  }
  // In ascending order, index 94 of 100 leaves five slower ones above it.
  return times.sort((a, b) => a - b)[94];
}

/**
 * Tells the compiler of the functions that pageWith adds, so that evaluate can call them by name.
 */
declare global {
  interface Window {
    publish(hash: string): Promise<void>;
    watch(hash: string): Promise<number>;
    watchDirectly(): Promise<number>;
  }
}

async function pageWith(browser: Browser, {address, roomId}: Place) {
  const page = await (await browser.newContext()).newPage();
  // The page has to come from the service: the requests below use relative addresses, and browsers
  // give the camera only to secure origins, among which localhost counts.
  await page.goto(`${address}/test/testbbs.jsp`);
  // This function runs inside the page and sees nothing of this module, so the room comes in as an
  // argument.
  await page.evaluate(room => {
    const camera = () => navigator.mediaDevices.getUserMedia({audio: true, video: {width: 640, height: 360}});
    // The description is sent just once, so it has to hold all candidates by then.
    const gathered = async (peer: RTCPeerConnection) => {
      while (peer.iceGatheringState !== 'complete') await new Promise(done => setTimeout(done, 5));
    };
    const send = (peer: RTCPeerConnection, stream: MediaStream) => {
      for (const track of stream.getTracks()) peer.addTransceiver(track, {direction: 'sendonly', streams: [stream]});
    };
    async function connect(peer: RTCPeerConnection, protocol: string, hash: string) {
      await peer.setLocalDescription();
      await gathered(peer);
      const headers = {Authorization: `Bearer ${hash}`, 'Content-Type': 'application/sdp'};
      const body = peer.localDescription!.sdp;
      const reply = await fetch(`/live/${protocol}/${room}`, {method: 'POST', headers, body});
      await peer.setRemoteDescription({type: 'answer', sdp: await reply.text()});
    }
    // Call this before connecting, so that no track arrives unheard. The promise resolves with the
    // first frame presented, and the caller awaits it after the connection is made.
    function shown(peer: RTCPeerConnection) {
      const video = document.body.appendChild(Object.assign(document.createElement('video'), {muted: true}));
      const stream = new MediaStream();
      video.srcObject = stream;
      void video.play();
      peer.ontrack = ({track}) => stream.addTrack(track);
      return new Promise<void>(resolve => video.requestVideoFrameCallback(() => resolve()));
    }
    async function publish(hash: string) {
      const peer = new RTCPeerConnection();
      send(peer, await camera());
      await connect(peer, 'whip', hash);
      // Nobody is let in before the first picture has arrived.
      while (!(await (await fetch('/?module=liveRoom&action=selectLiveRoomList')).json()).rooms.length)
        await new Promise(done => setTimeout(done, 50));
    }
    async function watch(hash: string) {
      const start = performance.now();
      const peer = new RTCPeerConnection();
      // A viewer adds no tracks, so without these the offer would ask for neither sound nor
      // picture.
      for (const kind of ['audio', 'video']) peer.addTransceiver(kind, {direction: 'recvonly'});
      const seen = shown(peer);
      await connect(peer, 'whep', hash);
      await seen;
      return performance.now() - start;
    }
    async function watchDirectly() {
      const [sender, receiver] = [new RTCPeerConnection(), new RTCPeerConnection()];
      send(sender, await camera());
      // Starts after the camera has opened, so its delay does not count.
      const start = performance.now();
      const seen = shown(receiver);
      await sender.setLocalDescription();
      await gathered(sender);
      await receiver.setRemoteDescription(sender.localDescription!);
      await receiver.setLocalDescription();
      await gathered(receiver);
      await sender.setRemoteDescription(receiver.localDescription!);
      await seen;
      const time = performance.now() - start;
      // Neither connection may go on using the processor during the later measurements.
      for (const peer of [sender, receiver]) peer.close();
      return time;
    }
    Object.assign(window, {publish, watch, watchDirectly});
  }, roomId);
  return page;
}

async function serve() {
  // Stopping the bench stops this, too.
  process.on('disconnect', () => process.exit());
  const {db, port} = await startService({port: 0});
  const master = memberId(db, '沈知微');
  const room = db.get<{id: number; title: string; forumId: number}>('SELECT * FROM liveRoom WHERE userId = ?', master)!;
  const {id: roomId, title, forumId} = room;
  // Puts the room on the air in the database, with a price of 0 so that the viewers need no
  // ticket.
  const recordId = db.insert('liveRecord', {roomId, userId: master, title, forumId, coverImg: '', price: 0});
  db.update('liveRoom', roomId, {recordId});
  const others = db.all<{id: number}>('SELECT id FROM user WHERE id <> ? ORDER BY id', master).map(({id}) => id);
  // Starts over when there are fewer users than viewers: with 8 others, viewer 9 is the first of
  // them again. At least one other user has to exist.
  const people = [master, ...Array.from({length: VIEWERS}, (_, index) => others[index % others.length])];
  const hashes = people.map(userId => openSession(db, userId, '').hash);
  // The sum runs from the start of the process, so only the difference between two answers means
  // anything.
  process.on('message', () => {
    const {user, system} = process.cpuUsage();
    process.send!(user + system);
  });
  // Sent last, since the parent begins as soon as it arrives.
  process.send!({address: `http://localhost:${port}`, hashes, roomId} satisfies Place);
}

// True in the forked child, but not when bench is imported, which must not start a service.
if (process.argv[1] === import.meta.filename) await serve();
