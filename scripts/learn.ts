// Learns from the examples in `questions/` what people ask, and who needs help more than a verdict: `npm run learn`.
//
// If questions were misunderstood, add some like them by their category and run this again.
//
//   npm run learn -- --try FILE…      only tells how well the questions of other files are understood
//   npm run learn -- --without FILE…  learns without these files of `questions/`, and tells how well they are understood then
import {execFileSync} from 'node:child_process';
import {writeFileSync} from 'node:fs';
import {basename, join} from 'node:path';
import {gzipSync} from 'node:zlib';
import {allExamples, examplesIn} from './learning/examples.ts';
import {learn} from './learning/learn.ts';
import {tell, tryOut} from './learning/measure.ts';
import {packed} from './learning/packed.ts';

const root = join(import.meta.dirname, '..');
const FILE = join(root, 'almanac/liuyao/asked/learned/weights.ts');
/** More weights are a little better, and each takes two bytes of the app. */
const SIZE = 300_000;

const [how, ...files] = process.argv.slice(2);
if (how === '--try') tell(tryOut(files.flatMap(examplesIn)), true);
else {
  const names = files.map(file => basename(file, '.txt'));
  const isLeftOut = ({file}: {file: string}) => names.includes(file);
  const examples = allExamples();
  const table = packed(
    learn(
      examples.filter(one => !isLeftOut(one)),
      SIZE,
    ),
  );
  if (names.length) tell(tryOut(examples.filter(isLeftOut), table));
  else {
    const text = `// Written by scripts/learn.ts.\nimport type {Table} from './Table.ts';\n\nexport const TABLE: Table = ${JSON.stringify(table)};\n`;
    writeFileSync(FILE, text);
    execFileSync(process.execPath, [join(root, 'node_modules/@biomejs/biome/bin/biome'), 'format', '--write', FILE]);
    console.log(`${examples.length} examples, ${Math.round(gzipSync(table.shelves).length / 1024)} KB`);
  }
}
