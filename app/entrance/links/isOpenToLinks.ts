import {isOwnPage, webAddress} from '../web/index.ts';

const CLOSED = new Set(['payPage', 'googlePayPage', 'destroyAccountPage']);

/** Anybody can send a link: what costs something the user has to look for, and web pages must be ours. */
export function isOpenToLinks(name: string, pageData: any) {
  return !CLOSED.has(name) && (name !== 'webViewPage' || isOwnPage(webAddress(pageData?.url)));
}
