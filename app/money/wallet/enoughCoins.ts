import {LoginContext} from '../../people/account/index.ts';

const balance = () => LoginContext.getLoginUser().point4 ?? 0;

/** Whether the user has coins for this price, in tenths. Whoever lacks some can buy them where they are, and goes on. */
export async function enoughCoins(price: number) {
  if (balance() >= price) return true;
  const {rechargeHere} = await import('./RechargeSheet.tsx');
  while (balance() < price) if (!(await rechargeHere(price - balance()))) return false;
  return true;
}
