import type {Rewarded, Saved} from './RewardSheet.tsx';

/** Opens the sheet on which people thank somebody for what they have written. */
export async function reward(
  rewarded: Rewarded,
  person: {id: number; nickName: string},
  onGiven: (saved: Saved) => void,
) {
  const {showReward} = await import('./RewardSheet.tsx');
  showReward({rewarded, person, onGiven});
}
