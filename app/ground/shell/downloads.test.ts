/*
 * Tests how downloads choose their address and what they tell their caller. The first two tests
 * put a fake fetch into inRotation, whose count of failures lasts from call to call; the others go
 * through the exported functions with the browser's open replaced.
 */
import {expect, test, vi} from 'vitest';
import {download, inRotation, newDownload} from './downloads.ts';
import {emitter} from './ListenerManager.ts';

test('a script bundle is fetched from the next address after each failure', async () => {
  const asked: string[] = [];
  const told: unknown[] = [];
  let good = '';
  const download = inRotation(async (url, onProgress) => {
    asked.push(url);
    if (url !== good) throw new Error('no such file');
    onProgress(3, 9);
  });
  const tell = (...what: unknown[]) => void told.push(what);
  const attempt = () => download(['a', 'b'], tell, tell, tell, tell);

  await attempt();
  await attempt();
  // Two failures have brought the count to 2, the length of the list, so this call starts over at
  // the first address.
  await attempt();
  expect(asked.splice(0)).toEqual(['a', 'b', 'a']);
  expect(told.splice(0)).toEqual([
    ['iosDownloadError', 1],
    ['iosDownloadError', 2],
    ['iosDownloadError', 1],
  ]);

  // The count stands at 1, so b is next. Its success sets the count back to 0, and the following
  // call asks a.
  good = 'b';
  await attempt();
  good = 'a';
  await attempt();
  expect(asked).toEqual(['b', 'a']);
  expect(told).toEqual([[3, 9], [9, 9], ['hotUpdated'], [3, 9], [9, 9], ['hotUpdated']]);
});

test('a cancelled script bundle says nothing against its address', async () => {
  const asked: string[] = [];
  const ends: string[] = [];
  const download = inRotation(async url => {
    asked.push(url);
    throw Object.assign(new Error(), {name: 'AbortError'});
  });
  const end = (name: string) => () => void ends.push(name);
  for (let time = 0; time < 2; time++) await download(['a', 'b'], () => {}, end('error'), end('cancel'), end('done'));
  expect([asked, ends]).toEqual([
    ['a', 'a'],
    ['cancel', 'cancel'],
  ]);
});

// The cancel is told during newDownload itself, so the listeners must be there before the download
// starts. It removes them all, and the two later events find nobody.
test('after a cancel nothing more of the download is told', () => {
  vi.stubGlobal('open', () => null);
  const told: unknown[] = [];
  const tell = (name: string) => (data: unknown) => void told.push([name, data]);
  newDownload({urls: ['a']}, 'x.apk', '', tell('progress'), tell('error'), tell('cancel'), tell('done'));
  emitter.emit('downloadLoadingx.apk', {receiveBytes: 1, totalBytes: 2});
  emitter.emit('downloadOnCompletex.apk', {onCompleteData: 'path'});
  expect(told).toEqual([['cancel', 'x.apk']]);
});

test('a script bundle is not fetched as a package', async () => {
  const asked = vi.fn(() => null);
  vi.stubGlobal('open', asked);
  const failed = vi.fn();
  const nothing = () => {};
  // The fourth argument, the bundle, alone picks the script path here. The call returns no
  // promise, so the failure has to be waited for.
  download(['a'], '1.0.1', 'sum', 'main', nothing, failed, nothing, nothing);
  // A browser has no bundle to replace, and says so.
  await vi.waitFor(() => expect(failed).toHaveBeenCalledWith('iosDownloadError', 1));
  expect(asked).not.toHaveBeenCalled();
});
