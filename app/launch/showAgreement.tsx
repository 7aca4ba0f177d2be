import {lazy} from 'react';
import {showOverlay} from '../kit/overlay.tsx';

const AgreementText = lazy(async () => ({default: (await import('./AgreementText.tsx')).AgreementText}));

/** Opens one of the two texts above the consent dialog: whatever becomes of it, the question of consent stays open below. */
export function showAgreement(type: 1 | 2) {
  const overlay = showOverlay(<AgreementText type={type} onClose={() => overlay.close()} />, {place: 'fill'});
}
