/** A payment service's word on a payment. Only a clear yes is money. */
export type Verdict = 'open' | 'paid' | 'cancelled' | 'failed';

export type Payment = {orderId: number; subject: string; cents: number};

/** A payment service, or its stand-in. */
export type Provider = {
  /** Begins a payment. Answers what the phone's kit for this service wants to know. */
  start(payment: Payment): Promise<object>;
  /** Asks what has become of it. */
  ask(orderId: number): Promise<Verdict>;
  /** From then on nobody can pay for it in this way. */
  close(orderId: number): Promise<void>;
  /** Phones' stores only. They can't be asked about orders, nor be told to stop, but say what a receipt of theirs stands for. */
  saleOf?(receipt: string): Promise<Sale | undefined>;
};

/** A sale of a phone's store, with the order that the app named when it asked the store. */
type Sale = {id: string; orderId: number; cents: number};

/** Coins are paid from the books, and ask nobody. */
export const COINS = 'AppYBPay';

let providers: Readonly<Record<string, Provider>> = {};

/** By pay type: "AppAlipay", "AppWxpay", "AppIAPPay", "AppGooglePay". */
export const providePayments = (table: typeof providers) => void (providers = table);
export const providerOf = (payType: string): Provider | undefined =>
  Object.hasOwn(providers, payType) ? providers[payType] : undefined;

export const isStore = (payType: string) => providerOf(payType)?.saleOf !== undefined;

export async function saleOf(receipt: string) {
  for (const [payType, provider] of Object.entries(providers)) {
    const sale = await provider.saleOf?.(receipt);
    if (sale) return {...sale, payType};
  }
}
