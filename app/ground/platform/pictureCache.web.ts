const NAME = 'pictures';

/** In bytes: what this edition keeps itself. The browser's own store is the browser's. */
export async function cacheSize() {
  const store = await caches.open(NAME);
  const sizes = (await store.matchAll()).map(async answer => (await answer.blob()).size);
  return (await Promise.all(sizes)).reduce((sum, size) => sum + size, 0);
}

export const clearPictures = async () => void (await caches.delete(NAME));
