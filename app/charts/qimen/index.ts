import type {QimenGuaxiang} from '../../../almanac/qimen/index.ts';
import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    /** `title` stands in its title bar. */
    qmQiuCePage: {title?: string} | void;
  }
}

/** The nine palaces of a qimen chart. */
export const QimenPlate = lazyPage<'QimenPlate', {chart: QimenGuaxiang; isSilent?: boolean}>(
  () => import('./QimenPlate.tsx'),
  'QimenPlate',
);

export const initQimen = () =>
  initStackPages({
    qmQiuCePage: {screen: lazyPage(() => import('./QimenPage.tsx'), 'QimenPage'), access: AccessType.ANON},
  });
