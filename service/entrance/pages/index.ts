import {bindingPage} from './binding.ts';
import {layout} from '../../ground/html/layout.ts';
import {release} from './releases.ts';
import {solarTimePage} from './solarTime.ts';
import {pageText} from './texts.ts';

export {type PageText, pageText} from './texts.ts';

const AGREEMENT = /^\/agreement\/getAgreementContent\/\d+\/(\d+)\.html$/;

/** The pages that the app shows in its web view, and the small files that it fetches by address. */
export function pageAt({pathname, searchParams}: URL): {type: string; body: string} | undefined {
  const manifest = release(pathname);
  if (manifest) return {type: 'application/json; charset=utf-8', body: JSON.stringify(manifest)};
  const body = html(pathname, searchParams);
  return body === undefined ? undefined : {type: 'text/html; charset=utf-8', body};
}

function html(path: string, query: URLSearchParams) {
  if (path === '/account/bind') return bindingPage(query);
  if (path === '/help/solarTime.html') return solarTimePage(query);
  const text = pageText(path.match(AGREEMENT)?.[1] ?? '');
  return (
    text && layout({title: text.title, themeColor: query.get('themeColor')}, `<h1>${text.title}</h1>\n${text.html}`)
  );
}
