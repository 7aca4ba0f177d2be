import {isNull} from '../../ground/shell/checks.ts';
import {leadTo} from '../../ground/shell/powers.ts';
import {sharing} from './sharing.ts';

export const PageType = {default: 'default', toPan: 'toPan', toBbS: 'toBbS', toShop: 'toShop'} as const;
export type PageType = (typeof PageType)[keyof typeof PageType];

type ShopTarget = {type: string; value?: unknown};
type Jumps = {
  toPan?(id: number | string, navigation: undefined, anew: true): unknown;
  toBbS?(page: string, navigation: undefined, pageData: unknown): unknown;
  toShop?(target: ShopTarget): unknown;
};

let jumps: Jumps = {};

/** A page that can't be opened has told the user why. */
const open = (name?: string, pageData?: unknown) => void (name && leadTo(name, pageData));

/** The jumps that web pages and links name. */
export const PageUtil = {
  /** Charts, forum and shop open their pages themselves. */
  init(toPan?: Jumps['toPan'], toBbS?: Jumps['toBbS'], toShop?: Jumps['toShop']) {
    jumps = {toPan, toBbS, toShop};
  },

  toPage(kind: unknown, data: any) {
    if (isNull(data)) return;
    if (kind === PageType.toPan) jumps.toPan?.(data, undefined, true);
    else if (kind === PageType.toBbS) jumps.toBbS?.(data.pageName, undefined, data.pageData);
    else if (kind === PageType.toShop) jumps.toShop?.(data);
    else open(data.pageName, data.pageData);
  },

  /** Takes the text form {pageType, pageParam}. */
  toPageSimple(text: string) {
    try {
      const {pageType, pageParam} = JSON.parse(text) ?? {};
      PageUtil.toPage(pageType, pageParam);
    } catch {
      // Not for us.
    }
  },

  /** "pageName?name=value&…", encoded as one whole. */
  urlToPage(link: string) {
    const [page, ...rest] = decode(link).split('?');
    if (!page) return;
    const query = PageUtil.getUrlQueryToJson(rest.join('&'));
    if (query.webPageUrl && !query.webPageUrl.includes('appId')) query.webPageUrl += `?appId=${query.appId ?? ''}`;
    if (query.name === 'webShare') void sharing.use.shareWebPage(query).catch(() => {});
    else if (query.name === 'shareImage') void sharing.use.shareImage(query).catch(() => {});
    else open(page, query);
  },

  getUrlQueryToJson(query: string): Record<string, string> {
    return query ? Object.fromEntries(query.split('&').map(pair => pair.split('='))) : {};
  },
};

function decode(link: string) {
  try {
    return decodeURIComponent(link ?? '');
  } catch {
    return '';
  }
}
