/** What the style attribute of a written text may set. */
const KEYS = new Set([
  'color',
  'backgroundColor',
  'fontSize',
  'fontStyle',
  'fontWeight',
  'lineHeight',
  'letterSpacing',
  'textAlign',
  'textDecorationLine',
]);

/** A CSS property's name as the key of a style: font-size becomes fontSize. */
export const transformStr = (name: string) => name.trim().replace(/-([a-z])/g, (_, letter) => letter.toUpperCase());
export const isStyleKey = (key: string) => KEYS.has(key);
