import {computed} from 'mobx';
import {createContext, type ReactNode, useContext, useMemo} from 'react';
import {type StyleProp, StyleSheet, type TextStyle} from 'react-native';
import {ThemeConfig} from '../../skins/index.ts';
import {colours, type as sizes, space} from '../../skins/look.ts';

export type KitTheme = typeof defaults;

const defaults = {
  theme_color: colours.accent as string,
  /** Buttons of dialogs and their texts. */
  theme_b_color: colours.accent as string,
  /** On the dark ground of a toast. */
  theme_w_color: '#8AB9FF',
  text_color: colours.ink as string,
  text_l_color: colours.faint as string,
  text_p_color: colours.soft as string,
  title_color: colours.ink as string,
  title_font_size: sizes.bar as number,
  title_font_weight: '600' as TextStyle['fontWeight'],
  regular: '400' as TextStyle['fontWeight'],
  medium: '500' as TextStyle['fontWeight'],
  bold: '600' as TextStyle['fontWeight'],
  heavy: '700' as TextStyle['fontWeight'],
  radius_lg: space.radius as number,
  modal_background_color: colours.dim as string,
  modal_duration: 300,
  toast_background_color: colours.toast as string,
  /** Leaves the current page. */
  back: () => {},
};

/** Colours and the way back come from the app's theme. */
const inForce = computed((): KitTheme => ({...defaults, ...ThemeConfig.theme}), {keepAlive: true});

/** Gives the theme in force, whenever it is read. */
const live = new Proxy(defaults, {get: (_, key) => inForce.get()[key as keyof KitTheme]});

/** Provided only around views that are to look different from the rest of the app. */
export const ThemeContext = createContext<KitTheme>(live);

export function useTheme() {
  const theme = useContext(ThemeContext);
  // Style sheets are made anew when the theme is another object.
  return theme === live ? inForce.get() : theme;
}

export type Style = TextStyle & {tintColor?: string};
export type Sheet<Key extends string> = Record<Key, Style>;
export type Overrides<Key extends string> = {[Name in Key]?: StyleProp<Style>};

/** Declares a view's style keys, which its callers may override by name. */
export const sheet = <Key extends string>(make: (theme: KitTheme) => Sheet<Key>) => make;

export function useStyles<Key extends string>(make: (theme: KitTheme) => Sheet<Key>, styles?: Overrides<Key>) {
  const theme = useTheme();
  return useMemo(() => {
    const made = make(theme);
    if (!styles) return made;
    const keys = Object.keys(made) as Key[];
    return Object.fromEntries(
      keys.map(key => [key, styles[key] ? {...made[key], ...StyleSheet.flatten(styles[key])} : made[key]]),
    ) as Sheet<Key>;
  }, [make, theme, styles]);
}

export function WithTheme<Key extends string>({
  themeStyles,
  styles,
  children,
}: {
  themeStyles: (theme: KitTheme) => Sheet<Key>;
  styles?: Overrides<Key>;
  children(sheet: Sheet<Key>): ReactNode;
}) {
  return children(useStyles(themeStyles, styles));
}

/** A six-digit colour at an opacity from 0 to 1. */
export function getHexWithAlpha(colour: string, opacity: number) {
  const alpha = Math.round(Math.min(1, Math.max(0, opacity)) * 255);
  return colour + alpha.toString(16).padStart(2, '0');
}
