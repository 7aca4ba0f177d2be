import {z} from 'zod';
import {bbcodeToHtml, isFormatted} from '../../../markup/bbcodeToHtml.ts';
import {action, refuse, text, type UserContext, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {addressOf, mimeOf} from '../../ground/files/index.ts';
import {HOUR} from '../../ground/limits.ts';
import {changeTopic} from './keepTopic.ts';
import {revise, revisionOf} from './revisions.ts';
import {openingOf, topicRow} from './topics.ts';

/** An article whose author may change its title, text and pictures. Its buyers keep what they have paid for. */
function ownArticle(db: Database, topicId: number, userId: number) {
  const topic = topicRow(db, topicId, userId);
  const opening = openingOf(db, topicId);
  if (opening.userId !== userId) refuse('只有作者才能修改');
  if (!isFormatted(opening.text)) refuse('只有文章可以修改');
  if (db.get('SELECT 1 FROM forumBought WHERE postId = ?', topicId)) refuse('已经有人付费阅读，不能再修改');
  return {...opening, subject: topic.subject};
}

type Audit = (db: Database, topicId: number) => boolean;
/** Whether a changed text has to go where the first one went: to the operator. */
let isAudited: Audit = () => false;
export const askWhatIsAudited = (audit: Audit) => void (isAudited = audit);

type Text = {title: string; content: string; attachIds: string};
let keepAside: (context: UserContext, text: Text) => unknown;
/** Where an author finds the text that another one has replaced. */
export const keepAsideWith = (keep: typeof keepAside) => void (keepAside = keep);

/** If two texts were written at the same time, the one that isn't chosen becomes a draft. */
export const asides = z.enum(['', 'former', 'given']).default('');

export const articles = {
  /** As the editor takes it, with the pictures that stand in it by their numbers. */
  getOwnArticle: action({topicId: whole()}, ({topicId}, {db, files, userId}) => {
    const article = ownArticle(db, topicId, userId);
    const shown = files.usedBy(`post ${topicId}`);
    if (shown.some(({ext}) => !mimeOf(ext).startsWith('image/'))) refuse('附有视频的主题不能修改');
    const pictures = shown.map(file => ({id: file.id, address: addressOf(file)}));
    return {
      subject: article.subject,
      html: bbcodeToHtml(article.text),
      pictures,
      isAudited: isAudited(db, topicId),
      revision: revisionOf(db, topicId),
    };
  }),

  editArticle: action(
    {
      topicId: whole(),
      subject: text(60),
      content: text(100_000),
      attachIds: text(400),
      /** The revision that was opened. */
      opened: whole(0),
      aside: asides,
    },
    (changed, context) => {
      const {topicId, subject, content, attachIds, opened, aside} = changed;
      const former = ownArticle(context.db, topicId, context.userId);
      if (!subject.trim() || !content.trim()) refuse('请写标题和内容');
      if (!isFormatted(content)) refuse('只有文章可以修改');
      if (isAudited(context.db, topicId)) refuse('这篇文章要重新投稿才能修改');
      if (aside === 'given') {
        keepAside(context, {title: subject.trim(), content: content.trim(), attachIds});
        return {topicId};
      }
      revise(context, topicId, opened);
      if (aside === 'former') {
        const shown = context.files.usedBy(`post ${topicId}`).map(({id}) => id);
        keepAside(context, {title: former.subject, content: former.text, attachIds: shown.join()});
      }
      changeTopic(context, context.userId, topicId, {subject, content, attachIds});
      return {topicId};
    },
    {most: 60, span: HOUR},
  ),
};
