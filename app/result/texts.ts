/**
 * Holds the texts of the result page as a tree, with the locale at the top; initResult hands it to
 * initI18n. A text is found by the dotted path below the locale: bus.personal.myAttention.share
 * leads to 分享. The path must end on a string, since t gives back the key itself for a group or an
 * unknown path. Moving or renaming a branch therefore puts raw keys on the screen until the
 * callers change with it. Text in the form %{name} would be filled in from the options given to t.
 */
export const resultTexts = {
  zh_CN: {
    public: {cutscenes: {text: '正在为您解读，请稍候'}},
    bus: {
      reply: {
        resultPage: {
          title: '排盘结果',
          toTop: '点这里回到顶部',
          saveSuccess: '保存成功',
          tip1: '请先保存排盘',
          wait: '正在保存，请稍候',
          fail: '悬赏信息没有更新，请稍后再看',
          shareSuccess: '分享成功',
          shareFail: '没有分享出去',
          lyGuaxiang: '六爻卦象',
          mhGuaxiang: '梅花卦象',
        },
      },
      paiPan: {share: {lab1: '求测：', empty: '有人起了一卦，请您看看'}},
      checkPaiPanModal: {title: '补充所问之事', submit: '继续', descriptionAlert: '请写下您想问的事'},
      release: {
        releaseButton: {
          saveRightText: '保存',
          findMasterDivination: '找大师解读',
          toReport1: '查看报告',
          toReport2: '查看专属报告',
        },
        releaseProcess: {
          completeModal: {
            title: '完善排盘资料',
            desc: '占问',
            descPlaceholder: '您想问什么事？',
            name: '姓名',
            namePlaceholder: '选填',
            sex: '性别',
            age: '年龄',
            agePlaceholder: '选填',
            type: '占类',
            typePlaceholder: '请选择',
            tip: '写得越清楚，解读越有把握',
            submit: '确定',
            error: '没有保存成功，请稍后再试',
          },
        },
      },
      personal: {
        paipanComponent: {unit: '易币', onDoing: '提问中', end: '已结束'},
        myAttention: {
          attention: '关注',
          cancleAttention: '取消关注',
          attentionSuccess: '已关注',
          attentionError: '没有关注成功，请稍后再试',
          cancleAttentionSuccess: '已取消关注',
          cancleAttentionError: '没有取消成功，请稍后再试',
          savePaipan: '请先保存排盘，再关注',
          setDescribe: '详细描述',
          share: '分享',
        },
      },
      userInfo: {
        MovingTime: '动爻加时',
        feedback: '反馈率',
        highAmount: '高额悬赏',
        setTop: '置顶',
        highAmountSetTop: '高额置顶',
      },
    },
  },
};
