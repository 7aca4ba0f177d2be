import {closeSync, copyFileSync, existsSync, mkdirSync, openSync, readdirSync} from 'node:fs';
import {copyFile, rm} from 'node:fs/promises';
import {dirname, join, relative, sep} from 'node:path';
import {backup, DatabaseSync} from 'node:sqlite';
import {UNFINISHED} from './files/store.ts';

const DATABASE = 'ruvazu.db';
/** One step for the whole file. A copy in parts begins anew whenever somebody writes meanwhile. */
const ALL_PAGES = 2 ** 31 - 1;
/** A young community may grow tenfold in a day. */
const LEAST_SKIPPED = 1000;

/**
 * Makes a whole copy of a community's folder while its service runs. The database comes first, so that all files which it names are
 * there already. Only what somebody deletes meanwhile may lack them.
 */
export async function backUp(dataDir: string, folder: string) {
  if (!existsSync(join(dataDir, DATABASE))) throw new Error(`There is no database in ${dataDir}.`);
  if (`${folder}${sep}`.startsWith(`${dataDir}${sep}`))
    throw new Error('A backup lies outside the folder that it copies.');
  mkdirSync(folder, {recursive: true, mode: 0o700});
  if (readdirSync(folder).length) throw new Error(`${folder} isn't empty.`);
  try {
    closeSync(openSync(join(folder, DATABASE), 'wx', 0o600));
    const database = new DatabaseSync(join(dataDir, DATABASE), {readOnly: true, timeout: 5000});
    await backup(database, join(folder, DATABASE), {rate: ALL_PAGES});
    database.close();
    skipNumbers(join(folder, DATABASE));
    copyFileSync(join(dataDir, `${DATABASE}.key`), join(folder, `${DATABASE}.key`));
    return {files: await copyFiles(join(dataDir, 'files'), join(folder, 'files'))};
  } catch (error) {
    await rm(folder, {recursive: true, force: true});
    throw error;
  }
}

/**
 * What the community does after this copy has numbers, too, and phones and payment services remember them: a message with a number that
 * a phone has seen would never reach it. So whoever goes on from here leaves out as many as there were until now.
 */
function skipNumbers(path: string) {
  const copy = new DatabaseSync(path);
  copy.exec(`UPDATE sqlite_sequence SET seq = 2 * seq + ${LEAST_SKIPPED}`);
  copy.close();
}

async function copyFiles(from: string, to: string) {
  let copied = 0;
  for (const entry of existsSync(from) ? readdirSync(from, {recursive: true, withFileTypes: true}) : []) {
    const path = relative(from, join(entry.parentPath, entry.name));
    if (!entry.isFile() || UNFINISHED.includes(path.split(sep)[0])) continue;
    mkdirSync(dirname(join(to, path)), {recursive: true});
    copied += await copyFile(join(from, path), join(to, path)).then(() => 1, ifGone);
  }
  return copied;
}

function ifGone(error: NodeJS.ErrnoException) {
  if (error.code !== 'ENOENT') throw error;
  return 0;
}
