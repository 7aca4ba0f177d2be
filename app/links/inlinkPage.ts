import {isIOS} from '../shell/device.ts';
import {gotoCheck} from '../shell/powers.ts';
import {onForegroundChange} from '../platform/foreground.ts';
import {IntentHandleModule, launchLink, onLink} from '../platform/links';
import {handleUrl} from './handleUrl.ts';
import {isOpenToLinks} from './isOpenToLinks.ts';
import {linkTargets} from './targets.ts';

/** The address that opened the app, or ''. */
export const getLinkingUrl = () => (isIOS() ? launchLink() : IntentHandleModule.getInitialURL());

/** Opens what the launch link names, and from then on what later links name. Call it once the first screen stands. */
export function inlinkPage() {
  void requestPost();
  if (isIOS()) onLink(url => _handleOpenURL({url}));
  else onForegroundChange(() => void requestPost());
}

export async function requestPost() {
  const url = await getLinkingUrl().catch(() => '');
  dispatch(url, false);
}

export const _handleOpenURL = ({url}: {url: string}) => dispatch(url, true);

function dispatch(url: string, anew: boolean) {
  if (!url?.includes('?')) return;
  const {type, id = '', name, pageParams} = handleUrl(url);
  const {goPaiPanPage, gotoTemplate, goPage} = linkTargets.use;
  // Loosely: "1" and "01" are the same kind of link.
  if (Number(type) === 1) goPaiPanPage(id);
  else if (Number(type) === 2) gotoTemplate('topicPage', undefined, {topicId: id});
  else if (Number(type) === 4) goPage('ProductDetailPage', {productId: id}, anew);
  else if (name) openNamed(name, pageParams);
}

function openNamed(encodedName: string, pageParams = '') {
  try {
    const name = decodeURIComponent(encodedName);
    const pageData = JSON.parse(decodeURI(pageParams));
    if (isOpenToLinks(name, pageData)) gotoCheck(name, undefined, pageData).catch(() => {});
  } catch {
    // Not one of our links.
  }
}
