import {refuse} from '../../ground/action.ts';
import {userOf} from '../../ground/account/index.ts';
import {addressToAudit, checkRead, type Decisions, readAs} from '../../ground/desk.ts';
import {type Article, articleOf, ArticleState, isOut} from './article.ts';
import {auditPath} from './auditPage.ts';
import {passArticle, refuseArticle} from './settling.ts';

export const articleDesk: Decisions = {
  articles: {
    title: '投稿的文章',
    answers: {pass: '通过', refuse: '退回；后面写原因，作者会看到'},
    waiting: ({db}) =>
      db
        .all<Article>('SELECT * FROM article WHERE state = ? ORDER BY changedAt LIMIT 100', ArticleState.WAITING)
        .map(article => {
          const {topicId, userId, title, changedAt, isOriginal} = article;
          const marks = (isOriginal ? '' : '（转载）') + (isOut(db, topicId) ? '（修改）' : '');
          return {
            id: readAs(topicId, changedAt),
            since: changedAt,
            text: `${userOf(db, userId)?.nickName}《${title}》${marks}`,
            link: addressToAudit(db, auditPath(topicId)),
          };
        }),
    settle(id, answer, note, context) {
      const article = articleOf(context.db, Number.parseInt(id, 10));
      if (article?.state !== ArticleState.WAITING) return refuse('没有这篇等待审核的文章');
      checkRead(id, article.topicId, article.changedAt);
      if (answer === 'pass') return passArticle(context, article);
      const reason = note.trim() || refuse('请写明退回的原因');
      refuseArticle(context, article, reason);
    },
  },
};
