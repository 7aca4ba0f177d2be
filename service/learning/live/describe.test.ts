import {promises as dns} from 'node:dns';
import {join} from 'node:path';
import {Worker} from 'node:worker_threads';
import {expect, onTestFinished, test, vi} from 'vitest';
import type {Order, Report} from './Relay.ts';
import {Watch} from './Watch.ts';

/** Tells which names a thread looks up. */
const telling = `data:text/javascript,
  import {promises} from 'node:dns';
  import {parentPort} from 'node:worker_threads';
  promises.lookup = async name => parentPort.postMessage({kind: 'lookup', name})`;

test('neither who passes pictures on nor who receives them asks a server elsewhere for their address', async () => {
  const lookup = vi.spyOn(dns, 'lookup');
  const relay = new Worker(join(import.meta.dirname, 'relayThread.ts'), {
    workerData: {},
    execArgv: ['--import', telling],
  });
  const told: Report[] = [];
  relay.on('message', report => told.push(report));
  const watch = new Watch(
    'video',
    sdp => {
      relay.postMessage({id: 'viewer', room: '1', sdp, isPublisher: false} satisfies Order);
      return new Promise(() => {});
    },
    () => {},
    () => {},
  );
  onTestFinished(async () => {
    watch.end();
    lookup.mockRestore();
    await relay.terminate();
  });
  await expect.poll(() => told.some(({kind}) => kind === 'answer')).toBe(true);
  expect(told).toEqual([{kind: 'answer', id: 'viewer', sdp: expect.any(String)}]);
  expect(lookup).not.toHaveBeenCalled();
});
