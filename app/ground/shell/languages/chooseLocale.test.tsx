/*
 * Draws a text and chooses two languages at once, to see that the later choice wins on the page
 * and in storage.
 */
import {observer} from 'mobx-react-lite';
import {beforeEach, expect, test} from 'vitest';
import {draw, see, shown} from '../../../testing/screen.tsx';
import {addBusLanguages, getLocaleFromLocal, init, t} from '../I18n.ts';
import {chooseLocale} from './chooseLocale.ts';

const Page = observer(function Page() {
  return t('bus.locale.word');
});

beforeEach(async () => {
  await init();
  addBusLanguages({zh_CN: {locale: {word: '简'}}, zh_TW: {locale: {word: '繁'}}});
});

test('everything drawn follows the last choice, which is kept', async () => {
  await draw(<Page />);
  expect(shown()).toBe('简');
  // Both calls set the choice before either has loaded, so en_US finds itself outdated and does
  // not switch.
  await Promise.all([chooseLocale('en_US'), chooseLocale('zh_TW')]);
  await see('繁');
  expect(await getLocaleFromLocal()).toBe('zh_TW');
});
