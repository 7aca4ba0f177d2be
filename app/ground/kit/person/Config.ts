import {addSettings} from '../../shell/Config.ts';

/** What stands beside people's pictures, and whether these lead to their pages. */
export const Config = addSettings({
  isShowUserLevel: true,
  avatar: {isGotoUserData: true},
  vip: {enable: true},
  personal: {showAuthenticationBtn: true},
});
