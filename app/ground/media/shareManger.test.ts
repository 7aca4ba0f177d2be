/*
 * Checks which callback a direct share calls when the phone's own sharing succeeds, is broken off
 * or is refused, and that no message is shown beside it.
 */
import {afterEach, expect, test, vi} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {shareManger} from './index.ts';

const {told} = await startApp();
const PNG = 'data:image/png;base64,iVBORw0KGgo=';
afterEach(() => void vi.unstubAllGlobals());

test.each([
  ['sent', undefined, ['done']],
  ['broken off', 'AbortError', []],
  ['refused by the phone', 'NotAllowedError', ['failed']],
])('a picture whose sharing is %s', async (_, fault, heard) => {
  const share = async () => {
    if (fault) throw new DOMException('', fault);
  };
  // The copy inherits the rest of the real navigator and replaces just the two sharing functions.
  vi.stubGlobal('navigator', Object.assign(Object.create(navigator), {share, canShare: () => true}));
  const ends: string[] = [];
  const [done, failed] = ['done', 'failed'].map(end => () => void ends.push(end));
  await shareManger.shaer('ToWXFriend', {imageUrl: PNG}, done, failed, 'image');
  expect([ends, told]).toEqual([heard, []]);
});
