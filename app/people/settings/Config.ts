import {addSettings} from '../../ground/shell/Config.ts';

/** Which switches and sections people are offered. */
export const Config = addSettings({
  BzIdentity: {switch: true},
  homeSet: {parametersSetting: {zishiSetting: true, fontSizeSetting: true}},
  commonFunctionSwitches: {
    sanCe: {enable: true, sanCeIsOpen: true},
    autoSavePan: {enable: true, autoSaveIsOpen: false},
  },
  page: {usualPage: {userPolicyTopicId: 1, privacyPolicyTopicId: 2, honestPointTopicId: 3, destroyTopicId: 5971764}},
  login: {destroyAccount: {module: 'user' as const, action: 'destroyAccount' as const}},
});
