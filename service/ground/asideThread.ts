import {parentPort} from 'node:worker_threads';

type Order = {id: number; file: string; name: string; given: unknown[]};

parentPort!.on('message', async ({id, file, name, given}: Order) => {
  try {
    const work = (await import(file))[name];
    parentPort!.postMessage({id, isBegun: true});
    parentPort!.postMessage({id, result: await work(...given)});
  } catch (fault) {
    parentPort!.postMessage({id, fault});
  }
});
