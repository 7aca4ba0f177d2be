import {action, refuse, slowUserAction, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {checkNickName, checkPassword, code, password, phone, userAt} from './accounts.ts';
import {CODE_OVER, checkCode, codeFault, dropCode} from './codes.ts';
import {loginInfo} from './loginInfo.ts';
import {hashPassword} from './passwords.ts';
import {userOf} from './users.ts';

export const user = {
  loadUser: action({}, (_, {db, userId, session}) => ({user: loginInfo(db, userId, session.loginData)})),

  /** Refusals come as fields: the app has its own texts for them. The `userId` that it sends is not looked at. */
  updatePhoneNum: slowUserAction(
    {phoneNum: phone, code, userId: whole(0)},
    async ({phoneNum, code: given}, {db, userId}) => {
      const refused: {isSucc: number; codeError?: 1; alreadyBind?: 1; succText?: string} = {isSucc: 2};
      const fault = codeFault(db, phoneNum, given);
      if (fault) return {...refused, codeError: 1 as const, succText: fault === CODE_OVER ? fault : undefined};
      if (isTaken(db, phoneNum, userId)) return {...refused, alreadyBind: 1 as const};
      db.transaction(() => {
        db.update('user', userId, {phoneNum});
        dropCode(db, phoneNum);
      });
      return {...refused, isSucc: 1};
    },
  ),
};

/** The account has a phone number already: there is nothing to bind, and the window closes. */
const ALREADY_BOUND = -4;

/** Binds a first phone number, which also gives an account that came from outside its own password. */
export const bindPhoneNum = slowUserAction(
  {nickName: text(40), phoneNum: phone, code, password, bindType: whole(2)},
  async ({nickName, phoneNum, code: given, password: wanted}, {db, userId}) => {
    const {phoneNum: earlier, nickName: present, passwordHash: set} = userOf(db, userId)!;
    if (earlier) refuse('您已经绑定过手机号', {isSucc: ALREADY_BOUND});
    if (nickName !== present) checkNickName(nickName);
    const sets = wanted !== '' && !set;
    if (sets) checkPassword(wanted);
    const passwordHash = sets ? await hashPassword(wanted) : undefined;
    checkCode(db, phoneNum, given);
    if (isTaken(db, phoneNum, userId)) refuse('该手机号已被绑定');
    db.transaction(() => {
      db.update('user', userId, {phoneNum, passwordHash, nickName: nickName || undefined});
      dropCode(db, phoneNum);
    });
    return {succText: '绑定成功'};
  },
);

export const recoverPoint = {
  /** Once for each account: a thank-you for binding a phone number, no way out of a bad record. */
  updateHonestPoint: action({}, (_, {db, userId}) => {
    if (userOf(db, userId)!.phoneNum)
      db.run(
        'UPDATE standing SET honestPoint = max(honestPoint, 100), honestRestored = 1 WHERE userId = ? AND honestRestored = 0',
        userId,
      );
    return {};
  }),
};

function isTaken(db: Database, phoneNum: string, userId: number) {
  const owner = userAt(db, phoneNum);
  return owner !== undefined && owner.id !== userId;
}
