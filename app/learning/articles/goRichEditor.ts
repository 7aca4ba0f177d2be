import {bbcodeToHtml} from '../../../markup/bbcodeToHtml.ts';
import {withAttached} from '../../ground/editor/attached.ts';
import {ask} from '../../ground/network/ask.ts';
import {router} from '../../ground/shell/router.ts';
import {DRAFT, keepServed} from './localDrafts.ts';

/** One of this phone's drafts, or an article of the service. */
export type DraftReference = {localCacheId?: string; topicId?: number};

/** The service's text comes to this phone first: the editor reads drafts alone. */
async function bringArticle(topicId: number) {
  const {
    title: subject,
    content,
    ...served
  } = (await ask('contribution', 'getDraftInfo', {topicId}, {busy: true})).data;
  const {pictures, revision} = served;
  return keepServed({topicId, subject, html: withAttached(bbcodeToHtml(content), pictures), pictures, revision});
}

/**
 * Opens a new article, or goes on with one: `goRichEditor({topicId})` opens an article of the service, or what its author has
 * changed since on this phone.
 */
export async function goRichEditor({localCacheId, topicId}: DraftReference = {}, open = router.push) {
  // The user has been told why an article couldn't be brought. An empty editor in its place would write over it.
  const id = localCacheId ?? (topicId ? await bringArticle(topicId).catch(() => undefined) : String(Date.now()));
  if (!id) return false;
  open('richEditorPage', {
    draft: DRAFT,
    id,
    titleText: '文章投稿',
    titlePlaceholder: '请输入文章标题（5~30个字）',
    contentPlaceholder: '请输入文章正文',
    next: {page: 'ArticleContributionSecondPage', data: {localCacheId: id}},
  });
  return true;
}

/** Leaves the editor and the page that follows it. Whoever has left both stays where they are. Answers whether there was one. */
export function leaveEditor() {
  const pages = ['richEditorPage', 'ArticleContributionSecondPage'].indexOf(router.getRouteName() ?? '') + 1;
  if (pages) router.pop(pages);
  return pages > 0;
}
