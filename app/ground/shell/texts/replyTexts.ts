/** Texts of the asker's feedback window and of the list of unanswered charts. */
export const replyTexts = {
  zh_CN: {
    bus: {
      reply: {
        feedbackWindow: {
          accurate: '准',
          inaccurate: '不准',
          uncertain: '不确定',
          youEvaluationText: '您的评价',
          parameterError: '参数错误',
          selectEvaluation: '请选择您态度',
          submitError: '提交出错',
          you: '您',
          whatDoYouThink: '您觉得',
          de: '的',
          evaluation: '评价',
          pleaseDescribe: '请描述',
          reason: '理由（选填）',
          submit: '提交',
        },
        unReply: {title: '未回复排盘'},
      },
    },
  },
  zh_TW: {
    bus: {
      reply: {
        feedbackWindow: {
          accurate: '準',
          inaccurate: '不準',
          uncertain: '不確定',
          youEvaluationText: '您的評價',
          parameterError: '參數錯誤',
          selectEvaluation: '請選擇您態度',
          submitError: '提交出錯',
          you: '您',
          whatDoYouThink: '您覺得',
          de: '的',
          evaluation: '評價',
          pleaseDescribe: '請描述',
          reason: '理由（選填）',
          submit: '提交',
        },
        unReply: {title: '未回復排盤'},
      },
    },
  },
};
