import {join} from 'node:path';
import {Worker} from 'node:worker_threads';

type Outcome = {id: number; isBegun?: boolean; result?: any; fault?: unknown};
type Waiting = {begun(): void; resolve(result: any): void; reject(fault: unknown): void};
type Thread = {worker: Worker; waiting: Map<number, Waiting>};

const threads = new Map<string, Thread>();
let lastId = 0;

/**
 * Long work, such as drawing, that is done in another thread: in this one everybody else would wait for it. `work` is an
 * export of `file` under its own name. It takes and answers plain data.
 *
 * What strangers send may never come to an end. Such work gets a `thread` by a name of its own and is ended, with all that goes on
 * there, after so many milliseconds. They count from its beginning: a busy machine takes long to open a thread.
 */
export function aside<Given extends unknown[], Result>(
  file: string,
  work: (...given: Given) => Result,
  {thread: name = '', within}: {thread?: string; within?: number} = {},
) {
  return (...given: Given) =>
    new Promise<Awaited<Result>>((resolve, reject) => {
      const {worker, waiting} = threads.get(name) ?? openThread(name);
      const id = ++lastId;
      let timer: ReturnType<typeof setTimeout> | undefined;
      const begun = () => {
        if (within) timer = setTimeout(() => waiting.has(id) && void worker.terminate(), within).unref();
      };
      const settled =
        <Value>(settle: (value: Value) => void) =>
        (value: Value) => {
          clearTimeout(timer);
          settle(value);
        };
      waiting.set(id, {begun, resolve: settled(resolve), reject: settled(reject)});
      worker.postMessage({id, file, name: work.name, given});
    });
}

function openThread(name: string) {
  const worker = new Worker(join(import.meta.dirname, 'asideThread.ts'));
  const waiting: Thread['waiting'] = new Map();
  worker.on('message', ({id, isBegun, result, fault}: Outcome) => {
    const asker = waiting.get(id);
    if (isBegun) return asker?.begun();
    waiting.delete(id);
    if (fault) asker?.reject(fault);
    else asker?.resolve(result);
  });
  // The next work gets a new thread, whatever ended this one.
  const end = (fault: unknown) => {
    if (threads.get(name)?.worker === worker) threads.delete(name);
    for (const {reject} of waiting.values()) reject(fault);
    waiting.clear();
  };
  worker.on('error', end);
  worker.on('exit', () => end(new Error('The work took too long, or its thread has ended')));
  worker.unref();
  const thread = {worker, waiting};
  threads.set(name, thread);
  return thread;
}
