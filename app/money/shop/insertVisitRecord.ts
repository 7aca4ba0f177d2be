import {ask} from '../../ground/network/ask.ts';

/** What somebody looks at of a master: their page, or all that they recommend. */
export const VisitType = {HOM_PAGE: 1, GOODS_WINDOW: 2} as const;

/** Tells a master how many come to see them. It is nothing to the visitor whether that succeeds. */
export const insertVisitRecord = (userId: number, visitType: number) =>
  void ask('UserProfileAction', 'insertVisitRecord', {userId, visitType}).catch(() => {});
