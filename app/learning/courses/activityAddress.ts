import {DomainUtil} from '../../ground/network/DomainUtil.ts';

/** The group whose campaigns these are. */
const COURSES = 125;

export type Activity = {path?: string; method?: string; actId?: string | number};

/** Nothing for what would lead to another page of the host. */
export function activityAddress({path, method, actId}: Activity = {}) {
  const parts = [path, method, COURSES, actId].map(part => String(part ?? ''));
  if (parts.some(part => !part || part === '.' || part === '..')) return undefined;
  // Anew each time: a campaign changes while it runs.
  return DomainUtil.getUrl(`/${parts.map(encodeURIComponent).join('/')}.html?timestamp=${Date.now()}`);
}
