import {showOverlay} from '../../ground/kit/overlay.tsx';
import {PageLoading} from '../../ground/kit/frame/PageLoading.tsx';
import {lazyPage} from '../../ground/shell/pages.ts';
import {Meanwhile} from '../../ground/kit/Meanwhile.tsx';

const AgreementText = lazyPage(() => import('./AgreementText.tsx'), 'AgreementText');

/** Opens one of the two texts above the consent dialog: whatever becomes of it, the question of consent stays open below. */
export function showAgreement(type: 1 | 2) {
  const overlay = showOverlay(
    <Meanwhile fallback={<PageLoading />}>
      <AgreementText type={type} onClose={() => overlay.close()} />
    </Meanwhile>,
    {place: 'fill'},
  );
}
