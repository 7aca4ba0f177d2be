/*
 * Registers the pages that take a chart to a published question, each loaded only when needed, and
 * passes the news of a late payment on to whoever listens for the question itself.
 */
import {needsPhone} from '../../charts/paipan/index.ts';
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {initPowerConfig} from '../../ground/shell/powers.ts';

const {xuanshang} = ListenerManager.NAME;

/** The way from a chart to a question that masters answer. */
export function initPublish() {
  // Two page names share this one component, so it must cope with the data of both.
  const choice = lazyPage(() => import('./ModeChoicePage.tsx'), 'ModeChoicePage');
  initStackPages({
    releasePage: {screen: lazyPage(() => import('./ReleasePage.tsx'), 'ReleasePage')},
    releaseModeChoicePage: {screen: choice},
    appointMasterPage: {screen: choice},
    releaseResultPage: {
      screen: lazyPage(() => import('./ReleaseResultPage.tsx'), 'ReleaseResultPage'),
      formerNames: ['releaseSuccessPage', 'releaseProSuccessPage'],
    },
  });
  emitter.addListener('paidLater', ({busType, paipanId}) => {
    // The two events spell the chart's id differently; a payment without one is dropped.
    if (busType === 'ReleasePaipanBus' && paipanId) emitter.emit(xuanshang, {paiPanId: paipanId});
  });
  initPowerConfig({gotoConfig: {releasePage: needsPhone('登录后请大师解读')}});
}
