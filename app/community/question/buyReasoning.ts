import {runInAction} from 'mobx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {coinsOf, coinText, tenthsOf} from '../../ground/kit/money.ts';
import {ask} from '../../ground/network/ask.ts';
import {t} from '../../ground/shell/I18n.ts';
import {loggedIn} from '../../ground/shell/loggedIn.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {LoginContext, loginManager} from '../../people/account/index.ts';
import type {MasterReply} from './records.ts';
import type {Thread} from './Thread.ts';

const State = {BOUGHT: 0, SHORT: 1, PRICE_CHANGED: 2} as const;

const text = (key: string, values?: object) => t(`bus.question.reasoning.${key}`, {...values});
const balance = () => LoginContext.getLoginUser().point4 ?? 0;

/** Asks whether the reader wants to pay for how the master came to an answer, and opens it to them. */
export async function buyReasoning(thread: Thread, answer: MasterReply): Promise<void> {
  if (!(await loggedIn(text('login')))) return;
  const {id, inferPrice = 0} = answer;
  const price = tenthsOf(inferPrice);
  if (balance() < price) return recharge(thread, answer, price);
  const agreed = await confirm({
    title: text('confirm', {price: coinText(price)}),
    content: text('balance', {balance: coinText(balance())}),
    action: text('pay', {price: coinText(price)}),
  });
  if (!agreed) return;
  const asked = {paiPanId: thread.chart.id, replyId: id, inferPrice};
  const reply = await ask('publicReply', 'buyInfer', asked, {busy: true}).catch(() => undefined);
  // The request has said why.
  if (!reply) return;
  runInAction(() => Object.assign(shown(thread, answer), reply.data));
  if (reply.state === State.PRICE_CHANGED) return Toast.show(text('priceChanged'));
  await loginManager.manualUpdateUser().catch(() => {});
  if (reply.state === State.SHORT) await recharge(thread, answer, price);
}

/** A login in between has brought the answers anew. */
const shown = (thread: Thread, answer: MasterReply) => (thread.find(answer.id) as MasterReply | undefined) ?? answer;

/** Whoever comes back with enough coins is where they were. */
async function recharge(thread: Thread, answer: MasterReply, price: number) {
  const missing = coinText(price - balance());
  if (!(await confirm({title: text('short', {missing}), action: text('recharge')}))) return;
  void gotoCheck('recharge', undefined, {
    money: coinsOf(balance()),
    async onClose() {
      await loginManager.manualUpdateUser().catch(() => {});
      if (balance() >= price) await buyReasoning(thread, shown(thread, answer));
    },
  });
}
