import {useEffect, useEffectEvent, useState} from 'react';
import {t} from '../../shell/I18n.ts';
import {publicAgreementVm} from '../PublicAgreementVm.ts';
import {AgreementLine} from './AgreementLine.tsx';
import {useShowFaqDetailPage} from './FaqDetailPage.tsx';

type Props = {
  userAgreementTopicId?: number;
  privatePolicyTopicId?: number;
  /** Somebody tried to go on without it. */
  isMissing: boolean;
  /** Told at once, and at every change. Without anything to agree to, everybody has agreed. */
  onAgree(isAgreed: boolean): void;
};

/** The tick without which nobody logs in. Every login page asks for it anew. */
export function UserAgreement({userAgreementTopicId, privatePolicyTopicId, isMissing, onAgree}: Props) {
  const isShown = !!userAgreementTopicId && !!privatePolicyTopicId;
  const [isTicked, setTicked] = useState(false);
  const isAgreed = isTicked || !isShown;
  const showFaqDetailPage = useShowFaqDetailPage();
  const report = useEffectEvent(onAgree);
  useEffect(() => void report(isAgreed), [isAgreed]);
  const toggle = () => {
    setTicked(!isTicked);
    // Forms that ask for the same later on needn't ask again.
    publicAgreementVm.setAgree(!isTicked);
  };
  if (!isShown) return null;
  return (
    <AgreementLine
      isTicked={isTicked}
      onToggle={toggle}
      showTerms={() => void showFaqDetailPage(userAgreementTopicId)}
      showPolicy={() => void showFaqDetailPage(privatePolicyTopicId)}
      error={isMissing ? t('ModuleLogin.UserAgreement.NotAgreed') : undefined}
    />
  );
}
