import {accentsOf, GROUND} from './accent.ts';

/** Of the blue theme, which the app starts in: the first screen is drawn before the themes have come. */
export const startAccent = '#2F86FF';

let accents = accentsOf(startAccent);

/** The theme's own colour. Style sheets that are made already keep the one before. */
export const setAccent = (accent: string) => void (accents = accentsOf(accent));

/**
 * Our visual language by role: calm white cards on a soft ground, one accent. Words stand out from every ground at 4.5 to 1.
 * `npm test` refuses colours and sizes of texts anywhere else.
 *
 * A style sheet keeps the theme that it was made with. So read what a theme changes while a view is drawn:
 * `style={[styles.price, {color: colours.accentStrong}]}`.
 */
export const colours = {
  ink: '#1F2329',
  soft: '#5C626B',
  /** Quieter still, for what may be overlooked. */
  faint: '#676D77',
  ground: GROUND,
  card: '#FFFFFF',
  hairline: '#EBEDF0',
  /** Edges of controls. */
  outline: '#7F858E',
  /** Only for what moves, warns or deletes. */
  red: '#D1281F',
  redSoft: '#FDECEB',
  /** Coins and rewards. */
  gold: '#8F5B00',
  goldSoft: '#FFF5E0',
  /** For icons and progress, where nothing is written. */
  get accent() {
    return accents.accent;
  },
  /** For main buttons, links and words, and below white ones. */
  get accentStrong() {
    return accents.accentStrong;
  },
  /** The ground behind accent-coloured words. */
  get accentSoft() {
    return accents.accentSoft;
  },
  get accentOff() {
    return accents.accentOff;
  },
  onStrong: '#FFFFFF',
  /** Between a page and what lies over it. */
  dim: '#00000077',
  /** The same while one only waits. */
  waiting: '#0000001F',
  toast: '#1F2329E6',
  /** Words on a toast that can be pressed. */
  onToast: '#8AB9FF',
  shadow: '#0000001F',
  /** Behind pictures and videos that fill the screen. */
  film: '#000000',
  /** The ground of films within a page. */
  stage: '#0B0E13',
  /** Between a picture and the words on it. */
  veil: '#0B0E13D9',
  /** Ends of the shade behind controls at the edge of a film. */
  shade: '#000000A6',
  clear: '#00000000',
  veilLine: '#FFFFFF59',
  onVeil: '#FFFFFF',
  onVeilSoft: '#FFFFFFCC',
  /** Words on a veil that can be pressed. */
  onVeilLink: '#A9CBFF',
  onVeilGold: '#FFD98A',
} as const;

/** The colours of companies whose signs people look for by colour; white can be read on each. */
export const brands = {weChat: '#078345', qq: '#0B78C2', qqZone: '#8F5B00', alipay: '#1366DC'} as const;

export const type = {greeting: 26, sign: 22, title: 18, bar: 17, body: 16, text: 15, side: 13, caption: 11} as const;

export const space = {margin: 12, padding: 16, radius: 12, row: 52, button: 46, touch: 44} as const;
