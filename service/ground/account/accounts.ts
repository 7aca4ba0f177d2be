import {z} from 'zod';
import {type Context, Refusal, refuse, text} from '../action.ts';
import type {Database} from '../database.ts';
import {MINUTE} from '../limits.ts';
import {closeSessions, sessionOf} from '../sessions.ts';
import {attempts, forgetAttempts, noteAttempt} from './attempts.ts';
import {type Caller, checkCode, spendCode} from './codes.ts';
import {allowance, knowDevice} from './devices.ts';
import {checkHolder, formerHolders, freeNumber, holderOn, isTaken} from './holders.ts';
import {enter} from './loginInfo.ts';
import {checkNickName} from './names.ts';
import {hashPassword, isPassword} from './passwords.ts';
import {bindThird, dropTicket, readTicket} from './third.ts';
import {createUser, SELECT_USER, type User, userAt, userOf} from './users.ts';

const PHONE = /^(1\d{10}|\+(?!86)[1-9]\d{6,14})$/;

/** Numbers of the mainland are kept alone, all others with the code of their country: "13800138000", "+85251234567". */
export const phoneNumber = text(30).pipe(
  z
    .string()
    .transform(given =>
      given
        .replace(/[\s()-]/g, '')
        .replace(/^00/, '+')
        .replace(/^\+86/, ''),
    )
    .pipe(z.string().regex(PHONE)),
);

/** A phone number or an e-mail address, or '' where the caller gave none. */
export const phone = z.union([z.literal(''), phoneNumber]).default('');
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

const UNKNOWN_ACCOUNT = '帐号不存在';
const PASSWORD_SPAN = 15 * MINUTE;
const MOST_GUESSES = 10;

/** People type what they remember: the account's name, its number, phone or e-mail address. */
export function userNamed(db: Database, account: string) {
  const named = db.get<User>(`${SELECT_USER} WHERE userName = ?`, account) ?? userAt(db, account);
  return (
    named ?? (/^\d{1,15}$/.test(account) ? db.get<User>('SELECT * FROM user WHERE id = ?', Number(account)) : undefined)
  );
}

/** Refuses a wrong password, and after too many of them any. */
export async function checkUserPassword({db, device}: Caller, user: User, given: string) {
  const subject = allowance(db, String(user.id), user.id, device);
  if (attempts(db, 'password', subject, PASSWORD_SPAN) >= MOST_GUESSES)
    refuse('密码错误次数太多，请 15 分钟后再试，或使用验证码登录');
  // Before the wait: tries that run side by side must all count.
  noteAttempt(db, 'password', subject);
  const {passwordHash} = user;
  const isRight = passwordHash !== null && (await isPassword(given, passwordHash));
  // A new password ends all sessions, so a login with the old one that is under way must not begin another.
  if (!isRight || userOf(db, user.id)?.passwordHash !== passwordHash) refuse('密码错误');
  forgetAttempts(db, 'password', subject);
}

/** A number that has passed to somebody else leads to whichever of its owners knows the password. */
export async function loginByPassword(caller: Caller, account: string, given: string) {
  const {db} = caller;
  const users = [userNamed(db, account), ...formerHolders(db, account)].filter(user => user !== undefined);
  const last = users.pop() ?? refuse(UNKNOWN_ACCOUNT);
  for (const user of users) if (await isPasswordOf(caller, user, given)) return enter(caller, user.id);
  await checkUserPassword(caller, last, given);
  return enter(caller, last.id);
}

const isPasswordOf = (...given: Parameters<typeof checkUserPassword>) =>
  checkUserPassword(...given).then(
    () => true,
    failure => (failure instanceof Refusal ? false : Promise.reject(failure)),
  );

export function loginByCode(caller: Caller, address: string, given: string) {
  const {db} = caller;
  checkCode(caller, address, given);
  const user = holderOn(caller, address);
  // The code stays good: it serves again when they go on to register.
  if (!user) refuse(UNKNOWN_ACCOUNT);
  checkHolder(caller, user, address);
  return db.transaction(() => {
    spendCode(caller, address);
    return enter(caller, user.id);
  });
}

type Newcomer = {
  address: string;
  code: string;
  password: string;
  nickName?: string;
  /** Given by the login that found no account for this outside account. */
  ticket?: string;
  /** The account that has their number isn't theirs. */
  isNewHolder?: boolean;
};

/**
 * Makes an account for the holder of this address, and logs them in. The code comes first, here and in all that takes a new
 * password: made-up ones would keep the machine busy with hashes.
 */
export async function register(caller: Caller & Pick<Context, 'outbox' | 'language'>, given: Newcomer) {
  const {db} = caller;
  const {address, nickName = '', ticket} = given;
  checkPassword(given.password);
  checkNickName(db, nickName);
  if (!address) refuse('请输入手机号或邮箱');
  checkCode(caller, address, given.code);
  const checkFree = () => isTaken(caller, address, given) && refuse('该账号已存在，请直接登录');
  checkFree();
  const third = ticket === undefined ? undefined : readTicket(db, ticket);
  const passwordHash = await hashPassword(given.password);
  return db.transaction(() => {
    // Another device may have been quicker, with a code of its own.
    checkFree();
    spendCode(caller, address);
    freeNumber(caller, address);
    const bound = address.includes('@') ? {email: address, emailTime: Date.now()} : {phoneNum: address};
    const userId = createUser(db, {...bound, passwordHash, nickName, thirdPartyId: third?.thirdId});
    if (third) bindThird(db, userId, third);
    if (ticket) dropTicket(db, ticket);
    const entered = enter(caller, userId);
    // Whoever adds a phone number right afterwards has just shown whose account it is.
    noteAttempt(db, 'ownerProved', String(sessionOf(db, entered.user.userIdentity.loginData)!.id));
    return entered;
  });
}

type Proof = {address: string; code: string};
type Resetter = Caller & {session?: {id: number}};

/**
 * Sets a new password for the account of `by`, and ends its sessions on all other phones. An account that has only a phone number
 * is named by `main`, and takes the e-mail address with it.
 */
export async function resetPassword(caller: Resetter, given: {by: Proof; main?: Proof; password: string}) {
  const {db, device} = caller;
  const {by, main} = given;
  checkPassword(given.password);
  const proofs = main ? [main, by] : [by];
  for (const {address, code: digits} of proofs) checkCode(caller, address, digits);
  const user = holderOn(caller, proofs[0].address);
  if (!user) refuse(UNKNOWN_ACCOUNT);
  if (!proofs.some(({address}) => address === user.email)) checkHolder(caller, user, proofs[0].address);
  const isNew = main !== undefined && by.address.includes('@') && user.email !== by.address;
  if (isNew && user.email) refuse('该账号已绑定其它邮箱，请用已绑定的邮箱重置');
  const checkFree = () => isNew && userAt(db, by.address) && refuse('该邮箱已绑定其它账号');
  checkFree();
  const passwordHash = await hashPassword(given.password);
  db.transaction(() => {
    checkFree();
    for (const {address} of proofs) spendCode(caller, address);
    db.update('user', user.id, {passwordHash, ...(isNew && {email: by.address, emailTime: Date.now()})});
    closeSessions(db, user.id, caller.session?.id);
    // After a user has shown that the account is theirs, the guesses of others can't keep them out.
    knowDevice(db, user.id, device);
    forgetAttempts(db, 'password', allowance(db, String(user.id), user.id, device));
  });
}

export function checkPassword(given: string) {
  if (!/^\S{8,32}$/.test(given)) refuse('密码须为 8 到 32 个字符，不含空格');
}
