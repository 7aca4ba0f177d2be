import {Platform} from 'react-native';
import {isIOS} from '../../ground/shell/device.ts';
import {isTabPage} from '../../ground/shell/pages.ts';
import {leadTo} from '../../ground/shell/powers.ts';
import {onForegroundChange} from '../../ground/platform/foreground.ts';
import {IntentHandleModule, launchLink, onLink} from '../../ground/platform/links';
import {topPage} from '../../ground/shell/stack.ts';
import {handleUrl, linkTo} from './handleUrl.ts';
import {namedPage} from './namedPage.ts';
import {linkTargets} from './targets.ts';

/** The address that opened the app, or ''. */
const getLinkingUrl = () => (isIOS() ? launchLink() : IntentHandleModule.getInitialURL());

/** Opens what the launch link names, and from then on what later links name. Call it once the first screen stands. */
export function inlinkPage() {
  void requestPost();
  if (isIOS()) onLink(url => _handleOpenURL({url}));
  else onForegroundChange(() => void requestPost());
}

async function requestPost() {
  const url = await getLinkingUrl().catch(() => '');
  dispatch(url, false);
}

export const _handleOpenURL = ({url}: {url: string}) => dispatch(url, true);

function dispatch(url: string, anew: boolean) {
  if (!url?.includes('?')) return;
  const {type, id = '', key} = handleUrl(url);
  const {goPaiPanPage, gotoTemplate, goPage} = linkTargets.use;
  // Loosely: "1" and "01" are the same kind of link.
  if (Number(type) === 1) goPaiPanPage(id, key);
  else if (Number(type) === 2) gotoTemplate('topicPage', undefined, {topicId: id});
  else if (Number(type) === 4) goPage('ProductDetailPage', {productId: id}, anew);
  else {
    const page = namedPage(url);
    if (page && !isOpenedTab(page) && (anew || !isOnTop(page))) leadTo(page.name, page.pageData);
  }
}

type Named = {name: string; pageData: unknown};

/** In the browser the first screen has begun on this tab, and its user may have gone on to another. */
const isOpenedTab = ({name, pageData}: Named) =>
  Platform.OS === 'web' && isTabPage(name) && linkTo(name, pageData) === linkTo(name);

/** After a reload the page below may have led on to it by itself. */
function isOnTop({name, pageData}: Named) {
  const top = topPage();
  const held = (top?.params as Partial<Named> | undefined)?.pageData;
  return top?.name === name && linkTo(name, held) === linkTo(name, pageData);
}
