import type {Feature} from '../../ground/feature.ts';
import {forWriter, NAMED} from '../../ground/shown.ts';
import type {UserContext} from '../../ground/action.ts';
import {releaseFiles} from './article.ts';
import {auditRoutes} from './auditPage.ts';
import {ownArticles} from './lists.ts';
import {layAside, saving} from './saving.ts';
import {articleDesk} from './desk.ts';
import {keeper, ownPictures, publishArticle} from './settling.ts';
import {articleTables} from './tables.ts';

export {isAudited} from './article.ts';
export {keeper, layAside};

const {getDraftList, getDraftCountInfo, ...lists} = ownArticles;
/** Writing for the circle, from the first draft on. */
export const contribution = {...saving, getDraftList, getDraftCountInfo};
export const articleLists = lists;

/** Articles that stand in the circle belong to the forum. */
function leave(context: UserContext) {
  const {db, userId} = context;
  const own = db.all<{topicId: number}>('SELECT topicId FROM article WHERE userId = ?', userId);
  for (const {topicId} of own) releaseFiles(context, topicId);
  db.run('DELETE FROM article WHERE userId = ?', userId);
}

/**
 * Articles are topics of the circle that the operator reads first. Until then an article's text lies in its own table, under the
 * number that the topic will have, so code that lists, counts or searches topics needn't know of it.
 */
export const articles: Feature = {
  tables: articleTables,
  /** Of a text that isn't out yet. */
  shows: {
    'title of article': {
      sql: `SELECT topicId AS id, userId, title AS content FROM article WHERE topicId ${NAMED}`,
      wordsFor: forWriter,
    },
  },
  routes: auditRoutes,
  desk: articleDesk,
  leave,
  jobs: {publishArticle, ownPictures},
};
