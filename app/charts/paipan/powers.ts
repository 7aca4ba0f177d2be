import {Log} from '../../ground/shell/Log.ts';
import {initPowerConfig, needsLogin, needsLoginFor, needsSaved, powers} from '../../ground/shell/powers.ts';

const debugDone = () => Log.debug('效验成功执行操作排盘操作');
const ownChart = {checks: {loginCheck: powers.isSaved, loginUserCheck: powers.isLoginUser}, onSuccess: debugDone};

const guidedCast = needsLoginFor('登录后开始求测');

/** The conditions for doing something with a chart. */
export const initChartPowers = () =>
  initPowerConfig({
    gotoConfig: {page_numberQiuCe: guidedCast, page_yaoGua: guidedCast, listPage: needsLogin},
    actionConfig: {
      savePaiPan: {...needsLogin, onSuccess: debugDone},
      setDesc: ownChart,
      reward: needsSaved,
      feedback: needsSaved,
      pumpAsk: needsSaved,
      secretSubmitGuessDetail: needsSaved,
      saveFeedback: needsLogin,
      specialQigua: needsLogin,
      accuracy: needsSaved,
      goPaipanPage: needsLoginFor('登录后看占问和回答'),
      paipanShare: needsLogin,
      showEdit: needsLogin,
    },
  });
