import {Toast} from './Toast.ts';

const INFO = 0;
const DEBUG = 1;
const WARN = 2;
const ERROR = 3;
const names = ['INFO', 'DEBUG', 'WARN', 'ERROR'];

/** What the reusable modules have to say: everything goes to the console, and the user sees warnings and errors. */
export const Log = {
  INFO,
  DEBUG,
  WARN,
  ERROR,
  info: (message?: unknown) => write(INFO, message),
  debug: (message?: unknown, ...extra: unknown[]) => write(DEBUG, message, ...extra),
  warn: (message?: unknown, ...extra: unknown[]) => write(WARN, message, ...extra),
  error: (message?: unknown, ...extra: unknown[]) => write(ERROR, message, ...extra),
};

function write(level: number, message: unknown, ...extra: unknown[]) {
  const line = `${new Date().toISOString()} - [${names[level]}] - ${message || ''}`;
  if (message && level > DEBUG) Toast.show(String(message));
  if (message) console.log(line, ...extra);
  if (level === ERROR) console.error(line, ...extra);
}
