import {addSettings} from '../shell/Config.ts';

/** An account call that the settings can send elsewhere. */
const userLogin = <Action extends string>(action: Action) => ({module: 'userLogin' as const, action});

/** How people log in, and what their accounts show. */
export const Config = addSettings({
  login: {
    isShowCheckBox: true,
    userLogin: {
      check: userLogin('check'),
      login: {
        codeLogin: userLogin('codeLogin'),
        passwordLogin: userLogin('passwordLogin'),
        oneKeyLogin: userLogin('oneKeyLogin'),
      },
      register: userLogin('register'),
      mailRegister: userLogin('mailRegister'),
      passwordRetrieval: userLogin('passwordRetrieval'),
      passwordResetByMail: userLogin('passwordResetByMail'),
      getDynamicCode: userLogin('getDynamicCode'),
      getMailCode: userLogin('getMailCode'),
      bindPhone: userLogin('bindPhone'),
      regular: {
        accountRegular: '^[A-Za-z][\\w.-]{3,31}$|^\\d{4,10}$',
        passwordRegular: '^\\S{8,32}$',
        nikeNameRegular: '^[\\p{L}\\p{M}\\p{N}·._-]$',
        // The same rule as the service's: it has no better word for an address that only the app lets through.
        mail: "^(?:[\\w'+-]+\\.)*[\\w'+-]*[\\w+-]@(?:[A-Za-z\\d][A-Za-z\\d-]*\\.)+[A-Za-z]{2,}$",
        registerPwdRegular: '^\\S{8,32}$',
        verificationCode: '^\\d{6}$',
      },
    },
  },
  checkPhone: {
    isCheckPhone: true,
    closeBindPhone: true,
    ...userLogin('bindPhoneNum'),
    // Numbers of the mainland alone, others with the code of their country.
    phoneNumReg: '^1\\d{10}$|^\\+(?!86)[1-9]\\d{6,14}$',
    codeReg: '^\\d{6}$',
    pwdReg: '^\\S{8,32}$',
  },
  codeButton: {phoneNumberRegular: '^1\\d{10}$|^\\+(?!86)[1-9]\\d{6,14}$', waitTime: 60, configType: 'WXSMSConfig'},
  personal: {
    honestScore: true,
    /** The chart kind whose numbers the user sees of themselves: 0 six lines, else four pillars. */
    myPaipan: {paipanType: 0},
  },
});
