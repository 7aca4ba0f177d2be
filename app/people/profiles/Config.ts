import {addSettings} from '../../ground/shell/Config.ts';

export const Config = addSettings({
  /** Whose numbers people see of each other: 0 six lines, else four pillars. */
  personal: {myPaipan: {paipanType: 0}},
});
