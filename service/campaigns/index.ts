import type {Feature} from '../features.ts';
import {seedCampaigns} from './seed.ts';
import {campaignTables} from './tables.ts';

export {drawBanner} from './banner.ts';

export const campaigns: Feature = {tables: campaignTables, seed: seedCampaigns};
