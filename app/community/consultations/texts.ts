/**
 * Holds the Chinese wording of the paid readings, registered by initConsultations. `%{name}` takes
 * the master's name that callers pass to t().
 */
export const consultationTexts = {
  zh_CN: {
    bus: {
      panApt: {
        oneToOne: {
          newPaiPan: '起一卦请教大师',
          newPaiPanResult: '请教大师的卦',
          nextStep: '请 %{name} 解读这一卦',
          confirmTitle: '请 %{name} 解读这一卦？',
          confirmCheck: '交给 TA',
          title: '有一次解读在等您的占问',
          content: '您请了 %{name} 一对一解读，还没有选择要问的卦。',
          btn: '去选卦',
        },
        panAptBut: {noticeUserSuccess: '已提醒 TA，开启接单后您就能请 TA 解读'},
      },
    },
  },
};
