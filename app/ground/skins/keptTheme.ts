import {LinearGradientColor} from '../shell/LinearGradientColor.ts';
import {get, put} from '../shell/storage.ts';
import {colours, setAccent} from './look.ts';
import {currentThemes, isThemeName, type ThemeName} from './names.ts';

const KEY = 'app-theme';
const ID = '-1';

/** The choice of an earlier run. */
export async function keptTheme() {
  const chosen = await get<string>(KEY, ID, true).catch(() => undefined);
  return isThemeName(chosen) ? chosen : undefined;
}

export const keepTheme = (name: ThemeName) => put(KEY, ID, name, null, true);

/** The gradient behind every screen begins in the theme's colour. */
export const colourSky = () =>
  LinearGradientColor.init([colours.accentStrong, colours.accentStrong, colours.card, colours.card]);

/** The first screen is drawn before the themes have come, and needs only their colour. */
export async function colourStart() {
  const name = await keptTheme();
  if (name) setAccent(currentThemes[name].themeColor);
  colourSky();
}
