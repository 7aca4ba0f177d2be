import {LoginContext, PhoneNumBindAction} from '../../ground/account/index.ts';
import {t} from '../../ground/shell/I18n.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {type PowerEntry, needsLoginFor} from '../../ground/shell/powers.ts';

/** The gate of everything that is said about a chart. */
const REPLYING = 3;

const hasPhone = () => !!LoginContext.getLoginUser().phoneNum;

const asksForPhone = () =>
  PhoneNumBindAction.checkPhone(LoginContext.getLoginUser(), REPLYING, {
    showNikeName: false,
    guideText: t('public.checkPhone.guideTextReplyPage'),
    buttonText: t('public.checkPhone.submitBtnReplyPage'),
  });

/** Whether the logged user has a phone number; one without is asked for it, where the settings say so. */
export function checkPhoneBind(): boolean {
  if (!hasPhone()) asksForPhone();
  return hasPhone();
}

/** Like `checkPhoneBind`, but the press goes on: once the number is there, or at once if the settings ask nobody. */
export async function phoneBound(): Promise<boolean> {
  if (hasPhone() || !asksForPhone()) return true;
  await new Promise<void>(resolve => {
    const listener = emitter.addListener('phoneNumBind', () => {
      listener.remove();
      resolve();
    });
  });
  return hasPhone();
}

/** Texts for others come from users who can be reached. */
export const needsPhone = (reason: string): PowerEntry => ({
  checks: {...needsLoginFor(reason).checks, phoneCheck: {checkPower: hasPhone, onFail: phoneBound}},
});
