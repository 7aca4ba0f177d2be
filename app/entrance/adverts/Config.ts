import {addSettings} from '../../ground/shell/Config.ts';

export const Config = addSettings({
  advertise: {
    /** Seconds until the next one, wherever several stand together. */
    showTime: {offerHallPage: 4},
  },
});
