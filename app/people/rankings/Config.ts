import {addSettings} from '../../ground/shell/Config.ts';

export const Config = addSettings({
  rankConfig: {
    rankTypeArr: [
      {text: '感谢榜', type: 1},
      {text: '准确榜', type: 2},
      {text: '解读榜', type: 3},
    ],
    isShowUpDateTime: true,
    /** The list whose week is told; the others tell who takes part. */
    praise: 1,
  },
  personal: {myPaipan: {paipanType: 0}},
});
