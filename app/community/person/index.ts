import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    UserDataPage: {userId: number};
  }
}

/** The page of one person: what they are known for, and what they do in the community. */
export function initPerson() {
  initStackPages({
    UserDataPage: {screen: lazyPage(() => import('./UserDataPage.tsx'), 'UserDataPage'), access: AccessType.ANON},
  });
}
