import {addressToAudit, type Kinds, whoIs} from '../../ground/desk/index.ts';
import {type Article, articleOf, ArticleState, isOut} from './article.ts';
import {auditPath} from './auditPage.ts';
import {passArticle, refuseArticle} from './settling.ts';

const outcomes: Partial<Record<number, string>> = {
  [ArticleState.TIMED]: '（已通过，到时发布）',
  [ArticleState.REFUSED]: '（已退回）',
};

export const articleDesk: Kinds = {
  articles: {
    title: '投稿的文章',
    waiting: `SELECT *, topicId AS id, changedAt AS since FROM article WHERE state = ${ArticleState.WAITING}
      ORDER BY changedAt`,
    done: `SELECT *, topicId AS id, changedAt AS since FROM article
      WHERE state IN (${ArticleState.TIMED}, ${ArticleState.REFUSED}) ORDER BY changedAt DESC`,
    answers: {
      pass: {
        does: '通过',
        when: ({state}: Article) => state !== ArticleState.TIMED,
        undo: ({topicId}: Article, {db}) =>
          articleOf(db, topicId)?.state === ArticleState.TIMED ? 'refuse' : `circle-${topicId} remove`,
      },
      refuse: {
        does: '退回，作者会看到原因',
        note: '原因',
        when: ({state}: Article) => state !== ArticleState.REFUSED,
        undo: 'pass',
      },
    },
    describe({topicId, userId, title, isOriginal, state}: Article, {db}) {
      const marks = (isOriginal ? '' : '（转载）') + (isOut(db, topicId) ? '（修改）' : '') + (outcomes[state] ?? '');
      return `${whoIs(db, userId)}《${title}》${marks}`;
    },
    link: ({topicId}: Article, {db}) => addressToAudit(db, auditPath(topicId)),
    settle(article: Article, answer, note, context) {
      if (answer === 'pass') passArticle(context, article);
      else refuseArticle(context, article, note);
    },
  },
};
