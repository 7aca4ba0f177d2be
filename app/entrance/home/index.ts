import {MinePage} from '../../people/account/pages/index.ts';
import {TabPage2} from '../../charts/casting/index.ts';
import {OfferHallPage} from '../../community/hall/index.ts';
import {beginBelow} from '../../ground/platform/links';
import {getTabPages, lazyPage} from '../../ground/shell/pages.ts';

export {addBadgeCount} from './badges.ts';

const pages = {
  排盘: TabPage2,
  易圈: lazyPage(() => import('./WaitingTabs.tsx'), 'CirclePage'),
  悬赏: OfferHallPage,
  我的: MinePage,
};

/** Gives the tabs their pages. */
export async function initHome() {
  await beginBelow();
  for (const [name, page] of Object.entries(pages)) getTabPages()[name].page = page;
}
