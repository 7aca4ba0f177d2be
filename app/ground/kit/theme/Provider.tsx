/*
 * Holds the current language and theme in state and nests their providers, language outside and
 * theme inside. The text table can change in two ways: through a new locale from the language
 * hook, or through updateLocale from the provider below. The theme provider is given whichever
 * table came last.
 */
import {type PropsWithChildren, useState} from 'react';
import {I18n} from '../../shell/I18n.ts';
import {LocaleProvider, provideKitLocale, useInitLocale} from '../../shell/languages/LocaleProvider.tsx';
import {getSkinName} from '../../skins/index.ts';
import {ConfigProvider, FormLocaleProvider} from './formTheme.tsx';
import {type Themes, ThemeProvider, useInitTheme} from './ThemeProvider.tsx';

// Runs on import, so the forms' wrappers are registered before a Provider from this module is
// first drawn.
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
  // Setting state while rendering makes React start over before the children are drawn, so they
  // don't appear with the former table. A table set through updateLocale stays until
  // language.locale becomes another object.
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

/** The forms are drawn in the skin's own colours. */
const themes: Themes = new Map([['blue', {}]]);

/** What the app itself is drawn in. */
export function AppProvider({children}: PropsWithChildren) {
  return (
    <Provider locale={{localeName: I18n.getLanguage(), locales}} theme={{themeName: getSkinName(), themes}}>
      {children}
    </Provider>
  );
}
