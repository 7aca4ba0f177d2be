import {addSettings} from '../../ground/shell/Config.ts';

/** What people are offered to give. */
export const Config = addSettings({
  reply: {
    reward: {
      /** In 易币. Anything else is written. `defaultIndex` is the one that is chosen at first. */
      rewardWindow: {dataSource: [1, 2, 5, 10, 20, 50] as readonly number[], defaultIndex: 2},
      /** How many of a gift people give at once. */
      giftReward: {giftNums: [1, 2, 6, 10] as readonly number[]},
      /** In 易币: the gift that stands first. */
      giftRewardV2DefaultIndexPrice: 16,
    },
  },
});
