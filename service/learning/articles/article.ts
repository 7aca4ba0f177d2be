import {STANDS} from '../../community/forum/index.ts';
import type {Context} from '../../ground/action.ts';
import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {addressOf, type FileRow, IS_OPEN} from '../../ground/files/index.ts';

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
  /** What comes back when this text is thrown away, as JSON: see `tables.ts`. */
  former: string | null;
};

export const articleOf = (db: Database, id: number) => db.get<Article>('SELECT * FROM article WHERE topicId = ?', id);

/** One of the caller's own: to everybody else there is none. */
export function ownArticle({db, userId}: {db: Database; userId: number}, id: number) {
  const article = db.get<Article>('SELECT * FROM article WHERE topicId = ? AND userId = ?', id, userId);
  return article ?? refuse('没有找到这篇文章', {code: 404});
}

/** Whether readers have it already. */
export const isOut = (db: Database, id: number) =>
  db.get(`SELECT 1 FROM forumTopic WHERE id = ? AND ${STANDS}`, id) !== undefined;

const {PUBLISHED, REMOVED} = ArticleState;

/** Whether this is the text of its topic in the circle, where it may have been removed, and not one that is to replace that. */
export const isSettled = ({state}: Article) => state === PUBLISHED || state === REMOVED;

/** What a text of this state has below it from now on. */
export const formerOf = (article: Article | undefined) =>
  article && isSettled(article) ? JSON.stringify(article) : (article?.former ?? null);

/** What a text that is thrown away gives way to. */
export const belowOf = (article: Article): Article | null =>
  isSettled(article) ? null : JSON.parse(article.former ?? 'null');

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

type Shown = Pick<Article, 'attachIds' | 'coverId'>;

const shownIn = ({attachIds, coverId}: Shown) => [...new Set([...idsIn(attachIds), ...(coverId ? [coverId] : [])])];

/** The same text with pictures of its own. */
export function withCopies<Text extends Shown>(files: Context['files'], userId: number, text: Text): Text {
  const copies = new Map(shownIn(text).map(id => [id, files.copy(userId, id)]));
  const now = (id: number) => copies.get(id) ?? id;
  return {...text, attachIds: idsIn(text.attachIds).map(now).join(), coverId: now(text.coverId)};
}

/**
 * Keeps the files that the text shows. Those that stand in the circle already are held there. Once the operator has removed them
 * from it, the text gets others. Answers the article as it is then.
 */
function holdFiles({db, files}: Pick<Context, 'db' | 'files'>, article: Article) {
  const {topicId, userId} = article;
  const seen = db.all<{id: number; isOpen: number}>(
    `SELECT id, ${IS_OPEN} AS isOpen FROM file WHERE usedBy IN (?, ?)`,
    `post ${topicId}`,
    `cover ${topicId}`,
  );
  const isRemoved = seen.some(({id, isOpen}) => !isOpen && shownIn(article).includes(id));
  const held = isRemoved ? withCopies(files, userId, article) : article;
  const below = belowOf(article);
  const shown = [...shownIn(held), ...(below ? shownIn(below) : [])];
  const fresh = shown.filter((id, place) => shown.indexOf(id) === place && !seen.some(file => file.id === id));
  files.show(userId, fresh, holderOf(topicId));
  return held;
}

/** Keeps this as the latest text of its article. Answers its number. */
export function keep(context: Pick<Context, 'db' | 'files'>, article: Article) {
  const held = holdFiles(context, article);
  context.db.run('DELETE FROM article WHERE topicId = ?', article.topicId);
  context.db.insert('article', held);
  return article.topicId;
}

export function forget(context: Pick<Context, 'db' | 'files'>, id: number) {
  releaseFiles(context, id);
  context.db.run('DELETE FROM article WHERE topicId = ?', id);
}

export const releaseFiles = ({files}: Pick<Context, 'files'>, id: number) => files.release(holderOf(id));

/** For the text that comes out: what it doesn't show in the circle is let go. */
export const handOver = ({files}: Pick<Context, 'files'>, id: number, publish: () => void) =>
  files.change([holderOf(id)], publish);

/** Whether the operator sees each text of this topic before its readers do. */
export const isAudited = (db: Database, id: number) => articleOf(db, id) !== undefined;
