import {addSettings} from '../../ground/shell/Config.ts';

export const Config = addSettings({
  personal: {myPaipan: {paipanType: 0}, honestScore: true, location: true, showUserExclusiveReport: true},
  /** Whether the app may follow where the phone goes. */
  isLocation: {isOpen: true},
  vip: {enable: true},
  baiduMJT: {myPage: {id: 'personalCenter', name: '个人中心'}},
});
