/** The texts of the casting, the chart client and their lists. Pages bring their own. */
export const chartTexts = {
  zh_CN: {
    bus: {
      qigua: {
        timeTip: '起卦时间有误，请重新选择',
        timeError: '起卦时间已过去一个多小时，请留意',
        timeTips: '所选时间还没有到，请留意',
        rollback: '已为您恢复上次的起卦',
      },
      reply: {
        newReplyWindow: {republishPaiPanError: '再次发布失败，请稍后再试'},
      },
      personalCenter: {
        userAttention: {month: '一个月前', day: '天前', hour: '小时前', minute: '分钟前', second: '刚刚'},
      },
      personal: {
        paipanComponent: {
          ongoing: '悬赏中',
          oneToOne: '进行中',
        },
      },
    },
  },
};
