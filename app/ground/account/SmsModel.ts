import {ask, wordsOf} from '../network/ask.ts';
import {AccountType} from './LoginType.ts';

/** `showImgCheck`: nothing was sent, the slider puzzle has to be solved first. */
type SendResult = {showImgCheck?: boolean};
export type SendVerdict = {isSend: boolean; verificationFail: boolean; isVerification: boolean; msg: string};

const CONFIG_TYPE = 'WXSMSConfig';

const NOTHING = {isSend: false, verificationFail: false, isVerification: false, msg: ''};

/** Asks for verification codes. Its callers show that they wait and why none was sent. */
export const SmsModel = {
  sendCode: (account: string, accountType: AccountType) => SmsModel.sendCodeWithSliderCaptcha(account, accountType),

  /** `locationX` is where the puzzle's piece was dropped. Fails with the reason. */
  async sendCodeWithSliderCaptcha(account: string, accountType: AccountType, locationX?: number): Promise<SendResult> {
    if (accountType !== AccountType.PHONE) return ask('mail', 'sendCode', {email: account, locationX});
    const fields = {phoneNumber: account, configType: CONFIG_TYPE, locationX};
    const {showImgCheck} = await ask('publicSMS', 'sendCode', fields);
    return {showImgCheck};
  },

  /** Never fails: the verdict says what came of it. */
  async sendVerCode(
    account: string,
    locationX?: number,
    accountType: AccountType = AccountType.PHONE,
  ): Promise<SendVerdict> {
    try {
      const {showImgCheck} = await SmsModel.sendCodeWithSliderCaptcha(account, accountType, locationX);
      return showImgCheck ? {...NOTHING, isVerification: true} : {...NOTHING, isSend: true};
    } catch (failure) {
      return {...NOTHING, verificationFail: true, msg: wordsOf(failure) ?? ''};
    }
  },
};
