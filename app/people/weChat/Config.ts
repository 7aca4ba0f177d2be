import {addSettings} from '../../ground/shell/Config.ts';

export const Config = addSettings({
  /** On where the service has an official account. */
  weChatNoticeEnable: false,
  weChatNotice: {
    /** Its name, by which WeChat finds it. */
    officialAccount: '',
    /** What it tells people. */
    noticeList: [
      {imgName: 'reply', text: '有人解读或回复您的占问'},
      {imgName: 'appoint', text: '有人请您解读、向您预约'},
      {imgName: 'remind', text: '该回答、该反馈的时候到了'},
      {imgName: 'over', text: '悬赏结束，易币到账'},
      {imgName: 'more', text: '订单、提现等其他消息'},
    ],
  },
});
