import {globSync, readFileSync} from 'node:fs';
import {join, normalize} from 'node:path';
import {root} from './build.ts';

const DECLARED = /^export (?:async |abstract )?(?:const|let|function|class|type) (\w+)/gm;
const HANDED_ON = /^export (?:type )?\{([^}]+)\} from '([^']+)'/gm;
/** Other threads and test runners ask these files for a function by its name. */
const ASKED_BY_NAME = /import\.meta\.filename|function setup\b/;

/**
 * Exports whose name stands in no other file. Once the word is gone, `oxlint` says whether their own file needs them. Common names
 * may go unnoticed, and so nobody is told of what is used.
 */
export function unusedExports() {
  const files = globSync('{almanac,markup,service,app,scripts,journeys,native}/**/*.{ts,tsx}', {cwd: root});
  const texts = files.map(file => [normalize(file), readFileSync(join(root, file), 'utf8')] as const);
  const places = new Map<string, Set<string>>();
  for (const [file, text] of texts)
    for (const word of new Set(text.match(/\w+/g))) places.set(word, (places.get(word) ?? new Set()).add(file));
  const isIn = (name: string, ...known: string[]) => places.get(name)!.isSubsetOf(new Set(known));
  return texts.flatMap(([file, text]) => {
    if (ASKED_BY_NAME.test(text)) return [];
    const declared = Array.from(text.matchAll(DECLARED), ([, name]) => name).filter(name => isIn(name, file));
    const handedOn = Array.from(text.matchAll(HANDED_ON)).flatMap(([, names, from]) =>
      (names.match(/\w+(?=\s*(,|$))/g) ?? []).filter(name => isIn(name, file, join(file, '..', from))),
    );
    return [...declared, ...handedOn].map(name => `${file} exports ${name}, which no other file names`);
  });
}
