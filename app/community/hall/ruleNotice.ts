import {makeAutoObservable, runInAction} from 'mobx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {ask} from '../../ground/network/ask.ts';
import {t} from '../../ground/shell/I18n.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {get, put} from '../../ground/shell/storage.ts';

const KEY = 'panAptRuleModal';
const text = (key: string) => t(`bus.panApt.panAptSwitch.${key}`);

async function isNewsTo(userId: number) {
  if (await get<boolean>(KEY, userId).catch(() => false)) return false;
  const {hasAuth, isRead} = (await ask('dovAroZevoint', 'getUserAptStatus')).userAptStatus;
  return hasAuth && !isRead;
}

/** Whether a new master is still to hear that they can take orders. The rules are told when they do. */
class OrderNotice {
  isDue = false;

  constructor() {
    makeAutoObservable(this);
  }

  async load() {
    const userId = currentLogin.userId();
    const isDue = userId !== undefined && (await isNewsTo(userId).catch(() => false));
    if (currentLogin.userId() === userId) runInAction(() => (this.isDue = isDue));
  }

  /** Once on each phone is enough. */
  told() {
    this.isDue = false;
    put(KEY, currentLogin.userId()!, true);
  }
}

export const orderNotice = new OrderNotice();

/** Tells a new master, once. They may have become one since they logged in. */
export async function showOncePanAptRuleModal() {
  await orderNotice.load();
  if (!orderNotice.isDue) return;
  orderNotice.told();
  if (await confirm({title: text('welcome'), content: text('note'), action: text('toSwitch')}))
    void gotoCheck('panAptSwitchPage');
}
