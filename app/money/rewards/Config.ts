import {addSettings} from '../../ground/shell/Config.ts';

/** What people are offered to give. */
export const Config = addSettings({
  reply: {
    reward: {
      /** In 易币. Anything else is written. */
      rewardWindow: {dataSource: [1, 2, 5, 10, 20, 50] as readonly number[]},
      /** In 易币: the gift that is marked. */
      giftRewardV2DefaultIndexPrice: 16,
    },
  },
});
