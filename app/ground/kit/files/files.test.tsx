/*
 * Checks which address and sign an avatar shows, and how file sizes are written.
 */
import {draw, shown} from '../../../testing/screen.tsx';
import {expect, test} from 'vitest';
import {HttpConfigStore} from '../../network/HttpConfigStore.ts';
import {Avatar} from '../Avatar.tsx';
import {getVisualizeSize} from './getVisualizeSize.ts';

/**
 * Read from the store, so that the expected address follows the default domain.
 */
const {agreement, imgDomain} = HttpConfigStore.getDefaultDomain();

test.each([
  ['a path of the service', {uri: '/avatar/7.png'}, `${agreement}${imgDomain}/avatar/7.png`, ''],
  ['a picture that the user has just chosen', {uri: 'blob:http://x/1'}, 'blob:http://x/1', ''],
  ['an empty address', {uri: ''}, undefined, '山'],
  ['nothing', undefined, undefined, '山'],
])('an avatar of %s', async (_, source, address, sign) => {
  await draw(<Avatar source={source} name="山月" />);
  expect([document.querySelector('img')?.src, shown()]).toEqual([address, sign]);
});

// 1,048,000 bytes are about 1023.4 KB; from 1000 on the next unit is taken, which gives 0.9995,
// written as 1.0 MB. GB is the last unit, so 3000 stays as it is.
test.each([
  [0, '0 KB'],
  [1, '1 KB'],
  [1536, '1.5 KB'],
  [1_048_000, '1.0 MB'],
  [50 * 1024 ** 2, '50 MB'],
  [3000 * 1024 ** 3, '3000 GB'],
])('%d bytes read as %s', (bytes, text) => expect(getVisualizeSize(bytes)).toBe(text));
