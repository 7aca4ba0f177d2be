/** The balance is counted in tenths of a 易币. */
const HAO_BI_RATE = 0.1;

/** The number as whole digits and how many of them stand behind the point. */
function digits(number: number) {
  const [written, exponent = '0'] = String(number).split('e');
  const decimals = written.split('.')[1]?.length ?? 0;
  return {whole: Number(written.replace('.', '')), decimals: decimals - Number(exponent)};
}

export const MoneyUtil = {
  /** Multiplied as on paper: 0.1 × 3 is 0.3. */
  accMul(a: number, b: number) {
    const [first, second] = [digits(a), digits(b)];
    return (first.whole * second.whole) / 10 ** (first.decimals + second.decimals);
  },

  haoBiToYiBi: (amount: number) => MoneyUtil.accMul(amount, HAO_BI_RATE),
};
