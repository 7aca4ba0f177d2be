// Copies a community while people use it: `npm run backup -- FOLDER`. A service that is started with DATA_DIR=FOLDER goes on from there.
import {resolve} from 'node:path';
import {backUp} from '../service/ground/backUp.ts';

const [folder] = process.argv.slice(2);
if (!folder) {
  console.error('Name a new folder: npm run backup -- FOLDER');
  process.exit(1);
}
try {
  const {files} = await backUp(resolve(process.env.DATA_DIR || 'data'), resolve(folder));
  console.log(`${folder} holds the database, its key and ${files} files.`);
} catch (error) {
  console.error(`No backup was made: ${(error as Error).message}`);
  process.exit(1);
}
