import {createHash, randomBytes} from 'node:crypto';
import {existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync} from 'node:fs';
import {dirname, join} from 'node:path';
import {Readable} from 'node:stream';
import {
  BufferSource,
  BufferTarget,
  Conversion,
  EncodedPacketSink,
  Input,
  MP4,
  MovOutputFormat,
  Mp4OutputFormat,
  Output,
  QTFF,
} from 'mediabunny';
import sharp from 'sharp';
import {expect, test, vi} from 'vitest';
import {createUser} from '../account/index.ts';
import {filmThatGrows, filmThatNeverEnds, quietFilm, filmThatStumbles, filmWithMoreSound} from './film.fixture.ts';
import {addressOf, type FileRow} from './index.ts';
import {schedule} from '../jobs.ts';
import {testService} from '../../testing/service.ts';
import {DAY, HOUR} from '../limits.ts';

const {service, db, host, hashOf} = await testService();
const {files} = service;
const users = [createUser(db, {}), createUser(db, {})];
const identities = users.map(id => `bbsUserHash=${hashOf(id)}`);
const picture = await sharp({create: {width: 900, height: 600, channels: 3, background: '#c33'}})
  .png()
  .toBuffer();

async function upload(content: Buffer, name = 'a.png', identity = identities[0]) {
  const body = new FormData();
  body.append('file', new Blob([new Uint8Array(content)]), name);
  const headers = {business: 'feedback', identity};
  const answer = await fetch(`${host}/fileUpload/uploadSaveFile/6.html`, {method: 'POST', headers, body});
  return (await answer.json()) as any;
}
const film = readFileSync(join(import.meta.dirname, '../../community/forum/clips/lines.mp4'));

const askStep = async (fields: Record<string, string>, identity = identities[0]) => {
  const headers = {identity, 'Content-Type': 'application/x-www-form-urlencoded;charset=UTF-8'};
  const body = `&${new URLSearchParams(fields)}`;
  return (await (await fetch(`${host}/fileUpload/chunkUpload/6.html`, {method: 'POST', headers, body})).json()) as any;
};

const isThere = async (address: string) => (await fetch(host + address, {method: 'HEAD'})).ok;
const fileOf = (id: number) => db.get<FileRow>('SELECT * FROM file WHERE id = ?', id)!;

test('a picture is kept under an address that nobody can guess, and comes smaller where it is asked for so', async () => {
  const {isSucc, fileInfos} = await upload(picture);
  expect([isSucc, fileInfos[0].realFilename, fileInfos[0].filesize]).toEqual(['success', 'a.png', picture.length]);
  const file = db.get<FileRow>('SELECT * FROM file WHERE name = ?', fileInfos[0].physicalFilename)!;
  const whole = await fetch(host + addressOf(file));
  expect([whole.headers.get('content-type'), (await whole.arrayBuffer()).byteLength]).toEqual([
    'image/png',
    picture.length,
  ]);
  const small = Buffer.from(await (await fetch(`${host}${addressOf(file)}?size=350`)).arrayBuffer());
  expect(await sharp(small).metadata()).toMatchObject({format: 'webp', height: 350});
  const part = await fetch(host + addressOf(file), {headers: {range: 'bytes=0-3'}});
  expect([part.status, (await part.arrayBuffer()).byteLength]).toEqual([206, 4]);
  expect((await fetch(host + addressOf({...file, size: 1}))).status).toBe(404);
});

test('a captured page that is a hundred screens long has a smaller form, too', async () => {
  const long = sharp({create: {width: 20, height: 40_000, channels: 3, background: '#3c3'}});
  const {fileInfos} = await upload(await long.png().toBuffer());
  const file = db.get<FileRow>('SELECT * FROM file WHERE name = ?', fileInfos[0].physicalFilename)!;
  const small = await fetch(`${host}${addressOf(file)}?size=100`);
  expect(await sharp(Buffer.from(await small.arrayBuffer())).metadata()).toMatchObject({
    format: 'webp',
    height: 16_383,
  });
});

test('a huge picture is drawn once, however many ask for its smaller form, and a larger file is none', async () => {
  const huge = sharp({create: {width: 4000, height: 4000, channels: 3, background: '#3c3'}});
  const {fileInfos} = await upload(await huge.png().toBuffer());
  const file = db.get<FileRow>('SELECT * FROM file WHERE name = ?', fileInfos[0].physicalFilename)!;
  const changes: number[] = [];
  const note = (waiting: number) => changes.push(waiting);
  sharp.queue.on('change', note);
  const answers = await Promise.all(Array.from({length: 8}, () => fetch(`${host}${addressOf(file)}?size=350`)));
  sharp.queue.off('change', note);
  expect(answers.every(({ok}) => ok)).toBe(true);
  // Each drawing goes into the line, and leaves it.
  expect(changes.length).toBeLessThan(answers.length);

  const endless = Readable.from([picture, Buffer.alloc(100 * 2 ** 20)]);
  await expect(files.take(users[0], endless, {business: 'topic', realName: ''})).rejects.toThrow('文件太大');
});

const PLACE = '+31.2304+121.4737/';
const PHONE = 'Phone 15 Pro';
const exif = {IFD0: {Model: PHONE, ImageDescription: PLACE}, IFD3: {GPSLatitude: '31/1 13/1 49/1'}};
/** Held upright: the camera writes the picture lying down, and says so. */
const upright = sharp(picture).withExif(exif).withMetadata({orientation: 6});

async function taped(format: Mp4OutputFormat) {
  const output = new Output({format, target: new BufferTarget()});
  const input = new Input({formats: [MP4, QTFF], source: new BufferSource(film)});
  const tags = {title: PLACE, comment: PLACE};
  for (const track of await input.getTracks()) track.getName = async () => PHONE;
  await (await Conversion.init({input, output, tags})).execute();
  return Buffer.from(output.target.buffer!);
}

test.each([
  ['photo.jpg', () => upright.clone().jpeg().toBuffer(), [600, 900]],
  ['photo.png', () => upright.clone().png().toBuffer(), [600, 900]],
  ['photo.webp', () => upright.clone().webp().toBuffer(), [600, 900]],
  ['film.mp4', () => taped(new Mp4OutputFormat()), [null, null]],
  ['film.mov', () => taped(new MovOutputFormat()), [null, null]],
])('%s tells nobody where it was taken, and with which phone', async (name, taken, size) => {
  const content = await taken();
  const tells = (bytes: Buffer) => [PLACE, PHONE, 'Exif'].some(word => bytes.includes(word));
  expect(tells(content)).toBe(true);
  const {fileInfos} = await upload(content, name);
  const file = db.get<FileRow>('SELECT * FROM file WHERE name = ?', fileInfos[0].physicalFilename)!;
  const kept = Buffer.from(await (await fetch(host + addressOf(file))).arrayBuffer());
  expect([tells(kept), file.width, file.height]).toEqual([false, ...size]);
  if (file.width) expect(await sharp(kept).metadata()).toMatchObject({width: 600, height: 900});
  else
    expect(await new Input({formats: [MP4, QTFF], source: new BufferSource(kept)}).computeDuration()).toBeGreaterThan(
      5,
    );
});

/** Red and blue side by side, as an iPhone keeps it. */
const HEIC =
  'AAAAHGZ0eXBoZWljAAAAAG1pZjFoZWljbWlhZgAAAaptZXRhAAAAAAAAACFoZGxyAAAAAAAAAABwaWN0AAAAAAAAAAAAAAAAAAAAAA5waXRtAAAAAAACAAAAEGlkYXQA' +
  'AAAAAEAAMAAAADhpbG9jAQAAAERAAAIAAQAAAAAAAAHOAAEAAAAAAAAAJAACAAEAAAAAAAAAAQAAAAAAAAAIAAAAOGlpbmYAAAAAAAIAAAAVaW5mZQIAAAEAAQAAaHZj' +
  'MQAAAAAVaW5mZQIAAAAAAgAAZ3JpZAAAAADVaXBycAAAALNpcGNvAAAAc2h2Y0MBA3AAAAAAAAAAAAAe8AD8/fj4AAAPAyAAAQAYQAEMAf//A3AAAAMAkAAAAwAAAwAe' +
  'ugJAIQABACdCAQEDcAAAAwCQAAADAAADAB6gIIEFlurkprmwIAAAAwAgAAADACEiAAEABkQBwXPAiQAAABRpc3BlAAAAAAAAAEAAAABAAAAAFGlzcGUAAAAAAAAAQAAA' +
  'ADAAAAAQcGl4aQAAAAADCAgIAAAAGmlwbWEAAAAAAAAAAgABAoECAAICA4QAAAAaaXJlZgAAAAAAAAAOZGltZwACAAEAAQAAACxtZGF0AAAAICgBrxmA70mlv//MmX/U' +
  '2L/heyF//pbx3yyKf72kjbW8';

test.each([
  ['iPhone', () => Buffer.from(HEIC, 'base64')],
  ['newer Android', () => sharp(picture).resize(64, 48, {fit: 'fill'}).avif().toBuffer()],
])('everybody can see the photo of an %s', async (_, taken) => {
  const {fileInfos} = await upload(await taken(), 'photo.heic');
  const file = db.get<FileRow>('SELECT * FROM file WHERE name = ?', fileInfos[0].physicalFilename)!;
  const kept = await (await fetch(host + addressOf(file))).arrayBuffer();
  expect(await sharp(kept).metadata()).toMatchObject({format: 'jpeg', width: 64, height: 48});
  const [red, , blue] = await sharp(kept).extract({left: 4, top: 4, width: 1, height: 1}).raw().toBuffer();
  expect(red).toBeGreaterThan(blue + 100);
});

test('pictures that an earlier version kept as they came lose place and phone, and stay where they are', async () => {
  const {fileInfos} = await upload(picture);
  const file = db.get<FileRow>('SELECT * FROM file WHERE name = ?', fileInfos[0].physicalFilename)!;
  writeFileSync(files.pathOf(file), await upright.clone().png().toBuffer());
  // An iPhone's photo that was taken in as such becomes one that is shown.
  const photo = {...file, id: file.id + 1, name: randomBytes(16).toString('hex'), ext: 'heic'};
  db.insert('file', {...photo, at: Date.now()});
  mkdirSync(dirname(files.pathOf(photo)), {recursive: true});
  writeFileSync(files.pathOf(photo), Buffer.concat([Buffer.from(HEIC, 'base64'), Buffer.from(PLACE)]));
  schedule(db, 'keepAnew', '', 0, {after: file.id - 1, upTo: photo.id});
  await vi.waitFor(async () => {
    await service.jobs.run();
    expect(db.get("SELECT 1 FROM job WHERE kind = 'keepAnew'")).toBeUndefined();
  });
  const kept = Buffer.from(await (await fetch(host + addressOf(file))).arrayBuffer());
  expect([kept.includes(PLACE), fileOf(file.id)]).toMatchObject([false, {width: 600, height: 900}]);
  const shown = await (await fetch(host + addressOf(photo))).arrayBuffer();
  expect([Buffer.from(shown).includes(PLACE), await sharp(shown).metadata()]).toMatchObject([false, {format: 'jpeg'}]);
});

test.each([
  ['a guest', picture, ''],
  ['a page that calls itself a picture', Buffer.from('<script>alert(1)</script>'), identities[0]],
  ['a broken picture', picture.subarray(0, 40), identities[0]],
  ['a broken photo of an iPhone', Buffer.from(HEIC, 'base64').subarray(0, 400), identities[0]],
  ['a film that fills the disk when it is copied', filmThatGrows(), identities[0]],
  ['a film that breaks off before its first picture', film.subarray(0, 9000), identities[0]],
  ['a film of nothing', Buffer.concat([Buffer.from('\0\0\0\x18ftypmp42'), Buffer.alloc(100)]), identities[0]],
])('%s brings nothing in', async (_, content, identity) => {
  const before = db.get('SELECT count(*) FROM file');
  expect((await upload(content, 'a.png', identity)).isSucc).toBe('fail');
  expect(db.get('SELECT count(*) FROM file')).toEqual(before);
});

test('a film with more sound than we know is kept with the sound that we know', async () => {
  const {fileInfos} = await upload(filmWithMoreSound());
  const file = db.get<FileRow>('SELECT * FROM file WHERE name = ?', fileInfos[0].physicalFilename)!;
  const kept = new Input({formats: [MP4, QTFF], source: new BufferSource(readFileSync(files.pathOf(file)))});
  expect((await kept.getTracks()).map(({type}) => type)).toEqual(['video', 'audio']);
});

test('hours of silence are kept, and take no more room than they did', async () => {
  const silence = await quietFilm();
  const {fileInfos, errorMsg} = await upload(silence);
  expect(errorMsg).toBeUndefined();
  expect(fileInfos[0].fileSize).toBeLessThan(1.2 * silence.length);
});

test('films that are made to take long hold up nobody', async () => {
  const made = identities.slice(0, 2).map(identity => upload(filmThatNeverEnds(), 'a.mp4', identity));
  // Whoever went through all that they claim would run out of time, and say so in other words.
  expect((await Promise.all(made)).map(({errorMsg}) => errorMsg)).toEqual(
    Array(2).fill('无法识别这段视频或录音，请换成 MP4 格式'),
  );
});

/** package.json takes no comments, so whoever raises the version reads it here. */
const PINNED =
  'mediabunny stays at 1.65.2 until a newer version passes this: 1.66.5 and 1.66.6 lose sound behind a gap';

test('a film whose sound came late and all at once is kept as it was', async () => {
  const {fileInfos} = await upload(await filmThatStumbles());
  const file = db.get<FileRow>('SELECT * FROM file WHERE name = ?', fileInfos[0].physicalFilename)!;
  const bytes = readFileSync(files.pathOf(file));
  // Corrections of its times, which many players ignore for sound.
  expect(bytes.includes('ctts'), PINNED).toBe(false);
  const track = (await new Input({formats: [MP4], source: new BufferSource(bytes)}).getPrimaryAudioTrack())!;
  const times: number[] = [];
  for await (const {timestamp} of new EncodedPacketSink(track).packets()) times.push(Math.round(timestamp * 1000));
  expect(times, PINNED).toEqual(
    Array.from({length: 1000}, (_, place) => (place < 300 ? place * 1000 : 300_000 + place)),
  );
});

test('what was refused counts for its day, and needn’t travel again to be refused', async () => {
  const [, other] = identities;
  const room = files.restOf(users[1]);
  const broken = picture.subarray(0, 40);
  const {errorMsg} = await upload(broken, 'a.png', other);
  expect(files.restOf(users[1])).toBe(room - broken.length);
  const about = {md5: createHash('md5').update(broken).digest('hex'), size: String(broken.length)};
  expect(await askStep({...about, status: 'md5Check'}, other)).toMatchObject({isSucc: 'fail', errorMsg});
  expect(await askStep({...about, status: '__proto__'}, other)).toMatchObject({errorMsg: '请求无法识别'});
  const large = {...about, md5: about.md5.replace(/^./, 'f'), size: '900000000'};
  db.insert('refusedFile', {userId: users[1], md5: '', size: 1_500_000_000, words: '', at: Date.now()});
  expect(await askStep({...large, status: 'md5Check'}, other)).toMatchObject({
    errorMsg: expect.stringContaining('明天'),
  });
});

test('a record shows files of its own user only, and what nothing shows is gone after a day', async () => {
  const {fileInfos} = await upload(picture);
  const {id} = db.get<{id: number}>('SELECT id FROM file WHERE name = ?', fileInfos[0].physicalFilename)!;
  expect(() => files.use(users[1], [id], 'feedback 1')).toThrow('没有找到上传的文件');
  const [used] = files.use(users[0], String(id), 'feedback 1');
  expect(() => files.use(users[0], [id], 'feedback 2')).toThrow('没有找到上传的文件');
  files.sweep(Date.now() + 2 * DAY);
  expect(files.usedBy('feedback 1')).toHaveLength(1);
  files.release('feedback 1');
  files.sweep();
  expect([fileOf(id), existsSync(files.pathOf(used))]).toEqual([undefined, false]);
});

test('what a killed service was about to keep is sent again, and its remains go', async () => {
  const {fileInfos} = await upload(film);
  const lost = db.get<FileRow>('SELECT * FROM file WHERE name = ?', fileInfos[0].physicalFilename)!;
  const about = {md5: createHash('md5').update(film).digest('hex'), size: String(film.length), status: 'md5Check'};
  expect(await askStep(about)).toMatchObject({ifExist: 1});
  rmSync(files.pathOf(lost));
  expect(await askStep(about)).toMatchObject({ifExist: 0});
  const incoming = files.folderOf('incoming');
  mkdirSync(join(incoming, 'remains'));
  files.sweep();
  expect(readdirSync(incoming)).toEqual(['remains']);
  files.sweep(Date.now() + 2 * HOUR);
  expect(readdirSync(incoming)).toEqual([]);
});

test('a large file goes on with the parts that are missing, and is what its checksum says', async () => {
  const filler = Buffer.alloc(10_485_760);
  filler.writeUInt32BE(filler.length);
  filler.write('free', 4);
  const video = Buffer.concat([film, filler]);
  const md5 = createHash('md5').update(video).digest('hex');
  const fields = {md5, size: String(video.length), uniqueName: md5 + video.length, business: 'course'};
  const address = `${host}/fileUpload/chunkUpload/6.html`;
  const ask = (more: Record<string, string>, identity?: string) => askStep({...fields, ...more}, identity);
  const send = async (chunkIndex: number, content: Buffer) => {
    const body = new FormData();
    for (const [name, value] of Object.entries({...fields, chunkIndex: String(chunkIndex)})) body.append(name, value);
    body.append('file', new Blob([new Uint8Array(content)]), 'part');
    return (await (await fetch(address, {method: 'POST', headers: {identity: identities[0]}, body})).json()) as any;
  };

  expect(await ask({status: 'md5Check'})).toMatchObject({ifExist: 0});
  expect(await send(2, video.subarray(10_485_760))).toMatchObject({status: 1});
  expect(await ask({status: 'chunkCheck', chunkIndex: '2'})).toMatchObject({ifExist: 1});
  expect(await ask({status: 'chunkCheck', chunkIndex: '1'})).toMatchObject({ifExist: 0});
  expect(await send(1, video.subarray(0, 99))).toMatchObject({isSucc: 'fail'});
  expect(await ask({status: 'chunksMerge'})).toMatchObject({isSucc: 'fail', errorMsg: '分片不完整，请重试'});
  expect(await ask({status: 'chunkCheck', chunkIndex: '2'})).toMatchObject({ifExist: 1});
  expect(await send(1, video.subarray(0, 10_485_760))).toMatchObject({status: 1});
  const {status, downLink} = await ask({status: 'chunksMerge', chunks: '2', ext: 'mp4', realName: 'a.mp4'});
  expect([status, (await fetch(host + downLink)).headers.get('content-type')]).toEqual([1, 'video/mp4']);
  const known = await ask({status: 'md5Check'});
  expect(known).toMatchObject({ifExist: 1, downLink});
  // Two records can show the same video, and the second one keeps it when the first is taken back.
  files.use(users[0], known.fileId, `avatar ${users[1]}`);
  const again = await ask({status: 'md5Check'});
  files.use(users[0], again.fileId, `avatar ${users[0]}`);
  files.release(`avatar ${users[1]}`);
  files.sweep();
  expect([await isThere(downLink), await isThere(again.downLink)]).toEqual([false, true]);
  // Nobody gets a stranger's file by its checksum.
  expect(await ask({status: 'md5Check'}, identities[1])).toMatchObject({ifExist: 0});
});

test('a part that breaks off on its way leaves nothing on the disk', async () => {
  const broken = Readable.from(
    (async function* () {
      yield Buffer.alloc(100);
      throw new Error('The line is gone');
    })(),
  );
  await expect(files.parts.take(users[0], 'film', 1, broken, 200)).rejects.toThrow('The line is gone');
  expect(readdirSync(files.folderOf('parts'), {recursive: true})).toHaveLength(1);
});

test('a part brings no more than it said, and room is kept for those that are on their way', async () => {
  const user = createUser(db, {});
  const long = Readable.from(Array(30).fill(Buffer.alloc(100)));
  await expect(files.parts.take(user, 'film', 1, long, 200)).rejects.toThrow('文件太大');
  const standing = new Readable({read() {}});
  const first = files.parts.take(user, 'film', 1, standing, 1_200_000_000);
  await expect(files.parts.take(user, 'film', 2, Readable.from([]), 1_200_000_000)).rejects.toThrow('明天');
  standing.push(null);
  expect([await first, await files.parts.take(user, 'film', 2, Readable.from([]), 1_200_000_000)]).toEqual([
    false,
    false,
  ]);
});
