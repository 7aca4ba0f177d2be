import {LoginManager, PhoneNumBindAction} from '../../ground/account/index.ts';
import {t} from '../../ground/shell/I18n.ts';

/** The gate of everything that is said about a chart. */
const REPLYING = 3;

/** Whether the logged user has a phone number; one without is asked for it, where the settings say so. */
export function checkPhoneBind(): boolean {
  const {userInfo} = LoginManager.getLoginUser();
  if (userInfo.phoneNum) return true;
  PhoneNumBindAction.checkPhone(userInfo, REPLYING, {
    showNikeName: false,
    guideText: t('public.checkPhone.guideTextReplyPage'),
    buttonText: t('public.checkPhone.submitBtnReplyPage'),
  });
  return false;
}
