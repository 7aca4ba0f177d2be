/** The app's own small tables, read under "private". */
export const privateTexts = {
  zh_CN: {
    private: {
      testButton: {home: '简体', download: '私有下载', text: '测试', i18nText: '点击进行语言切换'},
      login: {login: '登录', register: '注册'},
      share: {
        shareTitle: '有人起了一卦，快来看看吧',
        shareTitle1: '有人排了两个人的合盘，快来看看吧',
        birthShareTitle: '有人排了一张命盘，快来看看吧',
        handShareTitle: '刚刚发布了一张手相图，快来参与看相',
        faceShareTitle: '刚刚发布了一张面相图，快来参与看相',
        huXingShareTitle: '刚刚发布了一张户型图，快来参与看看吧',
      },
    },
  },
  zh_TW: {
    private: {
      testButton: {home: '繁体', download: '私有下載', text: '測試', i18nText: '點擊進行語言切換'},
      login: {login: '登錄', register: '註冊'},
      share: {
        shareTitle: '有人起了一卦，快來看看吧',
        shareTitle1: '有人排了兩個人的合盤，快來看看吧',
        birthShareTitle: '有人排了一張命盤，快來看看吧',
        handShareTitle: '剛剛發布了壹張手相圖，快來參與看相',
        faceShareTitle: '剛剛發布了壹張面相圖，快來參與看相',
        huXingShareTitle: '剛剛發布了壹張戶型圖，快來參與看看吧',
      },
    },
  },
  ja_JP: {
    private: {
      testButton: {
        home: '日本语',
        download: '日语-下载トップページ',
        i18nText: '言語をクリックして、言語を切り替える',
      },
      login: {},
    },
  },
  en_US: {
    private: {
      testButton: {home: 'home', download: 'English-download', i18nText: 'Click to switch language'},
      login: {},
    },
  },
};
