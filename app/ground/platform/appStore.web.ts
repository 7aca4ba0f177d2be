import {serviceAddress} from './address.ts';
import type {StoreProduct, StoreSale} from './appStore.ts';

const KEY = 'unfinishedSales';
const kept = (): StoreSale[] => JSON.parse(localStorage.getItem(KEY) ?? '[]');
const keep = (sales: StoreSale[]) => localStorage.setItem(KEY, JSON.stringify(sales));

/** Browsers have no store. This one sells without money, for trying out what phones do. */
export const appStore = {
  products: async (ids: readonly string[]): Promise<StoreProduct[]> =>
    ids.map(productId => ({productId, title: productId, localizedPrice: '¥0', description: '演示用的商店'})),

  async buy({productId, orderId}: {productId: string; orderId: number}) {
    if (!confirm(`应用内购买：${productId}\n这是演示用的商店，不会扣款。`)) return false;
    if (!orderId) {
      keep([...kept(), {orderId, receipt: `trial-${Date.now()}`}]);
      return true;
    }
    const {host, secure} = serviceAddress;
    const body = new URLSearchParams({productId, orderId: String(orderId)});
    const reply = await fetch(`${secure ? 'https' : 'http'}://${host}/pay/store`, {method: 'POST', body});
    if (!reply.ok) throw new Error(`The store answers ${reply.status}`);
    const {receipt} = (await reply.json()) as {receipt: string};
    keep([...kept(), {orderId, receipt}]);
    return true;
  },

  unfinished: async () => kept(),
  finish: async (receipt: string) => keep(kept().filter(sale => sale.receipt !== receipt)),
};
