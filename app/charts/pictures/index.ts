/*
 * Registers the page for picture questions with anonymous access, loads its screen through a
 * dynamic import, and passes on the helper that tells the kinds of reading apart.
 */
import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';

export {XsPaiPanUtil} from './kinds.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    page_XSQiGua: {title?: string; type1Id?: number; type2Id?: number};
  }
}

/** Questions about pictures. */
export function initPictures() {
  initStackPages({
    page_XSQiGua: {
      screen: lazyPage(() => import('./XSQiGua.tsx'), 'XSQiGua'),
      formerNames: ['page_xiangShuQiuChe', 'page_xsQiuCe'],
      access: AccessType.ANON,
    },
  });
}
