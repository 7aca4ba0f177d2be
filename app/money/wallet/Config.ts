import {addSettings} from '../../ground/shell/Config.ts';

/** What the purse shows, and where it leads. */
export const Config = addSettings({
  personal: {showMyGift: true, myGift: {module: 'giftReward' as const, action: 'getMyGifts' as const}},
  /** The operator sets it. Without an address people write by the feedback form. */
  customerService: {email: ''},
  /** The least that is paid out, in yuan. */
  applyMoney: {limitMoney: 20},
});
