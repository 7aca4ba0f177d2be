import {addSettings} from '../../ground/shell/Config.ts';

/** The limits of entries, and the contents of the casting tab. */
export const Config = addSettings({
  qigua: {
    lySingularQigua: {singularReg: '^[0-9]{1,12}$'},
    lyEvenQigua: {evenReg: '^[0-9]{1,12}$'},
    lyHanziQigua: {hanziReg: '^[\\u4e00-\\u9fa5]{1,10}$'},
  },
  caseBase: {isOpenCaseBae: true},
  /** The developer whose button for the case base leads to the trial of the phone's store. */
  payTestUserId: 0,
  shance: {showShance: true},
  commonFunctionSwitches: {sanCe: {sanCeIsOpen: true}},
  advertise: {
    /** Seconds */
    showTime: {lyHomeBottom: 4},
    isShow: {lyHomeBottom: true},
  },
});
