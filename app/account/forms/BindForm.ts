/*
 * Holds what the user types to bind an address, checks it, and sends it by one of two routes.
 * `doBind` validates, picks `bindPhone` or `bindEmail` by the account type that the check found,
 * and gets back a failure text or undefined. That one value decides which handler runs; `loading`
 * spans the request and keeps out a second one.
 */
import {makeAutoObservable, runInAction} from 'mobx';
import {HttpConnection} from '../../network/HttpConnection.ts';
import {t} from '../../shell/I18n.ts';
import {Toast} from '../../shell/Toast.ts';
import {defaultPrincipal, InputValidator} from '../InputValidator.ts';
import {LoginContext} from '../LoginContext.ts';
import {AccountType, loginModule} from '../LoginType.ts';

type Given = {principal?: string; principalTypes?: readonly AccountType[]};
type Handlers = {onSuccess?(): void; onError?(text: string): void};

/** Binds a phone number or an e-mail address to the logged user's account. */
export class BindForm {
  principal: string;
  credential = '';
  loading = false;
  readonly principalTypes: readonly AccountType[];
  private readonly handlers: Handlers;

  constructor({principal, principalTypes = [AccountType.EMAIL]}: Given = {}, handlers: Handlers = {}) {
    this.principalTypes = principalTypes;
    this.principal = defaultPrincipal(principal, principalTypes) ?? '';
    this.handlers = handlers;
    makeAutoObservable<this, 'handlers'>(this, {principalTypes: false, handlers: false});
  }

  get available() {
    return this.check(false).state === 'OK';
  }

  setPrincipal(principal: string) {
    this.principal = principal;
  }

  setCredential(credential: string) {
    this.credential = credential;
  }

  async doBind() {
    // The code serves once: a second press would report it as wrong after the success of the first.
    if (this.loading) return;
    const {state, accountType} = this.check(true);
    if (state !== 'OK') return;
    this.loading = true;
    // Copied before the wait, as the user may go on typing or log out while the request runs.
    const {principal, credential} = this;
    const userId = LoginContext.getLoginUid();
    const bind = accountType === AccountType.PHONE ? bindPhone : bindEmail;
    // Both routes answer a failed request with a text instead of rejecting, so `loading` is
    // cleared without a `finally`.
    const failure = await bind(principal, credential, userId);
    // Code after an await is outside the action that MobX made of `doBind`, so the change needs
    // one of its own.
    runInAction(() => (this.loading = false));
    if (failure !== undefined) return (this.handlers.onError ?? Toast.show)(failure);
    Toast.show(t('ModuleLogin.Bind.Success'));
    this.handlers.onSuccess?.();
  }

  private check(tip: boolean) {
    const {principal: account, principalTypes: accountTypes, credential: code} = this;
    return InputValidator.validateCodeLogin({account, accountTypes, code, tip});
  }
}

// The form says why it failed, so the client doesn't.
const client = () => HttpConnection.create().setShowErrorIndicator(false);

type PhoneReply = {isSucc?: number; codeError?: unknown; alreadyBind?: unknown; errorCode?: number | string};

/** Answers why it failed. */
async function bindPhone(phoneNum: string, code: string, userId: number): Promise<string | undefined> {
  // A request that fails becomes an empty reply: its `isSucc` gives NaN, not 1, and `phoneFailure`
  // falls through to 'PhoneBindError'.
  const reply = await client()
    .post('user', 'updatePhoneNum', {phoneNum, code, userId})
    .catch(() => ({}));
  if (Number((reply as PhoneReply).isSucc) !== 1) return t(`ModuleLogin.Bind.${phoneFailure(reply)}`);
  // Another user may have logged in during the request, and must not get this number.
  if (LoginContext.isLoginUser(userId)) LoginContext.updateLoginInfo({userInfo: {phoneNum}});
}

/**
 * The order counts: a `codeError` key wins whatever its value, then `alreadyBind`, then the
 * number. An `errorCode` of '-2' becomes -2 and gives 'NetError'.
 */
function phoneFailure(reply: PhoneReply) {
  if ('codeError' in reply) return 'CodeError';
  if (reply.alreadyBind) return 'PhoneBoundError';
  return [-1, -2, -3].includes(Number(reply.errorCode)) ? 'NetError' : 'PhoneBindError';
}

const WRONG_CODE = 701;
/** These come with a text of their own. */
const TOLD = [702, 703];

async function bindEmail(mail: string, code: string, userId: number): Promise<string | undefined> {
  try {
    await client().post(loginModule, 'bindEmail', {mail, code});
  } catch (failure) {
    const {code: reason, msg} = (failure ?? {}) as {code?: number; msg?: string};
    if (reason === WRONG_CODE) return t('ModuleLogin.Bind.CodeError');
    // 702 with a `msg` shows that text; 702 without one, or 500, shows the general error.
    return (TOLD.includes(Number(reason)) && msg) || t('ModuleLogin.Bind.EmailBindError');
  }
  if (LoginContext.isLoginUser(userId)) LoginContext.updateLoginInfo({userInfo: {email: mail, emailTime: Date.now()}});
}
