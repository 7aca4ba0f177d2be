import {BrokenReferences, NewerData} from './migrate.ts';
import {LostDatabase, WrongKey} from './ownKey.ts';

type Failure = Error & {code?: string; syscall?: string; errcode?: number};

/** SQLite's own numbers: 1 is a faulty statement, all above it come from the file or the disk. */
const FAULTY = 1;
const LOCKED = 5;

/** Says why the service can't start, if the operator can mend it. A fault of ours has no such word. */
export function startFailure(error: unknown, port: string, dataDir: string): string | undefined {
  const {code, syscall, errcode = 0, message} = error as Failure;
  if (error instanceof BrokenReferences) return `The data in ${dataDir} can't be brought up to date: ${message}`;
  if (error instanceof WrongKey || error instanceof LostDatabase || error instanceof NewerData)
    return `The data in ${dataDir} can't be used: ${message}.`;
  if (code === 'ERR_SOCKET_BAD_PORT') return `PORT has to be a number from 0 to 65535, not "${port}".`;
  if (message.startsWith('invalid IP address'))
    return `TRUST_PROXY has to be an address such as 127.0.0.1: ${message}.`;
  if (code === 'EADDRINUSE') return `Port ${port} is in use. PORT names another one.`;
  if (syscall === 'listen') return `Port ${port} can't be opened (${code}). PORT names another one.`;
  if (errcode === LOCKED) return `Another service works with the data in ${dataDir}. DATA_DIR names another folder.`;
  if (syscall || errcode > FAULTY)
    return `The data in ${dataDir} can't be used: ${message}. DATA_DIR names another folder.`;
}
