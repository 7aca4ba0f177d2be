/*
 * Registers the panel's Chinese texts on import, which is why AsrPanel imports it without taking a
 * name.
 */
import {initI18n} from '../../ground/shell/I18n.ts';

initI18n({
  zh_CN: {
    public: {
      asrPanel: {
        operationBtnTxt: '点一下，开始说话',
        operationBtnRecognizingTxt: '说完了',
        asrBusy: '语音识别正忙，请稍候再试',
        asrCancel: '已取消',
        asrErrorEmptyRst: '没有听清，请再说一遍',
      },
    },
  },
});
