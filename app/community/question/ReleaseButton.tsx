import {observer} from 'mobx-react-lite';
import {isBzPaiPan, isLyPaiPan} from '../../charts/paipan/index.ts';
import {useCouponFor} from '../../money/coupons/index.ts';
import {Button} from '../../ground/kit/Button.tsx';
import {Buttons} from '../../ground/kit/Buttons.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {loggedIn} from '../../ground/shell/loggedIn.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {isStackPage} from '../../ground/shell/pages.ts';
import {logEvent} from '../../ground/shell/statistics.ts';
import {releaseParts} from '../../charts/result/index.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {threadOf} from './Thread.ts';

const text = (key: string) => t(`bus.release.releaseButton.${key}`);

type Props = {page: ResultPageHandler};

export async function _savePaipan(page: ResultPageHandler) {
  const id = await page.checkSave();
  logEvent('savePaiPan', '保存排盘点击');
  return id;
}

/** Saving opens the service's readings, and whoever saves for their sake is led to them. */
export async function saveToRead(page: ResultPageHandler) {
  if ((await _savePaipan(page)) > 0) threadOf(page).leadToHead();
}

/** Leads to the release of a chart, which is saved on the way. */
export async function _gotoReleasePage(page: ResultPageHandler) {
  if (!(await loggedIn('登录后请大师解读'))) return;
  const paipanId = page.isSave ? page.paipanId : await _savePaipan(page);
  if (paipanId > 0) await gotoCheck('releasePage', undefined, {paipanId});
}

/** The buttons of the bar here and now: only those that have a page to lead to. */
function offered(page: ResultPageHandler) {
  const {isSave, isPaipanType, isOwner} = page;
  if (!isOwner) return undefined;
  const isLogged = currentLogin.isLogged();
  const parts = releaseParts({isLogged, isSave, isPaipanType});
  const release = parts.release && isStackPage('releasePage');
  return parts.save || release ? {save: parts.save, release} : undefined;
}

/** The caster's acts for a chart: keep it, and ask masters about it. */
export const ReleaseButton = observer(function ReleaseButton({page}: Props) {
  const {save, release} = offered(page) ?? {};
  const hasCoupon = useCouponFor(page.paipan.type1);
  const {paiPanTypeId} = page.paipan;
  // The service reads no couples.
  const isRead = isLyPaiPan(paiPanTypeId) || (isBzPaiPan(paiPanTypeId) && !('hePan' in page.data.guaxiang));
  return (
    <Buttons>
      {release && (
        <Button
          kind={save ? 'soft' : 'main'}
          note={hasCoupon ? '有优惠券可用' : undefined}
          onPress={() => _gotoReleasePage(page)}
        >
          {text('findMasterDivination')}
        </Button>
      )}
      {save && (
        <Button onPress={() => (isRead ? saveToRead : _savePaipan)(page)}>
          {text(isRead ? 'saveRightText' : 'saveOnly')}
        </Button>
      )}
    </Buttons>
  );
});
