import {addSettings} from '../../ground/shell/Config.ts';

export const Config = addSettings({
  /** The help about inviting masters. */
  page: {usualPage: {masterTopicId: 4}},
  offerPaiPanPage: {
    /** Takes away the choice between questions that one has answered and others. */
    closeDisplayType: false,
    /** The title bar's left button, once there is a page of this name. */
    head: {leftPageName: 'rankPage'},
  },
});
