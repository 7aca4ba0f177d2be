import {z} from 'zod';
import {isFormatted} from '../../../markup/bbcodeToHtml.ts';
import {picturesIn} from '../../../markup/words.ts';
import {
  asides,
  boardOf,
  forgetRevision,
  homeOf,
  postRemoval,
  reserveTopic,
  revise,
  revisionOf,
  VIDEOS,
} from '../../community/forum/index.ts';
import {action, flag, list, refuse, text, type UserContext, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {eraseRecord} from '../../ground/desk/index.ts';
import {HOUR} from '../../ground/limits.ts';
import {publishAtOf} from '../contributions/index.ts';
import {
  type Article,
  ArticleState,
  belowOf,
  coverOf,
  forget,
  formerOf,
  isOut,
  keep,
  ownArticle,
  picturesOf,
  withCopies,
} from './article.ts';

/** The boards that take articles. */
const OPEN = [106, 108];
const [SHORTEST, LONGEST] = [5, 30];
const MOST_PICTURES = 30;
const MOST_DRAFTS = 200;
const DELETABLE: readonly number[] = [ArticleState.DRAFT, ArticleState.REFUSED, ArticleState.REMOVED];

const refusing = (_: string, words: string) => refuse(words);

const TOO_MANY = '草稿太多了，请先删除一些';

const given = z.object({
  draftFlag: flag(),
  originalFlag: flag(true),
  forumId: whole(0),
  gid: whole(0),
  /** Missing where the cover stays, and 0 for none. */
  coverImgId: text(20),
  attachIds: text(400),
  content: text(100_000),
  title: text(60),
  topicId: whole(0),
  publishTime: text(20),
  key: text(60),
  /** The revision that was opened. */
  opened: whole(0),
  aside: asides,
});

/** A phone that has missed the answer sends the same again: by its key it finds the first one. */
function knownArticle(context: UserContext, topicId: number, key: string) {
  if (topicId) return ownArticle(context, topicId);
  const sql = 'SELECT * FROM article WHERE userId = ? AND key = ?';
  return key ? context.db.get<Article>(sql, context.userId, key) : undefined;
}

/** The board of a topic that stays there, since no articles are taken: what others have written below it may be for members alone. */
function homeIn(db: Database, id: number) {
  const {gid, forumId} = homeOf(db, id) ?? {gid: 0, forumId: 0};
  const board = OPEN.includes(gid) ? undefined : boardOf(gid);
  return board && {gid, forumId, title: board.name, forums: board.forums};
}

/** A draft may have no board yet, but none that isn't there. */
function placeOf(gid: number, forumId: number, isDraft: boolean) {
  const isThere = OPEN.includes(gid) && forumId !== VIDEOS && boardOf(gid)?.forums.some(({id}) => id === forumId);
  if (isThere) return {gid, forumId};
  if (forumId || !isDraft) refuse('请选择发布板块');
  return {gid: 0, forumId: 0};
}

function checkText(title: string, content: string) {
  if (title.length < SHORTEST || title.length > LONGEST) refuse(`文章标题字数在${SHORTEST}到${LONGEST}之间`);
  if (!content) refuse('文章内容不能为空');
}

const countDrafts = (db: Database, userId: number) =>
  db.get<{n: number}>('SELECT count(*) AS n FROM article WHERE userId = ? AND state = ?', userId, ArticleState.DRAFT)!
    .n;

type Given = z.infer<typeof given>;

/** What it says, once it may stand there. */
function checkedText({draftFlag, attachIds, ...given}: Given) {
  const [title, content] = [given.title.trim(), given.content.trim()];
  if (!draftFlag) checkText(title, content);
  if (content && !isFormatted(content)) refuse('文章内容无法识别');
  // A picture from elsewhere could be another one once the operator has looked.
  if (picturesIn(content).length) refuse('图片请从相册添加');
  if (attachIds.split(',').length > MOST_PICTURES) refuse(`一篇文章最多 ${MOST_PICTURES} 张图片`);
  return {title, content, attachIds};
}

type Aside = Pick<Article, 'title' | 'content' | 'attachIds'> & Partial<Article>;

/** Makes a draft of a text that would be lost beside another one. It gets pictures of its own. Answers its number. */
export function layAside(context: UserContext, {title, content, attachIds, ...rest}: Aside) {
  const {db, files, userId} = context;
  if (countDrafts(db, userId) >= MOST_DRAFTS) refuse(TOO_MANY);
  const topicId = reserveTopic(db, userId);
  const {coverId = 0, gid = 0, forumId = 0, isOriginal = 1} = rest;
  return keep(context, {
    topicId,
    userId,
    key: null,
    state: ArticleState.DRAFT,
    title,
    content,
    ...withCopies(files, userId, {attachIds, coverId}),
    gid,
    forumId,
    isOriginal,
    publishAt: null,
    changedAt: Date.now(),
    reason: '',
    former: null,
  });
}

export const saving = {
  /** Keeps an article as a draft, or hands it in. Answers its number, and the revision that it now is. */
  saveOrUpdateArticle: action(
    given.shape,
    (given, context) => {
      const {db, userId} = context;
      const {draftFlag, publishTime, originalFlag, key, opened, aside} = given;
      const known = knownArticle(context, given.topicId, key);
      const home = known && homeIn(db, known.topicId);
      const {gid, forumId} = home ?? placeOf(given.gid, given.forumId, draftFlag);
      const written = {
        ...checkedText(given),
        coverId: given.coverImgId ? Number(given.coverImgId) || 0 : (known?.coverId ?? 0),
        gid,
        forumId,
        isOriginal: Number(originalFlag),
      };
      if (aside === 'given') return {data: layAside(context, written), revision: 0};
      if (!known && countDrafts(db, userId) >= MOST_DRAFTS) refuse(TOO_MANY);
      const topicId = known?.topicId ?? reserveTopic(db, userId);
      const revision = revise(context, topicId, opened);
      if (known && aside === 'former') layAside(context, known);
      const timed = {timingPublishFlag: !draftFlag && publishTime !== '', publishTime};
      const data = keep(context, {
        ...written,
        topicId,
        userId,
        key: known?.key ?? (key || null),
        state: draftFlag ? ArticleState.DRAFT : ArticleState.WAITING,
        publishAt: publishAtOf(context, timed, refusing),
        changedAt: Date.now(),
        reason: '',
        former: formerOf(known),
      });
      return {data, revision};
    },
    {most: 120, span: HOUR},
  ),

  /** The latest text of one's own article, whether it is out or not. */
  getDraftInfo: action({topicId: whole()}, ({topicId}, context) => {
    const {db} = context;
    const article = ownArticle(context, topicId);
    const {title, content, gid, forumId, isOriginal, state, reason, publishAt} = article;
    return {
      data: {
        title,
        content,
        coverImg: coverOf(db, article),
        coverImgId: article.coverId,
        pictures: picturesOf(db, article),
        gid,
        forumId,
        /** Its author can choose no other one. */
        home: homeIn(db, topicId),
        originalFlag: isOriginal === 1,
        publishTime: publishAt ?? 0,
        state,
        reason,
        revision: revisionOf(db, topicId),
      },
    };
  }),

  /** Deletes drafts. What has come out already comes back as it was. */
  delDraft: action({ids: list(whole())}, ({ids}, context) => {
    const {db} = context;
    for (const id of ids) {
      const article = ownArticle(context, id);
      if (!DELETABLE.includes(article.state)) refuse('只能删除草稿');
      const below = belowOf(article);
      if (below) keep(context, below);
      else forget(context, id);
      if (below || isOut(db, id)) continue;
      forgetRevision(db, id);
      eraseRecord(context, postRemoval, id);
    }
    return {};
  }),
};
