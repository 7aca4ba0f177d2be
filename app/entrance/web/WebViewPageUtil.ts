import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {Config} from '../../ground/shell/Config.ts';
import {router} from '../../ground/shell/router.ts';
import {getThemeColor} from '../../ground/skins/index.ts';
import type {WebPageData} from './pageAddress.ts';

/** Opens web pages of ours, wherever their address says that they are. */
export const WebViewPageUtil = {
  gotoWebViewPage(address: string, pageData: Partial<WebPageData> = {}) {
    const url = WebViewPageUtil.dealUrl(address);
    const query = {themeColor: getThemeColor(), ...pageData.query};
    router.push('webViewPage', {hideTitle: true, ...pageData, url, query});
  },

  /** The same page on the host that shows them; a path alone becomes a full address. */
  dealUrl(address: string) {
    const url = DomainUtil.getUrl(address);
    const {domainKey, domain} = Config.network;
    // A function, so that no "$" of the host is taken for a pattern.
    return url.replace(DomainUtil.getHostFromUrl(url), () => DomainUtil.getDomain(domainKey, domain));
  },
};
