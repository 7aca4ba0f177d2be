import {Platform} from 'react-native';
import {checkDomains, getDomain, initDomains, isOwnHost} from './domainGroups.ts';
import {HttpConfigStore} from './HttpConfigStore.ts';
import type {DomainConfig} from './DomainConfig.ts';

const isUrl = (text: string) => /^[a-z][a-z\d+.-]*:\/\//i.test(text);
const rooted = (path: string) => (path.startsWith('/') ? path : `/${path}`);

/** Scheme, current host and port of a server system. */
export function addressOf({agreement, agreementIOS, domain, port, domainCheckConfig}: DomainConfig) {
  const host = getDomain(domainCheckConfig.domainKey, domain);
  // The port is one for both schemes: where it is the other scheme's own it must not stand behind the host.
  const needsPort = port !== 80 && port !== 443 && !/:\d+$/.test(host);
  return (Platform.OS === 'ios' ? agreementIOS : agreement) + host + (needsPort ? `:${port}` : '');
}

export const DomainUtil = {
  initDomains,
  getDomain,
  checkDomains,
  isOwnHost,
  isUrl,

  /** The path on the current host; a full address stays as it is. */
  getUrl: (path: string) => (isUrl(path) ? path : addressOf(HttpConfigStore.getDefaultDomain()) + rooted(path)),

  getImgUrl(path: string) {
    // Pictures that the user has just chosen are addresses too: "blob:…", "data:…".
    if (/^[a-z][a-z\d+.-]*:/i.test(path)) return path;
    const {agreement, domain, imgDomain, domainCheckConfig} = HttpConfigStore.getDefaultDomain();
    // Pictures without a host of their own follow the requests.
    const host = imgDomain === domain ? getDomain(domainCheckConfig.domainKey, domain) : imgDomain;
    return agreement + host + rooted(path);
  },

  getHostFromUrl: (url: string) => url.match(/^[^:/?#]+:\/\/([^/?#]*)/)?.[1] ?? '',

  /** With the query. */
  getPathFromUrl: (url: string) => rooted(url.replace(/^[^:/?#]+:\/\/[^/?#]*/, '')),
};
