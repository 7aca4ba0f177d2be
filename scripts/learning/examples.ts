import {globSync, readFileSync} from 'node:fs';
import {basename, join} from 'node:path';
import {NEEDS} from '../../almanac/liuyao/asked/learned/heads.ts';

const home = join(import.meta.dirname, '../questions');

export type Example = {
  question: string;
  file: string;
  /** Its category, where the file tells it. */
  type2?: number;
  /** Others that would be as right. */
  orElse?: readonly number[];
  /** Which need it tells of, `danger` for any, `calm` for none. */
  need?: string;
};

/** Love is the same for men and women: the numbers of theirs stand for both. */
const ofBoth = (type2: number) => (type2 > 200 && type2 < 300 ? type2 + 100 : type2);

/** A line "# 404" opens a category ("# 404 401" where either would be right), "# despair" a need, "# calm" what only sounds like one. Then comes a question a line. */
export function examplesIn(path: string): Example[] {
  let heading = {};
  const file = basename(path, '.txt');
  return readFileSync(path, 'utf8')
    .split('\n')
    .map(line => line.trim())
    .flatMap(line => {
      if (!line) return [];
      const opened = /^#\s*(\w+(?: \d+)*)$/.exec(line)?.[1];
      if (!opened) return [{question: line, file, ...heading}];
      const [type2, ...orElse] = opened.split(' ').map(Number).map(ofBoth);
      if (!type2 && ![...NEEDS, 'danger'].includes(opened)) throw new Error(`${path}: nobody knows "${line}"`);
      heading = type2 ? {type2, orElse} : {need: opened};
      return [];
    });
}

/** What was misjudged counts several times: it stands against many that led there. */
const MISJUDGED = 4;

export const allExamples = () =>
  globSync('*/*.txt', {cwd: home})
    .sort()
    .flatMap(name => {
      const examples = examplesIn(join(home, name));
      return name.endsWith('misjudged.txt') ? Array.from({length: MISJUDGED}, () => examples).flat() : examples;
    });
