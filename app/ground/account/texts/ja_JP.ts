/*
 * Holds the Japanese wording for logging in, creating and linking accounts, resetting passwords
 * and the puzzle captcha. It is plain data without any logic, and its type makes it follow the
 * Chinese texts key by key. A new entry therefore has to be added there first, and then here,
 * before the code passes the type check again.
 */
import type {Texts} from './zh_CN.ts';

/**
 * The colon in WithReason and the brackets around the password lengths are full-width and bring
 * their own spacing, so no blank follows them as in English. Linking an address is worded as 登録,
 * while creating an account is アカウントを作成; keep the two apart, or the button that links reads like
 * one that opens a new account.
 */
export const ja_JP: Texts = {
  Common: {
    NotReceived: '認証コードが届きませんか？',
    WithReason: '%{text}：%{reason}',
  },
  PhoneAreaCodePage: {
    Title: '国番号',
  },
  LoginView: {
    PasswordLogin: 'パスワード認証',
    CodeLogin: 'コード認証',
    Login: 'ログイン',
    Register: 'アカウントを作成',
    ForgotPassword: 'パスワードをお忘れですか？',
    OtherLogin: {
      Tip: 'その他のログイン',
    },
  },
  UpdateView: {
    CodeInputPrefix1: 'メールの認証コード',
    CodeInputPrefix0: 'SMSの認証コード',
    CodeInputPrefix: '認証コード',
    PasswordInputPrefix1: 'パスワード',
    PasswordInputPrefix2: 'パスワード（確認）',
  },
  AccountInput: {
    Type0: '電話番号',
    Type1: 'メール',
    Type2: 'アカウント',
    Type3: 'ID',
    ID: 'ID',
  },
  PasswordInput: {
    Placeholder: 'パスワード（%{minLen} - %{maxLen}文字）',
  },
  CodeInput: {
    Placeholder: '認証コード',
    Btn: '認証コードを取得',
  },
  SearchInput: {
    Placeholder: '検索',
  },
  LoginButton: {
    Loading: 'ログイン中…',
  },
  UserAgreement: {NotAgreed: 'ログインに関する規約に同意してください'},
  InputValidator: {
    AccountError: '正しいアカウントを入力してください',
    PhoneNumberError: '正しい電話番号を入力してください',
    EmailError: '正しいメールアドレスを入力してください',
    IDError: '正しいIDを入力してください',
    PwdError: '正しいパスワードを入力してください',
    PwdDifferent: 'パスワードが一致しません',
    CodeError: '正しい認証コードを入力してください',
  },
  ImageSliderCaptcha: {
    Default: '右にスライドしてパズルを完成させてください',
    Loading: '読み込み中…',
    Errors: '失敗が多すぎます。タップして再試行',
    LoadFailed: '読み込めませんでした。タップして再試行',
  },
  CreateAccountPopup: {
    Title: 'アカウントを作成',
    Btn: 'アカウントを作成',
  },
  BindAccountPopup: {
    Title1: 'メールアドレスを登録',
    Title0: '電話番号を登録',
    Title: 'アカウントを連携',
    Reason: '機種変更やパスワード忘れでも、これでログインできます',
    Btn: '登録する',
  },
  ForgotPasswordPopup: {
    Title: 'パスワードの再設定',
    Btn: 'パスワードを再設定',
  },
  Register: {
    Error: 'アカウントを作成できませんでした',
  },
  Login: {
    Error: 'ログインできませんでした',
    AutoLogging: '自動ログイン中…',
    QQUninstalled: 'QQをインストールしてからログインしてください',
    WxUninstalled: 'WeChatをインストールしてからログインしてください',
  },
  Bind: {
    PhoneBindError: '電話番号を登録できませんでした',
    PhoneBoundError: 'この電話番号はすでに登録されています',
    EmailBindError: 'メールアドレスを登録できませんでした',
    CodeError: '正しい認証コードを入力してください',
    NetError: 'ネットワーク接続を確認してください',
    Success: '登録しました',
  },
  ResetPassword: {
    Success: 'パスワードを再設定しました',
    Error: 'パスワードを再設定できませんでした',
  },
};
