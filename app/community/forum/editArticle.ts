import {withPictures} from '../../ground/editor/keptPictures.ts';
import {sendable} from '../../ground/editor/sendable.ts';
import type {MediaList} from '../../ground/media/index.ts';
import {ask} from '../../ground/network/ask.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {drafts} from '../../ground/shell/drafts.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {router} from '../../ground/shell/router.ts';
import {TOPICS_CHANGED} from './records.ts';

export const DRAFT = 'edited';

/** Opens an own article in the editor. What was changed there and not saved goes on. */
export async function editArticle(topicId: number) {
  const article = await ask('easyTopicAction', 'getOwnArticle', {topicId}, {busy: true}).catch(() => undefined);
  if (!article) return;
  const {subject, html, pictures} = article;
  if (!(await drafts.get(`${DRAFT}Content`, topicId))) {
    const pictureOf = (number: number) =>
      pictures[number - 1] ? `<img src="${DomainUtil.getImgUrl(pictures[number - 1].address)}">` : '';
    drafts.save(`${DRAFT}Subject`, subject, topicId);
    drafts.save(
      `${DRAFT}Content`,
      html.replace(/\[attachment=(\d+)\]/g, (_, number: string) => pictureOf(Number(number))),
      topicId,
    );
  }
  const next = {page: 'editedArticlePage', data: {topicId}};
  router.push('richEditorPage', {draft: DRAFT, id: topicId, titleText: '编辑文章', next});
}

/** `added` holds the pictures that are new in it, for another attempt. */
export async function saveArticle(topicId: number, subject: string, html: string, added: MediaList) {
  const {pictures} = await ask('easyTopicAction', 'getOwnArticle', {topicId}, {busy: true});
  const known = Object.fromEntries(pictures.map(({address, id}) => [address, id]));
  // The app may have changed to another host since.
  const own = withPictures(html, address => {
    const path = DomainUtil.getPathFromUrl(address);
    return known[path] ? `<img src="${path}">` : undefined;
  });
  const bring: Parameters<typeof sendable>[1] = fresh => {
    added.hold(fresh);
    return added.bring('topic');
  };
  const edited = {topicId, subject, ...(await sendable(own, bring, known))};
  await ask('easyTopicAction', 'editArticle', edited, {busy: true});
  emitter.emit(TOPICS_CHANGED);
}
