import {isFormatted} from '../../../markup/bbcodeToHtml.ts';
import {changeTopic, keepTopic, type Removed} from '../../community/forum/index.ts';
import type {JobContext} from '../../ground/jobs.ts';
import {schedule} from '../../ground/jobs.ts';
import {quote, tell} from '../../ground/messages/index.ts';
import {type Article, articleOf, ArticleState, handOver, holdFiles, releaseFiles} from './article.ts';

const {TIMED, PUBLISHED, REFUSED, REMOVED} = ArticleState;

const PLACELESS = {coverId: 0, gid: 0, forumId: 0, isOriginal: 1};

type Kept = Pick<JobContext, 'db' | 'files'>;

/** The day has come that its author wished for. */
export function publishArticle({topicId}: {topicId: number}, context: Kept) {
  const article = articleOf(context.db, topicId);
  // If its author has changed it since, nobody has checked the new text.
  if (article?.state === TIMED) publish(article, context);
}

/** From now on everybody reads this text. */
function publish(article: Article, context: Kept) {
  const {db} = context;
  const {topicId, userId, title: subject, content, attachIds, coverId, gid, forumId} = article;
  const written = {subject, content, attachIds, coverId, gid, forumId};
  // The operator may have taken it out of the circle since.
  const isKnown = db.get('SELECT 1 FROM forumTopic WHERE id = ?', topicId);
  handOver(context, topicId, () => {
    if (isKnown) changeTopic(context, userId, topicId, written);
    else keepTopic(context, userId, {...written, id: topicId});
  });
  db.run('UPDATE article SET state = ? WHERE topicId = ?', PUBLISHED, topicId);
}

const say = (context: JobContext, {userId: to, topicId: id}: Article, text: string, topicId = 0) =>
  tell(context, 'articleSettled', {to, from: 0, text, subject: quote(`title of article ${id}`), about: {topicId}});

export function passArticle(context: JobContext, article: Article) {
  const {db} = context;
  const {topicId, publishAt} = article;
  if (publishAt && publishAt > Date.now()) {
    db.run('UPDATE article SET state = ? WHERE topicId = ?', TIMED, topicId);
    schedule(db, 'publishArticle', topicId, publishAt, {topicId});
    return say(context, article, '通过了审核，会按您定的时间发布');
  }
  publish(article, context);
  say(context, article, '通过了审核，已经发布', topicId);
}

export function refuseArticle(context: JobContext, article: Article, reason: string) {
  context.db.run('UPDATE article SET state = ?, reason = ? WHERE topicId = ?', REFUSED, reason, article.topicId);
  say(context, article, `没有通过审核：${reason}`);
}

/**
 * The operator has taken it out of the circle. Its author keeps the text with its pictures among their contributions, and learns
 * why.
 */
function takeOut(context: JobContext, removed: Removed, reason: string) {
  const {db} = context;
  const {topicId} = removed;
  // Boards take articles that were never handed in here.
  if (!articleOf(db, topicId) && isFormatted(removed.content))
    db.insert('article', {...removed, ...PLACELESS, state: PUBLISHED, changedAt: Date.now()});
  const article = articleOf(db, topicId);
  if (!article) return false;
  keepApart(context, article);
  // A text that was changed since goes on by itself.
  if (article.state === PUBLISHED)
    db.run('UPDATE article SET state = ?, reason = ? WHERE topicId = ?', REMOVED, reason, topicId);
  say(context, article, `被管理员下架：${reason}`);
  return true;
}

/** Its author doesn't see closed pictures either, but copies of them. */
function keepApart(context: Kept, article: Article) {
  const {attachIds, coverId, topicId} = holdFiles(context, article);
  context.db.run('UPDATE article SET attachIds = ?, coverId = ? WHERE topicId = ?', attachIds, coverId, topicId);
}

/** For articles that were taken out before that was so. */
export function ownPictures({topicId}: {topicId: number}, context: Kept) {
  const article = articleOf(context.db, topicId);
  if (article?.state === REMOVED) keepApart(context, article);
}

/** Its text stands in the circle again. One that its author has changed since goes on by itself. */
const bringBack = ({db}: Kept, topicId: number) =>
  void db.run('UPDATE article SET state = ? WHERE topicId = ? AND state = ?', PUBLISHED, topicId, REMOVED);

function forget(context: Kept, topicId: number) {
  if (articleOf(context.db, topicId)?.state !== REMOVED) return;
  releaseFiles(context, topicId);
  context.db.run('DELETE FROM article WHERE topicId = ?', topicId);
}

export const keeper = {takeOut, bringBack, forget};
