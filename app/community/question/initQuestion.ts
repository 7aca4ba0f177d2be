import {present} from '../../../almanac/liuyao/asked/learned/present.ts';
import {forgetNeeds} from '../../charts/paipan/index.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {initI18n} from '../../ground/shell/I18n.ts';
import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {questionTexts} from './texts.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    /** A master's answer, or a reading of the service. */
    floorDetailPage: {paiPanId: number; shareKey?: string; paiPanReplyId?: number; lySubExprId?: number};
    /** All that the service has read from a chart. */
    bigDataPage: {paiPanId: number; shareKey?: string};
    /** How one of these has done for everybody. */
    labDetailPage: {labId: number};
  }
}

/** What people say about a chart, on the page of the chart. */
export function initQuestion() {
  initI18n(questionTexts);
  emitter.addListener('accountDeleted', forgetNeeds);
  // Whoever has the phone next could go back to the chart.
  emitter.addListener('loginListener', isLogged => {
    if (!isLogged) forgetNeeds();
  });
  // Early, so that the first chart is read at once. If this fails, that chart asks again.
  present.fetch().catch(() => {});
  initStackPages({
    floorDetailPage: {
      screen: lazyPage(() => import('./FloorDetailPage.tsx'), 'FloorDetailPage'),
      access: AccessType.ANON,
    },
    bigDataPage: {
      screen: lazyPage(() => import('./BigDataPage.tsx'), 'BigDataPage'),
      access: AccessType.ANON,
      formerNames: ['bigDataReply'],
    },
    labDetailPage: {screen: lazyPage(() => import('./LabDetailPage.tsx'), 'LabDetailPage'), access: AccessType.ANON},
  });
}
