/**
 * Writes daysOff.ts: `npm install -D chinese-days@latest && node almanac/calendar/tables/makeDaysOff.ts`, once a year in
 * November, when the State Council has announced the next year's holidays.
 */
import {readFileSync, writeFileSync} from 'node:fs';
import {fileURLToPath} from 'node:url';

const source = fileURLToPath(import.meta.resolve('chinese-days')).replace(/dist.*/, 'dist/chinese-days.json');
const {holidays, workdays} = JSON.parse(readFileSync(source, 'utf8'));

const years: Record<string, string[]> = {};
for (const [days, mark] of [
  [holidays, '*'],
  [workdays, '#'],
] as const) {
  for (const date of Object.keys(days)) {
    const [year, month, day] = date.split('-');
    (years[year] ??= []).push(month + day + mark);
  }
}
const rows = Object.entries(years).map(([year, days]) => `  ${year}: '${days.sort().join(' ')}',\n`);

writeFileSync(
  new URL('daysOff.ts', import.meta.url),
  `// Made by makeDaysOff.ts: the days off (*) and the working weekends (#) of each year.
export const DAYS_OFF: Record<number, string> = {
${rows.join('')}};
`,
);
