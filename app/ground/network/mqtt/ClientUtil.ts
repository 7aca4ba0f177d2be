import {Config} from '../../shell/Config.ts';
import {getUniqueID} from '../../shell/device.ts';
import {currentLogin} from '../../shell/login.ts';

const GUEST = 1;
const userId = () => (currentLogin.isLogged() ? (currentLogin.userId() ?? GUEST) : GUEST);

/** The names under which the broker knows this phone and its user. */
export const ClientUtil = {
  getClientId: () => `${userId()}_${getUniqueID() || ClientUtil.getUserName()}`,

  /** The only name for which the service issues this user a password. */
  getUserName: () => `${Config.appId}_${userId()}`,
};
