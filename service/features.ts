import {accounts} from './accounts/index.ts';
import {campaigns} from './campaigns/index.ts';
import {charts} from './charts/index.ts';
import type {Database} from './database.ts';
import {errorLogFeature} from './errorLog/index.ts';
import {identity} from './identity/index.ts';
import {quickTest} from './quickTest/index.ts';

export type Feature = {
  /** SQL that makes the feature's tables, one step a change; steps are only ever added at the end. */
  tables: readonly string[];
  /** The feature's part of the small community that an empty database starts with. */
  seed?(db: Database): void;
};

/** Later features may rely on the tables and seeds of earlier ones. */
export const features: Record<string, Feature> = {
  accounts,
  identity,
  errorLog: errorLogFeature,
  charts,
  quickTest,
  campaigns,
};
