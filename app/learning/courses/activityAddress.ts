import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {Config} from './Config.ts';
import {I18n} from '../../ground/shell/I18n.ts';

export type Activity = {path?: string; method?: string; actId?: string | number};

/** Nothing for what would lead to another page of the host. */
export function activityAddress({path, method, actId}: Activity = {}) {
  const parts = [path, method, Config.course.gid, actId].map(part => String(part ?? ''));
  if (parts.some(part => !part || part === '.' || part === '..')) return undefined;
  // Anew each time: a campaign changes while it runs.
  return DomainUtil.getUrl(
    `/${parts.map(encodeURIComponent).join('/')}.html?timestamp=${Date.now()}&language=${I18n.getLanguage()}`,
  );
}
