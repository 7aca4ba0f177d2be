import {coinsOf} from '../../ground/kit/money.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {type PaiPan, RUNNING} from '../paipan/index.ts';

type Offered = Pick<PaiPan, 'offerState' | 'offerAmount' | 'earnings' | 'isOwner'>;

/** The words for a question's reward: those who can answer read what that earns, and everybody else the whole of it. */
export const rewardOf = ({offerState, offerAmount, earnings, isOwner}: Offered) =>
  offerState === RUNNING && earnings && !isOwner && userZyDataStore.isPassExam()
    ? {money: coinsOf(earnings), isEarned: true}
    : {money: offerAmount, isEarned: false};
