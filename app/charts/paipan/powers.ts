/*
 * Registers what must hold before guided casting pages, the list or a chart open, and before a
 * chart's question is set.
 */
import {initPowerConfig, needsLogin, needsLoginFor, powers} from '../../ground/shell/powers.ts';

/**
 * Shared, so both casting pages give the same reason for logging in.
 */
const guidedCast = needsLoginFor('登录后开始求测');

/** The conditions for doing something with a chart. */
export const initChartPowers = () =>
  initPowerConfig({
    gotoConfig: {page_numberQiuCe: guidedCast, page_yaoGua: guidedCast, listPage: needsLogin},
    actionConfig: {
      setDesc: {checks: {loginCheck: powers.isSaved, loginUserCheck: powers.isLoginUser}},
      goPaipanPage: needsLoginFor('登录后看占问和回答'),
    },
  });
