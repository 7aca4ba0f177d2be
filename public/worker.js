// Lets a browser open the app without a network. While there is one, the page always comes from the service, and only files that
// carry a digest of their content in their names come from here: nobody is shown an old version.

/** Every such file of this version. The build writes them down. */
const FILES = [];
const PAGE = '/';
/** `LocaleName` of the reader, whose words are kept as well. */
const language = location.search.slice(1);
/** Dictionaries and drivers that few need. What was used once is kept all the same. */
const RARE = /\/(full|sql-wasm-inline|mqtt)-/;
const BOOK = /\/([a-z]{2}_[A-Z]{2})-/;
const SIDE_BY_SIDE = 3;

const isWanted = file => {
  if (BOOK.test(file)) return BOOK.exec(file)[1] === language;
  return !RARE.test(file) || (language === 'zh_TW' && /\/full-/.test(file));
};

const open = () => caches.open('app');

async function keep(file) {
  const cache = await open();
  if (file !== PAGE && (await cache.match(file))) return;
  const answer = await fetch(file, {priority: 'low', cache: file === PAGE ? 'no-cache' : 'default'});
  if (!answer.ok) throw new Error(`${file}: ${answer.status}`);
  await cache.put(file, answer);
}

async function keepAll() {
  const waiting = FILES.filter(isWanted);
  const some = async () => {
    while (waiting.length) await keep(waiting.shift());
  };
  await Promise.all(Array.from({length: SIDE_BY_SIDE}, some));
  // Last: until then the page of the version before finds its own files.
  await keep(PAGE);
  await self.skipWaiting();
}

async function forgetOld() {
  const cache = await open();
  const known = new Set([PAGE, ...FILES]);
  for (const {url} of await cache.keys()) if (!known.has(new URL(url).pathname)) await cache.delete(url);
  await self.clients.claim();
}

async function fromHere(request) {
  const cache = await open();
  const kept = await cache.match(request.url);
  if (kept) return kept;
  const answer = await fetch(request);
  if (answer.ok) void cache.put(request.url, answer.clone()).catch(() => {});
  return answer;
}

/** Milliseconds. A phone may be connected to nothing, and its browser would wait for minutes. */
const PATIENCE = 4000;

/**
 * The page as the service has it. Without an answer it is the kept one, whose files are here as well. A proxy that can't reach the
 * service says so with a page of its own.
 */
async function pageFor(request) {
  const fresh = fetch(request);
  const answered = fresh.then(
    answer => (answer.status < 500 ? answer : undefined),
    () => {},
  );
  const late = new Promise(resolve => setTimeout(resolve, PATIENCE));
  const come = await Promise.race([answered, late]);
  return come ?? (await (await open()).match(PAGE)) ?? fresh;
}

self.addEventListener('install', event => event.waitUntil(keepAll()));
self.addEventListener('activate', event => event.waitUntil(forgetOld()));
self.addEventListener('fetch', event => {
  const {request} = event;
  const {origin, pathname} = new URL(request.url);
  if (request.method !== 'GET' || origin !== location.origin) return;
  if (request.mode === 'navigate' && pathname === PAGE) event.respondWith(pageFor(request));
  else if (FILES.includes(pathname)) event.respondWith(fromHere(request));
});
