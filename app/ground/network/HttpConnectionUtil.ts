import {checkDomains, isOwnHost} from './domainGroups.ts';
import type {DomainCheckConfig} from './DomainConfig.ts';
import {toQueryString} from './toQueryString.ts';

export const HttpConnectionUtil = {
  toGetUrl(url: string, params: Record<string, unknown>) {
    const query = toQueryString(params);
    return query ? `${url}${url.includes('?') ? '&' : '?'}${query}` : url;
  },

  /** Every request of the base client carries the user's identity: it goes to hosts of ours and nowhere else. */
  check: async (url: string) => isOwnHost(url),

  checkDomains: (group?: DomainCheckConfig) => checkDomains(group?.domainKey ?? ''),
};
