// Learns from the examples in `questions/` what people ask, and who needs help more than a verdict: `npm run learn`. From those in
// `letters/` it learns who writes to the operator from danger.
//
// If questions were misunderstood, add them to `misjudged.txt` with some like them, and run this again.
//
//   npm run learn -- --try FILE…      only tells how well the questions of other files are understood
//   npm run learn -- --without FILE…  learns without these files of `questions/`, and tells how well they are understood then
import {execFileSync} from 'node:child_process';
import {globSync, writeFileSync} from 'node:fs';
import {basename, join} from 'node:path';
import {gzipSync} from 'node:zlib';
import type {Table} from '../almanac/liuyao/asked/learned/Table.ts';
import {allExamples, type Example, examplesIn} from './learning/examples.ts';
import {learn} from './learning/learn.ts';
import {tell, tryOut} from './learning/measure.ts';
import {tellOneSided} from './learning/oneSided.ts';
import {packed} from './learning/packed.ts';

const root = join(import.meta.dirname, '..');
/** More weights are a little better, and each takes nearly two bytes of the app. */
const SIZE = 380_000;
const SIZE_OF_LETTERS = 80_000;
/** There are few of them beside all the questions. */
const WORTH_OF_LETTERS = 12;

const [how, ...files] = process.argv.slice(2);
if (how === '--try') tell(tryOut(files.flatMap(examplesIn)), true);
else {
  const names = files.map(file => basename(file, '.txt'));
  const isLeftOut = ({file}: {file: string}) => names.includes(file);
  const examples = allExamples();
  const table = packed(
    await learn(
      examples.filter(one => !isLeftOut(one)),
      SIZE,
    ),
  );
  if (names.length) tell(tryOut(examples.filter(isLeftOut), table));
  else {
    write('almanac/liuyao/asked/learned/weights.ts', './Table.ts', 'TABLE', table);
    write(
      'service/ground/desk/letters.ts',
      '../../../almanac/liuyao/asked/learned/Table.ts',
      'LETTERS',
      packed(await learn(ofLetters(examples), SIZE_OF_LETTERS)),
    );
    tellOneSided(examples, table);
    console.log(`${examples.length} examples, ${Math.round(gzipSync(JSON.stringify(table)).length / 1024)} KB`);
  }
}

/** People complain to the operator in words that would tell of danger in a question. */
function ofLetters(examples: readonly Example[]) {
  const letters = globSync(join(root, 'scripts/letters/*.txt')).sort().flatMap(examplesIn);
  // Each sentence of a calm letter is calm, too.
  const sentences = letters.flatMap(letter => {
    const parts = letter.need === 'calm' ? letter.question.split(/[。！？!?]+/).filter(part => part.trim()) : [];
    return parts.length > 1 ? parts.map(question => ({...letter, question})) : [];
  });
  const questions = examples.map(({type2: _, ...example}) => example);
  return [...questions, ...Array.from({length: WORTH_OF_LETTERS}, () => [...letters, ...sentences]).flat()];
}

function write(path: string, type: string, name: string, table: Table) {
  const file = join(root, path);
  writeFileSync(
    file,
    `// Written by scripts/learn.ts.\nimport type {Table} from '${type}';\n\nexport const ${name}: Table = ${JSON.stringify(table)};\n`,
  );
  execFileSync(process.execPath, [join(root, 'node_modules/@biomejs/biome/bin/biome'), 'format', '--write', file]);
}
