/*
 * Turns proof of an account at QQ, WeChat or Apple into a pair of platform and id, and keeps which
 * user that pair belongs to. The confirming functions refuse unless the proof holds, so a pair
 * they return can be looked up with `userOfThird` or linked with `bindThird`. For somebody who has
 * yet to register, `giveTicket` stores the pair and hands out a random ticket, which `readTicket`
 * turns back into the pair for half an hour. Reading doesn't use the ticket up; it works until it
 * expires or `dropTicket` removes it.
 */
import {createHash, createPublicKey, type JsonWebKey, randomBytes, verify} from 'node:crypto';
import {refuse} from '../action.ts';
import type {Database} from '../database.ts';
import {MINUTE} from '../limits.ts';
import {officialAccount, weChatIdOf} from '../weChat.ts';

/**
 * These numbers are stored in `thirdAccount.platform` and `thirdTicket.platform`, so changing one
 * would detach the rows already written. QQ is 0: test a platform against undefined, not for
 * truthiness.
 */
export const ThirdPlatform = {QQ: 0, WECHAT: 1, APPLE: 2} as const;

/** An outside account that its platform has confirmed. */
export type ThirdAccount = {platform: number; thirdId: string};

/**
 * How long a ticket can be read: one given at 12:00 is good until just before 12:30.
 */
const VALID = 30 * MINUTE;
const NOT_OPEN = 'QQ 登录暂未开放';

/** Asks QQ whose token this is: the ids that the phone sends beside it prove nothing. */
export async function confirmQQ({access_token}: Record<string, unknown>): Promise<ThirdAccount> {
  // The default address holds only while the variable is unset; an empty value is taken as it
  // stands.
  const {QQ_APP_ID, QQ_GRAPH = 'https://graph.qq.com'} = process.env;
  // Without an app id there is nothing to compare the token's app with, so this refuses before any
  // request goes out.
  if (!QQ_APP_ID) refuse(NOT_OPEN);
  const query = new URLSearchParams({access_token: String(access_token ?? ''), fmt: 'json'});
  // The reply names both the app the token was issued to and the user's id there; the id is taken
  // from here alone.
  const {client_id, openid} = await fetchJson<{client_id?: string; openid?: string}>(
    `${QQ_GRAPH}/oauth2.0/me?${query}`,
  );
  // A token that another app was given must not open accounts here.
  if (!openid || String(client_id) !== QQ_APP_ID) refuse('QQ 授权已失效，请重试');
  return {platform: ThirdPlatform.QQ, thirdId: openid};
}

export function confirmWeChat(code: string): ThirdAccount {
  // Asked first, so that a service without an official account says that binding isn't open
  // instead of blaming the code.
  if (!officialAccount()) refuse('微信绑定暂未开放');
  const thirdId = weChatIdOf(code) ?? refuse('微信授权已失效，请重试');
  return {platform: ThirdPlatform.WECHAT, thirdId};
}

/**
 * Numbers that clients see: `accountValidation.verify` sends them as the reply's `code`, while
 * `confirmApple` turns everything but SUCCESS into a refusal.
 */
export const VerifyResult = {SUCCESS: 1, EXPIRED: -1, ILLEGAL: -2, NO_PUBLIC_KEY: -3} as const;
type Verdict = (typeof VerifyResult)[keyof typeof VerifyResult];

/** Checks what "Sign in with Apple" gave the phone: a token that Apple has signed for this app and this user. */
export async function judgeApple({user, identityToken}: Record<string, unknown>): Promise<Verdict> {
  const {APPLE_APP_ID, APPLE_KEYS = 'https://appleid.apple.com/auth/keys'} = process.env;
  const parts = String(identityToken ?? '').split('.');
  // Only the header and the claims are JSON; the third part is a raw signature. A part that can't
  // be read becomes undefined and is caught by the next check.
  const [header, claims] = parts.slice(0, 2).map(readPart);
  // Settled before the keys are fetched, so a malformed token costs no request. A missing token
  // becomes '', which splits into one part and ends here.
  if (!APPLE_APP_ID || parts.length !== 3 || !header || !claims) return VerifyResult.ILLEGAL;

  // A refusal from `fetchJson` is swallowed on purpose: an unreachable key server is answered with
  // NO_PUBLIC_KEY, just like a key id that isn't in the list.
  const keys = await fetchJson<{keys?: (JsonWebKey & {kid?: string})[]}>(APPLE_KEYS).catch(() => undefined);
  const key = keys?.keys?.find(({kid}) => kid === header.kid);
  if (!key) return VerifyResult.NO_PUBLIC_KEY;
  // The signature covers the two encoded parts with their dot, as they arrived, not the decoded
  // JSON. The algorithm is fixed here, so the token's header has no say in it.
  const signed = verify(
    'RSA-SHA256',
    Buffer.from(`${parts[0]}.${parts[1]}`),
    createPublicKey({key, format: 'jwk'}),
    Buffer.from(parts[2], 'base64url'),
  );
  const {iss, aud, sub, exp} = claims;
  // A genuine signature isn't enough: the token must also be meant for this app and name the very
  // user that the phone claims. `confirmApple` relies on that equality when it takes the id from
  // `record.user`.
  if (!signed || iss !== 'https://appleid.apple.com' || aud !== APPLE_APP_ID || !sub || sub !== user)
    return VerifyResult.ILLEGAL;
  // `exp` counts seconds and the clock milliseconds: 1700000000 becomes 1700000000000. Coming
  // last, EXPIRED means a token that is otherwise in order; a missing `exp` gives NaN, which also
  // counts as expired.
  return Number(exp) * 1000 > Date.now() ? VerifyResult.SUCCESS : VerifyResult.EXPIRED;
}

export async function confirmApple(record: Record<string, unknown>): Promise<ThirdAccount> {
  if ((await judgeApple(record)) !== VerifyResult.SUCCESS) refuse('授权信息已过期');
  return {platform: ThirdPlatform.APPLE, thirdId: String(record.user)};
}

/**
 * Undefined when nobody has bound the account. The primary key on platform and id allows one owner
 * at most.
 */
export const userOfThird = (db: Database, {platform, thirdId}: ThirdAccount) =>
  db.get<{userId: number}>('SELECT userId FROM thirdAccount WHERE platform = ? AND thirdId = ?', platform, thirdId)
    ?.userId;

/**
 * Links the account to the user in place of any other they had on that platform. Binding the same
 * one again is harmless, but an account that belongs to somebody else is refused and never moved.
 */
export function bindThird(db: Database, userId: number, {platform, thirdId}: ThirdAccount) {
  const owner = userOfThird(db, {platform, thirdId});
  if (owner !== undefined && owner !== userId) refuse('该账号已绑定其它用户');
  // Has to come before the insert, since a user may have one row per platform: somebody bound to A
  // who now binds B loses A, and rebinding A would otherwise clash with its own row.
  db.run('DELETE FROM thirdAccount WHERE userId = ? AND platform = ?', userId, platform);
  db.insert('thirdAccount', {platform, thirdId, userId});
}

export const unbindThird = (db: Database, userId: number, platform: number) =>
  db.run('DELETE FROM thirdAccount WHERE userId = ? AND platform = ?', userId, platform);

/** Stands for the confirmed account while its owner registers, so that nobody can register with a guessed id. */
export function giveTicket(db: Database, {platform, thirdId}: ThirdAccount) {
  // 24 random bytes make 32 characters that need no escaping in a URL.
  const ticket = randomBytes(24).toString('base64url');
  // Expired tickets are cleared whenever a new one is given; `readTicket` checks the age itself
  // and doesn't depend on this.
  db.run('DELETE FROM thirdTicket WHERE at < ?', Date.now() - VALID);
  // The table gets only the digest, so the ticket itself exists nowhere but in the returned value.
  db.insert('thirdTicket', {digest: digest(ticket), platform, thirdId, at: Date.now()});
  return ticket;
}

export function readTicket(db: Database, ticket: string): ThirdAccount {
  const found = db.get<ThirdAccount>(
    'SELECT platform, thirdId FROM thirdTicket WHERE digest = ? AND at > ?',
    digest(ticket),
    Date.now() - VALID,
  );
  return found ?? refuse('授权信息已过期');
}

export const dropTicket = (db: Database, ticket: string) =>
  db.run('DELETE FROM thirdTicket WHERE digest = ?', digest(ticket));

/**
 * Unsalted, so that the same ticket gives the same digest and can be found by it. That is enough
 * for long random tickets, but wouldn't be for short codes or passwords.
 */
const digest = (ticket: string) => createHash('sha256').update(ticket).digest('base64url');

async function fetchJson<T>(url: string): Promise<T> {
  // Gives up after eight seconds. A timeout and a failed connection both become undefined, to
  // share one refusal with replies of an error status.
  const reply = await fetch(url, {signal: AbortSignal.timeout(8000)}).catch(() => undefined);
  if (!reply?.ok) refuse('第三方平台没有响应，请稍后再试');
  return reply.json() as Promise<T>;
}

/**
 * Reads one base64url part of a token as JSON, without checking any signature: what it returns is
 * only a claim until `judgeApple` has verified it.
 */
function readPart(part: string): Record<string, unknown> | undefined {
  try {
    return JSON.parse(Buffer.from(part, 'base64url').toString());
  } catch {
    return undefined;
  }
}
