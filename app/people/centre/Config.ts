import {addSettings} from '../../ground/shell/Config.ts';

export const Config = addSettings({
  personal: {myPaipan: {paipanType: 0}, honestScore: true},
  vip: {enable: true},
});
