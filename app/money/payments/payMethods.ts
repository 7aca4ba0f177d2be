import {Config} from './Config.ts';

type Choice = {
  /** Only these ways to pay, or all but these. */
  appointPayMethodKeys?: readonly string[];
  closePayMethodKeys?: readonly string[];
};

/** The ways to pay that this edition offers. */
export function payMethods({appointPayMethodKeys, closePayMethodKeys = []}: Choice) {
  const offered = Object.values(Config.page.payPage.payMethods).filter(({isShown = true}) => isShown);
  if (appointPayMethodKeys) return appointPayMethodKeys.flatMap(key => offered.filter(method => method.key === key));
  return offered.filter(({key}) => !closePayMethodKeys.includes(key));
}

/** The one that is chosen before anybody chooses. */
export const usualMethod = (methods: readonly {key: string}[]) =>
  (methods.find(({key}) => key === Config.page.payPage.defaultPayment) ?? methods[0])?.key ?? '';

/** Phones' own stores have fixed prices. */
export const isStore = (method: string) => method === 'AppIAPPay' || method === 'AppGooglePay';
