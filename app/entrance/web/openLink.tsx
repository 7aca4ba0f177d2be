import {showOverlay} from '../../ground/kit/overlay.tsx';
import {WebViewPage} from './lazyWebViewPage.ts';
import {WebViewPageUtil} from './WebViewPageUtil.ts';

/** Shows the page that a text links to above the calling view: a form below it keeps what has been typed. */
export function openLink(link: string, title: string) {
  // A script or a file of the phone is no web page.
  if (/^(?!https?:)[a-z][a-z\d+.-]*:/i.test(link)) return;
  const url = WebViewPageUtil.dealUrl(link);
  // The page keeps its title bar: on phones without a back key nothing else leads back.
  const page = showOverlay(<WebViewPage pageData={{url, title, goBack: () => page.close()}} />, {place: 'fill'});
}
