import {type Context, refuse} from '../action.ts';
import type {Database} from '../database.ts';
import {readerOfLanguage} from '../html/reader.ts';
import {schedule} from '../jobs.ts';
import {DAY} from '../limits.ts';
import type {Caller} from './codes.ts';
import {isKnown} from './devices.ts';
import {SELECT_USER, standingOf, type User, userAt, userOf} from './users.ts';

/** On this code the app asks whose account it is, and sends `isNewHolder` with the next try if it is somebody else's. */
const UNSURE = 707;
const AWAY = 180 * DAY;

/**
 * Carriers give a number to somebody else some months after its last owner has left it, and from then on its codes reach a stranger.
 * So they don't open an account alone which nobody has used for half a year, unless it knows the device.
 */
const mayHavePassed = ({db, device}: Caller, {id, phoneNum}: User, address: string) =>
  address === phoneNum && standingOf(db, id)!.seenAt < Date.now() - AWAY && !isKnown(db, id, device);

const askWhose = ({email}: User) =>
  refuse('这个账号半年多没有使用，手机号可能换过主人，只凭验证码打不开。请用密码或邮箱登录，都不行就写信给客服', {
    code: UNSURE,
    data: {hasMail: email !== null},
  });

/** For all that a code alone opens. It has been found right. */
export function checkHolder(caller: Caller, user: User, address: string) {
  if (mayHavePassed(caller, user, address)) askWhose(user);
}

export type Claim = {
  /** Whose account is to get the address, if there is one. */
  userId?: number;
  /** They say that the account which has it isn't theirs. */
  isNewHolder?: boolean;
};

/** Whether an address whose code has been found right belongs to another account for good. */
export function isTaken(caller: Caller, address: string, {userId, isNewHolder = false}: Claim = {}) {
  const owner = userAt(caller.db, address);
  if (!owner || owner.id === userId) return false;
  if (!mayHavePassed(caller, owner, address)) return true;
  return isNewHolder ? false : askWhose(owner);
}

/**
 * Takes a number from the account that had it before. Its owner keeps all else, hears of it by mail and in the app, and still gets in
 * with that number and their password.
 */
export function freeNumber({db, outbox, language}: Pick<Context, 'db' | 'outbox' | 'language'>, number: string) {
  const owner = userAt(db, number);
  if (!owner) return;
  db.run('UPDATE user SET phoneNum = NULL WHERE id = ?', owner.id);
  db.run('INSERT OR REPLACE INTO formerNumber VALUES (keyedDigest(?), ?)', number, owner.id);
  const ending = number.slice(-4);
  schedule(db, 'numberPassed', owner.id, Date.now(), {userId: owner.id, ending});
  if (!owner.email) return;
  const text = `【Ruvazu】尾号 ${ending} 的手机号已由别人使用，不再是您账号的手机号。账号里的一切都还在，请用密码或这个邮箱登录，再绑定新的手机号。`;
  const letter = {to: owner.email, text: readerOfLanguage(language).say(text)};
  db.afterwards(() => outbox.send(letter));
}

/** Those who had this number before and haven't got it back, the latest first. */
export const formerHolders = (db: Database, number: string) =>
  db.all<User>(
    `${SELECT_USER} WHERE id IN (SELECT userId FROM formerNumber WHERE number = keyedDigest(?)) AND phoneNum IS NOT ?
      ORDER BY id DESC LIMIT 3`,
    number,
    number,
  );

/**
 * Whose account the codes of an address open on this device. A family may share a number: who had it before still comes back by it on
 * a phone that only their own account knows.
 */
export function holderOn({db, device}: Caller, address: string) {
  const present = userAt(db, address);
  if (present && isKnown(db, present.id, device)) return present;
  return formerHolders(db, address).find(({id}) => isKnown(db, id, device)) ?? present;
}

/**
 * Lets somebody in who has shown the operator that the account is theirs: from now on its codes go to this number, and open it. Where
 * it was reached before, people hear of it.
 */
export function giveNumber({db, outbox}: Pick<Context, 'db' | 'outbox'>, userId: number, number: string) {
  const owner = userAt(db, number);
  if (owner && owner.id !== userId) refuse(`这个手机号已绑定 people-${owner.id}。那也是本人的、不要了，就先注销它`);
  const {phoneNum, email} = userOf(db, userId)!;
  db.update('user', userId, {phoneNum: number});
  db.run('UPDATE standing SET seenAt = ? WHERE userId = ?', Date.now(), userId);
  const told = `【Ruvazu】客服核实后，您的账号可以用尾号 ${number.slice(-4)} 的手机号收验证码登录了。如果不是您本人要求的，请马上联系客服。`;
  db.afterwards(() => {
    for (const to of new Set([phoneNum, email, number])) if (to) outbox.send({to, text: told});
  });
}
