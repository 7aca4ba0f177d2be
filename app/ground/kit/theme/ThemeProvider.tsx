/*
 * Keeps the theme of the forms in state, hands it down through context and remembers the user's
 * choice in storage. useInitTheme picks the name and its changes, ThemeProvider lays them over the
 * default theme, and useSwitchTheme lets a page below ask for another by name. A switch is stored
 * first and drawn afterwards.
 */
import {compareShallow} from 'mobx';
import {
  createContext,
  type PropsWithChildren,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import {useSwitchConfig, useUpdateConfig} from '../../shell/languages/configKeeper.ts';
import {get, put} from '../../shell/storage.ts';
import {ConfigProvider, defaultTheme, type FormSettings, type FormTheme, FormThemeProvider} from './formTheme.tsx';

type Changes = Partial<FormTheme>;
export type Themes = ReadonlyMap<string, Changes>;
type Built = {name: string; theme: FormTheme; changes?: Changes};
type SwitchTheme = (name: string, changes?: Changes) => Promise<string | undefined>;

const KEY = 'app-theme';
const ID = '-1';

const ThemeInUse = createContext<{name: string; switchTheme: SwitchTheme}>({
  name: 'default',
  switchTheme: async () => undefined,
});

/** An equal theme stays the same object, under its old name, so that nothing is drawn again for it. */
function build(last: Built | undefined, name: string, changes?: Changes): Built {
  // After blue with {brand_primary: 'blue'}, a theme sea with equal values returns the blue one,
  // name included. A name without changes also leaves the last theme in place; only the very first
  // build falls back to the plain default.
  if (last && (!changes || compareShallow(changes, last.changes ?? {}))) return last;
  return {name, theme: {...defaultTheme, ...changes}, changes};
}

type Props = PropsWithChildren<
  FormSettings & {
    name?: string;
    /** Whether the content stands in the forms' theme alone, in all their settings, or in neither. */
    type?: 'plain' | 'independent' | 'integrated';
  }
>;

export function ThemeProvider({name = 'default', type = 'plain', theme, children, ...settings}: Props) {
  const [given, setGiven] = useState({name, theme});
  const [built, setBuilt] = useState(() => build(undefined, name, theme));
  const isSwitching = useRef(false);
  // Themes are compared by identity here, so a new but equal object gets as far as build, which
  // then keeps the old result.
  if (given.name !== name || given.theme !== theme) {
    setGiven({name, theme});
    setBuilt(last => build(last, name, theme));
  }

  const switchTheme = useCallback<SwitchTheme>(async (next, changes) => {
    // A theme that doesn't exist is no choice to remember.
    if (isSwitching.current || !changes) return undefined;
    // A ref and not state, because a second call in the same tick must already see it.
    isSwitching.current = true;
    await put(KEY, ID, next, null, true);
    // The name just stored and the name in use can differ, since build may keep an equal theme
    // under its old name.
    setBuilt(last => build(last, next, changes));
    isSwitching.current = false;
    return next;
  }, []);

  const value = useMemo(() => ({name: built.name, switchTheme}), [built.name, switchTheme]);
  return (
    <ThemeInUse value={value}>
      {type === 'integrated' ? (
        <ConfigProvider {...settings} theme={built.theme}>
          {children}
        </ConfigProvider>
      ) : type === 'independent' ? (
        <FormThemeProvider theme={theme}>{children}</FormThemeProvider>
      ) : (
        children
      )}
    </ThemeInUse>
  );
}

/**
 * Shared by the whole module: an effect of useInitTheme fills it and useSwitchTheme reads it when
 * called. Until then no name has changes, and a switch answers undefined.
 */
let knownThemes: Themes = new Map();

export const useThemeName = () => useContext(ThemeInUse).name;

export function useSwitchTheme() {
  const {name, switchTheme} = useContext(ThemeInUse);
  const operation = useCallback((next: string) => switchTheme(next, knownThemes.get(next)), [switchTheme]);
  return {themeName: name, switchTheme: useSwitchConfig('Theme', operation)};
}

/** The theme to begin with: the given one, else the one that the user chose, else the first. */
export function useInitTheme({themeName, themes}: {themeName?: string; themes: Themes}) {
  // An empty themeName counts as none given.
  const {name, updateConfig} = useUpdateConfig(themeName || (themes.keys().next().value ?? 'default'), 'Theme');
  useEffect(() => void (knownThemes = themes), [themes]);
  useEffect(() => {
    if (themeName) return;
    // The answer comes after the first draw, so the first theme may show briefly; if reading
    // fails, it stays.
    get<string>(KEY, ID, true).then(
      chosen => chosen && updateConfig(chosen),
      () => {},
    );
  }, [themeName, updateConfig]);
  return {themeName: name, theme: themes.get(name)};
}
