import {z} from 'zod';
import {type Context, refuse, text} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {closeSessions} from '../../ground/sessions.ts';
import {attempts, forgetAttempts, MINUTE, noteAttempt} from './attempts.ts';
import {checkCode, dropCode} from './codes.ts';
import {enter} from './loginInfo.ts';
import {hashPassword, isPassword} from './passwords.ts';
import {bindThird, dropTicket, readTicket} from './third.ts';
import {createUser, type User, userOf} from './users.ts';

/** A phone number or an e-mail address, or '' where the caller gave none. */
export const phone = z
  .union([
    z.literal(''),
    text(20).pipe(
      z
        .string()
        .trim()
        .regex(/^1\d{10}$/),
    ),
  ])
  .default('');
export const mail = text(254).pipe(
  z
    .string()
    .trim()
    .toLowerCase()
    .pipe(z.union([z.literal(''), z.email()])),
);
export const code = text(20).pipe(z.string().trim());
/** As typed: whether it is good enough is asked when it is to become a password. */
export const password = text(200);

export const UNKNOWN_ACCOUNT = '帐号不存在';
const PASSWORD_SPAN = 15 * MINUTE;
const MOST_GUESSES = 10;

type Caller = Pick<Context, 'db' | 'device'>;

export function userAt(db: Database, address: string) {
  const column = address.includes('@') ? 'email' : 'phoneNum';
  return address ? db.get<User>(`SELECT * FROM user WHERE ${column} = ?`, address) : undefined;
}

/** People type whatever they remember: the account's name, its number, phone or e-mail address. */
export function userNamed(db: Database, account: string) {
  const named = db.get<User>('SELECT * FROM user WHERE userName = ?', account) ?? userAt(db, account);
  return (
    named ?? (/^\d{1,15}$/.test(account) ? db.get<User>('SELECT * FROM user WHERE id = ?', Number(account)) : undefined)
  );
}

export async function loginByPassword({db, device}: Caller, user: User | undefined, given: string) {
  if (!user) refuse(UNKNOWN_ACCOUNT);
  const subject = String(user.id);
  if (attempts(db, 'password', subject, PASSWORD_SPAN) >= MOST_GUESSES)
    refuse('密码错误次数太多，请15分钟后再试，或使用验证码登录');
  // Before the wait: tries that run side by side must all count.
  noteAttempt(db, 'password', subject);
  const {passwordHash} = user;
  const isRight = passwordHash !== null && (await isPassword(given, passwordHash));
  // A new password ends all sessions. Whoever has come with the old one meanwhile must not begin another.
  if (!isRight || userOf(db, user.id)?.passwordHash !== passwordHash) refuse('密码错误');
  forgetAttempts(db, 'password', subject);
  return enter(db, user.id, device);
}

export function loginByCode({db, device}: Caller, address: string, given: string) {
  checkCode(db, address, given);
  const user = userAt(db, address);
  // The code stays good: it serves again when they go on to register.
  if (!user) refuse(UNKNOWN_ACCOUNT);
  return db.transaction(() => {
    dropCode(db, address);
    return enter(db, user.id, device);
  });
}

type Newcomer = {
  address: string;
  code: string;
  password: string;
  nickName?: string;
  avatar?: string;
  /** Given by the login that found no account for this outside account. */
  ticket?: string;
};

/** Makes an account for whoever holds this address, and logs them in. */
export async function register({db, device}: Caller, given: Newcomer) {
  const {address, nickName = '', avatar, ticket} = given;
  checkPassword(given.password);
  checkNickName(nickName);
  if (!address) refuse('请输入手机号或邮箱');
  const passwordHash = await hashPassword(given.password);
  checkCode(db, address, given.code);
  if (userAt(db, address)) refuse('该账号已存在，请直接登录');
  const third = ticket === undefined ? undefined : readTicket(db, ticket);
  return db.transaction(() => {
    const bound = address.includes('@') ? {email: address, emailTime: Date.now()} : {phoneNum: address};
    const userId = createUser(db, {...bound, passwordHash, nickName, avatar, thirdPartyId: third?.thirdId});
    if (third) bindThird(db, userId, third);
    if (ticket) dropTicket(db, ticket);
    dropCode(db, address);
    return enter(db, userId, device);
  });
}

type Proof = {address: string; code: string};

/**
 * Sets a new password for the account of `by`, and ends its sessions everywhere. An account that has only a phone number is
 * named by `main`, and takes the e-mail address with it.
 */
export async function resetPassword(db: Database, given: {by: Proof; main?: Proof; password: string}) {
  const {by, main} = given;
  checkPassword(given.password);
  const passwordHash = await hashPassword(given.password);
  if (main) checkCode(db, main.address, main.code);
  checkCode(db, by.address, by.code);
  const user = userAt(db, (main ?? by).address);
  if (!user) refuse(UNKNOWN_ACCOUNT);
  const isNew = main !== undefined && by.address.includes('@') && user.email !== by.address;
  if (isNew && user.email) refuse('该账号已绑定其它邮箱，请用已绑定的邮箱重置');
  if (isNew && userAt(db, by.address)) refuse('该邮箱已绑定其它账号');
  db.transaction(() => {
    db.update('user', user.id, {passwordHash, ...(isNew && {email: by.address, emailTime: Date.now()})});
    closeSessions(db, user.id);
    forgetAttempts(db, 'password', String(user.id));
    for (const {address} of [by, main ?? by]) dropCode(db, address);
  });
}

export function checkPassword(given: string) {
  if (!/^\S{8,32}$/.test(given)) refuse('密码须为8到32个字符，不含空格');
}

/** Chinese characters count 1, others a half; 10 is the most. */
export function checkNickName(given: string) {
  const length = [...given].reduce((sum, sign) => sum + (/\p{Script=Han}/u.test(sign) ? 1 : 0.5), 0);
  if (length > 10 || !/^[\p{L}\p{M}\p{N}·._-]*$/u.test(given)) refuse('昵称格式错误');
}
