/**
 * Supplies the hall's Chinese wording as a tree whose branches spell the dotted keys, so noData is
 * found under bus.offerPaiPanPage.noData. initHall hands it to initI18n whole; renaming a branch
 * cuts off the lookups that use its old path.
 */
export const hallTexts = {
  zh_CN: {
    public: {tabPageName: {offer: '悬赏'}},
    bus: {
      newLy: {offerHall: {screen: '筛选'}},
      offerHall: {
        offerHall_title: '悬赏',
        offerHall_left_title: '大师榜',
        offerHall_right_title2: '求测',
        error: '没有加载出来，请检查网络',
        error1: '悬赏没有打开，请检查网络',
        loginShowMore: '登录后看更多悬赏',
      },
      offerPaiPanPage: {
        key1: '待回答',
        key2: '已回答',
        excludeText: '已隐藏的占问',
        excludeText2: '长按一个占问，可以把它隐藏',
        excludePaiPan: '隐藏这个占问',
        noExcludePaiPan: '不再隐藏',
        moveExcludeList: '长按可以把它移出隐藏',
        excludeDone: '已隐藏，在列表最后可以找到',
        offerStop: '悬赏已结束，不用隐藏了',
        noData: '您还没有回答过正在悬赏的占问',
        noData1: '现在没有等待回答的占问，过会儿再来看看',
      },
    },
  },
};
