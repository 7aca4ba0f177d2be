import {mkdtempSync, readFileSync, rmSync, statSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import sharp from 'sharp';
import {afterAll, expect, test} from 'vitest';
import {addressOf, type FileRow} from '../../ground/files/index.ts';
import {createUser} from '../../ground/account/index.ts';
import {isIdCard} from './index.ts';
import {testService} from '../../testing/service.ts';

const dataDir = mkdtempSync(join(tmpdir(), 'identity-'));
const {db, host, hashOf, as, desk} = await testService({dataDir});
afterAll(() => rmSync(dataDir, {recursive: true}));
const now = new Date('2026-12-23');

test.each([
  ['11010519491231002X', true],
  ['11010519491231002x', true],
  ['110105194912310021', false],
  ['80010519491231002X', false], // no such region
  ['130503670401001', true],
  ['130503670230001', false], // 30 February
  ['110105192012310026', false], // more than 100 years ago
])('card number %s: %s', (number, isRight) => expect(isIdCard(number, now)).toBe(isRight));

async function upload(userId: number) {
  const picture = await sharp({create: {width: 90, height: 60, channels: 3, background: '#c33'}})
    .png()
    .toBuffer();
  const body = new FormData();
  body.append('file', new Blob([new Uint8Array(picture)]), 'a.png');
  // The photo of a card is hidden, whatever the phone calls it.
  const headers = {business: 'topic', identity: `bbsUserHash=${hashOf(userId)}`};
  await fetch(`${host}/fileUpload/uploadSaveFile/6.html`, {method: 'POST', headers, body});
  return db.get<FileRow>('SELECT * FROM file WHERE userId = ? ORDER BY id DESC', userId)!;
}

test('photos of a card are for its owner and the desk, until it has decided', async () => {
  const [owner, stranger] = [createUser(db, {}), createUser(db, {})];
  const photos = [await upload(owner), await upload(owner)];
  const proof = {
    certName: '沈知微',
    certNo: '11010519491231002x',
    imgInfo: JSON.stringify({frontImg: photos[0].id, reverseImg: photos[1].id}),
  };
  const ask = (who: number, action: string, params = {}) => as(who, `realNameController/${action}`, params);
  // The phone asks before it sends the photos.
  expect(await ask(owner, 'checkVerify', proof)).toMatchObject({isSucc: 1});
  expect(await ask(owner, 'checkVerify', {...proof, certNo: '110105194912310021'})).toMatchObject({isSucc: -1});
  expect((await ask(stranger, 'saveImgVerifyData', proof)).isSucc).toBe(-1);
  expect((await ask(owner, 'saveImgVerifyData', proof)).isSucc).not.toBe(-1);
  for (const photo of photos)
    for (const business of ['topic', 'verify'])
      expect((await fetch(host + addressOf({...photo, business}))).status).toBe(404);
  expect((await ask(owner, 'getImgVerifyData')).photos).toHaveLength(2);
  expect((await ask(stranger, 'getImgVerifyData')).photos).toEqual([]);
  // A web page that knows its user by less than the app does.
  const body = new URLSearchParams({cookie: `bbsUserHash=${hashOf(owner)}`});
  const answer = await fetch(`${host}/realNameController/getImgVerifyData`, {method: 'POST', body});
  expect(await answer.json()).toMatchObject({isSucc: -1});
  expect(await ask(owner, 'queryUserRealNameStatus')).toMatchObject({realNameStatus: 1, certNo: '110***********002X'});

  // Nor does anybody else on the machine see them.
  expect(statSync(join(dataDir, 'files')).mode & 0o077).toBe(0);
  const page = `${host}/identity/${owner}`;
  expect(desk('identity')).toContain(`/identity/${owner}`);
  const open = (password: string, kind = 'Basic') =>
    fetch(page, {headers: {Authorization: `${kind} ${Buffer.from(`me:${password}`).toString('base64')}`}});
  const key = readFileSync(join(dataDir, 'desk.key'), 'utf8');
  // Somebody to whom the address was passed on, by itself or with a login of their own.
  expect([await fetch(page), await open(''), await open('undefined'), await open(key, 'Bearer')]).toMatchObject(
    Array(4).fill({status: 401}),
  );
  expect((await as(stranger, page.slice(host.length + 1))).isSucc).not.toBe(1);
  expect(await (await open(key)).text()).toMatch(/(<img [^]*){2}/);
  desk(`identity-${owner} pass`);
  expect((await open(key)).status).toBe(404);
  expect([await ask(owner, 'queryUserRealNameStatus'), (await ask(owner, 'getImgVerifyData')).photos]).toMatchObject([
    {realNameStatus: 2},
    [],
  ]);

  const [front, reverse] = [await upload(stranger), await upload(stranger)];
  const imgInfo = JSON.stringify({frontImg: front.id, reverseImg: reverse.id});
  await ask(stranger, 'saveImgVerifyData', {...proof, imgInfo});
  expect(() => desk(`identity-${stranger} pass`)).toThrow('已经绑定');
});
