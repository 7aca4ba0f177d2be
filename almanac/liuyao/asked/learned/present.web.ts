/*
 * Until `fetch` has loaded the weights, `table` is undefined and `weigh` answers calm.
 */
import type {Table} from './Table.ts';

export const present: {table: Table | undefined; fetch: () => Promise<void>} = {
  table: undefined,
  async fetch() {
    present.table ??= (await import('./weights.ts')).TABLE;
  },
};
