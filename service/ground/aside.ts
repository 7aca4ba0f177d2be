import {join} from 'node:path';
import {Worker} from 'node:worker_threads';
import {Turns} from './Turns.ts';

type Order = {file: string; name: string; given: unknown[]};
type Outcome = {id: number; isBegun?: boolean; result?: any; fault?: unknown};
type Waiting = {begun(): void; resolve(result: any): void; reject(fault: unknown): void};

/** Pieces of one kind that may take long. */
const AT_ONCE = 2;

/** The work has taken too long, or was too much for its thread. */
export class Unfinished extends Error {}

let shared: Thread | undefined;
const kinds = new Map<string, {turns: Turns<object>; idle: Thread[]}>();

/**
 * Long work, such as drawing, that is done in another thread: in this one everybody else would wait for it. `work` is an
 * export of `file` under its own name. It takes and answers plain data.
 *
 * What strangers send may never come to an end. Such work names its kind, a `thread`, and has one to itself, which ends after so
 * many milliseconds. They count from its beginning: a busy machine takes long to open a thread.
 */
export function aside<Given extends unknown[], Result>(
  file: string,
  work: (...given: Given) => Result,
  {thread: kind, within}: {thread?: string; within?: number} = {},
) {
  const order = (given: Given): Order => ({file, name: work.name, given});
  if (!kind || !within)
    return (...given: Given): Promise<Awaited<Result>> => {
      if (!shared?.isOpen) shared = new Thread();
      return shared.do(order(given));
    };
  const {turns, idle} = kinds.get(kind) ?? {turns: new Turns<object>(AT_ONCE), idle: []};
  kinds.set(kind, {turns, idle});
  return (...given: Given): Promise<Awaited<Result>> =>
    turns.take({}, async () => {
      const thread = idle.pop() ?? new Thread();
      try {
        return await thread.do(order(given), within);
      } finally {
        if (thread.isOpen) idle.push(thread);
      }
    });
}

class Thread {
  isOpen = true;
  private readonly worker = new Worker(join(import.meta.dirname, 'asideThread.ts'));
  private readonly waiting = new Map<number, Waiting>();
  private lastId = 0;

  constructor() {
    this.worker.on('message', ({id, isBegun, result, fault}: Outcome) => {
      const asker = this.waiting.get(id);
      if (isBegun) return asker?.begun();
      this.waiting.delete(id);
      if (fault) asker?.reject(fault);
      else asker?.resolve(result);
    });
    this.worker.on('error', fault => this.end(fault));
    this.worker.on('exit', () => this.end(new Unfinished('The work took too long, or its thread has ended')));
    this.worker.unref();
  }

  do(order: Order, within?: number) {
    return new Promise<any>((resolve, reject) => {
      const id = ++this.lastId;
      let timer: ReturnType<typeof setTimeout> | undefined;
      const begun = () => {
        if (within) timer = setTimeout(() => void this.worker.terminate(), within).unref();
      };
      const settled =
        <Value>(settle: (value: Value) => void) =>
        (value: Value) => {
          clearTimeout(timer);
          settle(value);
        };
      this.waiting.set(id, {begun, resolve: settled(resolve), reject: settled(reject)});
      this.worker.postMessage({id, ...order});
    });
  }

  private end(fault: unknown) {
    this.isOpen = false;
    for (const {reject} of this.waiting.values()) reject(fault);
    this.waiting.clear();
  }
}
