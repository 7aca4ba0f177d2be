import {vendorKit} from './vendorKit';

/** What the system's sheet gave: the signed-on Apple account, or why there is none. */
export type AppleAuthorization = {user: string; identityToken?: string; errorMsg?: string} & Record<string, unknown>;

type Kit = {
  isIos13(): Promise<unknown>;
  authorization(): unknown;
  addListener(event: 'Apple_Authorization', handler: (record: AppleAuthorization) => void): {remove(): void};
};

const withKit = vendorKit<Kit>('SignInApple');

export const SignInApple = {
  /** The text "true" where the phone offers it. */
  isIos13: () => withKit(kit => kit.isIos13()),

  /** Opens the system's sheet and waits for its outcome. */
  authorization: () => {
    let subscription: {remove(): void} | undefined;
    return withKit(
      kit =>
        new Promise<AppleAuthorization>((resolve, reject) => {
          subscription = kit.addListener('Apple_Authorization', resolve);
          Promise.resolve(kit.authorization()).catch(reject);
        }),
    ).finally(() => subscription?.remove());
  },
};
