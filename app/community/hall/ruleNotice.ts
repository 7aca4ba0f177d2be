import {confirm} from '../../ground/kit/Confirm.tsx';
import {ask} from '../../ground/network/ask.ts';
import {t} from '../../ground/shell/I18n.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {get, put} from '../../ground/shell/storage.ts';

const KEY = 'panAptRuleModal';
const text = (key: string) => t(`bus.panApt.panAptSwitch.${key}`);

/** Tells a new master, once, that they can take orders now and what holds for them. */
export async function showOncePanAptRuleModal() {
  const userId = currentLogin.userId();
  if (userId === undefined || (await get<boolean>(KEY, userId).catch(() => false))) return;
  const reply = await ask('dovAroZevoint', 'getUserAptStatus').catch(() => undefined);
  if (!reply?.userAptStatus.hasAuth || currentLogin.userId() !== userId) return;
  put(KEY, userId, true);
  if (reply.userAptStatus.isRead) return;
  if (await confirm({title: text('welcome'), content: text('rule'), action: text('toSwitch')}))
    void gotoCheck('panAptSwitchPage').catch(() => {});
}
