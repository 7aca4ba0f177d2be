import {globSync, readFileSync} from 'node:fs';
import {join} from 'node:path';
import {root} from './build.ts';

/** A whole string that is a colour, one within a shadow, and the size of a text as a number. */
const VALUE =
  /(['"`])(?:#[\da-f]{3,8}|rgba?\([^'"`]*)\1|boxShadow: .*(?:#[\da-f]{3,8}|rgba?\()|\b\w*[cC]olor\w*[:=] ?\{?['"](?:white|black|red|gr[ae]y|blue|green|orange|gold)['"]|\bfontSize[:=] ?\{?\d/gi;

/** A style sheet outlives the theme that it was made with. */
const FIXED = /StyleSheet\.create\(\{(?:(?!\n\}\);)[^])*?colours\.accent/;

/** Colours and sizes of texts have names, by which a theme and a later hand can change them: `skins/look.ts` alone holds values. */
export function nakedValues() {
  const files = globSync('app/**/*.{ts,tsx}', {cwd: root}).filter(file => !/^app\/ground\/skins\/|\.test\./.test(file));
  return files.flatMap(file => {
    const text = readFileSync(join(root, file), 'utf8');
    const values = text
      .split('\n')
      .flatMap((line, index) => (line.match(VALUE) ?? []).map(value => `${file}:${index + 1} ${value}`));
    return FIXED.test(text) ? [...values, `${file} an accent in a style sheet`] : values;
  });
}
