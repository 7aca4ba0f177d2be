import {join} from 'node:path';
import {Worker} from 'node:worker_threads';

type Outcome = {id: number; result?: any; fault?: unknown};

let thread: Worker | undefined;
let lastId = 0;
const waiting = new Map<number, {resolve(result: any): void; reject(fault: unknown): void}>();

/**
 * Long work, such as drawing, that is done in another thread: in this one everybody else would wait for it. `work` is an
 * export of `file` under its own name. It takes and answers plain data.
 */
export function aside<Given extends unknown[], Result>(file: string, work: (...given: Given) => Result) {
  return (...given: Given) =>
    new Promise<Result>((resolve, reject) => {
      thread ??= openThread();
      waiting.set(++lastId, {resolve, reject});
      thread.postMessage({id: lastId, file, name: work.name, given});
    });
}

function openThread() {
  const opened = new Worker(join(import.meta.dirname, 'asideThread.ts'));
  opened.on('message', ({id, result, fault}: Outcome) => {
    const asker = waiting.get(id);
    waiting.delete(id);
    if (fault) asker?.reject(fault);
    else asker?.resolve(result);
  });
  // Whatever ended it, the next work gets a new one.
  opened.on('error', fault => {
    thread = undefined;
    for (const {reject} of waiting.values()) reject(fault);
    waiting.clear();
  });
  opened.unref();
  return opened;
}
