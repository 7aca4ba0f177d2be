import {draw, press} from '../testing/index.tsx';
import {beforeAll, expect, test, vi} from 'vitest';
import {HttpConfigStore} from '../../network/HttpConfigStore.ts';
import {loadPicture} from '../../skins/pictures/index.ts';
import {Avatar} from '../Avatar.tsx';
import {getVisualizeSize} from './getVisualizeSize.ts';

const {agreement, imgDomain} = HttpConfigStore.getDefaultDomain();

// Pictures arrive with the first that is shown.
beforeAll(() => loadPicture('default_avatar.jpg').then(() => {}));

test.each([
  ['a path of the service', {uri: '/avatar/7.png'}, `${agreement}${imgDomain}/avatar/7.png`],
  ['a picture that the user has just chosen', {uri: 'blob:http://x/1'}, 'blob:http://x/1'],
  ['an empty address', {uri: ''}, undefined],
  ['nothing', undefined, undefined],
])('an avatar of %s', async (_, source, address) => {
  await draw(<Avatar source={source} style={{width: 46, height: 46}} />);
  expect(document.querySelector('img')?.src).toBe(address);
  expect(document.querySelectorAll('svg')).toHaveLength(address ? 0 : 1);
});

test('a disabled avatar takes no press', async () => {
  const callBack = vi.fn();
  const redraw = await draw(<Avatar disabled callBack={callBack} />);
  await press('头像');
  await redraw(<Avatar callBack={callBack} />);
  await press('头像');
  expect(callBack).toHaveBeenCalledOnce();
});

test.each([
  [0, '0 KB'],
  [1, '1 KB'],
  [1536, '1.5 KB'],
  [1_048_000, '1.0 MB'],
  [50 * 1024 ** 2, '50 MB'],
  [3000 * 1024 ** 3, '3000 GB'],
])('%d bytes read as %s', (bytes, text) => expect(getVisualizeSize(bytes)).toBe(text));
