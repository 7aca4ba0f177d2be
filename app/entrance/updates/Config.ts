import {addSettings} from '../../ground/shell/Config.ts';

/** The page of the store where people judge the app. */
export const Config = addSettings({
  page: {feedbackPage: {linkAppStoreUrl: ''}},
  /** After so many starts, right answers and published questions the store may ask for a rating. */
  iosStoreScore: {startNum: 20, accurateNum: 3, releaseNum: 5},
});
