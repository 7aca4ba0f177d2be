import {slot} from './slot.ts';

/** A device shows with this to the service who its user is. `uid` 1 and below stand for nobody. */
export type LoginData = {uid: number; hash: string; jsessionId: string; autoLoginToken: string};

/** The part of the login that everything below the accounts knows. Accounts fill it at start; until then nobody is logged in. */
const login = slot({
  isLogged: (): boolean => false,
  isLogging: (): boolean => false,
  /**
   * Waits for a login that is under way, such as the automatic one at the start. False when the phone keeps a login of which the
   * service has said nothing so far.
   */
  settled: async (): Promise<boolean> => true,
  userId: (): number | undefined => undefined,
  /**
   * The owner of what is kept on the device: the logged user, or the one whose login the phone keeps and the service has yet to
   * confirm. Without an owner it is the device's own.
   */
  owner: async (): Promise<number | undefined> => currentLogin.userId(),
  /** The logged user's identity, or the guest's. The request client keeps its `jsessionId` up to date. */
  loginData: (): LoginData | undefined => undefined,
  /** The user whom a request is for: until the automatic login has an answer, the one whose login the phone keeps. */
  identity: async (): Promise<LoginData | undefined> => currentLogin.loginData(),
  groups: async (): Promise<(number | string)[]> => [],
  toLoginPage: () => {},
  /** Ends the login here when its session is over on the service, and tells the user: with few words where they have pressed. */
  checkSession: async (_isPressed = true) => {},
  /** Forgets the stored user. */
  cancellation: () => {},
});

export const currentLogin = login.use;
export const provideLogin = login.fill;
