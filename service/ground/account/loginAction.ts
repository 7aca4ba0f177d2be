import {flag, openAction, refuse, slowAction, text, whole} from '../action.ts';
import {MINUTE} from '../limits.ts';
import {closeSession} from '../sessions.ts';
import {
  code,
  loginByCode,
  loginByPassword,
  mail,
  password,
  phone,
  register,
  resetPassword,
  userNamed,
} from './accounts.ts';
import {attempts, CODES, LOOKUPS, PASSWORDS} from './attempts.ts';
import {type Caller, CODE_OVER, checkCode, codeFault, sendCode, spendCode} from './codes.ts';
import {enter, loginInfo} from './loginInfo.ts';
import {isTaken} from './holders.ts';
import {accountAction, bindAddress, changeEntrance, proveOwner} from './ownership.ts';
import {
  bindThird,
  confirmApple,
  confirmQQ,
  confirmWeChat,
  giveTicket,
  type ThirdAccount,
  ThirdPlatform,
  unbindThird,
  userOfThird,
} from './third.ts';

const AccountType = {PHONE: 0, EMAIL: 1} as const;
const BindState = {UNBOUND: 0, BOUND: 1, ACCOUNT_NOT_EXIST: 2} as const;
/** The outside account is fine, but has no account here yet. */
const THIRD_TO_REGISTER = 9;

/** The app asks that an account made on the way gets a phone number or an e-mail address; here every account has one. */
const needBindPhone = text(20);
const qq = {needBindPhone, access_token: text(500), openid: text(100), userid: text(100)};
const apple = {needBindPhone, user: text(200), identityToken: text(5000)};

export const loginAction = {
  /** Goes on with the device's session. */
  autoLogin: openAction(
    {},
    (_, {db, session}) => {
      if (!session?.loginData) refuse('登录已失效，请重新登录', {code: 401});
      return {user: loginInfo(db, session.userId, session.loginData)};
    },
    {isSecret: true},
  ),

  passwordLogin: slowAction(
    {phoneNumber: phone, email: mail, account: text(254), password},
    async ({phoneNumber, email, account, password: given}, context) =>
      loginByPassword(context, phoneNumber || email || account.trim(), given),
    PASSWORDS,
  ),

  /** With a password it makes the account. */
  codeLogin: slowAction(
    {phoneNumber: phone, mail, code, password, nickName: text(40), isNewHolder: flag()},
    async ({phoneNumber, mail: email, ...given}, context) => {
      const address = phoneNumber || email;
      return given.password ? register(context, {...given, address}) : loginByCode(context, address, given.code);
    },
  ),

  qqLogin: slowAction(qq, async (record, context) => enterThird(context, await confirmQQ(record))),
  appleLogin: slowAction(apple, async (record, context) => enterThird(context, await confirmApple(record))),
  wxLogin: slowAction({needBindPhone}, async () => refuse('微信登录暂未开放')),
  oneKeyLogin: slowAction({oneKeyToken: text()}, async () => refuse('一键登录暂未开放')),

  /** Registers with an outside account; `uid` is the ticket that its login was answered with. */
  bindPhone: slowAction(
    {
      phoneNumber: phone,
      mail,
      code,
      password,
      nickName: text(40),
      uid: text(200),
      platform: whole(-1),
      isNewHolder: flag(),
    },
    async ({phoneNumber, mail: email, uid, ...given}, context) =>
      register(context, {...given, address: phoneNumber || email, ticket: uid}),
  ),

  /** Shows that the caller is the account's owner, for the next change of how people get into it. */
  proveOwner: accountAction(
    {password, code, accountType: whole(AccountType.PHONE)},
    async ({accountType, ...given}, context) => {
      await proveOwner(context, {...given, isMail: accountType === AccountType.EMAIL});
      return {};
    },
  ),

  bindQQ: accountAction(qq, async (record, context) => {
    const account = await confirmQQ(record);
    changeEntrance(context, () => bindThird(context.db, context.userId, account));
    return {};
  }),
  bindWX: accountAction({code: text(200)}, async ({code: given}, context) => {
    const account = confirmWeChat(given);
    changeEntrance(context, () => bindThird(context.db, context.userId, account));
    return {};
  }),
  /** The id alone proves nothing: this session must have shown Apple's word for it a moment ago. */
  bindApple: accountAction({user: text(200)}, async ({user}, context) => {
    const {db, session, userId} = context;
    if (!attempts(db, 'appleVerified', `${session.id} ${user}`, 5 * MINUTE)) refuse('授权信息已过期');
    changeEntrance(context, () => bindThird(db, userId, {platform: ThirdPlatform.APPLE, thirdId: user}));
    return {};
  }),
  unbindQQ: unbind(ThirdPlatform.QQ),
  unbindWX: unbind(ThirdPlatform.WECHAT),
  unbindApple: unbind(ThirdPlatform.APPLE),

  logOut: accountAction({}, async (_, {db, session}) => {
    closeSession(db, session.id);
    return {};
  }),

  /** Whether the account at `principal` has an address of the other kind too. */
  checkBind: openAction(
    {principal: text(254), principalType: whole(AccountType.PHONE), checkPrincipalType: whole(AccountType.EMAIL)},
    ({principal, checkPrincipalType}, {db}) => {
      const user = userNamed(db, principal.trim());
      if (!user) return {bindState: BindState.ACCOUNT_NOT_EXIST};
      const other = checkPrincipalType === AccountType.PHONE ? user.phoneNum : user.email;
      return {bindState: other ? BindState.BOUND : BindState.UNBOUND};
    },
    LOOKUPS,
  ),

  bindEmail: accountAction({mail, code}, async ({mail: email, code: given}, context) => {
    const fault = codeFault(context, email, given);
    // The app has its own text for 701, and shows ours for the others.
    if (fault) refuse(fault, {code: fault === CODE_OVER ? 703 : 701});
    if (isTaken(context, email, context)) refuse('该邮箱已绑定其它账号', {code: 702});
    bindAddress(context, email);
    return {};
  }),

  passwordReset: slowAction(
    {mainAuthType: whole(-1), phoneNumber: phone, mainCode: code, mail, code, password},
    async ({mainAuthType, phoneNumber, mainCode, mail: email, ...given}, caller) => {
      const main = mainAuthType < 0 ? undefined : {address: phoneNumber, code: mainCode};
      const by = {address: main ? email : email || phoneNumber, code: given.code};
      await resetPassword(caller, {by, main, password: given.password});
      return {};
    },
  ),

  getDeviceVerifyCode: slowAction(
    {phone, email: mail},
    async ({phone: number, email}, context) => sendCode(context, number || email),
    CODES,
  ),
  verifyDevice: slowAction({code, phone, email: mail}, async ({code: given, phone: number, email}, caller) => {
    checkCode(caller, number || email, given);
    spendCode(caller, number || email);
    return {};
  }),
};

function enterThird(caller: Caller, account: ThirdAccount) {
  const {db} = caller;
  const userId = userOfThird(db, account);
  if (userId !== undefined) return db.transaction(() => enter(caller, userId));
  const data = {platform: account.platform, uid: giveTicket(db, account)};
  return refuse('请先绑定账号', {code: THIRD_TO_REGISTER, data});
}

function unbind(platform: number) {
  return accountAction({}, async (_, {db, userId}) => {
    unbindThird(db, userId, platform);
    return {};
  });
}
