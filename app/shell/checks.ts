/** True when any of the values is missing, null or the empty text. */
export const isNull = (...values: unknown[]) =>
  values.some(value => value === undefined || value === null || value === '');
