import {type Feature, forgetRows} from '../../ground/feature.ts';
import {DAY, MINUTE} from '../../ground/limits.ts';
import {bannerOf} from './banner.ts';
import {campaignDesk} from './desk.ts';
import {payCampaigns} from './earning.ts';
import {seedCampaigns} from './seed.ts';
import {campaignTables} from './tables.ts';
import {openCampaigns} from './taking.ts';

export {countDeed} from './earning.ts';
export {campaignBanner, type Contribution, provideContributions, takePart} from './taking.ts';

export const campaigns: Feature = {
  tables: campaignTables,
  routes: site => site.pictures('campaign', bannerOf),
  seed: seedCampaigns,
  desk: campaignDesk,
  leave: forgetRows('campaignTopic', 'campaignPaid'),
  routines: {
    openCampaigns: {every: MINUTE, run: ({db}) => openCampaigns(db)},
    payCampaigns: {every: DAY, run: ({db}) => payCampaigns(db)},
  },
};
