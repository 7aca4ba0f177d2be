import {isFormatted} from '../../../markup/bbcodeToHtml.ts';
import {changeTopic, keepTopic, type Removed} from '../../community/forum/index.ts';
import type {JobContext} from '../../ground/jobs.ts';
import {isScheduled, schedule, unschedule} from '../../ground/jobs.ts';
import {quote, tell} from '../../ground/messages/index.ts';
import {onItsDay} from '../contributions/index.ts';
import {
  type Article,
  articleOf,
  ArticleState,
  belowOf,
  forget as forgetArticle,
  handOver,
  isSettled,
  keep,
} from './article.ts';

const {TIMED, PUBLISHED, REFUSED, REMOVED} = ArticleState;

type Kept = Pick<JobContext, 'db' | 'files'>;

/** The day has come that its author wished for. */
export function publishArticle({topicId}: {topicId: number}, context: Kept) {
  const article = articleOf(context.db, topicId);
  if (!article) return;
  const {userId, state} = article;
  // One that waits is refused as long as the topic that it is to change is removed.
  const planned = {userId, isPassed: state === TIMED, isHeld: state === REFUSED};
  return onItsDay(context.db, planned, () => publish(article, context));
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
  db.run("UPDATE article SET state = ?, reason = '', former = NULL WHERE topicId = ?", PUBLISHED, topicId);
}

const say = (context: JobContext, {userId: to, topicId: id}: Article, text: string, topicId = 0) =>
  tell(context, 'articleSettled', {to, from: 0, text, subject: quote(`title of article ${id}`), about: {topicId}});

export function passArticle(context: JobContext, article: Article) {
  const {db} = context;
  const {topicId, publishAt} = article;
  if (publishAt && publishAt > Date.now()) {
    db.run("UPDATE article SET state = ?, reason = '' WHERE topicId = ?", TIMED, topicId);
    schedule(db, 'publishArticle', topicId, publishAt, {topicId});
    return say(context, article, '通过了审核，会按您定的时间发布');
  }
  publish(article, context);
  say(context, article, '通过了审核，已经发布', topicId);
}

export function refuseArticle(context: JobContext, article: Article, reason: string) {
  unschedule(context.db, 'publishArticle', article.topicId);
  context.db.run('UPDATE article SET state = ?, reason = ? WHERE topicId = ?', REFUSED, reason, article.topicId);
  say(context, article, `没有通过审核：${reason}`);
}

/** Changes the text that stands in the circle, or was removed there: its author may have written on. Where nothing comes of it, none stays. */
function changeSettled(context: Kept, topicId: number, change: (settled: Article | null) => Article | null) {
  const article = articleOf(context.db, topicId);
  if (article && !isSettled(article)) {
    const former = JSON.stringify(change(belowOf(article)));
    return context.db.run('UPDATE article SET former = ? WHERE topicId = ?', former, topicId);
  }
  const changed = change(article ?? null);
  if (changed) keep(context, changed);
  else forgetArticle(context, topicId);
}

/** Boards take articles that were never handed in here. */
const fromBoard = (removed: Removed): Article => ({
  ...removed,
  key: null,
  state: REMOVED,
  coverId: 0,
  isOriginal: 1,
  publishAt: null,
  changedAt: Date.now(),
  reason: '',
  former: 'null',
});

/**
 * The operator has taken it out of the circle. Its author keeps the text with its pictures among their contributions, and learns
 * why.
 */
function takeOut(context: JobContext, removed: Removed, reason: string) {
  const {db} = context;
  const {topicId} = removed;
  if (!articleOf(db, topicId) && !isFormatted(removed.content)) return false;
  changeSettled(context, topicId, settled => ({...(settled ?? fromBoard(removed)), state: REMOVED, reason}));
  db.run('UPDATE article SET state = ?, reason = ? WHERE topicId = ? AND state = ?', REFUSED, reason, topicId, TIMED);
  ownPictures(removed, context);
  say(context, articleOf(db, topicId)!, `被管理员下架：${reason}`);
  return true;
}

/** Its author doesn't see closed pictures either, but copies of them. */
export function ownPictures({topicId}: {topicId: number}, context: Kept) {
  const article = articleOf(context.db, topicId);
  if (article) keep(context, article);
}

/** Its text stands in the circle again, with all that was planned. */
function bringBack(context: Kept, topicId: number) {
  const {db} = context;
  changeSettled(context, topicId, settled =>
    settled?.former === null ? {...settled, state: PUBLISHED, reason: ''} : null,
  );
  if (isScheduled(db, 'publishArticle', topicId))
    db.run("UPDATE article SET state = ?, reason = '' WHERE topicId = ? AND state = ?", TIMED, topicId, REFUSED);
}

function forget(context: Kept, topicId: number) {
  const article = articleOf(context.db, topicId);
  if (article && isSettled(article)) forgetArticle(context, topicId);
  else context.db.run('UPDATE article SET former = NULL WHERE topicId = ?', topicId);
}

export const keeper = {takeOut, bringBack, forget};
