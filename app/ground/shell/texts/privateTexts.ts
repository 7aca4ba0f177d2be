/** The app's own small tables, read under "private". */
export const privateTexts = {
  zh_CN: {
    private: {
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
};
