import {mkdtempSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';

/** Tests write their temporary files to a folder that goes with the run, also those of a test that fails half-way. */
export function setup() {
  const folder = mkdtempSync(join(tmpdir(), 'ruvazu-tests-'));
  // Windows has names of its own for it.
  for (const name of ['TMPDIR', 'TEMP', 'TMP']) process.env[name] = folder;
  // Not before: browsers that are just ending still write there.
  process.on('exit', () => rmSync(folder, {recursive: true, force: true, maxRetries: 5}));
}
