import {openAction} from '../../ground/action.ts';
import {offerLevels} from '../../people/levels/index.ts';

export const appConfig = {
  getReleaseConfig: openAction({}, () => ({releaseConfig: offerLevels})),

  /** For the editions that publish in two price modes. */
  getBzReleaseConfig: openAction({}, () => ({
    compositeModeReleaseConfig: offerLevels,
    singleModeReleaseConfig: offerLevels.slice(0, 2),
  })),

  /** Who may dictate answers: everybody who is logged in. */
  getAsrConfig: openAction({}, () => ({
    permission: {masterLevel: 0},
    languages: [{language: 'zh_cn', accent: 'mandarin', desc: '普通话'}],
  })),
};
