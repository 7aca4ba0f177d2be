import {openAction} from '../../ground/action.ts';

/** What a published question may cost, in coins. The dearer, the more masters are asked. */
const levels = [
  {priceLevel: 1, name: '普通', amounts: [10, 20]},
  {priceLevel: 2, name: '优选', amounts: [30, 50]},
  {priceLevel: 3, name: '名师', amounts: [100, 200]},
];

export const appConfig = {
  getReleaseConfig: openAction({}, () => ({releaseConfig: levels})),

  /** For the editions that publish in two price modes. */
  getBzReleaseConfig: openAction({}, () => ({
    compositeModeReleaseConfig: levels,
    singleModeReleaseConfig: levels.slice(0, 2),
  })),

  /** Who may dictate answers: everybody who is logged in. */
  getAsrConfig: openAction({}, () => ({
    permission: {masterLevel: 0},
    languages: [{language: 'zh_cn', accent: 'mandarin', desc: '普通话'}],
  })),
};
