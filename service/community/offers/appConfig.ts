import {openAction} from '../../ground/action.ts';
import {offerLevels} from '../../people/levels/index.ts';

export const appConfig = {
  getReleaseConfig: openAction({}, () => ({releaseConfig: offerLevels})),

  /** For the editions that publish in two price modes. */
  getBzReleaseConfig: openAction({}, () => ({
    compositeModeReleaseConfig: offerLevels,
    singleModeReleaseConfig: offerLevels.slice(0, 2),
  })),

  /** Everybody who is logged in may dictate answers. */
  getAsrConfig: openAction({}, () => ({
    permission: {masterLevel: 0},
    languages: [{language: 'zh_cn', accent: 'mandarin', desc: '普通话'}],
  })),
};
