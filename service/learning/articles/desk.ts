import {refuse} from '../../ground/action.ts';
import {addressToAudit, type Kinds, whoIs} from '../../ground/desk/index.ts';
import {type Article, ArticleState, isOut} from './article.ts';
import {auditPath} from './auditPage.ts';
import {passArticle, refuseArticle} from './settling.ts';

export const articleDesk: Kinds = {
  articles: {
    title: '投稿的文章',
    waiting: `SELECT *, topicId AS id, changedAt AS since FROM article WHERE state = ${ArticleState.WAITING}
      ORDER BY changedAt`,
    answers: {pass: '通过；以后要删除，用 npm run desk circle', refuse: '退回，后面写原因'},
    describe({topicId, userId, title, isOriginal}: Article, {db}) {
      const marks = (isOriginal ? '' : '（转载）') + (isOut(db, topicId) ? '（修改）' : '');
      return `${whoIs(db, userId)}《${title}》${marks}`;
    },
    link: ({topicId}: Article, {db}) => addressToAudit(db, auditPath(topicId)),
    settle(article: Article, answer, note, context) {
      if (answer === 'pass') passArticle(context, article);
      else refuseArticle(context, article, note || refuse('请写明退回的原因'));
    },
  },
};
