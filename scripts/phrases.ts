import {execFileSync, spawnSync} from 'node:child_process';
import {readFileSync, rmSync} from 'node:fs';
import {join} from 'node:path';
import {parse} from '@babel/parser';
import type {Phrases} from '../markup/phrasebook/Phrasebook.ts';
import {Signs} from '../markup/phrasebook/Signs.ts';
import {root} from './build.ts';

const HAN = /\p{Script=Han}/u;
/** Tests, texts of the community, texts that are there to be read in Chinese, and those that only the operator sees. */
const LEFT_ALONE =
  /\.test\.|testing\/|gallery\/|seed|desk|areas|languages\/|bench|exams\/\w*questions|dictionary|words\.ts|regions|fixture|preview|standIn|entrance\/pages|texts\/(en|ja|zh_TW)/i;
/** Their words go to the statistics and the log. */
const UNSEEN = new Set(['logEvent', 'all', 'get', 'run', 'useBaseComponent', 'debug', 'Error']);
/** Parts of a text that is put together; what stands in other elements is a phrase of its own. */
const WRITTEN = /^(Identifier|(Optional)?(Member|Call)Expression|TemplateLiteral|BinaryExpression|NumericLiteral)$/;

type Node = {type: string} & Record<string, any>;

/** Every Chinese phrase that people can get to see, with the file that says it. `{}` stands for what changes. */
function phrasesOfApp() {
  const found = new Map<string, string>();
  const files = execFileSync('git', ['ls-files', 'app', 'service'], {cwd: root, encoding: 'utf8'}).split('\n');
  for (const file of files.filter(name => /\.tsx?$/.test(name) && !LEFT_ALONE.test(name))) {
    const source = readFileSync(join(root, file), 'utf8');
    if (!HAN.test(source)) continue;
    const add = (words: string) => {
      const phrase = words
        .replace(/%\{[^}]*\}/g, '{}')
        .replace(/\s*\n\s*/g, ' ')
        .trim();
      if (/[<;]/.test(phrase)) return;
      if (HAN.test(phrase) && !found.has(phrase)) found.set(phrase, file);
    };
    collect(parse(source, {sourceType: 'module', plugins: ['typescript', 'jsx']}).program as Node, add);
  }
  return found;
}

function collect(node: Node, add: (words: string) => void) {
  if (node.type.startsWith('TS') && !('expression' in node)) return;
  if (node.type === 'CallExpression' && UNSEEN.has(node.callee.name ?? node.callee.property?.name)) return;
  // The name of a page goes to the statistics.
  if (node.type === 'JSXAttribute' && node.name.name === 'name' && /(页面?|主页|banner)$/.test(node.value?.value))
    return;
  if (node.type === 'StringLiteral') add(node.value);
  if (node.type === 'TemplateLiteral') add(node.quasis.map((part: Node) => part.value.cooked).join('{}'));
  if (node.type === 'JSXElement' || node.type === 'JSXFragment') runsOf(node.children).forEach(add);
  for (const [name, child] of Object.entries(node)) {
    if (name === 'key' && !node.computed) continue;
    for (const one of [child].flat()) if (typeof one?.type === 'string' && !/Comment/.test(one.type)) collect(one, add);
  }
}

/** Pieces that stand beside each other are one phrase to their reader. */
function runsOf(children: Node[]) {
  const runs = [''];
  for (const {type, value, expression} of children) {
    if (type === 'JSXText') runs.push(runs.pop() + value.replace(/\s*\n\s*/g, ''));
    else if (expression?.type === 'StringLiteral') runs.push(runs.pop() + expression.value);
    else if (WRITTEN.test(expression?.type)) runs.push(`${runs.pop()}{}`);
    else runs.push('');
  }
  return runs;
}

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
rmSync(list, {force: true});
const vitest = join(root, 'node_modules/vitest/vitest.mjs');
const test = join(root, `journeys/phones/${EDITIONS[language]}.test.ts`);
spawnSync(process.execPath, [vitest, 'run', '--project', 'phones', test], {cwd: root, stdio: 'ignore'});
console.log(`\nDrawn in Chinese:\n${readFileSync(list, 'utf8')}`);
