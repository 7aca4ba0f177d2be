import {refuse, type Shape, slowUserAction, type UserContext} from '../action.ts';
import {MINUTE} from '../limits.ts';
import {checkUserPassword} from './accounts.ts';
import {noteAttempt} from './attempts.ts';
import {checkCode, spendCode} from './codes.ts';
import {type Claim, freeNumber, isTaken} from './holders.ts';
import {columnOf, type User, userOf} from './users.ts';
import {readerOfLanguage} from '../html/reader.ts';

/** On this code the app asks the user to show that the account is theirs, and sends the change again. */
const UNPROVED = 705;
const VALID = 10 * MINUTE;

/** Web pages know their user, too, but without the token. They can't change the account itself. */
export function checkInApp({session}: UserContext) {
  if (!session.loginData) refuse('请在应用里修改账号');
}

/** An action that changes the account itself. It is closed to web pages, which know their user without the token. */
export const accountAction = <S extends Shape, R extends object>(
  shape: S,
  handle: Parameters<typeof slowUserAction<S, R>>[1],
) =>
  slowUserAction(shape, async (params, context) => {
    checkInApp(context);
    return handle(params, context);
  });

/** What shows that an account is somebody's: its password, or a code sent to its phone number or e-mail address. */
type Proof = {password: string; code: string; isMail: boolean};

export async function proveOwner(context: UserContext, {password, code, isMail}: Proof) {
  const {db, userId, session} = context;
  const owner = userOf(db, userId)!;
  if (password) await checkUserPassword(context, owner, password);
  else {
    const address = (isMail ? owner.email : owner.phoneNum) ?? '';
    checkCode(context, address, code);
    spendCode(context, address);
  }
  noteAttempt(db, 'ownerProved', String(session.id));
}

/**
 * Changes how people get into the account. Each change needs a proof that the account is the caller's own, since somebody may only
 * have borrowed the session. The app sends such changes through `asOwner`, which asks for the proof.
 */
export function changeEntrance({db, userId, session}: UserContext, change: () => void) {
  const {phoneNum, email, passwordHash} = userOf(db, userId)!;
  db.transaction(() => {
    const isProved = db.run(
      "DELETE FROM attempt WHERE kind = 'ownerProved' AND subject = keyedDigest(?) AND at > ?",
      String(session.id),
      Date.now() - VALID,
    );
    if (!isProved && (phoneNum || email || passwordHash)) refuse('请先确认这是您的账号', {code: UNPROVED});
    change();
  });
}

/** Gives the account an address whose code has been checked. The earlier address is told of it. */
export function bindAddress(context: UserContext, address: string, claim: Claim = {}, more: Partial<User> = {}) {
  const {db, outbox, userId, language} = context;
  const column = columnOf(address);
  const earlier = userOf(db, userId)![column];
  changeEntrance(context, () => {
    if (isTaken(context, address, {...claim, userId})) refuse('已绑定其它账号');
    spendCode(context, address);
    if (earlier !== address) freeNumber(context, address);
    db.update('user', userId, {...more, [column]: address, ...(column === 'email' && {emailTime: Date.now()})});
  });
  if (!earlier || earlier === address) return;
  const name = column === 'email' ? '邮箱' : '手机号';
  const text = `【Ruvazu】您的账号已换绑新的${name}，不能再用这个${name}登录。如果不是您本人操作，请马上用密码登录并修改密码。`;
  outbox.send({to: earlier, text: readerOfLanguage(language).say(text)});
}
