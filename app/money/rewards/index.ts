import type {Rewarded, Saved} from './RewardSheet.tsx';

/** Opens the sheet on which people give thanks for something that somebody wrote. */
export async function reward(rewarded: Rewarded, name: string, onGiven: (saved: Saved) => void) {
  const {showReward} = await import('./RewardSheet.tsx');
  showReward({rewarded, name, onGiven});
}
