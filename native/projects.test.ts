/*
 * Has Expo generate the Android and iOS projects once in a temporary folder, while the module
 * loads, and then reads what came out. The tests share that folder and the output of the run, and
 * only read them, so they don't depend on each other's order. The last test mostly looks at the
 * repository itself, to hold its README and package settings against the installed packages.
 */
import {spawnSync} from 'node:child_process';
import {cpSync, globSync, mkdtempSync, readFileSync, rmSync, symlinkSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import sharp from 'sharp';
import {afterAll, expect, test} from 'vitest';
import {root} from '../scripts/build.ts';

/** What Android Studio and Xcode are given, made as for a release. */
const project = mkdtempSync(join(tmpdir(), 'native-'));
afterAll(() => rmSync(project, {recursive: true, force: true}));
for (const name of ['app.json', 'app.config.ts', 'package.json', 'native'])
  cpSync(join(root, name), join(project, name), {recursive: true});
// Packages are linked, not copied. Removing the folder at the end takes away the link and leaves
// its target.
symlinkSync(join(root, 'node_modules'), join(project, 'node_modules'), 'junction');
/**
 * A failing command doesn't throw here: it shows in the first test, which looks for the closing
 * message.
 */
const {stdout, stderr} = spawnSync(process.execPath, ['node_modules/expo/bin/cli', 'prebuild', '--no-install'], {
  cwd: project,
  env: {...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1'},
  encoding: 'utf8',
});

const read = (name: string) => readFileSync(join(project, name), 'utf8');
const resources = 'android/app/src/main/res';

test('every setting has the package that it takes', () => {
  expect(stdout).toContain('Finished prebuild');
  expect(stdout + stderr).not.toContain('Install ');
});

test('phones show our sign: on their desk, while the app starts, and with a notice', async () => {
  // `part` is a share of both sides, from 0 to below 1: at 0.1, a picture of 300 by 300 is read at
  // 30, 30. Without alpha, three bytes remain to compare.
  const colourOf = async (name: string, part: number) => {
    const {width, height} = await sharp(join(project, name)).metadata();
    const dot = {left: Math.floor(width * part), top: Math.floor(height * part), width: 1, height: 1};
    return [...(await sharp(join(project, name)).extract(dot).removeAlpha().raw().toBuffer())];
  };
  const blue = [0x2f, 0x86, 0xff];
  expect(await colourOf('ios/Ruvazu/Images.xcassets/AppIcon.appiconset/App-Icon-1024x1024@1x.png', 0)).toEqual(blue);
  expect(await colourOf('ios/Ruvazu/Images.xcassets/SplashScreenLogo.imageset/image@3x.png', 0.1)).toEqual(blue);
  expect(read(`${resources}/mipmap-anydpi-v26/ic_launcher.xml`)).toContain('@color/iconBackground');
  expect(read(`${resources}/values/colors.xml`).match(/#2F86FF/g)).toHaveLength(2);
  expect(read(`${resources}/values/styles.xml`)).toContain('@drawable/splashscreen_logo');
});

test('iPhones say in each language of ours what a permission is for', () => {
  // Sorted and without repeats, so files may list their keys in different orders. A text without
  // any gives an empty list.
  const keysIn = (text: string) => [...new Set(text.match(/NS\w+UsageDescription\w*/g))].sort();
  const asked = keysIn(read('ios/Ruvazu/Info.plist'));
  expect(asked).toContain('NSCameraUsageDescription');
  const languages = globSync('ios/Ruvazu/Supporting/*.lproj/InfoPlist.strings', {cwd: project});
  expect(languages).toHaveLength(4);
  for (const words of languages) expect(keysIn(read(words))).toEqual(asked);
});

test('Android lets a broadcaster show the screen', () => {
  const [application] = globSync('android/app/src/main/java/**/MainApplication.kt', {cwd: project});
  expect(read(application)).toContain('enableMediaProjectionService = true');
  expect(read('android/app/src/main/AndroidManifest.xml')).toContain('FOREGROUND_SERVICE_MEDIA_PROJECTION');
});

test('nothing claims to be woken by messages that nobody sends', () => {
  expect(read('ios/Ruvazu/Ruvazu.entitlements')).not.toContain('aps-environment');
});

test('Android asks for nothing that the app leaves alone', () => {
  const manifest = read('android/app/src/main/AndroidManifest.xml');
  // The entry has to be there: with this mark it takes out the permission that a library's
  // manifest would bring in.
  expect(manifest).toMatch(/SYSTEM_ALERT_WINDOW" tools:node="remove"/);
  expect(manifest).not.toContain('READ_MEDIA_AUDIO');
});

test('the README names the oldest systems that packages take', () => {
  const readme = readFileSync(join(root, 'README.md'), 'utf8');
  // The greedy `.*` runs to the last quoted number, so a line ending in `|| '15.1'` gives 15.1.
  const [, iOS] = read('ios/Podfile').match(/platform :ios, .*'([\d.]+)'/)!;
  const pods = globSync('node_modules/{*,@*/*}/{,ios/}*.podspec', {cwd: root}).map(pod =>
    readFileSync(join(root, pod), 'utf8'),
  );
  // Only versions written out as quoted numbers count.
  const wanted = pods.flatMap(pod =>
    [...pod.matchAll(/:ios *=> *['"]([\d.]+)/g)].map(([, version]) => Number(version)),
  );
  // Equal, not just enough: a Podfile that asks for more than every package needs fails as well.
  expect(Math.max(...wanted)).toBe(Number(iOS));
  expect(readme).toContain(`iOS ${iOS}`);
  // Android counts otherwise than its users do: level 24 is Android 7.
  expect(readFileSync(join(root, 'node_modules/react-native/gradle/libs.versions.toml'), 'utf8')).toContain(
    'minSdk = "24"',
  );
  expect(readme).toContain('Android 7');
  const engine = (name: string) => JSON.parse(readFileSync(join(root, name), 'utf8')).engines.node;
  expect(engine('package.json')).toBe(engine('node_modules/react-native/package.json'));
});
