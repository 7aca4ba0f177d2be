import {openAction, refuse, slowAction, text, whole} from '../action.ts';
import {code, mail, password, phone, register, userNamed} from './accounts.ts';
import {CODES, LOOKUPS} from './attempts.ts';
import {sendCode} from './codes.ts';
import {loginAction} from './loginAction.ts';
import {bindPhoneNum} from './profile.ts';
import {publicSMS} from './verification.ts';

/** The account calls whose addresses the app reads from its settings. */
export const userLogin = {
  check: openAction(
    {account: text(254)},
    ({account}, {db}) => ({isAccount: userNamed(db, account.trim()) !== undefined}),
    LOOKUPS,
  ),

  codeLogin: loginAction.codeLogin,
  passwordLogin: loginAction.passwordLogin,
  oneKeyLogin: loginAction.oneKeyLogin,

  register: slowAction({phoneNumber: phone, code, password, nikeName: text(40)}, async (given, context) =>
    register(context, {...given, address: given.phoneNumber, nickName: given.nikeName}),
  ),
  /** Has no code to show that the address is the caller's, and an account without that could be anybody's. */
  mailRegister: slowAction({userName: text(40), mail, password, nickName: text(40)}, async () =>
    refuse('请使用邮箱验证码注册'),
  ),
  bindPhone: slowAction(
    {phoneNumber: phone, code, password, nikeName: text(40), uid: text(200), platform: whole(-1)},
    async ({nikeName, ...given}, context) =>
      loginAction.bindPhone.handle({...given, nickName: nikeName, mail: '', isNewHolder: false}, context),
  ),

  passwordRetrieval: loginAction.passwordReset,
  passwordResetByMail: loginAction.passwordReset,

  getDynamicCode: publicSMS.sendCode,
  getMailCode: slowAction(
    {mail},
    async ({mail: email}, context) => {
      // This call has no place for the puzzle's solution.
      if (sendCode(context, email).showImgCheck) refuse('获取验证码太频繁，请一小时后再试');
      return {succText: '验证码已发送，请查收邮件'};
    },
    CODES,
  ),

  bindPhoneNum,
};
