import type {Feature} from '../../ground/feature.ts';
import {seedCampaigns} from './seed.ts';
import {campaignTables} from './tables.ts';

export {bannerOf} from './banner.ts';

export const campaigns: Feature = {tables: campaignTables, seed: seedCampaigns};
