import {DomainUtil} from './DomainUtil.ts';

/** The full address of a user's picture. */
export const getAvatar = (path: string) =>
  DomainUtil.getImgUrl(/^(http|\/tem|\/static\/)/.test(path) ? path : `/images/avatar${path}`);
