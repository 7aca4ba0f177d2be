import {addSettings} from '../../ground/shell/Config.ts';

/** What the purse shows, and where it leads. */
export const Config = addSettings({
  personal: {showMyGift: true, myGift: {module: 'giftReward' as const, action: 'getMyGifts' as const}},
  customerService: {email: 'service@ruvazu.example'},
  /** The least that is paid out, in yuan. */
  applyMoney: {limitMoney: 20},
});
