import {globSync} from 'node:fs';
import {basename, dirname, join} from 'node:path';
import {root} from './build.ts';

type Row = {name: string; ours: string; beside: string};

/** Each of these files measures its part in one run, ours beside something to compare it with. Its folder's name is its word. */
const parts = globSync('{almanac,markup,service,journeys}/**/bench.ts', {cwd: root}).sort();
const wordOf = (part: string) => basename(dirname(part));
/** Words of the parts that are wanted, such as "crowd"; without any it is all of them. */
const wanted = process.argv.slice(2);
const unknown = wanted.filter(word => !parts.some(part => wordOf(part) === word));
if (unknown.length) {
  console.error(`Nothing to measure is called ${unknown}. There is: ${parts.map(wordOf).join(', ')}`);
  process.exit(1);
}

const rows: Row[] = [];
for (const part of parts.filter(part => !wanted.length || wanted.includes(wordOf(part)))) {
  const {bench} = (await import(join(root, part))) as {bench(): Promise<Row[]>};
  rows.push(...(await bench()));
}
console.table(Object.fromEntries(rows.map(({name, ours, beside}) => [name, {ours, beside}])));
process.exit(0);
