const COINS = 3;

type Clink = typeof import('../../../ground/platform/clink');
let clink: Clink | undefined;

/** Sound and vibration of the coins, fetched with the first toss: nobody waits for them to see the page. */
export const feel = {
  prepare() {
    if (clink) return clink.prepareClink(COINS);
    import('../../../ground/platform/clink').then(
      loaded => {
        clink = loaded;
        loaded.prepareClink(COINS);
      },
      // Coins fall silently then.
      () => {},
    );
  },
  land: (coin: number) => clink?.clink(coin),
};
