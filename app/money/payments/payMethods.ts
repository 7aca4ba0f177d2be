import {Config} from './Config.ts';

type Choice = {
  /** Only these ways to pay, or all but these. */
  appointPayMethodKeys?: readonly string[];
  closePayMethodKeys?: readonly string[];
};

/** The ways to pay that this edition offers. */
export function payMethods({appointPayMethodKeys, closePayMethodKeys = []}: Choice) {
  const all = Object.values(Config.page.payPage.payMethods);
  if (appointPayMethodKeys) return appointPayMethodKeys.flatMap(key => all.filter(method => method.key === key));
  return all.filter(({key, isShown = true}) => isShown && !closePayMethodKeys.includes(key));
}
