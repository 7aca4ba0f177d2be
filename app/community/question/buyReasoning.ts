import {runInAction} from 'mobx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {coinText} from '../../ground/kit/money.ts';
import {Toast} from '../../ground/kit/Toast.tsx';
import {ask} from '../../ground/network/ask.ts';
import {t} from '../../ground/shell/I18n.ts';
import {loggedIn} from '../../ground/shell/loggedIn.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {LoginContext, loginManager} from '../../people/account/index.ts';
import type {MasterReply} from './records.ts';
import type {Thread} from './Thread.ts';

const State = {BOUGHT: 0, SHORT: 1, PRICE_CHANGED: 2} as const;

const text = (key: string, values?: object) => t(`bus.question.reasoning.${key}`, {...values});
const balance = () => LoginContext.getLoginUser().point4 ?? 0;

/** Asks whether the reader wants to pay for how the master came to an answer, and opens it to them. */
export async function buyReasoning(thread: Thread, {id, inferPrice = 0}: MasterReply): Promise<void> {
  if (!(await loggedIn(text('login')))) return;
  const price = inferPrice * 10;
  if (balance() < price) return recharge(thread, id, price);
  const action = text('pay', {price: coinText(price)});
  const agreed = await confirm({
    title: text('confirm', {price: coinText(price)}),
    content: text('balance', {balance: coinText(balance())}),
    action,
  });
  if (!agreed) return;
  const asked = {paiPanId: thread.chart.id, replyId: id, inferPrice};
  const bought = await ask('publicReply', 'buyInfer', asked, {busy: true}).catch(() => undefined);
  // The request has said why.
  if (!bought) return;
  // A login in between has brought the answers anew.
  runInAction(() => Object.assign(thread.find(id) ?? {}, bought.data));
  if (bought.state === State.PRICE_CHANGED) return Toast.show(text('priceChanged'));
  await loginManager.manualUpdateUser().catch(() => {});
  if (bought.state === State.SHORT) await recharge(thread, id, price);
}

async function recharge(thread: Thread, id: number, price: number) {
  const missing = coinText(price - balance());
  if (!(await confirm({title: text('short', {missing}), action: text('recharge')}))) return;
  void gotoCheck('recharge', undefined, {
    money: balance() / 10,
    async onClose() {
      await loginManager.manualUpdateUser().catch(() => {});
      const answer = thread.find(id);
      if (answer?.dataType === 2 && balance() >= price) await buyReasoning(thread, answer);
    },
  });
}
