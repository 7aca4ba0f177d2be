/** A whole number from `min` to `max`, both included. */
export const randomNumBoth = (min: number, max: number) => min + Math.floor(Math.random() * (max - min + 1));
