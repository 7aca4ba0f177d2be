const MANY = 10_000;

export const NumberUtil = {
  /** A count in few characters: 999, 1.2万, 36万. */
  formatNumber(count: number, unit = '万') {
    if (count < MANY) return String(count);
    // Rounded down: a count never shows more than there are.
    const tenths = Math.floor(count / (MANY / 10)) / 10;
    return `${tenths < 10 ? tenths : Math.floor(tenths)}${unit}`;
  },
};
