import {launchLink, onLink} from '../../ground/platform/links';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {isOpenToLinks} from './isOpenToLinks.ts';
import {handleUrl, type QueryMap} from './handleUrl.ts';

type LinkHandler = {name: string; handler(query: QueryMap): void};

const handlers = new Map<string, LinkHandler>();
let started = false;

const defaultLink: LinkHandler = {
  name: 'defaultLink',
  handler({linkName = '', linkParams}) {
    if (isOpenToLinks(linkName, linkParams)) void gotoNamed(linkName, linkParams);
  },
};

/** Links that name a handler of some feature and give it a text. */
export const LinkingListener = {
  add: (handler: LinkHandler) => void handlers.set(handler.name, handler),

  /** Hands on the launch link and all later ones. A second call does nothing. */
  start() {
    if (started) return;
    started = true;
    launchLink().then(handle, () => {});
    onLink(handle);
  },
};

function handle(url: string) {
  if (!url?.includes('?')) return;
  const query = handleUrl(url);
  // A name without a text, or the other way round, belongs to some other kind of link.
  if (!('linkName' in query && 'linkParams' in query)) return;
  (handlers.get(query.linkName ?? '') ?? defaultLink).handler(query);
}
