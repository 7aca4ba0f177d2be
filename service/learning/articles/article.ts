import type {Context} from '../../ground/action.ts';
import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {addressOf, type FileRow} from '../../ground/files/index.ts';

/** How far the latest text of an article is. An earlier one may stand in the circle meanwhile. */
export const ArticleState = {DRAFT: 0, WAITING: 1, TIMED: 2, PUBLISHED: 3, REFUSED: 4, REMOVED: 5} as const;
export type ArticleState = (typeof ArticleState)[keyof typeof ArticleState];

export type Article = {
  topicId: number;
  userId: number;
  key: string | null;
  state: ArticleState;
  title: string;
  content: string;
  attachIds: string;
  coverId: number;
  gid: number;
  forumId: number;
  isOriginal: number;
  publishAt: number | null;
  changedAt: number;
  reason: string;
};

export const articleOf = (db: Database, id: number) => db.get<Article>('SELECT * FROM article WHERE topicId = ?', id);

/** One of the caller's own: to everybody else there is none. */
export function ownArticle({db, userId}: {db: Database; userId: number}, id: number) {
  const article = db.get<Article>('SELECT * FROM article WHERE topicId = ? AND userId = ?', id, userId);
  return article ?? refuse('没有找到这篇文章', {code: 404});
}

/** Whether readers have it already. */
export const isOut = (db: Database, id: number) =>
  db.get('SELECT 1 FROM forumTopic WHERE id = ? AND gid <> 0', id) !== undefined;

const fileOf = (db: Database, id: number) => db.get<FileRow>('SELECT * FROM file WHERE id = ?', id);

/** The pictures in the order in which the text numbers them. */
export const picturesOf = (db: Database, {attachIds}: Pick<Article, 'attachIds'>) =>
  attachIds.split(',').flatMap(id => {
    const file = fileOf(db, Number(id));
    return file ? {id: file.id, address: addressOf(file)} : [];
  });

export function coverOf(db: Database, {coverId}: Pick<Article, 'coverId'>) {
  const file = coverId ? fileOf(db, coverId) : undefined;
  return file ? addressOf(file) : '';
}

const holderOf = (id: number) => `article ${id}`;

const idsIn = (list: string) => list.split(',').filter(Boolean).map(Number);

const seenFiles = (files: Context['files'], topicId: number) =>
  [`post ${topicId}`, `cover ${topicId}`].flatMap(name => files.usedBy(name)).map(({id}) => id);

/** Keeps the files that the text shows. Those that stand in the circle already are held there. */
export function holdFiles({files}: Pick<Context, 'files'>, article: Article) {
  const {topicId, userId, attachIds, coverId} = article;
  // On another phone its author may still be writing on the former text.
  files.release(holderOf(topicId), Date.now());
  const ids = new Set([...idsIn(attachIds), ...(coverId ? [coverId] : [])]);
  const seen = seenFiles(files, topicId);
  const fresh = [...ids].filter(id => !seen.includes(id));
  files.use(userId, fresh, holderOf(topicId));
}

/** The same article with pictures of its own in place of those that readers have seen: their addresses open nothing any more. */
export function withOwnFiles(context: Pick<Context, 'db' | 'files'>, article: Article): Article {
  const {db, files} = context;
  const {topicId, userId, attachIds, coverId} = article;
  const seen = new Map(seenFiles(files, topicId).map(id => [id, files.copy(userId, id)]));
  const own = (id: number) => seen.get(id) ?? id;
  const held = {...article, attachIds: idsIn(attachIds).map(own).join(), coverId: own(coverId)};
  db.run('UPDATE article SET attachIds = ?, coverId = ? WHERE topicId = ?', held.attachIds, held.coverId, topicId);
  holdFiles(context, held);
  return held;
}

export const releaseFiles = ({files}: Pick<Context, 'files'>, id: number) => files.release(holderOf(id));

/** Whether the operator sees each text of this topic before its readers do. */
export const isAudited = (db: Database, id: number) => articleOf(db, id) !== undefined;
