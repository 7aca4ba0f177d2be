import {sendableAgain, withAttached} from '../../ground/editor/attached.ts';
import type {MediaList} from '../../ground/media/index.ts';
import {ask} from '../../ground/network/ask.ts';
import {drafts} from '../../ground/shell/drafts.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {leadTo} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {TOPICS_CHANGED} from './records.ts';

export const DRAFT = 'edited';

/** Opens an own article in the editor, with the changes that were made there and not saved. */
export async function editArticle(topicId: number) {
  const article = await ask('easyTopicAction', 'getOwnArticle', {topicId}, {busy: true}).catch(() => undefined);
  if (!article) return;
  const {subject, html, pictures, isAudited} = article;
  // Its new text goes the way of the first one.
  if (isAudited) return leadTo('ArticleContributionFirstPage', {topicId});
  if (!(await drafts.get(`${DRAFT}Content`, topicId))) {
    drafts.save(`${DRAFT}Subject`, subject, topicId);
    drafts.save(`${DRAFT}Content`, withAttached(html, pictures), topicId);
  }
  const next = {page: 'editedArticlePage', data: {topicId}};
  router.push('richEditorPage', {draft: DRAFT, id: topicId, titleText: '编辑文章', next});
}

/** `added` holds the pictures that are new in it, for another attempt. */
export async function saveArticle(topicId: number, subject: string, html: string, added: MediaList) {
  const {pictures} = await ask('easyTopicAction', 'getOwnArticle', {topicId}, {busy: true});
  const bring: Parameters<typeof sendableAgain>[2] = fresh => {
    added.hold(fresh);
    return added.bring('topic');
  };
  const edited = {topicId, subject, ...(await sendableAgain(html, pictures, bring))};
  await ask('easyTopicAction', 'editArticle', edited, {busy: true});
  emitter.emit(TOPICS_CHANGED);
}
