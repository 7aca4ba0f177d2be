import type {ReactNode} from 'react';
import {type PaiPanPage, PLAIN} from '../paipan/index.ts';
import {PaiPanInfo} from './info/PaiPanInfo.tsx';
import {OfferLabel} from './OfferLabel.tsx';
import {rewardOf} from './rewardOf.ts';
import {UserInfo} from './UserInfo.tsx';

type Props = {
  data: PaiPanPage;
  /** False where the page's title shows the question already. Its reward is left out, too. */
  question?: boolean;
  children?: ReactNode;
};

/** Shows whose chart it is, what was asked, and the reward for an answer. */
export function QuestionHead({data, question = true, children}: Props) {
  const {paipan, guaxiang, isHideGZInfo} = data;
  const {paipantype, offerState} = paipan;
  const {money, isEarned} = rewardOf(paipan);
  // People know that a chart of theirs is theirs.
  const isOwn = paipan.isOwner && paipantype === PLAIN;
  return (
    <>
      {!isOwn && <UserInfo paipan={paipan} isHideGZInfo={isHideGZInfo} />}
      <PaiPanInfo
        paipan={paipan}
        guaxiang={guaxiang}
        isHideGZInfo={isHideGZInfo}
        question={question}
        corner={
          question && <OfferLabel paiPanType={paipantype} offerState={offerState} money={money} isEarned={isEarned} />
        }
      >
        {children}
      </PaiPanInfo>
    </>
  );
}
