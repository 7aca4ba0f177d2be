import {addSettings} from '../../ground/shell/Config.ts';
import {serviceAddress} from '../../ground/platform/address.ts';

/** What a chart's page shows of its question, and how it is shared. */
export const Config = addSettings({
  release: {
    /** The longest texts that the question of a chart takes. */
    releaseProcess: {descLimit: 200, nameLimit: 20, ageLimit: 3},
    /** Whether charts tell of a high or a pinned reward. */
    offerTop: true,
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
