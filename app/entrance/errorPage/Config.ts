import {addSettings} from '../../ground/shell/Config.ts';

/** The picture of each kind of failure. */
export const Config = addSettings({
  page: {errorPage: {imgSource: {error: 'error', noNetwork: 'noNetwork', networkException: 'networkException'}}},
});
