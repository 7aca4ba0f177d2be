import {createContext, type PropsWithChildren, type ReactNode, useContext, useMemo} from 'react';
import {colours} from '../../skins/look.ts';

/** What the pages around login and identity are drawn with. */
export type FormTheme = typeof defaultTheme;

export const defaultTheme = {
  fill_base: colours.card as string,
  fill_body: colours.ground as string,
  fill_grey: colours.ground as string,
  color_text_base: colours.ink as string,
  color_text_base_inverse: colours.onStrong as string,
  color_text_paragraph: colours.soft as string,
  color_text_caption: colours.faint as string,
  color_link: colours.accentStrong,
  color_icon_base: colours.outline as string,
  border_color_thin: colours.hairline as string,
  brand_primary: colours.accentStrong,
  brand_primary_tap: colours.accent,
  primary_button_fill: colours.accentStrong,
  primary_button_fill_tap: colours.accent,
  ghost_button_color: colours.accentStrong,
  ghost_button_fill_tap: colours.accentOff,
};

export const ThemeContext = createContext<FormTheme>(defaultTheme);

/** Hands its theme on as it is given; pages find nothing that it lacks. */
export const FormThemeProvider = ({theme, children}: PropsWithChildren<{theme?: Partial<FormTheme>}>) => (
  <ThemeContext value={(theme ?? defaultTheme) as FormTheme}>{children}</ThemeContext>
);

export type FormSettings = {locale?: object; theme?: Partial<FormTheme>; onHaptics?(): void; isRTL?: boolean};

const SettingsContext = createContext<Omit<FormSettings, 'theme'>>({});
const useFormSettings = () => useContext(SettingsContext);

/** Theme and all other settings at once. */
export function ConfigProvider({locale, theme, onHaptics, isRTL, children}: PropsWithChildren<FormSettings>) {
  const settings = useMemo(() => ({locale, onHaptics, isRTL}), [locale, onHaptics, isRTL]);
  const whole = useMemo(() => ({...defaultTheme, ...theme}), [theme]);
  return (
    <SettingsContext value={settings}>
      <ThemeContext value={whole}>{children}</ThemeContext>
    </SettingsContext>
  );
}

/** The forms' texts alone; theme and settings stay as they are. */
export function FormLocaleProvider({locale, children}: PropsWithChildren<{locale?: object}>) {
  const settings = useFormSettings();
  return <SettingsContext value={{...settings, locale}}>{children}</SettingsContext>;
}

/** The theme in force, with some of its values replaced for the caller. */
export const useTheme = (options?: {theme?: Partial<FormTheme>}): FormTheme => ({
  ...useContext(ThemeContext),
  ...options?.theme,
});

/** The style sheet that the factory makes of the theme in force. */
export function useThemeStyles<Styles>({themeStyles}: {themeStyles(theme: FormTheme): Styles}): Styles {
  const theme = useContext(ThemeContext);
  return useMemo(() => themeStyles(theme), [theme, themeStyles]);
}

type WithThemeProps<Styles> = {
  themeStyles(theme: FormTheme): Styles;
  children(styles: Styles, theme: FormTheme): ReactNode;
};

export function WithTheme<Styles>({themeStyles, children}: WithThemeProps<Styles>) {
  return children(useThemeStyles({themeStyles}), useTheme());
}
