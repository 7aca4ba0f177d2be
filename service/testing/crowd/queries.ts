import {StatementSync} from 'node:sqlite';

let made = 0;
for (const way of ['get', 'all', 'run'] as const) {
  const query = StatementSync.prototype[way] as (...values: unknown[]) => any;
  StatementSync.prototype[way] = function (this: StatementSync, ...values: unknown[]) {
    made++;
    return query.apply(this, values);
  };
}

/** Counts what this process asks SQLite. It stays out of the service, which would pay for it at each query. */
export const queries = () => made;
