import {accounts} from './people/account/index.ts';
import {campaigns} from './community/campaigns/index.ts';
import {charts} from './charts/paipan/index.ts';
import type {Feature} from './ground/feature.ts';
import {errorLogFeature} from './ground/errorLog/index.ts';
import {identity} from './people/identity/index.ts';
import {quickTest} from './charts/quickTest/index.ts';

/** Later features may rely on the tables and seeds of earlier ones. */
export const features: Record<string, Feature> = {
  accounts,
  identity,
  errorLog: errorLogFeature,
  charts,
  quickTest,
  campaigns,
};
