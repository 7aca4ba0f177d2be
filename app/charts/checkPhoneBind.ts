import {LoginManager, type UserInfo} from '../account/index.ts';
import {t} from '../shell/I18n.ts';
import {slot} from '../shell/slot.ts';

type Prompt = {showNikeName: boolean; guideText: string; buttonText: string};

/** Offers to bind a phone, where the settings ask for one. */
const phoneGate = slot({checkPhone: (_user: UserInfo, _context: number, _prompt: Prompt) => {}});
export const providePhoneGate = phoneGate.fill;

/** The gate of everything that is said about a chart. */
const REPLYING = 3;

/** Whether the logged user has a phone number; one without is asked for it. */
export function checkPhoneBind(): boolean {
  const {userInfo} = LoginManager.getLoginUser();
  if (userInfo.phoneNum) return true;
  phoneGate.use.checkPhone(userInfo, REPLYING, {
    showNikeName: false,
    guideText: t('public.checkPhone.guideTextReplyPage'),
    buttonText: t('public.checkPhone.submitBtnReplyPage'),
  });
  return false;
}
