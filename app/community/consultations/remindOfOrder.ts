import {showCustomConfirm} from '../../ground/kit/Confirm.tsx';
import {ask} from '../../ground/network/ask.ts';
import {t} from '../../ground/shell/I18n.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {navigationReady, topPage} from '../../ground/shell/stack.ts';

const text = (key: string, name?: string) => t(`bus.panApt.oneToOne.${key}`, {name});

/**
 * Reminds a buyer, after each login, that they have paid for a reading and its master waits for the question. A user on another
 * page already has it in mind.
 */
export async function remindOfOrder() {
  const {orderId, name} = await ask('dovAroZevoint', 'checkNoBindPanOrder').catch(() => ({
    orderId: undefined,
    name: '',
  }));
  // At the start the answer often comes before the pages.
  await navigationReady;
  if (!orderId || topPage()?.name !== 'Home') return;
  const go = () => void gotoCheck('oneToOneSuccessPage', undefined, {orderId});
  showCustomConfirm({
    title: text('title'),
    content: text('content', name),
    btnSource: [{text: t('public.confirm.cancel')}, {text: text('btn'), fun: go}],
  });
}
