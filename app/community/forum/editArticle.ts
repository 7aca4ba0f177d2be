import {sendableAgain, withAttached} from '../../ground/editor/attached.ts';
import {CHANGED, chooseText} from '../../ground/editor/chooseText.tsx';
import {isUnchanged, type Opened} from '../../ground/editor/Opened.ts';
import type {MediaList} from '../../ground/media/index.ts';
import {ask, type AskOptions, Refused} from '../../ground/network/ask.ts';
import {drafts} from '../../ground/shell/drafts.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {router} from '../../ground/shell/router.ts';
import {TOPICS_CHANGED} from './records.ts';

export const DRAFT = 'edited';
const parts = ['Subject', 'Content', 'Opened'] as const;

/** Whether this phone has opened it in the editor, and its changes aren't saved. */
export const isBeingEdited = async (topicId: number) => (await drafts.get(`${DRAFT}Opened`, topicId)) !== undefined;

/** Opens an own article in the editor, with the changes that were made there and not saved. */
export async function editArticle(topicId: number, options?: AskOptions, open = router.push) {
  const article = await ask('easyTopicAction', 'getOwnArticle', {topicId}, options);
  const {subject, pictures, isAudited, revision} = article;
  // Its new text goes the way of the first one.
  if (isAudited) return open('ArticleContributionFirstPage', {topicId});
  const [ownSubject, ownHtml, opened] = await Promise.all(parts.map(part => drafts.get(`${DRAFT}${part}`, topicId)));
  const own = {subject: ownSubject, html: ownHtml};
  if (!ownHtml || (opened && isUnchanged(opened, own))) {
    const html = withAttached(article.html, pictures);
    drafts.save(`${DRAFT}Subject`, subject, topicId);
    drafts.save(`${DRAFT}Content`, html, topicId);
    drafts.save(`${DRAFT}Opened`, {subject, html, pictures, revision} satisfies Opened, topicId);
  }
  const next = {page: 'editedArticlePage', data: {topicId}};
  open('richEditorPage', {draft: DRAFT, id: topicId, titleText: '编辑文章', next});
}

/**
 * Answers whether the article has this text now, or its author has chosen the one of another phone. `added` holds the pictures that
 * are new in it, for another attempt.
 */
export async function saveArticle(topicId: number, subject: string, html: string, added: MediaList) {
  const {pictures = [], revision} = (await drafts.get<Opened>(`${DRAFT}Opened`, topicId)) ?? {};
  const bring: Parameters<typeof sendableAgain>[2] = fresh => {
    added.hold(fresh);
    return added.bring('topic');
  };
  const served = await ask('easyTopicAction', 'getOwnArticle', {topicId}, {busy: true});
  const written = await sendableAgain(html, [...pictures, ...served.pictures], bring);
  const save = (opened = 0, aside?: 'former' | 'given') =>
    ask('easyTopicAction', 'editArticle', {topicId, subject, ...written, opened, aside}, {busy: true, tells: false});
  try {
    await save(revision);
  } catch (failure) {
    if (!(failure instanceof Refused && failure.code === CHANGED)) throw failure;
    const other = {...served, html: withAttached(served.html, served.pictures), at: served.revision};
    const chosen = await chooseText({subject, html}, other);
    if (!chosen) return false;
    await save(served.revision, chosen === 'own' ? 'former' : 'given');
  }
  drafts.clear(`${DRAFT}Opened`, topicId);
  emitter.emit(TOPICS_CHANGED);
  return true;
}
