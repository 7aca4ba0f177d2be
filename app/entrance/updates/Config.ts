import {addSettings} from '../../ground/shell/Config.ts';

/** Where the app is judged. */
export const Config = addSettings({
  page: {feedbackPage: {linkAppStoreUrl: ''}},
});
