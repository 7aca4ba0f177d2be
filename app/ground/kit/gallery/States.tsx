/*
 * Shows the empty, failed and loading states in cards of their own, then two sets of waiting rows.
 * Pressing does nothing here, as the handlers are empty.
 */
import {Card} from '../Card.tsx';
import {EmptyState, FailedState, LoadingState} from '../States.tsx';
import {WaitingRows} from '../Waiting.tsx';

export const States = () => (
  <>
    <Card>
      <EmptyState text="还没有排盘。心里有事，先起一卦看看。" action="去排盘" onPress={() => {}} />
    </Card>
    <Card>
      <FailedState text="网络不通，请检查后再试" onPress={() => {}} />
    </Card>
    <Card>
      <LoadingState />
    </Card>
    <WaitingRows count={2} picture="round" button />
    <WaitingRows count={2} picture="wide" />
  </>
);
