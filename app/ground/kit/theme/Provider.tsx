import {type PropsWithChildren, useState} from 'react';
import {I18n, LocaleProvider, provideKitLocale, useInitLocale} from '../../shell/I18n.ts';
import {getSkinName} from '../../skins/index.ts';
import {ConfigProvider, FormLocaleProvider} from './formTheme.tsx';
import {type Themes, ThemeProvider, useInitTheme} from './ThemeProvider.tsx';

provideKitLocale({independent: FormLocaleProvider, integrated: ConfigProvider});

type Props = PropsWithChildren<{
  locale: {localeName?: string; locales: ReadonlyMap<string, object>};
  theme: {themeName?: string; themes: Themes};
}>;

/** Language and theme around everything that it is given. */
export function Provider({locale, theme, children}: Props) {
  const language = useInitLocale(locale);
  const look = useInitTheme(theme);
  const [given, setGiven] = useState(language.locale);
  const [table, setTable] = useState(language.locale);
  if (given !== language.locale) {
    setGiven(language.locale);
    setTable(language.locale);
  }
  return (
    <LocaleProvider name={language.localeName} updateLocale={setTable}>
      <ThemeProvider type="integrated" locale={table} name={look.themeName} theme={look.theme}>
        {children}
      </ThemeProvider>
    </LocaleProvider>
  );
}

const texts = {};
const locales = new Map([
  ['zh_CN', texts],
  ['zh_TW', texts],
]);

const themes: Themes = new Map([
  [
    'blue',
    {
      color_link: '#2F86FF',
      color_text_caption: '#999999',
      fill_body: '#f5f5f5',
      brand_primary: '#2F86FF',
      brand_primary_tap: '#317cec',
      primary_button_fill: '#2F86FF',
      primary_button_fill_tap: '#317cec',
      ghost_button_color: '#2F86FF',
      ghost_button_fill_tap: '#2F86FF99',
    },
  ],
]);

/** What the app itself is drawn in. */
export function AppProvider({children}: PropsWithChildren) {
  return (
    <Provider locale={{localeName: I18n.getLanguage(), locales}} theme={{themeName: getSkinName(), themes}}>
      {children}
    </Provider>
  );
}
