import {randomUUID} from 'node:crypto';
import {join} from 'node:path';
import {Worker} from 'node:worker_threads';

export type Order = {id: string; room: string; sdp: string; isPublisher: boolean} | {end: string};
export type Report =
  | {kind: 'answer'; id: string; sdp?: string; fault?: string}
  | {kind: 'live' | 'lost'; room: string}
  | {kind: 'left'; id: string};

/** Passes pictures on. */
export type Medium = {
  connect(room: string, sdp: string, isPublisher: boolean): Promise<{id: string; sdp: string}>;
  end(id: string): void;
  close(): Promise<unknown>;
};
export type Listener = {
  /** Pictures of a room have begun to arrive, or no longer do. */
  onRoom(room: string, isLive: boolean): void;
  /** A connection has ended by itself. */
  onLeft(id: string): void;
};

type Waiting = {resolve(answer: {id: string; sdp: string}): void; reject(fault: Error): void};

/**
 * Passes sound and picture of broadcasts on, in a thread of its own: each packet goes to each viewer, and requests would wait for
 * that. The thread starts with the first broadcast.
 */
export class Relay implements Medium {
  private worker: Worker | undefined;
  private readonly waiting = new Map<string, Waiting>();
  private readonly live = new Set<string>();
  private readonly listener: Listener;

  constructor(listener: Listener) {
    this.listener = listener;
  }

  connect(room: string, sdp: string, isPublisher: boolean) {
    const id = randomUUID();
    this.worker ??= this.start();
    this.send({id, room, sdp, isPublisher});
    return new Promise<{id: string; sdp: string}>((resolve, reject) => this.waiting.set(id, {resolve, reject}));
  }

  end(id: string) {
    this.send({end: id});
  }

  async close() {
    this.worker?.removeAllListeners();
    await this.worker?.terminate();
  }

  private send(order: Order) {
    this.worker?.postMessage(order);
  }

  private start() {
    const worker = new Worker(join(import.meta.dirname, 'relayThread.ts'));
    worker.on('message', (report: Report) => this.hear(report));
    worker.on('error', error => console.error('The relay has ended:', error));
    worker.on('exit', () => {
      this.worker = undefined;
      for (const {reject} of this.waiting.values()) reject(new Error('The relay has ended'));
      this.waiting.clear();
      for (const room of this.live) this.listener.onRoom(room, false);
      this.live.clear();
    });
    worker.unref();
    return worker;
  }

  private hear(report: Report) {
    if (report.kind === 'answer') {
      const {id, sdp, fault} = report;
      if (sdp) this.waiting.get(id)?.resolve({id, sdp});
      else this.waiting.get(id)?.reject(new Error(fault));
      this.waiting.delete(id);
      return;
    }
    if (report.kind === 'left') return this.listener.onLeft(report.id);
    const isLive = report.kind === 'live';
    if (isLive) this.live.add(report.room);
    else this.live.delete(report.room);
    this.listener.onRoom(report.room, isLive);
  }
}
