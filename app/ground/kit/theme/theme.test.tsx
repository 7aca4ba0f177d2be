/*
 * Checks the option sets of SkinManager and the theme providers of the forms against real storage
 * calls. SkinManager is one object for all tests here, so groups registered in one test are still
 * there in the next; only its storage is cleared in between. The form tests draw a small app and
 * read the result from a variable that the page fills on each draw.
 */
import {change, draw, pass} from '../../../testing/screen.tsx';
import AsyncStorage from '@react-native-async-storage/async-storage';
import {beforeEach, describe, expect, test} from 'vitest';
import {get, put} from '../../shell/storage.ts';
import {
  initSkin,
  type SkinConfig,
  SkinManager,
  ThemeProvider,
  type Themes,
  useInitTheme,
  useSwitchTheme,
  useTheme,
} from './index.ts';

const CACHE = 'skin_manager_cache_skin';
const config = (name: string, option: object = {}): SkinConfig => ({
  name,
  desc: name,
  option: option as SkinConfig['option'],
});

describe('named sets of options', () => {
  beforeEach(() => AsyncStorage.clear());

  // Registering dark and then default, in reverse order, leaves course at {b: 2}, the value of the
  // first set. The second initSkin brings no course of its own and so inherits that one.
  test('groups of modules and of earlier sub-apps are in every later set', () => {
    SkinManager.addSkin(config('', {share: {a: 1}}));
    initSkin([config('default', {course: {b: 2}}), config('dark', {course: {b: 3}})], 'default');
    // Comes after the sets were merged, so the set in use doesn't get this group.
    SkinManager.addSkin(config('', {late: {}}));
    expect([SkinManager.getSkin('share'), SkinManager.getSkin('late')]).toEqual([{a: 1}, undefined]);
    initSkin([config('default', {main: {c: 4}})], 'default');
    expect([SkinManager.getSkin('share'), SkinManager.getSkin('course'), SkinManager.getSkin()]).toEqual([
      {a: 1},
      {b: 2},
      {c: 4},
    ]);
  });

  test('a missing default fails at once', () => {
    expect(() => initSkin([config('a')], 'x')).toThrow('The default skin was not found in the skin configuration');
  });

  test('the choice of the last run comes back, unless the user has chosen meanwhile', async () => {
    // Makes new objects on each call, since registering a set writes the merged options into it.
    const sets = () => [config('default'), config('dark'), config('light')];
    await AsyncStorage.setItem(CACHE, 'dark');
    initSkin(sets(), 'default');
    // initSkin doesn't wait for the stored name, so the test has to.
    await pass(0);
    expect(SkinManager.getSkinConfig().name).toBe('dark');
    initSkin(sets(), 'default');
    // Not saved, but counted as a switch: the stored dark, which arrives afterwards, is dropped,
    // and storage still holds dark below.
    SkinManager.switch('light', false);
    await pass(0);
    expect(SkinManager.getSkinConfig().name).toBe('light');
    expect(SkinManager.switch('none')).toBe(false);
    expect(await AsyncStorage.getItem(CACHE)).toBe('dark');
    SkinManager.switch('light');
    expect(await SkinManager.getCacheSkinName()).toBe('light');
  });
});

describe('the theme of forms', () => {
  // Blue and sea differ in name only, which is what the test of equal themes needs.
  const themes: Themes = new Map([
    ['blue', {brand_primary: 'blue'}],
    ['red', {brand_primary: 'red'}],
    ['sea', {brand_primary: 'blue'}],
  ]);
  // Report puts the values of the latest draw here, so read it anew after each change.
  let seen: {name: string; brand: string; switchTheme(name: string): Promise<string | undefined>};
  const Page = () => {
    const {themeName, switchTheme} = useSwitchTheme();
    const brand = useTheme().brand_primary;
    return <Report seen={{name: themeName, brand, switchTheme}} />;
  };
  const Report = (props: {seen: typeof seen}) => {
    seen = props.seen;
    return null;
  };
  const App = ({themeName}: {themeName?: string}) => {
    const {theme, themeName: name} = useInitTheme({themeName, themes});
    return (
      <ThemeProvider type="integrated" name={name} theme={theme}>
        <Page />
      </ThemeProvider>
    );
  };
  const stored = () => get('app-theme', '-1', true).catch(() => undefined);

  test('a switch takes one at a time, keeps an equal theme under its name, and forgets names that nobody has', async () => {
    // The stored red must not win over the name that the app is given.
    put('app-theme', '-1', 'red', null, true);
    await draw(<App themeName="blue" />);
    expect(seen).toMatchObject({name: 'blue', brand: 'blue'});

    const answers: (string | undefined)[] = [];
    // The second call starts while the first is still storing its choice, so it is turned away
    // with undefined.
    await change(async () => answers.push(...(await Promise.all([seen.switchTheme('red'), seen.switchTheme('blue')]))));
    expect(answers).toEqual(['red', undefined]);
    expect(seen).toMatchObject({name: 'red', brand: 'red'});

    await change(() => seen.switchTheme('blue'));
    // Sea equals blue, so blue stays in use by name and object, yet sea is what storage remembers.
    await change(() => seen.switchTheme('sea'));
    expect(seen).toMatchObject({name: 'blue', brand: 'blue'});
    expect(await stored()).toBe('sea');

    // No changes are known for this name, so the switch ends before anything is stored.
    await change(async () => answers.push(await seen.switchTheme('none')));
    expect(answers.at(-1)).toBeUndefined();
    expect(await stored()).toBe('sea');
  });

  test('without a name the last choice is taken up', async () => {
    put('app-theme', '-1', 'red', null, true);
    await draw(<App />);
    // The first draw has blue, the first of the map; red follows once storage has answered.
    await pass(10);
    expect(seen).toMatchObject({name: 'red', brand: 'red'});
  });
});
