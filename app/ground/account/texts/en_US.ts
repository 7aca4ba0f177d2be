/*
 * Holds the English wording for the account screens: logging in, creating an account, linking an
 * address, resetting a password, and the messages for refused input. The entries form a tree of
 * groups with the same shape as the Chinese one, from which their type is derived. The import
 * takes a type alone, so it vanishes when the code is built and brings no Chinese text along.
 */
import type {Texts} from './zh_CN.ts';

/**
 * A key that is missing here, or that the Chinese texts lack, fails the type check. The names
 * inside %{…} are mere text to the compiler and must be kept by hand: with minLen 8 and maxLen 16
 * the placeholder reads 'Password (8 - 16 characters)'. A final 0 means phone and 1 email in Type,
 * CodeInputPrefix and the popup's Title, but PasswordInputPrefix1 and 2 are the first and second
 * entry of one password.
 */
export const en_US: Texts = {
  Common: {
    NotReceived: 'No code received?',
    WithReason: '%{text}: %{reason}',
  },
  PhoneAreaCodePage: {
    Title: 'Country code',
  },
  LoginView: {
    PasswordLogin: 'Password login',
    CodeLogin: 'Code login',
    Login: 'Log in',
    Register: 'Create account',
    ForgotPassword: 'Forgot password?',
    OtherLogin: {
      Tip: 'Other ways',
    },
  },
  UpdateView: {
    CodeInputPrefix1: 'Email code',
    CodeInputPrefix0: 'Phone code',
    CodeInputPrefix: 'Code',
    PasswordInputPrefix1: 'Password',
    PasswordInputPrefix2: 'Password again',
  },
  AccountInput: {
    Type0: 'Phone',
    Type1: 'Email',
    Type2: 'Account',
    Type3: 'ID',
    ID: 'ID',
  },
  PasswordInput: {
    Placeholder: 'Password (%{minLen} - %{maxLen} characters)',
  },
  CodeInput: {
    Placeholder: 'Code',
    Btn: 'Get code',
  },
  SearchInput: {
    Placeholder: 'Search',
  },
  LoginButton: {
    Loading: 'Logging in…',
  },
  UserAgreement: {NotAgreed: 'Please accept the terms first'},
  InputValidator: {
    AccountError: 'Please enter a valid account',
    PhoneNumberError: 'Please enter a valid phone number',
    EmailError: 'Please enter a valid email address',
    IDError: 'Please enter a valid ID',
    PwdError: 'Please enter a valid password',
    PwdDifferent: 'The passwords differ',
    CodeError: 'Please enter the right code',
  },
  ImageSliderCaptcha: {
    Default: 'Drag to complete the puzzle',
    Loading: 'Loading…',
    Errors: 'Too many tries. Tap to start again',
    LoadFailed: "It didn't load. Tap to try again",
  },
  CreateAccountPopup: {
    Title: 'Create account',
    Btn: 'Create account',
  },
  BindAccountPopup: {
    Title1: 'Link email',
    Title0: 'Link phone number',
    Title: 'Link account',
    Reason: 'With it you can still log in on a new phone or without your password',
    Btn: 'Link',
  },
  ForgotPasswordPopup: {
    Title: 'Forgot password',
    Btn: 'Reset password',
  },
  Register: {
    Error: "The account wasn't created",
  },
  Login: {
    Error: 'The login failed',
    AutoLogging: 'Logging in…',
    QQUninstalled: 'Please install QQ first',
    WxUninstalled: 'Please install WeChat first',
  },
  Bind: {
    PhoneBindError: "The phone number wasn't linked",
    PhoneBoundError: 'This phone number belongs to another account',
    EmailBindError: "The email address wasn't linked",
    CodeError: 'Please enter the right code',
    NetError: 'Please check your connection',
    Success: 'Linked',
  },
  ResetPassword: {
    Success: 'Your new password holds from now on',
    Error: "The password wasn't changed",
  },
};
