import {
  type ComponentType,
  createContext,
  type PropsWithChildren,
  type ReactNode,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import {slot} from '../slot.ts';
import {useSwitchConfig, useUpdateConfig} from './configKeeper.ts';
import type {LocaleName} from './locale.ts';
import {prepareLocale} from './phrases.ts';
import {getLocaleFromLocal, saveLocaleToLocal} from './storedLocale.ts';
import {I18n} from './translation.ts';

/** The texts that the widget kit's own parts show. */
type KitLocale = object;
type KitSettings = {locale?: KitLocale; theme?: object; onHaptics?: () => void; isRTL?: boolean};
type Wrap = ComponentType<PropsWithChildren<KitSettings>>;

const plain: Wrap = ({children}) => children;
const kit = slot({independent: plain, integrated: plain});
/** The kit's providers for content that asks for the kit's texts, or for its whole configuration, too. */
export const provideKitLocale = kit.fill;

type SwitchLocale = (name: LocaleName, kitLocale?: KitLocale) => Promise<LocaleName | undefined>;
type LocaleInUse = {name: LocaleName; switchLocale: SwitchLocale};

export const LocaleContext = createContext<LocaleInUse>({name: 'zh_CN', switchLocale: async () => undefined});

type ProviderProps = PropsWithChildren<
  KitSettings & {
    name?: LocaleName;
    type?: 'plain' | 'independent' | 'integrated';
    updateLocale?: (kitLocale?: KitLocale) => void;
  }
>;

export function LocaleProvider({name = 'zh_CN', type = 'plain', updateLocale, children, ...settings}: ProviderProps) {
  const [given, setGiven] = useState<LocaleName>();
  const [current, setCurrent] = useState(name);
  const isSwitching = useRef(false);

  // While drawing, because what stands inside reads its texts in this same pass.
  if (given !== name) {
    I18n.switch(name);
    setGiven(name);
    setCurrent(name);
  }

  const switchLocale = useCallback<SwitchLocale>(
    async (next, kitLocale) => {
      if (isSwitching.current) return undefined;
      isSwitching.current = true;
      try {
        saveLocaleToLocal(next);
        await prepareLocale(next);
        I18n.switch(next);
        setCurrent(next);
        updateLocale?.(kitLocale);
        return next;
      } finally {
        isSwitching.current = false;
      }
    },
    [updateLocale],
  );

  const value = useMemo(() => ({name: current, switchLocale}), [current, switchLocale]);
  const Wrap = type === 'plain' ? plain : kit.use[type];
  return (
    <LocaleContext value={value}>
      <Wrap {...settings}>{children}</Wrap>
    </LocaleContext>
  );
}

export function WithLocale({children}: {children: (name: LocaleName, switchLocale: SwitchLocale) => ReactNode}) {
  const {name, switchLocale} = useContext(LocaleContext);
  return children(name, switchLocale);
}

export const useLocale = () => I18n.getLanguage();

/** The options of the first drawing, so that a record written in the view doesn't count as new each time. */
export function useTranslateOptions<Options>(options: Options) {
  const [first] = useState(() => options);
  return first;
}

let kitLocales: ReadonlyMap<string, KitLocale> = new Map();

/** The language that the root is drawn in: the given one, else the one that the user chose, else the first. */
export function useInitLocale({localeName, locales}: {localeName?: string; locales: ReadonlyMap<string, KitLocale>}) {
  const {name, updateConfig} = useUpdateConfig(localeName || (locales.keys().next().value ?? 'zh_CN'), 'Locale');

  useEffect(() => void (kitLocales = locales), [locales]);
  useEffect(() => {
    if (!localeName) void getLocaleFromLocal().then(chosen => chosen && updateConfig(chosen));
  }, [localeName, updateConfig]);

  return {localeName: name as LocaleName, locale: locales.get(name) ?? locales.get('zh_CN')};
}

export function useSwitchLocale() {
  const {switchLocale} = useContext(LocaleContext);
  const operation = useCallback((name: LocaleName) => switchLocale(name, kitLocales.get(name)), [switchLocale]);
  return {localeName: I18n.getLanguage(), switchLocale: useSwitchConfig('Locale', operation)};
}
