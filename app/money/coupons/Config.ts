/*
 * Adds the coupon switches to the app's settings, both on to begin with.
 */
import {addSettings} from '../../ground/shell/Config.ts';

export const Config = addSettings({coupon: {enable: true, iosPayEnable: true}});
