import Decimal from 'decimal.js-light';

/** Coins that one of the units makes in which the service counts them (`point4`). */
const HAO_BI_RATE = 0.1;

/** Sums as on paper: 0.1 × 3 is 0.3. One coin is one yuan. */
export const MoneyUtils = {
  accMul: (a: number, b: number) => new Decimal(a).times(b).toNumber(),
  accDiv: (dividend: number, divisor: number) => new Decimal(dividend).div(divisor).toNumber(),
  haoBiToYiBi: (amount: number) => MoneyUtils.accMul(amount, HAO_BI_RATE),
  haoBiToRenMingBi: (amount: number) => MoneyUtils.accMul(amount, HAO_BI_RATE),
  yiBiToHaoBi: (amount: number) => MoneyUtils.accDiv(amount, HAO_BI_RATE),
};
