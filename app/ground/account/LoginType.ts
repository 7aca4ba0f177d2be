import {twoWay} from '../shell/twoWay.ts';

export {AccountType} from '../network/forcedBinding.ts';

export const LoginType = {
  ACCOUNT: 'account',
  EMAIL: 'email',
  PHONE: 'phone',
  WE_CHAT: 'we_chat',
  QQ: 'qq',
  APPLE: 'apple',
  AUTO: 'auto',
  REFRESH: 'refresh',
} as const;
export type LoginType = (typeof LoginType)[keyof typeof LoginType];

export const LoginErrorCode = twoWay({
  ACCOUNT_NOT_EXIST: -5,
  /** The outside account is fine but has no account here yet; the failure's `data` is what a registration needs. */
  THIRD_TO_REGISTER: 9,
  UNKNOWN: 10,
  /** A code alone doesn't open this account, since its phone number may have passed to somebody else. */
  NUMBER_PASSED: 707,
});

export const ThirdPlatform = twoWay({QQ: 0, WECHAT: 1, APPLE: 2, TIKTOK: 3});

export const BindState = twoWay({UNBOUND: 0, BOUND: 1, ACCOUNT_NOT_EXIST: 2});

/** What the service says of an Apple authorization. */
export const VerifyResult = twoWay({
  SUCCESS: 1,
  THIRD_AUTH_CODE_INVALID: -1,
  FAIL_ILLEGAL_REQ: -2,
  FAIL_GET_PUBLIC_KEY: -3,
});

export const loginModule = 'loginAction';
