import {createHash, randomBytes, randomInt} from 'node:crypto';
import {type Context, refuse} from '../action.ts';
import {readerOfLanguage} from '../html/reader.ts';
import {HOUR, MINUTE} from '../limits.ts';
import {attempts, forgetAttempt, noteAttempt} from './attempts.ts';
import {allowance} from './devices.ts';
import {solvePuzzle} from './puzzle.ts';
import {userAt} from './users.ts';

/** The device that asks. A code belongs to the device that it was sent for. */
export type Caller = Pick<Context, 'db' | 'device' | 'network'>;

const VALID = 10 * MINUTE;
const MOST_TRIES = 5;
/** The app's shortest countdown lasts 59 seconds. */
const PAUSE = 50_000;
const MOST_A_DAY = 15;
/** From then on a device or an address has to solve a puzzle for each code. */
const FREE_AN_HOUR = 3;
/** The same for all people behind one address. */
const FREE_OF_NETWORK = 60;
/** Codes from one address that nobody has entered. A crowd enters nearly all; who writes to strangers sees none of them. */
const MOST_UNUSED = 500;

/** No place was sent with the request. */
export const NO_PLACE = -1;

/**
 * Sends a code to a phone number or an e-mail address, or asks for the puzzle first. Whether an account has this address
 * makes no difference: the answer must not tell.
 */
export function sendCode(
  {db, outbox, device, network, language}: Caller & Pick<Context, 'outbox' | 'language'>,
  to: string,
  locationX = NO_PLACE,
): {showImgCheck?: true} {
  if (!to) refuse('请输入手机号或邮箱');
  const own = `${to} ${device}`;
  const shared = allowance(db, to, userAt(db, to)?.id, device);
  if (attempts(db, 'send', own, PAUSE)) refuse('验证码刚刚发送过，请稍后再试', {isSucc: -3});
  if (attempts(db, 'send', shared) >= MOST_A_DAY) refuse('今天获取验证码的次数太多，请明天再试', {isSucc: -3});
  const unused = unusedOf(network);
  // Who comes back on their own phone writes to no stranger.
  if (shared === to && attempts(db, 'send', unused) >= MOST_UNUSED)
    refuse('今天获取验证码的次数太多，请明天再试', {isSucc: -3});
  const isOften = [shared, device].some(subject => subject && attempts(db, 'send', subject, HOUR) >= FREE_AN_HOUR);
  if (isOften || attempts(db, 'send', unused, HOUR) >= FREE_OF_NETWORK) {
    if (locationX === NO_PLACE) return {showImgCheck: true};
    solvePuzzle(db, device, locationX);
  }

  const code = String(randomInt(1_000_000)).padStart(6, '0');
  const salt = randomBytes(12).toString('base64url');
  db.transaction(() => {
    const sentAt = Date.now();
    db.run(
      'DELETE FROM loginCode WHERE (address = ? AND device = ?) OR sentAt < ? OR sentAt > ?',
      to,
      device,
      sentAt - VALID,
      sentAt,
    );
    db.insert('loginCode', {address: to, device, salt, digest: digest(salt, code), sentAt});
    for (const subject of new Set([own, shared, device, unused])) if (subject) noteAttempt(db, 'send', subject);
    const text = readerOfLanguage(language).say(`【Ruvazu】验证码 ${code}，10 分钟内有效。请勿告诉他人。`);
    // Within: a letter that couldn't be written doesn't count.
    outbox.send({to, code, text});
  });
  return {};
}

const WRONG = '验证码错误';
/** No more typing helps: the user has to ask for another one. */
export const CODE_OVER = '验证码已失效，请重新获取';

/**
 * Why this is not the code that this device was sent for the address, if it isn't. Each look counts as a try; `spendCode` ends
 * the code once it has served.
 */
export function codeFault({db, device}: Caller, address: string, code: string) {
  const sent = db.get<{salt: string; digest: string}>(
    'SELECT salt, digest FROM loginCode WHERE address = ? AND device = ? AND tries < ? AND sentAt > ?',
    address,
    device,
    MOST_TRIES,
    Date.now() - VALID,
  );
  db.run('UPDATE loginCode SET tries = tries + 1 WHERE address = ? AND device = ?', address, device);
  if (!sent) return CODE_OVER;
  return sent.digest === digest(sent.salt, code) ? undefined : WRONG;
}

export function checkCode(caller: Caller, address: string, code: string) {
  const fault = codeFault(caller, address, code);
  if (fault) refuse(fault);
}

/** Refuses when the code has served somebody else since it was checked. */
export function spendCode({db, device, network}: Caller, address: string) {
  if (!db.run('DELETE FROM loginCode WHERE address = ? AND device = ?', address, device)) refuse(CODE_OVER);
  forgetAttempt(db, 'send', unusedOf(network));
}

const unusedOf = (network: string) => `from ${network}`;

const digest = (salt: string, code: string) => createHash('sha256').update(`${salt}${code}`).digest('base64url');
