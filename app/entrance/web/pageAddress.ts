import type {WebAddress} from '../../ground/platform/webPage.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {toQueryString} from '../../ground/network/toQueryString.ts';
import {Config} from '../../ground/shell/Config.ts';
import {getUniqueID} from '../../ground/shell/device.ts';
import {I18n} from '../../ground/shell/I18n.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {isOwnPage} from './ownPages.ts';

/** What opens a web page. */
export type WebPageData = {
  url: string;
  title?: string;
  /** The page brings its own title. */
  hideTitle?: boolean;
  /** It lies over a page that has left room for the status bar already. */
  isFromStackPage?: boolean;
  /** At the right end of the title bar. */
  rightFunction?: {textValue: string; callBack?(): void};
  /** The page that the user came from, for the new page's own statistics. */
  refer?: string;
  query?: Record<string, unknown>;
  /** Closes the page in place of the router. */
  goBack?(): void;
};

/** The identity that a page may see: none for a guest. */
const userOf = (address: string) => {
  const user = currentLogin.isLogged() && isOwnPage(address) ? currentLogin.loginData() : undefined;
  return user && user.uid > 1 ? user : undefined;
};

/** An address that a browser can open, or nothing: a script or a file of the phone is no web page. A path is one of our own. */
export function webAddress(url = '') {
  const address = /^www\./i.test(url) ? `http://${url}` : /^\/\w/.test(url) ? DomainUtil.getUrl(url) : url;
  if (!/^https?:\/\//i.test(address)) return '';
  // Logins travel to our pages with it.
  const secure = Config.network.agreement === 'https://' && isOwnPage(address);
  return secure ? address.replace(/^http:/i, 'https:') : address;
}

/** The first address of a page, with all that it is told in its query. */
export function firstAddress({url, query = {}}: WebPageData) {
  const address = webAddress(url);
  if (!address) return '';
  const user = userOf(address);
  const identity = isOwnPage(address)
    ? {uid: user?.uid, sid: user?.jsessionId, t: user?.autoLoginToken, language: I18n.getLanguage()}
    : {};
  return addQuery(addQuery(address, identity), query);
}

/** In front of the fragment: what stands behind "#" never reaches a server. */
function addQuery(address: string, query: Record<string, unknown>) {
  const [page, ...fragment] = address.split('#');
  const added = toQueryString(query);
  return [added ? `${page}${page.includes('?') ? '&' : '?'}${added}` : page, ...fragment].join('#');
}

/** The address with the headers by which our pages know the user. */
export function withHeaders(address: string, refer = ''): WebAddress {
  const user = userOf(address);
  const isOwn = isOwnPage(address);
  return {
    uri: address,
    headers: {
      token: user?.autoLoginToken ?? 'Guest',
      jsessionId: user?.jsessionId ?? '',
      isWebView: 'true',
      Referer: Config.network.webDomain,
      // Codes belong to the device that names itself so: another site could use them up.
      'APP-Info': isOwn ? getUniqueID() : '',
      // iOS keeps its first one for all that the page loads, if the name stands in small letters.
      ...(isOwn && {cookie: cookieOf(user, refer)}),
    },
  };
}

const NOT_IN_COOKIES = /[^\x21\x23-\x2b\x2d-\x3a\x3c-\x5b\x5d-\x7e]/gu;

function cookieOf(user: ReturnType<typeof userOf>, refer: string) {
  const identity = user && [
    `JSESSIONID=${user.jsessionId}`,
    `bbsUserHash=${user.hash}`,
    `bbsUserId=${user.uid}`,
    'bbsAutoLogin=1',
  ];
  return [...(identity ?? []), `refer=${refer.replace(NOT_IN_COOKIES, encodeURIComponent)}`].join('; ');
}
