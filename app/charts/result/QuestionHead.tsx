import type {ReactNode} from 'react';
import type {PaiPanPage} from '../paipan/index.ts';
import {PaiPanInfo} from './info/PaiPanInfo.tsx';
import {OfferLabel} from './OfferLabel.tsx';
import {rewardOf} from './rewardOf.ts';
import {UserInfo} from './UserInfo.tsx';

/** Whose chart it is, what was asked, and what is set out for an answer. */
export function QuestionHead({data, children}: {data: PaiPanPage; children?: ReactNode}) {
  const {paipan, guaxiang, isHideGZInfo} = data;
  const {paipantype, offerState} = paipan;
  const {money, isEarned} = rewardOf(paipan);
  return (
    <>
      <UserInfo paipan={paipan} isHideGZInfo={isHideGZInfo} />
      <PaiPanInfo
        paipan={paipan}
        guaxiang={guaxiang}
        isHideGZInfo={isHideGZInfo}
        corner={
          // Made anew for another offer: a label keeps what it was made with.
          <OfferLabel
            key={`${paipantype} ${offerState} ${money}`}
            paiPanType={paipantype}
            offerState={offerState}
            money={money}
            isEarned={isEarned}
          />
        }
      >
        {children}
      </PaiPanInfo>
    </>
  );
}
