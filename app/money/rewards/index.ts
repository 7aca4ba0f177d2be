import {waitedFor} from '../../ground/network/indicators.ts';
import {ask} from '../../ground/network/ask.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {get, put} from '../../ground/shell/storage.ts';
import type {Rewarded, Saved, Thanks} from './RewardSheet.tsx';

export {GiftPicture} from './GiftPicture.tsx';

const LAST = 'lastThanks';

/**
 * Opens the sheet on which people thank somebody for what they have written:
 * `reward({rewardType, rewardReplyId, paiPanId}, person, onGiven)`. What they gave last is preselected.
 */
export async function reward(
  rewarded: Rewarded,
  person: {id: number; nickName: string},
  onGiven: (saved: Saved) => void,
) {
  const isRefused = await ask('reward', 'checkRewarded', rewarded, {busy: true, logsIn: false}).then(
    () => false,
    () => true,
  );
  if (isRefused) return;
  const userId = currentLogin.userId() ?? 0;
  const [{showReward}, chosen] = await waitedFor(
    Promise.all([import('./RewardSheet.tsx'), get<Thanks>(LAST, userId).catch(() => undefined)]),
  );
  showReward({
    rewarded,
    person,
    chosen,
    onGiven(saved, thanks) {
      put(LAST, userId, thanks);
      onGiven(saved);
    },
  });
}
