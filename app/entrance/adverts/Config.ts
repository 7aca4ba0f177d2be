import {addSettings} from '../../ground/shell/Config.ts';
import type {Advert} from './Advert.ts';

export const Config = addSettings({
  advertise: {
    /** Seconds until the next one, wherever several stand together. */
    showTime: {offerHallPage: 4},
    /** Places that stay empty when they are turned off, whatever was published for them. */
    isShow: {offerHallEnable: true, rankTopEnable: true, personalCenterEnable: true},
  },
  /** Stand where nothing was published. */
  defaultAdvertiseArray: [] as Advert[],
});
