/*
 * Holds the traditional Chinese wording for the account screens, as plain data in the shape that
 * the simplified texts lay down. A key that only one of the two has is found by the type check,
 * but wording that has changed on one side is not.
 */
import type {Texts} from './zh_CN.ts';

/**
 * The words differ from the simplified texts, not just the characters: 登录 becomes 登入, 搜索 becomes
 * 搜尋, 加载 becomes 載入 and 网络连接 becomes 網路連線. Converting a changed entry sign by sign would therefore
 * give the wrong term.
 */
export const zh_TW: Texts = {
  Common: {
    NotReceived: '未收到驗證碼？',
    WithReason: '%{text}：%{reason}',
  },
  PhoneAreaCodePage: {
    Title: '手機號區號',
  },
  LoginView: {
    PasswordLogin: '帳號登入',
    CodeLogin: '驗證碼登入',
    Login: '登入',
    Register: '建立帳號',
    ForgotPassword: '忘記密碼？',
    OtherLogin: {
      Tip: '其它登入',
    },
  },
  UpdateView: {
    CodeInputPrefix1: '郵箱驗證碼',
    CodeInputPrefix0: '手機驗證碼',
    CodeInputPrefix: '驗證碼',
    PasswordInputPrefix1: '密碼',
    PasswordInputPrefix2: '確認密碼',
  },
  AccountInput: {
    Type0: '手機號',
    Type1: '郵箱',
    Type2: '帳號',
    Type3: 'ID',
    ID: 'ID',
  },
  PasswordInput: {
    Placeholder: '密碼（%{minLen} - %{maxLen} 字元）',
  },
  CodeInput: {
    Placeholder: '驗證碼',
    Btn: '獲取驗證碼',
  },
  SearchInput: {
    Placeholder: '搜尋',
  },
  LoginButton: {
    Loading: '正在登入…',
  },
  UserAgreement: {NotAgreed: '請同意相關登入協議'},
  InputValidator: {
    AccountError: '請輸入正確的帳號',
    PhoneNumberError: '請輸入正確的手機號',
    EmailError: '請輸入正確的郵箱地址',
    IDError: '請輸入正確的 ID',
    PwdError: '請輸入正確的密碼',
    PwdDifferent: '輸入的密碼不一致',
    CodeError: '請輸入正確的驗證碼',
  },
  ImageSliderCaptcha: {
    Default: '向右拖動滑塊填充拼圖',
    Loading: '載入中…',
    Errors: '失敗過多，點選重試',
    LoadFailed: '載入失敗，點選重試',
  },
  CreateAccountPopup: {
    Title: '建立帳號',
    Btn: '建立帳號',
  },
  BindAccountPopup: {
    Title1: '綁定郵箱',
    Title0: '綁定手機號',
    Title: '綁定帳號',
    Reason: '換了手機或忘了密碼，還能用它登入',
    Btn: '綁定',
  },
  ForgotPasswordPopup: {
    Title: '忘記密碼',
    Btn: '重置密碼',
  },
  Register: {
    Error: '建立帳號失敗',
  },
  Login: {
    Error: '登入失敗',
    AutoLogging: '自動登入中…',
    QQUninstalled: '請安裝 QQ 再進行登入',
    WxUninstalled: '請安裝微信再進行登入',
  },
  Bind: {
    PhoneBindError: '手機號綁定失敗',
    PhoneBoundError: '該手機號已被綁定',
    EmailBindError: '郵箱綁定失敗',
    CodeError: '請輸入正確的驗證碼',
    NetError: '請檢查網路連線是否正常',
    Success: '綁定成功',
  },
  ResetPassword: {
    Success: '重置密碼成功',
    Error: '重置密碼失敗',
  },
};
