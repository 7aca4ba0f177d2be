import {addSettings} from '../../ground/shell/Config.ts';
import {serviceAddress} from '../../ground/platform/address.ts';

/** What a chart's page shows of its question, and how it is shared. */
export const Config = addSettings({
  release: {
    /** The hours of the night, in which published questions wait longer for their review. */
    releaseButton: {nightStart: 23, nightEnd: '7' as number | string},
    /** The longest texts that the question of a chart takes. */
    releaseProcess: {descLimit: 200, nameLimit: 20, ageLimit: 3},
    /** Whether charts tell of a high or a pinned reward. */
    offerTop: true,
  },
  personal: {
    paipanComponent: {
      onQAIOS: 'paipan/rewardOrange.png' as const,
      endQAIOS: 'paipan/rewardGray.png' as const,
      rewardOrange: 'paipan/rewardOrange.png' as const,
      rewardGray: 'paipan/rewardGray.png' as const,
    },
  },
  /** Coins from which on a reward counts as high. */
  offerHighAmountNum: 50,
  share: {
    config: {
      /** The web site that shows shared charts. */
      shareDomain: serviceAddress.host,
      shareModule: 'share',
      shareAction: 'paipan',
      shareGid: 6,
      shareThumbImage: '',
    },
  },
});
