import {slot} from './slot.ts';

/** What a device shows of its user to the service. `uid` 1 and below stand for nobody. */
export type LoginData = {uid: number; hash: string; jsessionId: string; autoLoginToken: string};

/** What everything below the accounts knows of the logged user. Accounts fill it at start; until then nobody is logged in. */
const login = slot({
  isLogged: (): boolean => false,
  isLogging: (): boolean => false,
  userId: (): number | undefined => undefined,
  /** The logged user's identity, or the guest's. The request client keeps its `jsessionId` up to date. */
  loginData: (): LoginData | undefined => undefined,
  groups: async (): Promise<(number | string)[]> => [],
  toLoginPage: () => {},
  toOneKeyLoginPage: () => {},
  /** Forgets the stored user. */
  cancellation: () => {},
});

export const currentLogin = login.use;
export const provideLogin = login.fill;
