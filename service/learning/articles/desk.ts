/*
 * Presents submitted articles to the operator's desk as one kind of work, with those that wait,
 * those that are settled, and the answers each can get. Rows come from one shared query, whose
 * added isChange column decides both how a row is described and whether passing it can be undone.
 * An answer ends in settle, which hands the article to passArticle or refuseArticle.
 */
import {STANDS} from '../../community/forum/index.ts';
import {addressToAudit, type Kinds, whoIs} from '../../ground/desk/index.ts';
import {type Article, articleOf, ArticleState} from './article.ts';
import {auditPath} from './auditPage.ts';
import {passArticle, refuseArticle} from './settling.ts';

/**
 * A state that isn't listed, such as WAITING, adds no mark in describe.
 */
const outcomes: Partial<Record<number, string>> = {
  [ArticleState.TIMED]: '（已通过，到时发布）',
  [ArticleState.REFUSED]: '（已退回）',
};

/** `isChange`: readers have an earlier text already. */
type Row = Article & {isChange: number};

const LISTED = `SELECT *, topicId AS id, changedAt AS since,
  EXISTS (SELECT 1 FROM forumTopic WHERE id = topicId AND ${STANDS}) AS isChange FROM article`;

export const articleDesk: Kinds = {
  articles: {
    title: '投稿的文章',
    waiting: `${LISTED} WHERE state = ${ArticleState.WAITING} ORDER BY changedAt`,
    done: `${LISTED} WHERE state IN (${ArticleState.TIMED}, ${ArticleState.REFUSED}) ORDER BY changedAt DESC`,
    answers: {
      pass: {
        does: '通过',
        // Together with the condition on refusing, this leaves a settled row just the opposite
        // answer: a timed article can still be refused, a refused one still passed.
        when: ({state}: Article) => state !== ArticleState.TIMED,
        // While the article is timed, refusing it is enough. Otherwise a new one is undone by a
        // removal command, for topic 12 "circle-12 remove", and a changed one can't be undone,
        // because the earlier text is gone.
        undo({topicId, isChange}: Row, {db}) {
          // The state is read afresh, since the row may date from before the answer.
          if (articleOf(db, topicId)?.state === ArticleState.TIMED) return 'refuse';
          const removal = `circle-${topicId} remove`;
          return isChange ? {never: `修改前的内容不再保留，可以用 ${removal} 下架`} : removal;
        },
      },
      refuse: {
        does: '退回，作者会看到原因',
        note: '原因',
        when: ({state}: Article) => state !== ArticleState.REFUSED,
        undo: 'pass',
      },
    },
    // The marks add up: a reprinted article with a timed change carries all three, in this order.
    describe({userId, title, isOriginal, isChange, state}: Row, {db}) {
      const marks = (isOriginal ? '' : '（转载）') + (isChange ? '（修改）' : '') + (outcomes[state] ?? '');
      return `${whoIs(db, userId)}《${title}》${marks}`;
    },
    link: ({topicId}: Article, {db}) => addressToAudit(db, auditPath(topicId)),
    settle(article: Article, answer, note, context) {
      if (answer === 'pass') passArticle(context, article);
      else refuseArticle(context, article, note);
    },
  },
};
