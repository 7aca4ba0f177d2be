import * as A from 'astronomy-engine';
import {writeFileSync} from 'node:fs';
const FIRST = 1897,
  LAST = 2103;
const t0 = (y: number) => Date.UTC(y, 0, 1);
const sec = (d: Date, y: number) => Math.round((d.getTime() + 8 * 3600e3 - t0(y)) / 1000);
const rows: string[] = [];
let m = A.SearchMoonPhase(0, new Date(Date.UTC(FIRST - 1, 11, 1)), 40)!;
for (let y = FIRST; y <= LAST; y++) {
  const v: number[] = [];
  for (let i = 0; i < 24; i++) {
    const lon = (285 + 15 * i) % 360;
    const t = A.SearchSunLongitude(lon, new Date(t0(y) + (i * 15.2184 + 1) * 864e5 - 8 * 3600e3), 20)!;
    v.push(sec(t.date, y));
  }
  while (m.date.getTime() + 8 * 3600e3 < t0(y)) m = A.SearchMoonPhase(0, m.AddDays(25), 10)!;
  while (m.date.getTime() + 8 * 3600e3 < t0(y + 1)) {
    v.push(sec(m.date, y));
    m = A.SearchMoonPhase(0, m.AddDays(25), 10)!;
  }
  rows.push(v.map(x => x.toString(36).padStart(5, '0')).join(''));
}
writeFileSync(
  new URL('years.ts', import.meta.url),
  `// Made by make.ts; don't edit.\nexport const FIRST_YEAR = ${FIRST};\n\nexport const YEARS = [\n${rows.map(r => `  '${r}',`).join('\n')}\n];\n`,
);
