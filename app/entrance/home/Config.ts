import {addSettings} from '../../ground/shell/Config.ts';

/** Which tabs there are. */
export const Config = addSettings({
  pageName: {yiQuanEnable: true},
});
