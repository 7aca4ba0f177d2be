import {CirclePage} from '../../community/forum/index.ts';
import {MinePage} from '../../people/centre/index.ts';
import {TabPage2} from '../../charts/casting/index.ts';
import {OfferHallPage} from '../../community/hall/index.ts';
import {beginBelow} from '../../ground/platform/links';
import {getTabPages} from '../../ground/shell/pages.ts';

export {addBadgeCount, countBehind} from './badges.ts';

const pages = {
  排盘: TabPage2,
  悬赏: OfferHallPage,
  易圈: CirclePage,
  我的: MinePage,
};

/** Gives the tabs their pages. */
export async function initHome() {
  await beginBelow();
  for (const [name, page] of Object.entries(pages)) getTabPages()[name].page = page;
}
