import {addSettings} from '../../ground/shell/Config.ts';

/** How charts are fetched, changed and followed. */
export const Config = addSettings({
  personal: {
    attention: {
      module: 'attentionPaiPan' as const,
      attention: {action: 'attention' as const},
      cancleAttention: {action: 'cancleAttention' as const},
    },
  },
  shance: {shanceUrlPrefix: '/shance/', shanceUrlSuffix: '/'},
  /** With `guideMeasure` readers of others' questions are invited to ask one of their own. */
  guideMeasure: {guideMeasure: true, guideUrlPrefix: '/guide/', guideUrlSuffix: '/'},
  /** The user group that may read charts with help; -1 closes it to all. */
  lyLunGuaHelp: {openGroupId: 2},
  commonFunctionSwitches: {autoSavePan: {autoSaveIsOpen: false}},
});
