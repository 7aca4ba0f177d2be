/*
 * Measures the browser edition against a minimal Expo app, in bundle size and in the time until
 * the expected words stand on the screen. Both folders go through the same timing call and the
 * same size function, and the results come back as rows of ready text.
 */
import {mkdirSync, writeFileSync} from 'node:fs';
import {join} from 'node:path';
import {buildWeb, bundle, compress, firstBundle, root, webDir} from '../../scripts/build.ts';
import {tabs, timeFirstScreens, words} from '../../scripts/firstScreen.ts';

/** Size and speed of the browser edition beside an app of the same framework that shows five words. */
export async function bench() {
  // Both builds end before the timing begins, so bundling takes no processor time from it.
  await buildWeb();
  const empty = await buildEmptyApp();
  const [ours, beside] = await timeFirstScreens(
    [
      {folder: webDir, screen: tabs},
      {folder: empty, screen: words},
    ],
    25,
  );
  // The place is a fraction of the list: 0 takes the first entry, 0.5 of 25 entries gives index
  // 12, the middle one. That means best and usual only for times in ascending order, and 1 would
  // point past the end.
  const row = (name: string, place: number) => {
    const [mine, other] = [ours, beside].map(times => times[Math.floor(times.length * place)]);
    return {name, ours: `${mine.toFixed(0)} ms`, beside: `${other.toFixed(0)} ms (empty app)`};
  };
  return [
    {name: 'browser bundle at the first screen, gzip', ours: size(webDir), beside: `${size(empty)} (empty app)`},
    row('time to the five tabs, at best', 0),
    row('time to the five tabs, usually', 0.5),
  ];
}

/**
 * Counts 1,000 bytes to a KB, so 1,234,567 bytes read "1235 KB".
 */
function size(folder: string) {
  return `${(firstBundle(folder) / 1000).toFixed(0)} KB`;
}

async function buildEmptyApp() {
  // Below the project's folder, so that it finds the same packages.
  const project = join(root, '.build/empty-app');
  // Has to come before the writes, which create no folders; recursive also accepts the folder of
  // an earlier run.
  mkdirSync(project, {recursive: true});
  const write = (name: string, text: string) => writeFileSync(join(project, name), text);
  write(
    'package.json',
    JSON.stringify({name: 'empty', main: 'index.js', dependencies: {expo: '*', react: '*', 'react-native': '*'}}),
  );
  write(
    'app.json',
    JSON.stringify({expo: {name: 'empty', slug: 'empty', platforms: ['web'], web: {bundler: 'metro'}}}),
  );
  write(
    'index.js',
    `import {registerRootComponent} from 'expo';
     import {createElement} from 'react';
     import {Text, View} from 'react-native';
     registerRootComponent(() => createElement(View, null, createElement(Text, null, '排盘 消息 易圈 悬赏 我的')));`,
  );
  const folder = join(project, 'dist');
  await bundle('web', folder, {project});
  await compress(folder);
  return folder;
}
