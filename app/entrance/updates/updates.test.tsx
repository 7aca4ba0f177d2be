/*
 * Tests how updates are found, verified and installed. The manifest tests ask a small local HTTP
 * server, one test starts the real service, and the download tests use a fake phone whose
 * callbacks they fire by hand. Checker, configuration and login are shared by the whole process,
 * so what one test sets there is still set in the next unless somebody puts it back.
 */
import {generateKeyPairSync} from 'node:crypto';
import {createServer} from 'node:http';
import type {AddressInfo} from 'node:net';
import {afterEach, beforeEach, describe, expect, test, vi} from 'vitest';
import {startService} from '../../../service/server.ts';
import {loginStore, LoginContext} from '../../ground/account/index.ts';
import {Config} from './Config.ts';
import {provideToast} from '../../ground/shell/Toast.ts';
import {setSkin} from '../../ground/skins/index.ts';
import {downloadAPP, isDownloading} from './downloads.ts';
import {UPDATE_TYPE} from './manifests.ts';
import {isSigned} from './signature.ts';
import {publicKeyOf, signed} from './signRelease.ts';
import {compareDotted, UpdateChecker} from './UpdateChecker.ts';
import {UpdateConfig} from './UpdateConfig.ts';
import {hotUpdated, type Phone, UpdateDownload} from './UpdateDownload.ts';

const {HARD, HOT} = UPDATE_TYPE;

describe('which version is newer', () => {
  // A negative sign means that the installed version is older. Parts count as numbers, so 1.10.0
  // is above 1.9.9. If all common parts are equal, the version with fewer parts is the older one,
  // as with 1.0 and 1.0.0. A name without numbers gives 0, which offers nothing.
  test.each([
    ['1.0.2', '1.0.3', -1],
    ['1.0', '1.0.0', -1],
    ['1.0.1', '1.0', 1],
    ['1.10.0', '1.9.9', 1],
    // It has fewer parts, but nobody may be moved back from 2.0.
    ['2.0', '1.0.1', 1],
    ['1.0.0', '1.0.0', 0],
    ['beta', '1.0.0', 0],
  ])('%s against %s', (installed, offered, sign) => expect(Math.sign(compareDotted(installed, offered))).toBe(sign));

  // The difference is installed minus offered: 120 - 125 = -5. Below the minimum it is counted
  // from the minimum instead, 90 - 100 = -10, and the update becomes a forced one.
  test.each([
    ['a newer package', {versionCode: 120}, {versionCode: 125, minVersionCode: 100}, -5, undefined],
    ['a package below the minimum', {versionCode: 90}, {versionCode: 125, minVersionCode: 100}, -10, 'force'],
    ['the same package', {versionCode: 125}, {versionCode: 125}, 0, undefined],
  ])('%s', (_, installed, offered, difference, mode) => {
    // The mode is written into this shared manifest, not returned. The copy keeps the row of the
    // table as it is.
    UpdateChecker.serverVersionManifest = {...offered};
    expect(UpdateChecker.compareVersion(installed, offered)).toBe(difference);
    expect(UpdateChecker.serverVersionManifest.updateMode).toBe(mode);
  });
});

describe('the manifest', () => {
  const asked: string[] = [];
  // Taken from the front, one for each request, whichever mirror is asked. When they run out, the
  // server answers 404.
  let answers: [status: number, body: string][] = [];
  const server = createServer((request, response) => {
    asked.push(request.url ?? '');
    const [status, body] = answers.shift() ?? [404, ''];
    response.writeHead(status, {'Access-Control-Allow-Origin': '*'}).end(body);
  });

  const belongTo = (groupIds: string) =>
    loginStore.setUser({userIdentity: {...LoginContext.getUserIdentity(), groupIds}});

  beforeEach(async () => {
    // Port 0 lets the system choose a free port. It is known only once the server listens, so the
    // address can't be read earlier.
    await new Promise<void>(done => void server.listen(0, done));
    const host = `localhost:${(server.address() as AddressInfo).port}`;
    // The lists are built once for the process, so every test asks the same three mirrors.
    vi.spyOn(UpdateChecker, 'getUrls').mockResolvedValue([1, 2, 3].map(mirror => `http://${host}/${mirror}.json`));
    asked.length = 0;
  });
  afterEach(() => void server.close());

  // In the first case the body would be a usable manifest with version 9, so only its status can
  // rule it out. The second mirror then answers with 7, and the third, with 8, must not be asked
  // at all.
  test.each([
    ['an error page of JSON', 500, '{"versionCode": 9}'],
    ['a body that is no JSON', 200, '<html>'],
    ['JSON without anything in it', 200, 'null'],
  ])('%s does not stand for the manifest of the next mirror', async (_, status, body) => {
    answers = [
      [status, body],
      [200, '{"versionCode": 7, "groups": "3,7"}'],
      [200, '{"versionCode": 8}'],
    ];
    // The ids may come in brackets: this user still belongs to group 7 of "3,7".
    belongTo('[7]');
    expect(await UpdateChecker.check(HARD)).toBe(true);
    expect(UpdateChecker.serverVersionManifest?.versionCode).toBe(7);
    expect(asked.map(path => path[1])).toEqual(['1', '2']);
  });

  test('users of other groups are left alone, and a switched-off check asks nobody', async () => {
    answers = [[200, '{"version": "9.0.0", "groups": "3,7"}']];
    // 70 contains a 7 but is another group, so ids have to be compared whole and not as pieces of
    // text.
    belongTo('70,8');
    expect(await UpdateChecker.check(HOT)).toBe(false);
    // This switch is shared by all tests. It is turned on again below, because the next test
    // checks hot updates too.
    UpdateConfig.hotUpdate.isOpen = false;
    expect(await UpdateChecker.check(HOT)).toBe(false);
    UpdateConfig.hotUpdate.isOpen = true;
    // The one request is from the first check. A manifest for other groups therefore also ends the
    // search, without a look at the next mirror.
    expect(asked).toHaveLength(1);
  });
});

test('our own service offers nothing newer than what is installed', async () => {
  const service = await startService({port: 0, seed: false});
  // Brings back the real `getUrls`, which the manifest tests replaced. Domain and protocol have to
  // be set before the first check, since the lists are built only once.
  vi.restoreAllMocks();
  UpdateConfig.domains = [`localhost:${service.port}`];
  Config.network.agreement = 'http://';
  expect([await UpdateChecker.check(HARD), await UpdateChecker.check(HOT)]).toEqual([false, false]);
  // A check that reached nobody could be false as well. The version proves that the manifest did
  // arrive.
  expect(UpdateChecker.serverHotVersionManifest?.version).toBe('1.0.0');
  await service.stop();
});

test('only our signature over this very version and file counts', () => {
  const {privateKey} = generateKeyPairSync('ed25519');
  const key = publicKeyOf(privateKey);
  // What gets signed is the text "hardUpdate 125" followed by the file's checksum. Each change
  // below touches one part of that: the version, the checksum, the signature or the key.
  const manifest = signed({versionCode: 125}, Buffer.from('package'), privateKey);
  expect(isSigned(HARD, manifest, key)).toBe(true);
  expect(isSigned(HARD, {...manifest, versionCode: 126}, key)).toBe(false);
  expect(isSigned(HARD, {...manifest, sha256: 'ab'.repeat(32)}, key)).toBe(false);
  expect(isSigned(HARD, {...manifest, signature: undefined}, key)).toBe(false);
  expect(isSigned(HARD, manifest, publicKeyOf(generateKeyPairSync('ed25519').privateKey))).toBe(false);
  // Without a key the answer is false before anything is verified.
  expect(isSigned(HARD, manifest, '')).toBe(false);
});

describe('the download of an update', () => {
  type Callbacks = {fail(reason?: unknown, tried?: number): void; done(result: string): Promise<void> | void};
  const did: string[] = [];
  const warned: string[] = [];
  // The callbacks of the latest download. A test plays the network by calling `fail` or `done` on
  // them.
  let current: Callbacks;
  let genuine = true;
  let isCellular = false;

  // Has just the members that these tests need, hence the cast. `genuine` and `isCellular` are
  // read at each call, so a test can change them in the middle of its run.
  const phone = (ios = false) =>
    ({
      isIOS: () => ios,
      connectionNow: async () => ({isConnected: true, isCellular}),
      isGenuine: async () => genuine,
      // Picks the sixth and the eighth argument, the callbacks for failure and success. Nothing is
      // loaded; the call is only noted.
      download: (...[, , , , , fail, , done]: Parameters<Phone['download']>) => {
        did.push('download');
        current = {fail, done};
      },
      cancel: () => did.push('cancel'),
      ioscancel: () => did.push('cancel'),
      installAPP: async (path: string) => void did.push(`install ${path}`),
      restartAPP: () => did.push('restart'),
      iosCopyPicture: async () => {},
      getUpdateDataLoader: () => ({
        getBundlePath: async () => '/bundle',
        setJsBundleName: async (version: string) => did.push(`bundle ${version}`),
      }),
    }) as unknown as Phone;

  const downloads = () => did.filter(step => step === 'download').length;
  const order = {urls: ['a', 'b'], text: '新功能'};

  beforeEach(() => {
    vi.useFakeTimers();
    setSkin({name: 'blue'});
    provideToast(text => warned.push(text));
    Config.log.level = 2;
    // Emptied in place, because the phone and the toast keep writing to these same arrays.
    did.length = warned.length = 0;
    genuine = true;
    // Vitest runs a returned function after the test. `isCellular` is not reset here, so a test
    // that turns it on must turn it off again.
    return () => vi.useRealTimers();
  });

  test('is tried three more times, and the next one starts afresh', async () => {
    const update = new UpdateDownload(phone());
    // One start makes four downloads, the first and three retries. The total of 8 after the second
    // start shows that the count of failures began again at zero.
    for (const expected of [4, 8]) {
      await update.start(order, 'foreground');
      for (let failure = 0; failure < 4; failure++) {
        current.fail();
        await vi.advanceTimersByTimeAsync(5000);
      }
      expect(downloads()).toBe(expected);
      expect(update.isRunning).toBe(false);
    }
    const counts = [1, 2, 3].map(count => `下载失败，正在进行第 ${count} 次重试`);
    expect(warned.slice(0, 4)).toEqual([...counts, '下载失败，请检查网络后再试']);
  });

  test('says so when there is no network', async () => {
    // Offline for a single reading only, so later tests find the network again.
    vi.spyOn(navigator, 'onLine', 'get').mockReturnValueOnce(false);
    await downloadAPP({...order, isShowProgress: true});
    expect([warned, isDownloading()]).toEqual([['public.download.checkNet'], false]);
  });

  test('takes each address once on iOS', async () => {
    const update = new UpdateDownload(phone(true));
    await update.start(order, 'background');
    // On iOS the second argument tells how many addresses were tried. After 1 of 2 another
    // download follows; after 2 of 2 it is over, and in the background no message appears.
    current.fail('iosDownloadError', 1);
    await vi.advanceTimersByTimeAsync(1000);
    current.fail('iosDownloadError', 2);
    await vi.advanceTimersByTimeAsync(10_000);
    expect([downloads(), update.isRunning, warned]).toEqual([2, false, []]);
  });

  test('does not come back after a cancel during the wait for another try', async () => {
    const update = new UpdateDownload(phone());
    await update.start(order, 'foreground');
    current.fail();
    update.cancel();
    // Longer than the wait for another try, so a timer that survived the cancel would show up as a
    // second download.
    await vi.advanceTimersByTimeAsync(10_000);
    expect([downloads(), update.isRunning]).toEqual([1, false]);
  });

  test('is fetched ahead without a word and without a bill, and whoever asks for it takes it over', async () => {
    UpdateChecker.serverVersionManifest = {versionCode: 2};
    isCellular = true;
    const update = new UpdateDownload(phone());
    await update.start(order, 'silent');
    // On a cellular connection a silent order doesn't even begin.
    expect(did).toEqual([]);
    isCellular = false;
    await update.start(order, 'silent');
    expect(update.isRunning).toBe(false);
    current.done('/new.apk');
    // Moves no time forward, but lets the promises behind `done` finish before the result is read.
    await vi.advanceTimersByTimeAsync(0);
    expect([did, warned]).toEqual([['download'], []]);
    await update.start(order, 'silent');
    // The silent download is still under way here. Since the user now asks for it, its end leads
    // to an installation, which the silent one above did not.
    await update.start(order, 'foreground');
    current.done('/new.apk');
    await vi.advanceTimersByTimeAsync(0);
    expect(did.at(-1)).toBe('install /new.apk');
  });

  test('installs a file of ours and no other', async () => {
    UpdateChecker.serverVersionManifest = {versionCode: 2};
    UpdateChecker.serverHotVersionManifest = {version: '1.0.1'};
    const update = new UpdateDownload(phone());
    await update.start(order, 'background');
    current.done('/new.apk');
    await vi.advanceTimersByTimeAsync(0);
    // From here on neither a package nor a bundle may get through, although both downloads report
    // success.
    genuine = false;
    await update.start(order, 'background');
    current.done('/forged.apk');
    await vi.advanceTimersByTimeAsync(0);
    await update.start(order, 'background');
    current.done('hotUpdated');
    await vi.advanceTimersByTimeAsync(0);
    expect(did.filter(step => step !== 'download')).toEqual(['install /new.apk']);
    // `hotUpdated` is a live binding of its module, so each reading gives the present value.
    expect([update.isRunning, hotUpdated]).toEqual([false, false]);
    genuine = true;
    await update.start({...order, bundle: 'main'}, 'background');
    current.done('hotUpdated');
    await vi.advanceTimersByTimeAsync(0);
    // The new bundle has to be registered before the restart, or the app would come up with the
    // old one.
    expect(did.slice(-2)).toEqual(['bundle 1.0.1', 'restart']);
    expect(hotUpdated).toBe(true);
  });

  test('never goes back to an old release, whatever minimum its manifest names', async () => {
    // The minimum of 9.0.0 alone would call for an update. The offered version is not newer,
    // though, so nothing may follow the download, not even a restart.
    UpdateChecker.serverHotVersionManifest = {version: '1.0.0', minContainerVersion: '9.0.0'};
    const update = new UpdateDownload(phone(true));
    await update.start(order, 'background');
    current.done('iosHotUpdated');
    await vi.advanceTimersByTimeAsync(0);
    expect(did).toEqual(['download']);
  });
});
