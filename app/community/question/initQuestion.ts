import {when} from 'mobx';
import {present} from '../../../almanac/liuyao/asked/learned/present.ts';
import {QiguaStore} from '../../charts/casting/index.ts';
import {forgetNeeds} from '../../charts/paipan/index.ts';
import {appKept} from '../../ground/platform/keptApp';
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
  // Half as long as the app itself: on a slow line everything else would wait for it. If this fails, the first chart asks again.
  const learn = () => void present.fetch().catch(() => {});
  void appKept().then(learn);
  void when(() => QiguaStore.get() !== '').then(learn);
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
