import type {Texts} from './zh_CN.ts';

export const en_US: Texts = {
  Common: {
    NotReceived: 'Verification code not received?',
  },
  LoginPage: {
    Title: 'Login',
  },
  PhoneAreaCodePage: {
    Title: 'Mobile phone area code',
  },
  LoginView: {
    PasswordLogin: 'Account login',
    CodeLogin: 'Verification code login',
    Login: 'Login',
    Register: 'Create account',
    ForgotPassword: 'Forgot password?',
    OtherLogin: {
      Tip: 'Other logins',
    },
  },
  UpdateView: {
    AccountInputPrefix1: 'Email',
    AccountInputPrefix0: 'Phone number',
    CodeInputPrefix1: 'Email code',
    CodeInputPrefix0: 'Phone code',
    CodeInputPrefix: 'Code',
    PasswordInputPrefix1: 'Password',
    PasswordInputPrefix2: 'Retype Password',
    InputPlaceholder: 'Please enter',
    CodeBtn: 'Obtain',
  },
  AccountInput: {
    Type0: 'Phone number',
    Type1: 'Email',
    Type2: 'Account',
    Type3: 'ID',
    ID: 'ID',
  },
  PhoneNumberInput: {
    AreaCodeDisable: 'It is not yet open to other countries or regions',
  },
  PasswordInput: {
    Placeholder: 'Password (%{minLen} - %{maxLen} characters)',
  },
  CodeInput: {
    Placeholder: 'Verification code',
    Btn: 'Obtain code',
  },
  SearchInput: {
    Placeholder: 'Search',
  },
  LoginButton: {
    Loading: 'Logging in…',
  },
  UserAgreement: {
    Desc: 'I have read and agreed',
    Agreement: '《User Agreement》',
    Policy: '《Privacy Policy》',
    NotAgreed: 'Please agree to the relevant login agreement',
  },
  InputValidator: {
    AccountError: 'Please enter the correct account',
    PhoneNumberError: 'Please enter the correct phone number',
    EmailError: 'Please enter the correct email address',
    IDError: 'Please enter the correct ID',
    PwdError: 'Please enter the correct password',
    PwdDifferent: 'The passwords entered are inconsistent',
    CodeError: 'Please enter the correct verification code',
  },
  ImageSliderCaptcha: {
    Default: 'Drag to complete the puzzle',
    Loading: 'Loading…',
    Errors: 'Too many failures, click retry',
    LoadFailed: 'Failed to load, click retry',
  },
  CreateAccountPopup: {
    Title: 'Create account',
    Btn: 'Create account',
  },
  BindAccountPopup: {
    Title1: 'Bind the email address',
    Title0: 'Bind the phone number',
    Title: 'Bind the account',
    Btn: 'Bind',
  },
  ForgotPasswordPopup: {
    Title: 'Forgot password',
    Btn: 'Reset password',
  },
  Register: {
    Error: 'Failed to create an account',
  },
  Login: {
    Error: 'Login failed',
    AutoLogging: 'Auto logging in…',
    QQUninstalled: 'Please install QQ before logging in',
    WxUninstalled: 'Please install WeChat before logging in',
    UserRefuse: 'User refuses to authorize',
    UserCancel: 'User has cancelled',
    OneClickCodeError: 'One click login failed%{errorCode}, please use another login method',
    OneClickError: '%{prefix}, please use another login method',
  },
  Bind: {
    PhoneBindError: 'The phone number binding failed',
    PhoneBoundError: 'This phone number has been bound',
    EmailBindError: 'The email address binding failed',
    CodeError: 'Please enter the correct verification code',
    NetError: 'Please check whether the network connection is normal',
    Success: 'Bound successfully',
  },
  ResetPassword: {
    Success: 'Password reset was successful',
    Error: 'Password reset failed',
  },
};
