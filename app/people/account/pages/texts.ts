/**
 * Holds the Chinese wording of the account pages, nested by locale and then by `account`, so a
 * lookup needs both keys before the text's own name.
 */
export const accountTexts = {
  zh_CN: {
    account: {
      title: '我的',
      guest: '登录后，排盘和提问会跟着您的账号走',
      login: '登录 / 注册',
      logging: '正在登录',
      phone: '手机号',
      mail: '邮箱',
      unbound: '未绑定',
      logout: '退出登录',
      logoutTitle: '退出登录？',
      logoutContent: '排盘都会保留，下次登录还能看到',
      logoutConfirm: '退出',
      cancel: '取消',
      showPassword: '显示密码',
      hidePassword: '隐藏密码',
      weChat: '微信登录',
      qq: 'QQ登录',
      unknown: '没有这个账号，请核对，或在此创建',
      notOpened: '页面没有打开，请检查网络',
    },
  },
};
