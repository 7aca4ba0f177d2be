import {handleUrl} from './handleUrl.ts';
import {isOpenToLinks} from './isOpenToLinks.ts';

/** The page that a link names, with its data. Nothing when it isn't one of our links, or names what no link may open. */
export function namedPage(url: string): {name: string; pageData: unknown} | undefined {
  const {name, pageParams = ''} = handleUrl(url);
  if (!name) return;
  try {
    const page = {name: decodeURIComponent(name), pageData: JSON.parse(decodeURI(pageParams))};
    if (isOpenToLinks(page.name, page.pageData)) return page;
  } catch {}
}
