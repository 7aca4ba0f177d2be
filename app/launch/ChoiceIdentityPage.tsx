import {observer} from 'mobx-react-lite';
import {type ReactNode, useEffect, useState} from 'react';
import {Config} from '../shell/Config.ts';
import {Choice} from './Choice.tsx';
import {Identity, IdentityVm} from './IdentityVm.ts';

/** Asks a first-time user of the four-pillars edition how well they know charts; everybody else passes through. */
export const ChoiceIdentityPage = observer(function ChoiceIdentityPage({children}: {children: ReactNode}) {
  const [showHome, setShowHome] = useState(false);
  const asks = Config.BzIdentity.switch && Config.appName === 'Fp';
  useEffect(() => void IdentityVm.load(), []);

  if (!asks || showHome || IdentityVm.identity !== Identity.DEFAULT_USER) return children;
  const choose = (identity: Identity) => {
    IdentityVm.updateIdentity(identity);
    setShowHome(true);
  };
  return <Choice onChoose={choose} />;
});
