/** Milliseconds. Some browsers now and then never answer when a database is opened, and a busy one takes its time. */
const PATIENCE = 4000;
/** Until it opens it is clear what to expect. */
const IMPATIENCE = 500;
/** Now and then a browser never ends a transaction either. Writing large files takes its time, reading doesn't. */
const READING = 10_000;

/** A place in the browser's own database, for what is no small text: keys, encrypted records, files. */
export function browserStore(name: string) {
  let opened: Promise<IDBDatabase> | undefined;
  let patience = PATIENCE;

  function open() {
    opened ??= new Promise<IDBDatabase>((resolve, reject) => {
      const silence = setTimeout(() => {
        patience = IMPATIENCE;
        reject(new Error('The browser does not open its storage'));
      }, patience);
      const request = indexedDB.open(name, 1);
      request.onupgradeneeded = () => request.result.createObjectStore('records');
      request.onsuccess = () => {
        clearTimeout(silence);
        patience = PATIENCE;
        // One that comes late serves those who ask next.
        opened = Promise.resolve(request.result);
        resolve(request.result);
        // Browsers end the connections of pages that slept, or whose data the user has deleted.
        request.result.onclose = () => (opened = undefined);
      };
      request.onerror = () => {
        clearTimeout(silence);
        reject(request.error);
      };
    });
    const asked = opened;
    // The next call tries anew, unless an earlier one has had its answer meanwhile.
    asked.catch(() => opened === asked && (opened = undefined));
    return asked;
  }

  return async function inStore<T = unknown>(mode: IDBTransactionMode, work: (store: IDBObjectStore) => IDBRequest) {
    const database = await open();
    let silence: ReturnType<typeof setTimeout> | undefined;
    const answer = new Promise<T>((resolve, reject) => {
      const transaction = database.transaction('records', mode);
      const request = work(transaction.objectStore('records'));
      transaction.oncomplete = () => resolve(request.result);
      transaction.onabort = () => reject(transaction.error ?? request.error);
      const giveUp = () => {
        // The next call opens it anew.
        opened = undefined;
        reject(new Error('The browser does not read its storage'));
      };
      if (mode === 'readonly') silence = setTimeout(giveUp, READING);
    });
    return answer.finally(() => clearTimeout(silence));
  };
}
