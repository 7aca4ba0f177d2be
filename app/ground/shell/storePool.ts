type Store = object;

/** Stores that hold something of the logged user. */
const StorePool: Store[] = [];

export const addStorePool = (store: Store) => void StorePool.push(store);

/** Runs at logout, so that the next user doesn't see the former one's badges, coupons and notices. */
export function cleanPool() {
  for (const store of StorePool) {
    try {
      if ('clean' in store && typeof store.clean === 'function') store.clean();
    } catch (error) {
      // The others must not keep what is the former user's.
      console.error('clean', error);
    }
  }
}
