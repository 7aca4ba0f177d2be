import type {Database} from '../../ground/database.ts';
import {invitationPage} from '../../people/invitations/index.ts';
import {dictionaryPage} from '../../charts/paipan/index.ts';
import {bindingPage} from './binding.ts';
import {layout} from '../../ground/html/layout.ts';
import {release} from './releases.ts';
import {solarTimePage} from './solarTime.ts';
import {pageText} from './texts.ts';

export {previewOf, withPreview} from './preview.ts';
export {type PageText, pageText} from './texts.ts';

const INVITATION = /^\/invitation\/receiveRewardPage\/\d+\.html$/;
const AGREEMENT = /^\/agreement\/getAgreementContent\/\d+\/(\d+)\.html$/;

/** The pages that the app shows in its web view, and the small files that it fetches by address. */
export function pageAt({pathname, searchParams}: URL, db?: Database): {type: string; body: string} | undefined {
  const manifest = release(pathname);
  if (manifest) return {type: 'application/json; charset=utf-8', body: JSON.stringify(manifest)};
  const body = db && INVITATION.test(pathname) ? invitationPage(db, searchParams) : html(pathname, searchParams);
  return body === undefined ? undefined : {type: 'text/html; charset=utf-8', body};
}

export const missingPage = layout(
  {title: '没有这个页面'},
  '<h1>没有这个页面</h1>\n<p>它可能已经移走，或者地址写错了。</p>',
);

function html(path: string, query: URLSearchParams) {
  if (path === '/account/bind') return bindingPage(query);
  if (path === '/help/solarTime.html') return solarTimePage(query);
  if (path.startsWith('/dictionaryAction/')) return dictionaryPage(path, query);
  const text = pageText(path.match(AGREEMENT)?.[1] ?? '');
  return (
    text && layout({title: text.title, themeColor: query.get('themeColor')}, `<h1>${text.title}</h1>\n${text.html}`)
  );
}
