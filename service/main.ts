import {networkInterfaces} from 'node:os';
import {resolve} from 'node:path';
import {startFailure} from './ground/startFailure.ts';
import {startProcesses, usualReaders} from './processes.ts';

const port = process.env.PORT || '8080';
const dataDir = resolve(process.env.DATA_DIR || 'data');
const settings = {
  port: Number(port),
  dataDir,
  webDir: resolve(process.env.WEB_DIR || '.build/web'),
  proxy: process.env.TRUST_PROXY || undefined,
  seed: process.env.SEED !== '0',
};
const starting = startProcesses(settings, Number(process.env.READERS || usualReaders()));

let isStopping = false;
async function stop() {
  // Ctrl-C comes twice: from the terminal, and from the npm command that hands it on.
  if (isStopping) return;
  isStopping = true;
  await (await starting).stop();
  process.exit(0);
}
// The command that has started it was killed, and nobody could stop it any more.
if (process.connected) process.on('disconnect', stop);

const service = await starting.catch(error => {
  const word = startFailure(error, port, dataDir);
  if (!word) throw error;
  console.error(word);
  process.exit(1);
});
// Until now nobody has waited for an answer, and an update of the data can be broken off at once.
for (const signal of ['SIGTERM', 'SIGINT'] as const) process.on(signal, stop);
console.log(`Ruvazu runs at http://localhost:${service.port}`);
const phone = Object.values(networkInterfaces())
  .flat()
  .find(at => at?.family === 'IPv4' && !at.internal);
if (phone) console.log(`From a phone in the same network: http://${phone.address}:${service.port}`);
// It is started again when it ends without being told to.
process.send?.('ready');
