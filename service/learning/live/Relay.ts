import {randomUUID} from 'node:crypto';
import {availableParallelism} from 'node:os';
import {join} from 'node:path';
import {Worker} from 'node:worker_threads';

export type Order = {id: string; room: string; sdp: string; isPublisher: boolean} | {end: string};
export type Report =
  | {kind: 'answer'; id: string; sdp?: string; fault?: string}
  | {kind: 'live' | 'lost'; room: string}
  | {kind: 'left'; id: string};

/** `links` names servers by which a device finds a way out of its network, as the header `Link` does. */
export type Answer = {id: string; sdp: string; links?: string};
/** Passes pictures on. */
export type Medium = {
  connect(room: string, sdp: string, isPublisher: boolean): Promise<Answer>;
  end(id: string): void;
  close(): Promise<unknown>;
};
export type Listener = {
  /** Pictures of a room have begun to arrive, or no longer do. */
  onRoom(room: string, isLive: boolean): void;
  /** A connection has ended by itself. */
  onLeft(id: string): void;
};

type Waiting = {resolve(answer: Answer): void; reject(fault: Error): void};

/** One thread passes a sharp picture on to so many. More would make it stand still for all of them. */
const MOST_VIEWERS = 100;

export class TooMany extends Error {}

/** The first and the last of the ports that may be used. */
export type Place = {ports?: [number, number]};
type Thread = {worker: Worker; viewers: Set<string>};

/**
 * Passes sound and picture of broadcasts on, in threads of its own: each packet goes to each viewer, and requests would wait for
 * that. Half of the machine's cores do it, from the first broadcast on. A room's publisher always comes to the same thread, where its
 * packets are numbered on after a break, and its viewers to whichever has the fewest.
 */
export class Relay implements Medium {
  private readonly threads: (Thread | undefined)[];
  private readonly ports: Place['ports'];
  private readonly waiting = new Map<string, Waiting & {thread: Thread}>();
  private readonly live = new Map<string, Thread>();
  private readonly listener: Listener;

  constructor(listener: Listener, ports?: Place['ports'], count = Math.ceil(availableParallelism() / 2)) {
    this.listener = listener;
    this.ports = ports;
    this.threads = Array.from({length: count});
  }

  async connect(room: string, sdp: string, isPublisher: boolean) {
    // A thread needs seconds to begin, and the first viewers would wait for that.
    if (isPublisher) this.threads.forEach((_, place) => this.threadAt(place));
    const thread = isPublisher ? this.threadAt(Number(room) % this.threads.length) : this.freest();
    const id = randomUUID();
    if (!isPublisher) thread.viewers.add(id);
    thread.worker.postMessage({id, room, sdp, isPublisher} satisfies Order);
    return new Promise<Answer>((resolve, reject) => this.waiting.set(id, {resolve, reject, thread}));
  }

  end(id: string) {
    for (const thread of this.threads) thread?.worker.postMessage({end: id} satisfies Order);
  }

  async close() {
    for (const thread of this.threads) {
      thread?.worker.removeAllListeners();
      await thread?.worker.terminate();
    }
  }

  private freest() {
    const sizes = this.threads.map(thread => thread?.viewers.size ?? 0);
    const least = Math.min(...sizes);
    if (least >= MOST_VIEWERS) throw new TooMany();
    return this.threadAt(sizes.indexOf(least));
  }

  private threadAt(place: number) {
    return (this.threads[place] ??= this.start(place));
  }

  private start(place: number): Thread {
    const worker = new Worker(join(import.meta.dirname, 'relayThread.ts'), {workerData: {ports: this.portsOf(place)}});
    const thread = {worker, viewers: new Set<string>()};
    worker.on('message', (report: Report) => this.hear(report, thread));
    worker.on('error', error => console.error('A part of the relay has ended:', error));
    worker.on('exit', () => {
      this.threads[place] = undefined;
      for (const [id, each] of this.waiting) {
        if (each.thread !== thread) continue;
        each.reject(new Error('The relay has ended'));
        this.waiting.delete(id);
      }
      for (const [room, home] of this.live) {
        if (home !== thread) continue;
        this.live.delete(room);
        this.listener.onRoom(room, false);
      }
    });
    worker.unref();
    return thread;
  }

  /** Two threads that look for a free port at once would find the same one. */
  private portsOf(place: number): Place['ports'] {
    if (!this.ports) return undefined;
    const [first, last] = this.ports;
    const share = Math.floor((last - first + 1) / this.threads.length);
    return [first + place * share, first + (place + 1) * share - 1];
  }

  private hear(report: Report, thread: Thread) {
    if (report.kind === 'answer') {
      const {id, sdp, fault} = report;
      if (sdp) this.waiting.get(id)?.resolve({id, sdp});
      else this.waiting.get(id)?.reject(new Error(fault));
      this.waiting.delete(id);
      return;
    }
    if (report.kind === 'left') {
      thread.viewers.delete(report.id);
      return this.listener.onLeft(report.id);
    }
    const isLive = report.kind === 'live';
    if (isLive) this.live.set(report.room, thread);
    else this.live.delete(report.room);
    this.listener.onRoom(report.room, isLive);
  }
}
