/*
 * Sends the typed address and code to the service for the logged user and, once they are accepted,
 * writes the new address into the local login. The kind of address that the check recognises picks
 * the request. Both requests end alike, in undefined for success or in a text for failure, and the
 * inherited `send` turns that into a toast or a message.
 */
import {ask, type Refused, wordsOf} from '../../network/ask.ts';
import {t} from '../../shell/I18n.ts';
import {asHolder} from '../asHolder.ts';
import {asOwner} from '../asOwner.ts';
import {LoginContext} from '../LoginContext.ts';
import {AccountType, loginModule} from '../LoginType.ts';
import {AccountForm, withReason} from './AccountForm.ts';

/** Binds a phone number or an e-mail address to the logged user's account. */
export class BindForm extends AccountForm {
  async doBind() {
    const {principal, credential} = this;
    const {state, accountType} = this.check();
    if (state !== 'OK') return this.setTried({principal, credential});
    const bind = accountType === AccountType.PHONE ? bindPhone : bindEmail;
    await this.send(() => bind(principal, credential, LoginContext.getLoginUid()), t('ModuleLogin.Bind.Success'));
  }
}

type PhoneReply = {
  isSucc?: number;
  /** Given if the service has more to say than the fields do. */
  succText?: string;
  codeError?: unknown;
  alreadyBind?: unknown;
  errorCode?: number | string;
};

/** Answers why it failed. */
async function bindPhone(phoneNum: string, code: string, userId: number): Promise<string | undefined> {
  // A rejected request becomes a reply without `isSucc`, so it fails the next test like a refusal
  // and its text is what the user reads.
  const reply: PhoneReply = await asHolder<PhoneReply>(claim =>
    asOwner(() => ask('user', 'updatePhoneNum', {phoneNum, code, userId, ...claim}, {logsIn: true, pressed: true})),
  ).catch(failure => ({succText: withReason(t('ModuleLogin.Bind.PhoneBindError'), wordsOf(failure))}));
  if (Number(reply.isSucc) !== 1) return reply.succText || t(`ModuleLogin.Bind.${phoneFailure(reply)}`);
  // The user may have changed while the request ran. The number then must not land in another
  // one's profile.
  if (LoginContext.isLoginUser(userId)) LoginContext.updateLoginInfo({userInfo: {phoneNum}});
}

/**
 * The order decides. `codeError` counts by its mere presence, even if it is false, and wins over
 * `alreadyBind`. An `errorCode` of '-2' becomes -2 and gives NetError; a missing one becomes NaN,
 * which is not in the list, and gives PhoneBindError.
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
    await asOwner(() => ask(loginModule, 'bindEmail', {mail, code}, {logsIn: true, pressed: true}));
  } catch (failure) {
    const {code: reason, message} = failure as Refused;
    if (reason === WRONG_CODE) return t('ModuleLogin.Bind.CodeError');
    // A listed code without a message falls through to the general text.
    return (TOLD.includes(Number(reason)) && message) || withReason(t('ModuleLogin.Bind.EmailBindError'), message);
  }
  if (LoginContext.isLoginUser(userId)) LoginContext.updateLoginInfo({userInfo: {email: mail, emailTime: Date.now()}});
}
