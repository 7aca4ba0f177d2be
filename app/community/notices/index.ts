/*
 * Offers the notice functions and the store to other parts of the app, and registers the two
 * notice pages, each imported lazily.
 */
import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import type {SiteNotice} from './NoticeStore.ts';

export {Notice, popUpNotice} from './Notice.tsx';
export {noticeStore} from './NoticeStore.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    noticeListPage: void;
    /**
     * Either field will do: a whole notice is drawn directly, a number is looked up.
     */
    noticeDetailPage: {notice?: SiteNotice; noticeId?: number};
  }
}

export function initNotices() {
  initStackPages({
    noticeListPage: {
      screen: lazyPage(() => import('./NoticeListPage.tsx'), 'NoticeListPage'),
      access: AccessType.ANON,
    },
    noticeDetailPage: {
      screen: lazyPage(() => import('./NoticeDetailPage.tsx'), 'NoticeDetailPage'),
      access: AccessType.ANON,
    },
  });
}
