import {addSettings} from '../../ground/shell/Config.ts';

/** Which switches and sections people are offered. */
export const Config = addSettings({
  BzIdentity: {switch: true},
  homeSet: {
    parametersSetting: {zishiSetting: true, fontSizeSetting: true},
    /** What an operator has to tell of themselves, such as their registration. */
    aboutUs: {showText: [] as {leftText: string; rightText: string}[]},
  },
  commonFunctionSwitches: {
    sanCe: {enable: true, sanCeIsOpen: true},
    autoSavePan: {enable: true, autoSaveIsOpen: false},
  },
  page: {usualPage: {userPolicyTopicId: 1, privacyPolicyTopicId: 2, honestPointTopicId: 3, destroyTopicId: 5971764}},
  login: {destroyAccount: {module: 'user' as const, action: 'destroyAccount' as const}},
});
