import {addSettings} from '../../ground/shell/Config.ts';

export const Config = addSettings({
  /** The figures that people see of each other: 0 six lines, else four pillars. */
  personal: {myPaipan: {paipanType: 0}},
  page: {
    personalDataPage: {
      /** Signs that count as one in a name, and those that count as half of one. */
      nicknamePage: {nickNameRegular1: '\\p{Script=Han}', nickNameRegular2: '[\\p{L}\\p{M}\\p{N}·._-]'},
    },
  },
});
