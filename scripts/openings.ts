import {existsSync, readFileSync, writeFileSync} from 'node:fs';
import {dirname, join} from 'node:path';
import {parse} from '@babel/parser';
import * as dictionaries from 'opencc-js';
import {traditionalBy} from '../markup/traditional.ts';

const root = join(import.meta.dirname, '..');
const HAN = /\p{Script=Han}/u;
/** What the first screen and the casting form are made of, with all that they fetch for themselves. */
const BEGIN = ['app/main.tsx', 'app/charts/casting/FirstForm.tsx'];
/** Comes with the rest of the app, or has no words that anybody sees before. */
const LATER =
  /features\.ts|CastingTab|AgreementText|WebViewPage|castHere|clink|languages\/|markup\/|qimen\/|tables\/|festivals/;
const IMPORTS = /(?:^(?:import|export) (?!type )[^;]*?from |^import |import\()'(\.[^']+)'/gm;
const BOOKS = join(root, 'app/ground/shell/languages');

type Phrases = Record<string, string>;
type Node = {type: string} & Record<string, any>;
const read = (kind: string, language: string): Phrases =>
  JSON.parse(readFileSync(join(BOOKS, kind, `${language}.json`), 'utf8'));

/**
 * Takes from the phrase books what can be read before they have come: consent, tabs, and casting form. The build does this each
 * time, so that the small books never say anything else than the large ones.
 */
export function writeOpenings() {
  const words = wordsOf(modulesOf(BEGIN.map(file => join(root, file))));
  const isSaid = (key: string) => {
    const parts = key.split('{}').map(bare).filter(Boolean);
    // Calendars put their names together from single signs.
    return parts.length > 0 && parts.every(part => words.has(part) || [...part].every(sign => words.has(sign)));
  };
  const chosen = (book: Phrases) => Object.entries(book).filter(([key]) => isSaid(key) || !HAN.test(key));
  for (const language of ['en_US', 'ja_JP']) {
    const [phrases, signs, readings] = ['phrases', 'signs', 'readings'].map(kind =>
      Object.fromEntries(chosen(read(kind, language))),
    );
    write(language, {phrases, signs, readings});
  }
  const traditional = traditionalBy(dictionaries, 'twp');
  const [phrases, readings] = ['phrases', 'readings'].map(kind => {
    const keys = Object.keys(read(kind, 'ja_JP')).filter(isSaid);
    return Object.fromEntries(keys.map(key => [key, traditional(key)]));
  });
  write('zh_TW', {phrases, signs: {}, readings});
}

/** Without what stands around it: pages put blanks, colons and figures there. */
const bare = (text: string) => text.replace(/^[^\p{Script=Han}]+|[^\p{Script=Han}]+$| /gu, '');

function write(language: string, book: object) {
  const file = join(BOOKS, 'opening', `${language}.json`);
  const text = `${JSON.stringify(book, undefined, 2)}\n`;
  if (readFileSync(file, 'utf8') !== text) writeFileSync(file, text);
}

function modulesOf(files: string[]) {
  const sources = new Map<string, string>();
  const add = (file: string) => {
    if (sources.has(file)) return;
    const source = readFileSync(file, 'utf8');
    sources.set(file, source);
    for (const [, name] of source.matchAll(IMPORTS)) {
      const path = join(dirname(file), name);
      const found = ['', '.web.ts', '.web.tsx', '.ts', '.tsx'].map(ending => path + ending).find(existsSync);
      if (found && /\.tsx?$/.test(found) && !LATER.test(found)) add(found);
    }
  };
  files.forEach(add);
  return [...sources.values()];
}

function wordsOf(sources: string[]) {
  const words = new Set<string>();
  const add = (text: string) => {
    // Behind a colon stands what a page may say without the name before it.
    for (const part of [...text.split(/%\{[^}]*\}/), text.replace(/^[^：]*：/, '')])
      if (HAN.test(part)) words.add(bare(part));
  };
  const collect = (node: Node) => {
    if (node.type === 'StringLiteral' || node.type === 'JSXText') add(node.value);
    if (node.type === 'TemplateElement') add(node.value.cooked ?? '');
    // The Chinese names of things stand as keys, too.
    if (node.type === 'Identifier') add(node.name);
    for (const child of Object.values(node).flat()) if (typeof child?.type === 'string') collect(child);
  };
  for (const source of sources)
    if (HAN.test(source))
      collect(parse(source, {sourceType: 'module', plugins: ['typescript', 'jsx']}).program as Node);
  return words;
}
