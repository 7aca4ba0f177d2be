import {vendorKit} from './vendorKit';

/** What QQ gives the phone after a sign-on. */
type QQCredentials = {userid: string; access_token?: string} & Record<string, unknown>;

const withKit = vendorKit<{isQQInstalled(): Promise<unknown>; ssoLogin(): Promise<QQCredentials>}>('QQKit');

export const qq = {
  /** Fails where the QQ app is missing. */
  checkInstalled: () => withKit(kit => kit.isQQInstalled()),
  singleSignOn: () => withKit(kit => kit.ssoLogin()),
};
