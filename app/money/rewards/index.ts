import {waitedFor} from '../../ground/network/indicators.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {get, put} from '../../ground/shell/storage.ts';
import type {Rewarded, Saved} from './RewardSheet.tsx';

/** The coins that a user gave last, as text. */
const LAST = 'lastReward';

/** Opens the sheet on which people thank somebody for what they have written, at what they gave last. */
export async function reward(
  rewarded: Rewarded,
  person: {id: number; nickName: string},
  onGiven: (saved: Saved) => void,
) {
  const userId = currentLogin.userId() ?? 0;
  const [{showReward}, wanted] = await waitedFor(
    Promise.all([import('./RewardSheet.tsx'), get<string>(LAST, userId).catch(() => '')]),
  );
  showReward({
    rewarded,
    person,
    wanted,
    onGiven(saved) {
      if (!saved.gift) put(LAST, userId, String(saved.rewardMoney / 10));
      onGiven(saved);
    },
  });
}
