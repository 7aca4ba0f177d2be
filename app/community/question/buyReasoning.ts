import {runInAction} from 'mobx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {coinText, tenthsOf} from '../../ground/kit/money.ts';
import {ask} from '../../ground/network/ask.ts';
import {t} from '../../ground/shell/I18n.ts';
import {loggedIn} from '../../ground/shell/loggedIn.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {enoughCoins, purse} from '../../ground/account/index.ts';
import type {MasterReply} from './records.ts';
import type {Thread} from './Thread.ts';

const State = {BOUGHT: 0, SHORT: 1, PRICE_CHANGED: 2} as const;

const text = (key: string, values?: object) => t(`bus.question.reasoning.${key}`, {...values});

/** Asks whether the reader wants to pay for how the master came to an answer, and opens it to them. */
export async function buyReasoning(thread: Thread, answer: MasterReply): Promise<void> {
  if (!(await loggedIn(text('login')))) return;
  const {id, inferPrice = 0} = answer;
  const price = tenthsOf(inferPrice);
  if (!(await enoughCoins(price))) return;
  const agreed = await confirm({
    title: text('confirm', {price: coinText(price)}),
    content: text('balance', {balance: coinText(purse.coins)}),
    action: text('pay', {price: coinText(price)}),
  });
  if (!agreed) return;
  const asked = {paiPanId: thread.chart.id, replyId: id, inferPrice};
  const reply = await ask('publicReply', 'buyInfer', asked, {busy: true}).catch(() => undefined);
  // The request has said why.
  if (!reply) return;
  runInAction(() => Object.assign(shown(thread, answer), reply.data));
  if (reply.state === State.PRICE_CHANGED) return Toast.show(text('priceChanged'));
  if (reply.state !== State.SHORT) return;
  // They have spent them elsewhere meanwhile.
  await purse.look();
  if (await enoughCoins(price)) await buyReasoning(thread, shown(thread, answer));
}

/** A login in between has brought the answers anew. */
const shown = (thread: Thread, answer: MasterReply) => thread.store.find(answer.id) ?? answer;
