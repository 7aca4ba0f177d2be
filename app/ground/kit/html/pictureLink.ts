import {DomainUtil} from '../../network/DomainUtil.ts';
import {getStackPages, isTabPage} from '../../shell/pages.ts';
import {isShopPage} from '../../shell/powers.ts';

type PictureLink = {
  /** The address of the picture itself, empty when there is none that may be loaded. */
  address: string;
  /** The page of ours that it opens, with all pairs of its link as they stand. */
  page?: string;
  params: Record<string, string>;
};

/**
 * Editors write the page that a picture opens behind its address: `a.png?page=help&id=3`. The link ends at a second "?". Anybody
 * can write anything there, so only pages that we have count.
 */
export function pictureLink(source = ''): PictureLink {
  const [address, link = ''] = source.split('?');
  const pairs = link.split('&').map(pair => pair.split('='));
  const params = Object.fromEntries(pairs.filter(([name]) => name));
  const {page} = params;
  const known = page && (Object.hasOwn(getStackPages(), page) || isTabPage(page) || isShopPage(page));
  return {address: normalise(address.trim()), page: known ? page : undefined, params};
}

/** Anybody can write any address: one elsewhere would tell a stranger who reads this, and from where. */
function normalise(address: string) {
  if (!address || /^data:image\//i.test(address)) return address;
  if (!/^([a-z][a-z\d+.-]*:|[\\/]{2})/i.test(address)) return DomainUtil.getImgUrl(address);
  return address.startsWith(DomainUtil.getImgUrl('/')) || DomainUtil.isOwnHost(address) ? address : '';
}
