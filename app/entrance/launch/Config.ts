import {addSettings} from '../../ground/shell/Config.ts';

/** What stands between the start and the first tab. */
export const Config = addSettings({
  userPolicyTips: true,
  BzIdentity: {switch: true, skipDefaultIdentity: 3},
  advertise: {
    /** Seconds */
    showTime: {startPage: 5},
    isShow: {startPageEnable: true},
  },
});
