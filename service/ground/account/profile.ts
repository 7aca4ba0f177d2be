import {action, flag, refuse, text, whole} from '../action.ts';
import {isWithheld} from '../withheld.ts';
import {checkPassword, code, password, phone} from './accounts.ts';
import {CODE_OVER, checkCode, codeFault} from './codes.ts';
import {isTaken} from './holders.ts';
import {loginInfo} from './loginInfo.ts';
import {leave, tiesOf} from './leaving.ts';
import {checkNickName, firstName} from './names.ts';
import {accountAction, bindAddress, changeEntrance} from './ownership.ts';
import {hashPassword} from './passwords.ts';
import {userOf} from './users.ts';

export const user = {
  /** For good, and on all devices. A borrowed phone is not enough for it. */
  destroyAccount: accountAction({}, async (_, context) => {
    changeEntrance(context, () => leave(context));
    context.db.emptyLog();
    return {};
  }),

  /** What has to be settled first. */
  getTies: action({}, (_, context) => ({ties: tiesOf(context)})),

  loadUser: action({}, (_, {db, userId, session}) => ({user: loginInfo(db, userId, session.loginData)}), {
    isSecret: true,
  }),

  /** Refusals come as fields: the app has its own texts for them. The `userId` that it sends is not looked at. */
  updatePhoneNum: accountAction(
    {phoneNum: phone, code, userId: whole(0), isNewHolder: flag()},
    async ({phoneNum, code: given, isNewHolder}, context) => {
      const refused: {isSucc: number; codeError?: 1; alreadyBind?: 1; succText?: string} = {isSucc: 2};
      const fault = codeFault(context, phoneNum, given);
      if (fault) return {...refused, codeError: 1 as const, succText: fault === CODE_OVER ? fault : undefined};
      const claim = {userId: context.userId, isNewHolder};
      if (isTaken(context, phoneNum, claim)) return {...refused, alreadyBind: 1 as const};
      bindAddress(context, phoneNum, claim);
      return {...refused, isSucc: 1};
    },
  ),
};

/** The account has a phone number already: there is nothing to bind, and the window closes. */
const ALREADY_BOUND = -4;

/** Binds a first phone number, which also gives an account that came from outside its own password. */
export const bindPhoneNum = accountAction(
  {nickName: text(40), phoneNum: phone, code, password, bindType: whole(2), isNewHolder: flag()},
  async ({nickName, phoneNum, code: given, password: wanted, isNewHolder}, context) => {
    const {db, userId} = context;
    const {phoneNum: earlier, nickName: present, passwordHash: set} = userOf(db, userId)!;
    if (earlier) refuse('您已经绑定过手机号', {isSucc: ALREADY_BOUND});
    // Phones send the name that they keep. It may be an old one, or one that the operator has taken away.
    const named = present === firstName(userId) && !isWithheld(db, `nickName ${userId}`) ? nickName : '';
    checkNickName(db, named, userId);
    const sets = wanted !== '' && !set;
    if (sets) checkPassword(wanted);
    checkCode(context, phoneNum, given);
    const claim = {userId, isNewHolder};
    if (isTaken(context, phoneNum, claim)) refuse('该手机号已被绑定');
    const passwordHash = sets ? await hashPassword(wanted) : undefined;
    bindAddress(context, phoneNum, claim, {passwordHash, nickName: named || undefined});
    return {succText: '绑定成功'};
  },
);
