/**
 * Holds the simplified Chinese wording for the account screens and is at the same time the pattern
 * for the other languages. Their type is taken from this object, so adding, renaming or removing a
 * key here breaks the type check of each of them until they follow. There is no 'as const': the
 * values count as plain strings, which is what lets a translation differ from the Chinese.
 */
export const zh_CN = {
  Common: {
    NotReceived: '未收到验证码？',
    WithReason: '%{text}：%{reason}',
  },
  PhoneAreaCodePage: {
    Title: '手机号区号',
  },
  LoginView: {
    PasswordLogin: '账号登录',
    CodeLogin: '验证码登录',
    Login: '登录',
    Register: '创建账号',
    ForgotPassword: '忘记密码？',
    OtherLogin: {
      Tip: '其它登录',
    },
  },
  UpdateView: {
    CodeInputPrefix1: '邮箱验证码',
    CodeInputPrefix0: '手机验证码',
    CodeInputPrefix: '验证码',
    PasswordInputPrefix1: '密码',
    PasswordInputPrefix2: '确认密码',
  },
  AccountInput: {
    Type0: '手机号',
    Type1: '邮箱',
    Type2: '账号',
    Type3: 'ID',
    ID: 'ID',
  },
  PasswordInput: {
    Placeholder: '密码（%{minLen} - %{maxLen} 字符）',
  },
  CodeInput: {
    Placeholder: '验证码',
    Btn: '获取验证码',
  },
  SearchInput: {
    Placeholder: '搜索',
  },
  LoginButton: {
    Loading: '正在登录…',
  },
  UserAgreement: {NotAgreed: '请同意相关登录协议'},
  InputValidator: {
    AccountError: '请输入正确的账号',
    PhoneNumberError: '请输入正确的手机号',
    EmailError: '请输入正确的邮箱地址',
    IDError: '请输入正确的 ID',
    PwdError: '请输入正确的密码',
    PwdDifferent: '输入的密码不一致',
    CodeError: '请输入正确的验证码',
  },
  ImageSliderCaptcha: {
    Default: '向右拖动滑块填充拼图',
    Loading: '加载中…',
    Errors: '失败过多，点击重试',
    LoadFailed: '加载失败，点击重试',
  },
  CreateAccountPopup: {
    Title: '创建账号',
    Btn: '创建账号',
  },
  BindAccountPopup: {
    Title1: '绑定邮箱',
    Title0: '绑定手机号',
    Title: '绑定账号',
    Reason: '换了手机或忘了密码，还能用它登录',
    Btn: '绑定',
  },
  ForgotPasswordPopup: {
    Title: '忘记密码',
    Btn: '重置密码',
  },
  Register: {
    Error: '创建账号失败',
  },
  Login: {
    Error: '登录失败',
    AutoLogging: '自动登录中…',
    QQUninstalled: '请安装 QQ 再进行登录',
    WxUninstalled: '请安装微信再进行登录',
  },
  Bind: {
    PhoneBindError: '手机号绑定失败',
    PhoneBoundError: '该手机号已被绑定',
    EmailBindError: '邮箱绑定失败',
    CodeError: '请输入正确的验证码',
    NetError: '请检查网络连接是否正常',
    Success: '绑定成功',
  },
  ResetPassword: {
    Success: '重置密码成功',
    Error: '重置密码失败',
  },
};

/**
 * Derived from the object, so keys are never listed twice. It demands the same nesting and a
 * string at each end, but it can't see whether a translation kept a placeholder such as %{reason}.
 */
export type Texts = typeof zh_CN;
