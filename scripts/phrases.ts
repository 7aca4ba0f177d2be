/*
 * Lists, for one language, the app's Chinese phrases that its books lack: first those found in the
 * source, which are neither known whole nor spelt from signs, then those left in a file after a
 * phone test.
 */
import {spawnSync} from 'node:child_process';
import {readFileSync, rmSync} from 'node:fs';
import {join} from 'node:path';
import type {Phrases} from '../markup/phrasebook/Phrasebook.ts';
import {Signs} from '../markup/phrasebook/Signs.ts';
import {root} from './build.ts';
import {phrasesOfApp} from './phrasesOfApp.ts';

const [language = 'en_US'] = process.argv.slice(2);
const bookOf = (kind: 'phrases' | 'signs'): Phrases =>
  JSON.parse(readFileSync(join(root, `app/ground/shell/languages/${kind}/${language}.json`), 'utf8'));
const known = bookOf('phrases');
const signs = new Signs(bookOf('signs'));
const missing = [...phrasesOfApp()].filter(([phrase]) => !(phrase in known) && signs.spell(phrase) === undefined);
console.log(missing.map(([phrase, from]) => `${from}: ${phrase}`).join('\n'));

/** Each phone edition is opened in one of the languages. */
const EDITIONS: Record<string, string> = {en_US: 'ios', ja_JP: 'android'};
const list = join(root, `.build/untranslated/${language}.txt`);
// Removed first, so that what is read at the end can't come from an earlier run.
rmSync(list, {force: true});
const vitest = join(root, 'node_modules/vitest/vitest.mjs');
const test = join(root, `journeys/phones/${EDITIONS[language]}.test.ts`);
// Waits for the test to end, since the list is read right after it.
spawnSync(process.execPath, [vitest, 'run', '--project', 'phones', test], {cwd: root, stdio: 'ignore'});
console.log(`\nDrawn in Chinese:\n${readFileSync(list, 'utf8')}`);
