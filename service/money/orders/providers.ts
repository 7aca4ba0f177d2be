/** What somebody who takes payments for us says of one. Only a clear yes is money. */
export type Verdict = 'open' | 'paid' | 'cancelled' | 'failed';

export type Payment = {orderId: number; subject: string; cents: number};

/** Behind it stands a payment service, or whoever takes its place. */
export type Provider = {
  /** Begins a payment. Answers what the phone's kit for this service wants to know. */
  start(payment: Payment): Promise<object>;
  /** Asks what has become of it; `receipt` is what a store gave to the phone. */
  ask(orderId: number, receipt?: string): Promise<Verdict>;
  /** From then on nobody can pay for it in this way. */
  close(orderId: number): Promise<void>;
};

/** Coins are paid from the books, and ask nobody. */
export const COINS = 'AppYBPay';

let providers: Readonly<Record<string, Provider>> = {};

/** By pay type: "AppAlipay", "AppWxpay", "AppIAPPay", "AppGooglePay". */
export const providePayments = (table: typeof providers) => void (providers = table);
export const providerOf = (payType: string): Provider | undefined =>
  Object.hasOwn(providers, payType) ? providers[payType] : undefined;
