/*
 * Tests uploads against a started service, looking at its file table and at what leaves through
 * XMLHttpRequest. Several tests replace `send` on the prototype to count requests, swallow them or
 * fail them, and put the old one back when the test finishes. Forms carry file contents; other
 * bodies are steps such as checks and merging. Tests share one service, so rows of earlier ones
 * stay in the table.
 */
import {readFileSync} from 'node:fs';
import sharp from 'sharp';
import {expect, onTestFinished, test, vi} from 'vitest';
import type {FileRow} from '../../../service/ground/files/index.ts';
import {startApp} from '../../testing/app.ts';
import {Config} from './Config.ts';
import {MediaList, uploadFiles} from './index.ts';

const {service, logIn} = await startApp();
const rows = () => service.db.all<FileRow>('SELECT * FROM file ORDER BY id');
const picked = (content: Uint8Array<ArrayBuffer>, name: string, mime: string) => ({
  path: URL.createObjectURL(new Blob([content])),
  name,
  mime,
});
/**
 * A real PNG, small enough to travel unchanged, so its length can be compared with the reported
 * progress.
 */
const picture = new Uint8Array(
  await sharp({create: {width: 90, height: 60, channels: 3, background: '#c33'}})
    .png()
    .toBuffer(),
);

test('pictures arrive in their order, as their user’s, and a guest’s don’t', async () => {
  await expect(uploadFiles([picked(picture, 'a.png', 'image/png')])).rejects.toThrow('请先登录');
  const userId = logIn();
  const progress = vi.fn();
  const files = [picked(picture, 'a.png', 'image/png'), picked(picture, 'b.png', 'image/png')];
  const ids = await uploadFiles(files, {business: 'feedback', onProgress: progress});
  expect(rows().map(row => [row.id, row.userId, row.realName, row.business])).toEqual([
    [ids[0], userId, 'a.png', 'feedback'],
    [ids[1], userId, 'b.png', 'feedback'],
  ]);
  // The last report comes after the second file was added to `before`, so sent equals all; nothing
  // was spared.
  expect(progress).toHaveBeenLastCalledWith(2 * picture.length, 2 * picture.length, 0);
});

test('a form that is left while its pictures are on their way leaves none behind', async () => {
  logIn();
  const before = rows().length;
  const list = new MediaList();
  const item = (name: string) => ({...picked(picture, name, 'image/png'), type: 'image' as const});
  list.push(item('a.png'), item('b.png'));
  const {send} = XMLHttpRequest.prototype;
  let sent = 0;
  XMLHttpRequest.prototype.send = function (body) {
    // The second form goes out before the list is stopped, so the break comes when one picture has
    // been saved and another is on its way.
    send.call(this, body);
    if (body instanceof FormData && ++sent === 2) list.stop();
  };
  onTestFinished(() => void (XMLHttpRequest.prototype.send = send));
  await expect(list.upload('topic')).rejects.toMatchObject({isLeft: true});
  expect(list.sent).toBeUndefined();
  // Taking files back isn't awaited by the upload, so the rows may vanish a little after the
  // rejection.
  await vi.waitFor(() => expect(rows().length).toBe(before));
});

test('a picture whose connection has died without a word travels again', async () => {
  logIn();
  const {send} = XMLHttpRequest.prototype;
  let forms = 0;
  XMLHttpRequest.prototype.send = function (body) {
    // The first form is dropped without any event, so neither an answer nor an error ever comes;
    // the second goes through.
    if (!(body instanceof FormData) || ++forms > 1) send.call(this, body);
  };
  const {uploadSilence} = Config.network;
  // Silence is all that can end the first attempt, and a short limit keeps the test quick.
  Config.network.uploadSilence = 500;
  onTestFinished(() => {
    XMLHttpRequest.prototype.send = send;
    Config.network.uploadSilence = uploadSilence;
  });
  expect(await uploadFiles([picked(picture, 'a.png', 'image/png')])).toHaveLength(1);
  expect(forms).toBe(2);
});

test('of several pictures only those travel again that were lost on the way', async () => {
  logIn();
  const list = new MediaList();
  const names = ['a.png', 'b.png', 'c.png'];
  list.push(...names.map(name => ({...picked(picture, name, 'image/png'), type: 'image' as const})));
  const {send} = XMLHttpRequest.prototype;
  let isBroken = true;
  const sent: string[] = [];
  XMLHttpRequest.prototype.send = function (body) {
    if (!(body instanceof FormData)) return send.call(this, body);
    const {name} = body.get('file') as File;
    // Fails later, as a network would, and stays out of `sent`, which lists just the forms that
    // really left.
    if (isBroken && name === 'c.png') return void setTimeout(() => this.onerror?.(new ProgressEvent('error')));
    sent.push(name);
    send.call(this, body);
  };
  onTestFinished(() => void (XMLHttpRequest.prototype.send = send));
  await expect(list.bring('topic')).rejects.toThrow();
  isBroken = false;
  // The same list is brought again: had it forgotten the first two, their names would stand twice
  // in `sent`.
  const ids = await list.bring('topic');
  expect([
    sent,
    rows()
      .filter(({id}) => ids.includes(id))
      .map(({realName}) => realName),
  ]).toEqual([names, names]);
});

test('a large file goes on after a break with what is missing, also when only an answer was lost, and is known the next time', async () => {
  logIn();
  const {chunkSize} = Config.chunkUpload;
  const film = readFileSync('service/community/forum/clips/lines.mp4');
  // A box of the film that says nothing makes it as long as it has to be here.
  const video = new Uint8Array(2 * chunkSize + 7);
  video.set(film);
  // A box begins with its length in four big-endian bytes, then its four-letter name. This one
  // covers all that is left after the film.
  const filler = new DataView(video.buffer, film.length);
  filler.setUint32(0, filler.byteLength);
  video.set(new TextEncoder().encode('free'), film.length + 4);
  const sent: string[] = [];
  const {send} = XMLHttpRequest.prototype;
  let isBroken = true;
  let isLost = true;
  XMLHttpRequest.prototype.send = function (body) {
    // Forms are noted by their chunk number, other requests by the status in their query string.
    const status =
      body instanceof FormData ? `chunk ${body.get('chunkIndex')}` : String(body).match(/status=(\w+)/)?.[1];
    sent.push(status!);
    if (isBroken && status === 'chunk 2') return void setTimeout(() => this.onerror?.(new ProgressEvent('error')));
    if (isLost && status === 'chunksMerge') {
      // The service still receives this merge, but its answer reaches the page as an error. It
      // happens once, so a repeated merge is heard.
      isLost = false;
      this.onload = this.onerror;
    }
    send.call(this, body);
  };
  onTestFinished(() => void (XMLHttpRequest.prototype.send = send));

  const upload = () => uploadFiles([picked(video, 'a.mp4', 'video/mp4')], {business: 'course'});
  // The size of two chunks and 7 bytes makes three chunks, sent from the last to the first. Chunk
  // 3 arrives and chunk 2 breaks the call.
  await expect(upload()).rejects.toThrow('网络异常');
  isBroken = false;
  sent.length = 0;
  const [id] = await upload();
  // The space in the prefix keeps `chunkCheck` and `chunksMerge` out. Chunk 3 is missing here
  // because the service answered that it has it.
  expect(sent.filter(step => step.startsWith('chunk '))).toEqual(['chunk 2', 'chunk 1']);
  sent.length = 0;
  // The same bytes give the same digest, so the first check already returns the id and no chunk is
  // asked for.
  expect([await upload(), sent]).toEqual([[id], ['md5Check']]);
});
