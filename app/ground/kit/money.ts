const written = (amount: number, least: number, most: number) =>
  Math.abs(amount).toLocaleString('en-US', {minimumFractionDigits: least, maximumFractionDigits: most});

/** The service counts coins in tenths. */
export const coinsOf = (tenths: number) => tenths / 10;
export const tenthsOf = (coins: number) => Math.round(coins * 10);

/** Without its unit. `exact` always writes the decimals, for figures that stand below one another. */
export const coinFigure = (tenths: number, exact = false) => written(coinsOf(tenths), exact ? 1 : 0, 1);
export const yuanFigure = (yuan: number, exact = false) => written(yuan, exact || !Number.isInteger(yuan) ? 2 : 0, 2);

/** For buttons and sentences: 打赏 16 易币, 支付 ¥30. */
export const coinText = (tenths: number) => `${coinFigure(tenths)} 易币`;
export const yuanText = (yuan: number) => `¥${yuanFigure(yuan)}`;
