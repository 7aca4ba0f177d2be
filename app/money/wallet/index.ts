/*
 * Connects the wallet to the rest of the app through initWallet: it offers the sale of coins to
 * the account code, clears the stored bank account at logout, and registers the pages with their
 * login rules. Pages, sheet and withdrawal code are imported only on use, so calling it loads none
 * of them.
 */
import {Platform} from 'react-native';
import {provideToLogin} from '../../ground/account/index.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {initPowerConfig, needsLoginFor} from '../../ground/shell/powers.ts';
import type {PayInfo} from './withdrawal.ts';

export {Config as WalletConfig} from './Config.ts';

/**
 * Adds the wallet's page names and their parameters to the shared `Pages` type; `void` stands for
 * a page opened without parameters.
 */
declare module '../../ground/shell/pages.ts' {
  interface Pages {
    walletPage: void;
    /** The page to which the arrow leads, if the bill was opened in its place. */
    bill: {backPage?: string} | void;
    /** `onClose` runs when the page has gone. */
    recharge: {onClose?(): void} | void;
    getAccountData: void;
    showAccountData: {payInfo: PayInfo};
    applySuccess: void;
    balanceExplain: void;
  }
}

/** Apple wants its store to sell to everybody. */
const sellsToGuests = Platform.OS === 'ios';

export function initWallet() {
  // `missing` is the shortfall in tenths of a coin, as enoughCoins counts it.
  provideToLogin({sellCoins: async missing => (await import('./RechargeSheet.tsx')).rechargeHere(missing)});
  emitter.addListener(ListenerManager.NAME.login, isLogged => {
    // A failed import or removal is dropped here; storedAccount.read still compares the user's id
    // before it hands the account out.
    if (!isLogged) void import('./withdrawal.ts').then(({storedAccount}) => storedAccount.forget()).catch(() => {});
  });
  initStackPages({
    walletPage: {screen: lazyPage(() => import('./WalletPage.tsx'), 'WalletPage')},
    bill: {screen: lazyPage(() => import('./Bill.tsx'), 'Bill')},
    recharge: {
      screen: lazyPage(() => import('./RechargePage.tsx'), 'RechargePage'),
      access: sellsToGuests ? AccessType.ANON : AccessType.AUTHC,
    },
    getAccountData: {screen: lazyPage(() => import('./AccountDataPage.tsx'), 'AccountDataPage')},
    showAccountData: {screen: lazyPage(() => import('./ShowAccountData.tsx'), 'ShowAccountData')},
    applySuccess: {screen: lazyPage(() => import('./ApplySuccess.tsx'), 'ApplySuccess')},
    balanceExplain: {screen: lazyPage(() => import('./BalanceExplainPage.tsx'), 'BalanceExplainPage')},
  });
  const needed = needsLoginFor('登录后查看钱包');
  // The rule for `recharge` must agree with its `access` above. On iOS the spread gets `false` and
  // adds nothing, so guests get no login prompt there.
  initPowerConfig({
    gotoConfig: {
      walletPage: needed,
      bill: needed,
      balanceExplain: needed,
      getAccountData: needsLoginFor('登录后提现'),
      ...(!sellsToGuests && {recharge: needsLoginFor('登录后充值')}),
    },
  });
}
