import {isNull} from '../../ground/shell/checks.ts';
import {leadTo} from '../../ground/shell/powers.ts';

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
};
