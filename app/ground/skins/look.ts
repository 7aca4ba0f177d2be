/** Our visual language: calm white cards on a soft ground, one accent. What a theme changes comes from the skin instead. */
export const colours = {
  ink: '#1F2329',
  soft: '#646A73',
  faint: '#8F959E',
  ground: '#F2F4F7',
  card: '#FFFFFF',
  hairline: '#EBEDF0',
  /** Only for what moves, warns or deletes. */
  red: '#E12F26',
  accent: '#2F86FF',
  /** The accent as a soft ground behind accent-coloured text. */
  accentSoft: '#EAF2FF',
  accentOff: '#BFD9FF',
  dim: '#00000077',
  toast: '#1F2329E6',
} as const;

export const type = {greeting: 26, title: 18, bar: 17, body: 16, text: 15, side: 13, caption: 11} as const;

export const space = {margin: 12, padding: 16, radius: 12, row: 52, button: 46, touch: 44} as const;
