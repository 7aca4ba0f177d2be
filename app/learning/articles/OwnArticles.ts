import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {OwnWorks} from '../contributions/index.ts';

export type Article = Reply<'easyTopicAction', 'getTopicByGroupUserId'>['data'][number];

/** States of an article, as the service numbers them. */
export const ArticleState = {WAITING: 1, TIMED: 2, REFUSED: 4, REMOVED: 5} as const;

const OUT = 1;
const OPEN = 2;
/** So many of those that aren't through are listed. */
const ALL = 50;

/** The user's own articles, by forum. */
export class OwnArticles extends OwnWorks<Article> {
  constructor() {
    super({
      async overview(title) {
        const [{groups, config}, {data: open}] = await Promise.all([
          ask('easyTopicAction', 'getUserTopicGroup', {title, auditType: OUT}),
          ask('easyTopicAction', 'getTopicByGroupUserId', {title, auditType: OPEN, limit: ALL}),
        ]);
        return {open, groups, config};
      },
      published: async asked => (await ask('easyTopicAction', 'getTopicByGroupUserId', asked)).data,
      id: ({topicId}) => topicId,
    });
  }
}
