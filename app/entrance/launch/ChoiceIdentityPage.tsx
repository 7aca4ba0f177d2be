/*
 * Stands between the launch and the app and decides at each draw between the question and the
 * children. That rests on the settings, the identity in IdentityVm and a local flag set once an
 * answer is given.
 */
import {observer} from 'mobx-react-lite';
import {type ReactNode, useEffect, useState} from 'react';
import {PageLoading} from '../../ground/kit/frame/PageLoading.tsx';
import {Recovering} from '../../ground/kit/frame/Recovering.tsx';
import {Config} from './Config.ts';
import {lazyPage} from '../../ground/shell/pages.ts';
import {Identity, IdentityVm} from './IdentityVm.ts';
import {Meanwhile} from '../../ground/kit/Meanwhile.tsx';

const Choice = lazyPage(() => import('./Choice.tsx'), 'Choice');

/** Asks a first-time user of the four-pillars edition how well they know charts; everybody else passes through. */
export const ChoiceIdentityPage = observer(function ChoiceIdentityPage({children}: {children: ReactNode}) {
  const [showHome, setShowHome] = useState(false);
  const asks = Config.BzIdentity.switch && Config.appName === 'Fp';
  // Nothing waits for this: the identity is DEFAULT_USER until it arrives, so the question may
  // show first and give way by itself.
  useEffect(() => void IdentityVm.load(), []);

  if (!asks || showHome || IdentityVm.identity !== Identity.DEFAULT_USER) return children;
  const choose = (identity: Identity) => {
    IdentityVm.updateIdentity(identity);
    setShowHome(true);
  };
  return (
    <Recovering>
      <Meanwhile fallback={<PageLoading />}>
        <Choice onChoose={choose} />
      </Meanwhile>
    </Recovering>
  );
});
