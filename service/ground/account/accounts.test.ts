import {noteAttempt} from './attempts.ts';
import {generateKeyPairSync, sign} from 'node:crypto';
import {createServer} from 'node:http';
import type {AddressInfo} from 'node:net';
import {afterAll, afterEach, beforeAll, beforeEach, expect, test, vi} from 'vitest';
import {type Service, startService} from '../../server.ts';
import {MINUTE} from '../limits.ts';
import {avatarOf} from './avatar.ts';
import {paintPuzzle} from './puzzlePicture.ts';

let service: Service;
beforeAll(async () => {
  service = await startService({port: 0, seed: true});
});
afterAll(() => service.stop());
afterEach(() => void vi.useRealTimers());

/** The caller's, unless a call names another one. A new one for each test: each may have three codes without a puzzle. */
let phone = 'phone 0';
let phones = 0;
beforeEach(() => void (phone = `phone ${++phones}`));

const PASSWORD = 'correct-horse';

type Fields = Record<string, string | number>;

async function call(path: string, fields: Fields = {}, headers: Record<string, string> = {}): Promise<any> {
  const body = new URLSearchParams(Object.entries(fields).map(([name, value]) => [name, String(value)]));
  const reply = await fetch(`http://localhost:${service.port}/${path}`, {
    method: 'POST',
    headers: {'app-info': phone, ...headers},
    body,
  });
  return reply.json();
}

/** Moves the clock of the service; its waits go on in real time. */
const pass = (ms: number) => vi.useFakeTimers({toFake: ['Date'], now: Date.now() + ms});

const lastCode = (to: string) => service.outbox.sent.findLast(letter => letter.to === to.trim().toLowerCase())!.code;
const wrong = (code: string) => String((Number(code) + 1) % 1_000_000).padStart(6, '0');

async function sendCode(email: string, device = phone) {
  expect(await call('mail/sendCode', {email}, {'app-info': device})).toEqual({isSucc: 1});
  return lastCode(email);
}

async function register(mail: string, device = phone) {
  const code = await sendCode(mail, device);
  const {user} = await call('loginAction/codeLogin', {mail, code, password: PASSWORD}, {'app-info': device});
  const {userInfo, userIdentity} = user;
  return {
    userId: userInfo.userId,
    userInfo,
    loginData: userIdentity.loginData,
    token: userIdentity.loginData.autoLoginToken,
  };
}

test('a newcomer registers by code and comes back with the password, by any of their names, or with the token', async () => {
  const {userId, userInfo, loginData, token} = await register('Newcomer@example.com ');
  expect(userInfo).toMatchObject({email: 'newcomer@example.com', nickName: `易友${userId}`, point4: 0, bindQQ: 0});
  const names = [userId, `易友${userId}`, 'NEWCOMER@example.com'];
  const accounts: Fields[] = [{email: 'newcomer@example.com'}, ...names.map(account => ({account}))];
  for (const account of accounts) {
    const {user} = await call('loginAction/passwordLogin', {...account, password: PASSWORD}, {'app-info': 'other'});
    expect(user.userInfo.userId).toBe(userId);
  }
  // The same identity again, although the service keeps only digests: a lost reply must not lock the device out.
  const again = await call('loginAction/autoLogin', {}, {token});
  expect(again.user.userIdentity.loginData).toEqual(loginData);
  const kept = JSON.stringify(service.db.all('SELECT * FROM session'));
  for (const secret of [loginData.hash, loginData.jsessionId, token]) expect(kept).not.toContain(secret);
});

test('a number from abroad registers, gets its codes and comes back, in whatever way it is written', async () => {
  const to = '+85251234567';
  expect(await call('publicSMS/sendCode', {phoneNumber: '00852 5123-4567'})).toEqual({isSucc: 1});
  const newcomer = {phoneNumber: to, code: lastCode(to), password: PASSWORD};
  const {user} = await call('loginAction/codeLogin', newcomer);
  expect(user.userInfo.phoneNum).toBe(to);
  const ways: Fields[] = [{phoneNumber: '+852 5123 4567'}, {account: to}];
  for (const given of ways) {
    const again = await call('loginAction/passwordLogin', {...given, password: PASSWORD});
    expect(again.user.userInfo.userId).toBe(user.userInfo.userId);
  }
  // Those of the mainland have one form, or one person could have two accounts.
  await call('publicSMS/sendCode', {phoneNumber: '+86 138 0013 8111'});
  expect(service.outbox.sent.at(-1)!.to).toBe('13800138111');
});

test('a code serves once, for ten minutes and for five tries', async () => {
  const mail = 'codes@example.com';
  await register(mail);
  const login = (code: string) => call('loginAction/codeLogin', {mail, code});
  const over = {isSucc: -1, succText: '验证码已失效，请重新获取'};
  expect(await login(lastCode(mail))).toMatchObject(over);

  pass(MINUTE);
  await sendCode(mail);
  pass(11 * MINUTE);
  expect(await login(lastCode(mail))).toMatchObject(over);

  const code = await sendCode(mail);
  for (let n = 0; n < 5; n++) expect(await login(wrong(code))).toMatchObject({succText: '验证码错误'});
  expect(await login(code)).toMatchObject(over);
});

test('a code login without an account says so to the owner of the address alone, and the code still registers', async () => {
  const mail = 'nobody@example.com';
  const code = await sendCode(mail);
  expect(await call('loginAction/codeLogin', {mail, code: wrong(code)})).toMatchObject({
    succText: '验证码错误',
  });
  expect(await call('loginAction/codeLogin', {mail, code})).toMatchObject({succText: '帐号不存在'});
  expect(await call('loginAction/codeLogin', {mail, code, password: PASSWORD})).toMatchObject({isSucc: 1});
});

test('many codes ask for the puzzle; each puzzle takes one try, and the piece has to lie in its gap', async () => {
  const headers = {'app-info': 'impatient'};
  const send = (fields: Fields = {}) =>
    call('publicSMS/sendCode', {phoneNumber: 13800000001, configType: 'WXSMSConfig', ...fields}, headers);
  const place = () =>
    service.db.get<{locationX: number}>("SELECT locationX FROM puzzle WHERE device = 'impatient'")!.locationX;
  for (let n = 0; n < 3; n++) {
    expect(await send()).toEqual({isSucc: 1});
    expect(await send()).toMatchObject({isSucc: -3});
    pass(MINUTE);
  }
  expect(await send()).toEqual({isSucc: 1, showImgCheck: true});
  expect(await send({locationX: 100})).toMatchObject({isSucc: -1});

  const {data} = await call('VerifyImageAction/createImage', {}, headers);
  const size = (png: string) => [16, 20].map(at => Buffer.from(png, 'base64').readUInt32BE(at));
  expect([size(data.srcImage), size(data.markImage)]).toEqual([
    [269, 163],
    [50, 50],
  ]);
  const right = place();
  expect(await send({locationX: right + 20})).toMatchObject({isSucc: -2});
  expect(await send({locationX: right})).toMatchObject({isSucc: -1});

  await call('VerifyImageAction/createImage', {}, headers);
  expect(await send({locationX: place() + 3})).toEqual({isSucc: 1});
});

test('wrong answers to the puzzle end, too', async () => {
  const {token} = await register('robot@example.com', 'robot');
  for (let n = 0; n < 2; n++) noteAttempt(service.db, 'send', 'robot');
  const answer = async () => {
    const asked = {phoneNumber: 13800000004, locationX: 100};
    return (await call('publicSMS/sendCode', asked, {token, 'app-info': 'robot'})).succText;
  };
  for (let n = 0; n < 60; n++) expect(await answer()).toBe('请重新完成拼图');
  expect(await answer()).toBe('操作太频繁，请稍后再试');
});

test('while pictures are drawn nobody else waits, and default portraits are drawn once', async () => {
  const first = paintPuzzle(100, 50);
  const {length} = (await first).srcImage;
  const before = process.threadCpuUsage();
  const puzzles = await Promise.all(Array.from({length: 10}, () => paintPuzzle(100, 50)));
  const milliseconds = process.threadCpuUsage(before).user / 1000;
  expect(puzzles).toHaveLength(10);
  expect(length).toBeGreaterThan(10_000);
  // In this thread it would be 250 at least.
  expect(milliseconds).toBeLessThan(50);

  expect(avatarOf(7)).toBe(avatarOf(7 + 64));
  expect(await avatarOf(7)).not.toEqual(await avatarOf(8));
});

test('guesses at a password end after ten, and members of the first community have none', async () => {
  const mail = 'guessed@example.com';
  await register(mail);
  const login = (password: string) => call('loginAction/passwordLogin', {email: mail, password});
  const guesses = await Promise.all(Array.from({length: 12}, (_, n) => login(`guess-${n}-guess`)));
  expect(guesses.filter(({succText}) => succText === '密码错误')).toHaveLength(10);
  expect(await login(PASSWORD)).toMatchObject({isSucc: -1});
  pass(16 * MINUTE);
  expect(await login(PASSWORD)).toMatchObject({isSucc: 1});

  expect(await call('loginAction/passwordLogin', {account: 1000, password: ''})).toMatchObject({succText: '密码错误'});
  expect(await call('loginAction/passwordLogin', {account: 'nobody', password: ''})).toMatchObject({
    succText: '帐号不存在',
  });
});

test('a device logs out alone, a new password logs out all but the one that set it', async () => {
  const mail = 'devices@example.com';
  const {token: phone} = await register(mail, 'phone');
  const enter = async (password: string, device: string) => {
    const {user} = await call('loginAction/passwordLogin', {email: mail, password}, {'app-info': device});
    return user.userIdentity.loginData.autoLoginToken as string;
  };
  const tablet = await enter(PASSWORD, 'tablet');
  const isOpen = async (token: string) => (await call('user/loadUser', {}, {token})).isSucc === 1;
  // A lost reply must not send a user who has logged out to log in again.
  for (let attempt = 0; attempt < 2; attempt++)
    expect(await call('loginAction/logOut', {}, {token: tablet, 'request-id': 'log out'})).toEqual({isSucc: 1});
  expect([await isOpen(phone), await isOpen(tablet)]).toEqual([true, false]);

  pass(MINUTE);
  const reset = {mail, code: await sendCode(mail), password: 'new-password'};
  expect(await call('loginAction/passwordReset', {...reset, password: 'short'})).toMatchObject({isSucc: -1});
  const lost = await enter(PASSWORD, 'lost phone');
  expect(await call('loginAction/passwordReset', reset, {token: phone})).toEqual({isSucc: 1});
  expect([await isOpen(phone), await isOpen(lost)]).toEqual([true, false]);
  expect(await isOpen(await enter('new-password', 'tablet'))).toBe(true);
});

test('a login with the old password that is still being checked does not outlive the new one', async () => {
  const mail = 'race@example.com';
  const {userId} = await register(mail);
  const login = call('loginAction/passwordLogin', {email: mail, password: PASSWORD});
  const isChecked = () =>
    expect(
      service.db.get(
        "SELECT 1 FROM attempt WHERE kind = 'password' AND subject = keyedDigest(?)",
        `${userId} ${phone}`,
      ),
    ).toBeDefined();
  await vi.waitFor(isChecked, {interval: 1});
  service.db.run("UPDATE user SET passwordHash = 'another' WHERE id = ?", userId);
  expect(await login).toMatchObject({succText: '密码错误'});
});

test('an account with a phone number alone is reset with its code, and takes the e-mail address along', async () => {
  const phoneNumber = 13800000002;
  const toPhone = async () => {
    await call('publicSMS/sendCode', {phoneNumber});
    return lastCode(String(phoneNumber));
  };
  await call('loginAction/codeLogin', {phoneNumber, code: await toPhone(), password: PASSWORD});
  const asked = {principal: phoneNumber, principalType: 0, checkPrincipalType: 1};
  expect(await call('loginAction/checkBind', asked)).toMatchObject({bindState: 0});

  pass(MINUTE);
  const mail = 'phone-owner@example.com';
  const reset = {mainAuthType: 0, phoneNumber, mail, code: await sendCode(mail), password: 'new-password'};
  expect(await call('loginAction/passwordReset', {...reset, mainCode: '000000'})).toMatchObject({isSucc: -1});
  expect(await call('loginAction/passwordReset', {...reset, mainCode: await toPhone()})).toEqual({isSucc: 1});
  expect(await call('loginAction/passwordLogin', {email: mail, password: 'new-password'})).toMatchObject({isSucc: 1});
  expect(await call('loginAction/checkBind', asked)).toMatchObject({bindState: 1});
});

test('bindings change the account of the session, whatever user the request names, and take no address twice', async () => {
  const {userId: other} = await register('other@example.com');
  const {token, userId} = await register('binder@example.com');
  const phoneNum = 13800000003;
  await call('publicSMS/sendCode', {phoneNumber: phoneNum});
  const bind = {phoneNum, code: lastCode(String(phoneNum)), userId: other};
  expect(await call('user/updatePhoneNum', bind)).toMatchObject({code: 403});
  expect(await call('user/updatePhoneNum', {...bind, code: wrong(bind.code)}, {token})).toMatchObject({codeError: 1});
  await call('loginAction/proveOwner', {password: PASSWORD}, {token});
  expect(await call('user/updatePhoneNum', bind, {token})).toEqual({isSucc: 1});
  const owner = service.db.get<{id: number}>('SELECT id FROM user WHERE phoneNum = ?', String(phoneNum));
  expect(owner).toEqual({id: userId});

  // The first one has had its codes for this hour.
  phone = 'second phone';
  pass(MINUTE);
  const taken = {mail: 'other@example.com', code: await sendCode('other@example.com')};
  expect(await call('loginAction/bindEmail', taken, {token})).toMatchObject({code: 702});
  expect(await call('loginAction/bindEmail', {...taken, code: wrong(taken.code)}, {token})).toMatchObject({code: 701});
});

test('outside accounts are believed only with the word of their platform', async () => {
  const {privateKey, publicKey} = generateKeyPairSync('rsa', {modulusLength: 2048});
  const vendor = createServer((request, reply) => {
    const token = new URL(request.url!, 'http://x').searchParams.get('access_token');
    const owner = {client_id: token === 'foreign' ? 'another-app' : 'qq-app', openid: 'qq-1'};
    const keys = [{...publicKey.export({format: 'jwk'}), kid: 'k'}];
    reply.end(JSON.stringify(request.url!.startsWith('/keys') ? {keys} : owner));
  }).listen(0);
  const address = `http://localhost:${(vendor.address() as AddressInfo).port}`;
  vi.stubEnv('QQ_APP_ID', 'qq-app').stubEnv('QQ_GRAPH', address);
  vi.stubEnv('APPLE_APP_ID', 'ruvazu').stubEnv('APPLE_KEYS', `${address}/keys`);

  expect(await call('loginAction/qqLogin', {openid: 'qq-1', access_token: 'foreign'})).toMatchObject({isSucc: -1});
  const unknown = await call('loginAction/qqLogin', {openid: 'somebody-else', access_token: 'mine'});
  expect(unknown).toMatchObject({code: 9, data: {platform: 0}});
  const mail = 'qq@example.com';
  const registration = {...unknown.data, mail, code: await sendCode(mail), password: PASSWORD};
  expect(await call('loginAction/bindPhone', {...registration, uid: 'qq-1'})).toMatchObject({isSucc: -1});
  const {user} = await call('loginAction/bindPhone', registration);
  expect(user.userInfo).toMatchObject({bindQQ: 1, bindApple: 0});
  const again = await call('loginAction/qqLogin', {access_token: 'mine'});
  expect(again.user.userInfo.userId).toBe(user.userInfo.userId);

  const apple = (claims: object) => {
    const parts = [
      {kid: 'k', alg: 'RS256'},
      {iss: 'https://appleid.apple.com', aud: 'ruvazu', sub: 'a-1', ...claims},
    ];
    const text = parts.map(part => Buffer.from(JSON.stringify(part)).toString('base64url')).join('.');
    return {
      user: 'a-1',
      identityToken: `${text}.${sign('RSA-SHA256', Buffer.from(text), privateKey).toString('base64url')}`,
    };
  };
  const soon = Date.now() / 1000 + 60;
  const {autoLoginToken: token} = again.user.userIdentity.loginData;
  const verify = async (record: Fields) => (await call('accountValidation/verify', record, {token})).code;
  expect(await verify({...apple({exp: soon}), user: 'a-2'})).toBe(-2);
  expect(await verify(apple({exp: soon, aud: 'another-app'}))).toBe(-2);
  expect(await verify(apple({exp: 5}))).toBe(-1);
  expect(await call('loginAction/bindApple', {user: 'a-1'}, {token})).toMatchObject({isSucc: -1});
  expect(await verify(apple({exp: soon}))).toBe(1);
  expect(await call('loginAction/bindApple', {user: 'a-2'}, {token})).toMatchObject({isSucc: -1});
  await call('loginAction/proveOwner', {password: PASSWORD}, {token});
  expect(await call('loginAction/bindApple', {user: 'a-1'}, {token})).toEqual({isSucc: 1});
  expect(await call('loginAction/appleLogin', apple({exp: soon}))).toMatchObject({isSucc: 1});

  vendor.close();
  vi.unstubAllEnvs();
});

test('the help topics that the login pages link to have a title and a text', async () => {
  for (const qId of [1, 2, 5980935]) {
    const {questionDetail} = await call('usualQuestionAction/getQuestionContentByTopicId', {qId});
    expect(questionDetail.firstPost).toEqual({
      subject: expect.stringMatching(/^[^_]+_[^_]+_[^_]+_[^_]+$/),
      text: expect.stringMatching(/<h2>.*<p>/s),
    });
  }
});
