import {coinsOf} from '../../ground/kit/money.ts';
import {type PaiPan, RUNNING} from '../paipan/index.ts';

type Offered = Pick<PaiPan, 'offerState' | 'offerAmount' | 'earnings' | 'isOwner'>;

/** The words for a question's reward: its asker reads the whole of it, and everybody else what an answer earns. */
export const rewardOf = ({offerState, offerAmount, earnings, isOwner}: Offered) =>
  offerState === RUNNING && earnings && !isOwner
    ? {money: coinsOf(earnings), isEarned: true}
    : {money: offerAmount, isEarned: false};
