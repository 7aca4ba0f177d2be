/** The texts by the names under which the service can change them. */
export const weChatTexts = {
  title: '微信通知',
  tips: '会收到什么',
  openMethod: '怎样开通',
  bindWx: '绑定微信',
  bind: '去绑定',
  bound: '已绑定',
  follow: '关注公众号',
  followTips: '在微信里搜索“%{name}”',
  following: '已关注',
  followed: '您已经关注公众号，直接打开上面的开关就行',
  copyOpenWx: '复制公众号名称，打开微信',
  cancel: '取消',
  closeConfirmTitle: '关闭微信通知？',
  closeConfirmContent: '之后只在应用里告诉您。',
  close: '关闭通知',
  openNoticeConfirmTitle: '还差一步',
  openNoticeConfirmContent: '绑定微信并关注公众号后，就能在微信里收到通知。',
  bindWxConfirm: '去完成',
};

export const stripTexts = {tips: '在微信里也能收到解读和回复', open: '开启'};
