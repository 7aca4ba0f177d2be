import {serviceAddress} from '../platform/address.ts';

const {host, secure} = serviceAddress;
const agreement = secure ? 'https://' : 'http://';

/** An account call that the settings can send elsewhere. */
const userLogin = <Action extends string>(action: Action) => ({module: 'userLogin' as const, action});

/**
 * The build's settings. They are read at the moment of use: what the service's configuration changes at start holds from
 * then on. Features keep their own section here.
 */
export const Config = {
  /** "Sx" six lines, "Fp" four pillars, "ovCalendar" calendar, "Rerozer" professional. */
  appName: 'Sx',
  appNameId: 'sx',
  appId: 10,
  chatRoomId: 0,
  system: 'ruvazu',
  isDebug: false,
  userPolicyTips: true,
  startAnimation: {animationType: 'fade', duration: 200, delay: 0},
  baiduMJT: {
    isOpen: false,
    enableExceptionLog: false,
    logSendWifiOnly: true,
    enableGps: false,
    enableDebug: false,
    appKey: '',
    indexPageName: '排盘',
  },
  newsConfig: {enable: true, mqttEnable: false},
  reply: {reward: {isEnableGiftRewardV2: true}},
  pageName: {yiQuanEnable: true},
  bindingUserInfo: {url: `${agreement}${host}/account/bind?accountType=%{accountType}`},
  network: {
    agreement,
    agreementIOS: agreement,
    domain: host,
    domainKey: 'easy',
    domains: [host],
    /** Text behind the host. The host names its port itself where it is not the scheme's own. */
    port: '',
    gid: 6,
    rqType: 'ajax',
    retryNum: 2,
    contentType: 'application/x-www-form-urlencoded;charset=UTF-8;',
    acceptLanguage: 'zh-CN',
    timeout: 20_000,
    webDomain: host,
    key: '',
    keyName: 'ajaxencode',
  },
  serverConfig: {
    configUrlPrefix: '/config/',
    configUrlSuffix: '/',
    iosConfigName: 'ios.json',
    androidConfigName: 'android.json',
  },
  storage: {important: {key: 'important', size: 5000}, unimportance: {key: 'unimportant'}},
  log: {level: 2},
  i18n: {defaultLanguage: 'zh_CN', defaultToTwLanguage: {from: 'cn', to: 'twp'}, fallback: true, twEnable: true},
  page: {
    errorPage: {imgSource: {error: 'error', noNetwork: 'noNetwork', networkException: 'networkException'}},
    feedbackPage: {linkAppStoreUrl: ''},
    usualPage: {userPolicyTopicId: 1, privacyPolicyTopicId: 2},
  },
  homePage: '排盘',
  /** Offers above this price level, of 0 to 6, are shown as protected. */
  privacyProtectedLevel: 3,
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
        // What the service takes, too: it has no better word for an address that only the app lets through.
        mail: "^(?:[\\w'+-]+\\.)*[\\w'+-]*[\\w+-]@(?:[A-Za-z\\d][A-Za-z\\d-]*\\.)+[A-Za-z]{2,}$",
        registerPwdRegular: '^\\S{8,32}$',
        verificationCode: '^\\d{6}$',
      },
    },
  },
  /** Login with the number of the phone's own card: no carrier offers it to us yet. */
  fastLogin: {available: false, aliYunSecret: '', timeout: 5000, userAgreementUrl: '', privacyPolicyUrl: ''},
  checkPhone: {
    isCheckPhone: true,
    closeBindPhone: true,
    ...userLogin('bindPhoneNum'),
    phoneNumReg: '^1\\d{10}$',
    codeReg: '^\\d{6}$',
    pwdReg: '^\\S{8,32}$',
  },
  codeButton: {phoneNumberRegular: '^1\\d{10}$', waitTime: 60, configType: 'WXSMSConfig'},
  BzIdentity: {switch: true, skipDefaultIdentity: 3},
  advertise: {
    /** Seconds */
    showTime: {startPage: 5, lyHomeBottom: 4},
    isShow: {startPageEnable: true, lyHomeBottom: true},
  },
  qigua: {
    lySingularQigua: {singularReg: '^[0-9]{1,12}$'},
    lyEvenQigua: {evenReg: '^[0-9]{1,12}$'},
    lyHanziQigua: {hanziReg: '^[\\u4e00-\\u9fa5]{1,10}$'},
  },
  /** Charts are cast for these years. */
  DatePick: {minDate: '1900-01-31', maxDate: '2100-12-31'},
  checkBox: {columnNum: 3, textLocation: 'right', shape: 'circle', customValue: '其它'},
  caseBase: {isOpenCaseBae: true},
  release: {
    module: 'releasePaiPan' as const,
    releasePage: {updatePaiPanAction: 'updatePaiPan' as const},
    /** The hours of the night, in which published questions wait longer for their review. */
    releaseButton: {nightStart: 23, nightEnd: '7' as number | string},
    /** The longest texts that the question of a chart takes. */
    releaseProcess: {descLimit: 200, nameLimit: 20, ageLimit: 3},
    /** Whether charts tell of a high or a pinned reward. */
    offerTop: true,
  },
  personal: {
    honestScore: true,
    /** The chart kind whose numbers the user sees of themselves: 0 six lines, else four pillars. */
    myPaipan: {paipanType: 0},
    paipanComponent: {
      onQAIOS: 'paipan/rewardOrange.png' as const,
      endQAIOS: 'paipan/rewardGray.png' as const,
      rewardOrange: 'paipan/rewardOrange.png' as const,
      rewardGray: 'paipan/rewardGray.png' as const,
    },
    attention: {
      module: 'attentionPaiPan' as const,
      attention: {action: 'attention' as const},
      cancleAttention: {action: 'cancleAttention' as const},
    },
  },
  /** Coins from which on a reward counts as high. */
  offerHighAmountNum: 50,
  cutscenes: {time: 3000, spinImage: 'similarPaipan/loading.gif' as const, waitingImage: undefined},
  share: {
    config: {
      /** The web site that shows shared charts. */
      shareDomain: host,
      shareModule: 'share',
      shareAction: 'paipan',
      shareGid: 6,
      shareThumbImage: '',
    },
  },
  shance: {showShance: true, shanceUrlPrefix: '/shance/', shanceUrlSuffix: '/'},
  defaultUrlPrefix: '/data/',
  defaultUrlSuffix: '/',
  /** The user group that may read charts with help; -1 closes it to all. */
  lyLunGuaHelp: {openGroupId: 2},
  commonFunctionSwitches: {autoSavePan: {autoSaveIsOpen: false}, sanCe: {sanCeIsOpen: true}},
};
