import {serviceAddress} from './address.ts';
import type {StoreProduct, StoreSale} from './appStore.ts';

/** `soldAt` lies ahead while somebody else has yet to agree. */
type Sale = StoreSale & {soldAt: number};

const KEY = 'unfinishedSales';
const kept = (): Sale[] => JSON.parse(localStorage.getItem(KEY) ?? '[]');
const keep = (sales: Sale[]) => localStorage.setItem(KEY, JSON.stringify(sales));

const LATE = 20_000;
const ANSWERS = {sell: '1', fail: '2', sellLater: '3'} as const;

/** Browsers have no store. This one sells without money, for trying out what phones do. */
export const appStore = {
  products: async (ids: readonly string[]): Promise<StoreProduct[]> =>
    ids.map(productId => ({productId, title: productId, localizedPrice: '¥0', description: '演示用的商店'})),

  async buy({productId, orderId}: {productId: string; orderId: number}) {
    const question = `应用内购买：${productId}\n这是演示用的商店，不会扣款。\n1 支付　2 支付失败　3 稍后到账`;
    const answer = prompt(question, ANSWERS.sell);
    if (answer === null) return false;
    if (answer === ANSWERS.fail) throw new Error('The store could not sell');
    const isLate = answer === ANSWERS.sellLater;
    const receipt = orderId ? await pay(productId, orderId) : `trial-${Date.now()}`;
    keep([...kept(), {orderId, receipt, soldAt: Date.now() + (isLate ? LATE : 0)}]);
    return !isLate;
  },

  unfinished: async (): Promise<StoreSale[]> =>
    kept()
      .filter(({soldAt}) => soldAt <= Date.now())
      .map(({orderId, receipt}) => ({orderId, receipt})),
  finish: async (receipt: string) => keep(kept().filter(sale => sale.receipt !== receipt)),
};

async function pay(productId: string, orderId: number) {
  const {host, secure} = serviceAddress;
  const body = new URLSearchParams({productId, orderId: String(orderId)});
  const reply = await fetch(`${secure ? 'https' : 'http'}://${host}/pay/store`, {method: 'POST', body});
  if (!reply.ok) throw new Error(`The store answers ${reply.status}`);
  return ((await reply.json()) as {receipt: string}).receipt;
}
