import {isNull} from './checks.ts';
import {Config} from './Config.ts';
import {Toast} from './Toast.ts';

const INFO = 0;
const DEBUG = 1;
const WARN = 2;
const ERROR = 3;

/** Messages for the user: a toast for those that reach the configured level, and nothing else. */
export const Log = {
  INFO,
  DEBUG,
  WARN,
  ERROR,
  info: (message: unknown) => show(INFO, message),
  debug: (message: unknown) => show(DEBUG, message),
  warn: (message: unknown) => show(WARN, message),
  error: (message: unknown) => show(ERROR, message),
};

function show(level: number, message: unknown) {
  if (isNull(message) || level < Config.log.level) return;
  // An error turned into JSON would be an empty record.
  if (message instanceof Error) Toast.show(message.message);
  else Toast.show(typeof message === 'object' ? JSON.stringify(message) : String(message));
}
