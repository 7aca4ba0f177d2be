import {slot} from '../../ground/shell/slot.ts';

/** The features whose pages links name by number open them. */
export const linkTargets = slot({
  /** The key comes with a chart that its owner has shared and not published. */
  goPaiPanPage: (_chartId: string, _key?: string): unknown => undefined,
  gotoTemplate: (_page: string, _navigation: undefined, _pageData: object): unknown => undefined,
  /** Opens a page of the shop; `anew` also when one of that name is open. */
  goPage: (_page: string, _pageData: object, _anew: boolean): unknown => undefined,
});
