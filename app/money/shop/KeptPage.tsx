import {observer} from 'mobx-react-lite';
import {type ReactElement, useEffect} from 'react';
import {Page} from '../../ground/kit/Page.tsx';
import {FailedState, LoadingState} from '../../ground/kit/States.tsx';
import {useReturn} from '../../ground/kit/useReturn.ts';
import type {Kept} from '../../ground/shell/Kept.ts';

type Props = {kept: Kept<unknown>; title: string; failure: string; children(): ReactElement};

/** A page of what the service keeps for the user. It asks anew whenever it comes into sight: another phone may have changed it. */
export const KeptPage = observer(function KeptPage({kept, title, failure, children}: Props) {
  useEffect(() => void kept.load(), [kept]);
  useReturn(() => void kept.load());
  // Nothing was asked for yet, or a login that ended only now has made it forget what was on its way.
  const isLost = kept.value === undefined && kept.state === 'idle';
  useEffect(() => void (isLost && kept.state === 'idle' && kept.load()), [isLost, kept]);
  if (kept.value !== undefined) return children();
  return (
    <Page title={title}>
      {kept.state === 'failed' ? <FailedState text={failure} onPress={() => void kept.load()} /> : <LoadingState />}
    </Page>
  );
});
