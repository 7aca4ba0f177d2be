import {useIsFocused} from '@react-navigation/native';
import {observer} from 'mobx-react-lite';
import {type ReactElement, useEffect} from 'react';
import {Page} from '../../ground/kit/Page.tsx';
import {FailedState, LoadingState} from '../../ground/kit/States.tsx';
import type {Kept} from '../../ground/shell/Kept.ts';

type Props = {kept: Kept<unknown>; title: string; failure: string; children(): ReactElement};

/** A page of what the service keeps for the user. It asks anew whenever it comes into sight: another phone may have changed it. */
export const KeptPage = observer(function KeptPage({kept, title, failure, children}: Props) {
  const isSeen = useIsFocused();
  useEffect(() => void (isSeen && kept.load()), [isSeen, kept]);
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
