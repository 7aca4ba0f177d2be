import type {Database} from './database.ts';

export type Feature = {
  /** SQL that makes the feature's tables, one step a change; steps are only ever added at the end. */
  tables: readonly string[];
  /** The feature's part of the small community that an empty database starts with. */
  seed?(db: Database): void;
};
