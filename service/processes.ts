import cluster, {type Worker} from 'node:cluster';
import {once} from 'node:events';
import {mkdtempSync, rmSync} from 'node:fs';
import type {IncomingMessage} from 'node:http';
import type {Socket} from 'node:net';
import {availableParallelism, tmpdir, totalmem} from 'node:os';
import {dirname, join} from 'node:path';
import {Database} from './ground/database.ts';
import {elsewhere} from './ground/elsewhere.ts';
import {FileStore} from './ground/files/index.ts';
import {openHttp} from './ground/http.ts';
import type {Outbox} from './ground/outbox.ts';
import {passOnTo} from './ground/passOn.ts';
import type {Push} from './ground/push/push.ts';
import {online} from './ground/push/sockets.ts';
import {allShared, type Change, hearOf, shareMaps} from './ground/SharedMap.ts';
import {addRoutes} from './routes.ts';
import {provideOutside, type Settings, startService} from './server.ts';

// On a large machine one process writes, holds the sockets and does what is due. The others read the same file, and answer all that
// needs no more. Nothing but this module knows of them: what fails in a reader goes to the writer whole.

const GIGABYTE = 2 ** 30;
const SECOND = 1000;

/** As many readers as the machine can feed beside the writer and the system; a small one does better with a single process. */
export const usualReaders = () => {
  // A container may have less than its machine.
  const memory = Math.min(totalmem(), process.constrainedMemory() || Infinity);
  const most = Math.min(availableParallelism() - 2, Math.floor(memory / GIGABYTE) - 2);
  return most < 2 ? 0 : most;
};

type Shared = Settings & {dataDir: string; socketPath: string};

/** What a reader tells the writer. */
type Told = {
  /** Comes with a socket that it was asked for: here is the request that did it. */
  upgrade?: Pick<IncomingMessage, 'url' | 'method' | 'headers' | 'httpVersion'> & {head: string};
  change?: Change;
  isNew?: true;
  /** Why it can't begin. */
  failure?: object;
};
const tellWriter = (told: Told, socket?: Socket, done?: () => void) => void process.send!(told, socket, {}, done);

export async function startProcesses(settings: Settings & {dataDir: string}, readers: number) {
  if (!readers) return startService(settings);
  const folder = mkdtempSync(join(tmpdir(), 'ruvazu-'));
  const socketPath = process.platform === 'win32' ? `\\\\.\\pipe\\${folder}` : join(folder, 'writer');
  const writer = await startService({...settings, socketPath});

  // Each takes connections by itself. One that the writer were handing over would hang for good if its reader died just then.
  cluster.schedulingPolicy = cluster.SCHED_NONE;
  cluster.setupPrimary({exec: import.meta.filename, args: [], execArgv: []});
  const shared: Shared = {...settings, socketPath};
  const open = () => void cluster.fork({READER: JSON.stringify(shared)});
  const workers = () => Object.values(cluster.workers ?? {}) as Worker[];
  const tellReaders = (change: Change, from?: Worker) => {
    for (const worker of workers()) if (worker !== from && worker.isConnected()) worker.send({change});
  };
  const beginning = Promise.withResolvers<number>();
  let isStopping = false;

  shareMaps(tellReaders);
  cluster.on('listening', (_, {port}) => beginning.resolve(port));
  cluster.on('message', (from, {upgrade, change, isNew, failure}: Told, socket?: Socket) => {
    if (upgrade && socket) {
      const {head, ...request} = upgrade;
      writer.server.emit('upgrade', request, socket, Buffer.from(head, 'base64'));
    }
    if (change) {
      hearOf(change);
      tellReaders(change, from);
    }
    if (isNew) for (const all of allShared()) from.send({change: all});
    if (failure) beginning.reject(Object.assign(new Error(), failure));
  });
  cluster.on('exit', (_, code, signal) => {
    if (isStopping) return;
    // Phones that were being answered ask again.
    console.error(`A reader has ended (${signal ?? code}); another one takes its place.`);
    setTimeout(() => isStopping || open(), SECOND);
  });

  const stop = async () => {
    isStopping = true;
    const ends = workers().map(async worker => {
      const ended = once(worker, 'exit');
      worker.disconnect();
      // A download may take an hour.
      setTimeout(() => worker.process.kill('SIGKILL'), SECOND).unref();
      await ended;
    });
    await Promise.all(ends);
    await writer.stop();
    rmSync(folder, {recursive: true, force: true});
  };
  for (let reader = 0; reader < readers; reader++) open();
  const port = await beginning.promise.catch(async error => {
    await stop();
    throw error;
  });
  return {...writer, port, stop};
}

/**
 * Node goes on reading a socket until the other process has confirmed that it came, and drops what it reads: the first words of a
 * quick phone were lost. `pause` alone doesn't keep it from that.
 */
const stopReading = (socket: Socket) => (socket as unknown as {_handle?: {readStop(): void}})._handle?.readStop();

async function startReader({port, dataDir, webDir, proxy, socketPath}: Shared) {
  const db = new Database(join(dataDir, 'ruvazu.db'), true);
  const server = openHttp(proxy, passOnTo(socketPath));
  const push: Push = Object.assign(elsewhere, {
    toRoom: elsewhere,
    enter: elsewhere,
    leave: elsewhere,
    peopleIn: elsewhere,
    isOnline: (userId: number) => online.get(String(userId)) === true,
  });
  const outbox = new Proxy({} as Outbox, {get: elsewhere});
  provideOutside(db);
  await addRoutes(server, {db, outbox, files: new FileStore(db, dataDir), push}, webDir);
  server.server.on('upgrade', ({url, method, headers, httpVersion}: IncomingMessage, socket: Socket, head: Buffer) => {
    stopReading(socket);
    tellWriter({upgrade: {url, method, headers, httpVersion, head: head.toString('base64')}}, socket);
  });
  process.on('message', ({change}: Told) => change && hearOf(change));
  shareMaps(change => tellWriter({change}));
  tellWriter({isNew: true});
  await server.listen({port, host: '0.0.0.0'});
}

if (cluster.isWorker && process.env.READER) {
  // Ctrl-C reaches all processes at once; the writer says when to end. By then everybody has their answer.
  for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => {});
  const shared: Shared = JSON.parse(process.env.READER);
  cluster.worker!.on('disconnect', () => {
    // A writer that was killed leaves its socket behind.
    if (!cluster.worker!.exitedAfterDisconnect) rmSync(dirname(shared.socketPath), {recursive: true, force: true});
    process.exit();
  });
  await startReader(shared).catch(({message, code, syscall}) => {
    tellWriter({failure: {message, code, syscall}}, undefined, () => process.exit(1));
  });
}
