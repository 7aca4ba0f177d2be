import {bindingPage} from './binding.ts';
import {layout} from '../../ground/html/layout.ts';
import type {Reader} from '../../ground/html/reader.ts';
import {release} from './releases.ts';
import {solarTimePage} from './solarTime.ts';
import {pageText} from './texts.ts';

export {pageText} from './texts.ts';

const AGREEMENT = /^\/agreement\/getAgreementContent\/\d+\/(\d+)\.html$/;

/** The pages that the app shows in its web view, and the small files that it fetches by address. */
export function pageAt({pathname, searchParams}: URL, reader: Reader): {type: string; body: string} | undefined {
  const manifest = release(pathname);
  if (manifest) return {type: 'application/json; charset=utf-8', body: JSON.stringify(manifest)};
  const body = html(pathname, searchParams, reader);
  return body === undefined ? undefined : {type: 'text/html; charset=utf-8', body};
}

function html(path: string, query: URLSearchParams, reader: Reader) {
  const themeColor = query.get('themeColor');
  if (path === '/account/bind') return bindingPage(query, reader);
  if (path === '/help/solarTime.html') return solarTimePage(query, reader);
  const text = pageText(path.match(AGREEMENT)?.[1] ?? '', reader.language);
  return text && layout({title: text.title, reader, themeColor}, `<h1>${text.title}</h1>\n${text.html}`);
}
