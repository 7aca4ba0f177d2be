/*
 * Draws small React trees into a detached element to check what a change of locale does inside and
 * outside a provider. `Page` hands its switch out through `controls`, and the tests call it within
 * `act` so that the redrawing is done before they look. Before each test the locale goes back to
 * simplified Chinese and both words are added; afterwards the root is unmounted.
 */
import {observer} from 'mobx-react-lite';
import {act, type ReactNode} from 'react';
import {createRoot} from 'react-dom/client';
import {afterEach, beforeEach, expect, test, vi} from 'vitest';
import {addBusLanguages, getLocaleFromLocal, I18n, init, t} from '../I18n.ts';
import {LocaleProvider, useInitLocale, useSwitchLocale, WithLocale} from './LocaleProvider.tsx';

// React looks for this global and warns about `act` without it.
vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
const kitLocales = new Map([
  ['zh_CN', {ok: '好'}],
  ['zh_TW', {ok: '好的'}],
]);

let controls: ReturnType<typeof useSwitchLocale>;
const reported: unknown[] = [];
const report = (kitLocale: unknown) => void reported.push(kitLocale);

const Page = observer(function Page() {
  // Set anew on each drawing, so after a switch it tells the new locale name.
  controls = useSwitchLocale();
  return t('bus.locale.word');
});

function Root() {
  const {localeName, locale} = useInitLocale({localeName: I18n.getLanguage(), locales: kitLocales});
  return (
    <LocaleProvider name={localeName} locale={locale} updateLocale={report}>
      <Page />
    </LocaleProvider>
  );
}

const host = document.createElement('div');
let root: ReturnType<typeof createRoot>;

function draw(content: ReactNode) {
  root = createRoot(host);
  return act(async () => root.render(content));
}

afterEach(() => act(async () => root.unmount()));

beforeEach(async () => {
  await init();
  I18n.switch('zh_CN');
  addBusLanguages({zh_CN: {locale: {word: '简'}}, zh_TW: {locale: {word: '繁'}}});
});

test('a page switches the language of everything drawn, and the choice is kept', async () => {
  await draw(<Root />);
  expect(host.textContent).toBe('简');
  await act(async () => {
    // The second switch starts while the first is still busy, so it answers undefined and 'en_US'
    // is neither shown nor stored.
    const [first, second] = await Promise.all([controls.switchLocale('zh_TW'), controls.switchLocale('en_US')]);
    expect([first, second]).toEqual(['zh_TW', undefined]);
  });
  expect(host.textContent).toBe('繁');
  expect(controls.localeName).toBe('zh_TW');
  expect(reported).toEqual([{ok: '好的'}]);
  expect(await getLocaleFromLocal()).toBe('zh_TW');
});

test('outside a provider the language is simplified Chinese and stays so', async () => {
  // Starts as a word, so that undefined below proves that the promise has answered.
  let answer: unknown = 'none';
  await draw(
    <WithLocale>
      {(name, switchLocale) => {
        // Without a provider this is the context's default, which changes nothing, so calling it
        // while drawing causes no further drawing.
        void switchLocale('zh_TW').then(result => (answer = result));
        return name;
      }}
    </WithLocale>,
  );
  expect([host.textContent, answer, I18n.getLanguage()]).toEqual(['zh_CN', undefined, 'zh_CN']);
});
