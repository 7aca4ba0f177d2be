import type {Feature} from '../../ground/feature.ts';
import {bannerOf} from './banner.ts';
import {seedCampaigns} from './seed.ts';
import {campaignTables} from './tables.ts';

export const campaigns: Feature = {
  tables: campaignTables,
  routes: site => site.pictures('campaign', bannerOf),
  seed: seedCampaigns,
};
