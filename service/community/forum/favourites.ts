import {action} from '../../ground/action.ts';
import {find} from '../../ground/search.ts';
import {chartsWith, GroupType, searchShape} from '../../charts/mine/index.ts';
import {type Caller, FAVOURITE_TOPIC, topicsWhere} from './topics.ts';

const PAGE = 10;
/** Nobody reads on behind so many: they write another word. */
const MOST = 50;

/** The user's favourites in which these words stand. */
function favouriteTopicsWith(context: Caller & {userId: number}, words: string, limit: number) {
  const among = {
    sql: 'SELECT relationId AS id FROM favourite WHERE userId = ? AND relationType = ?',
    values: [context.userId, FAVOURITE_TOPIC],
  };
  const ids = find(context.db, 'topic', words, {limit, among});
  return ids.length ? topicsWhere(context, `id IN (${ids.map(() => '?')})`, ids, '', []).topicList : [];
}

export const favourites = {
  /** Favourites of all kinds: charts, and the circle's topics behind them. */
  searchMyCollectionNew: action(searchShape, ({searchText, start, type}, context) => {
    const {db, userId} = context;
    const charts = chartsWith(db, {list: GroupType.MY_COLLECT, userId, type}, searchText, {
      start: 0,
      limit: MOST,
    });
    const found = [
      ...charts.map(chart => ({...chart, searchType: 1 as const})),
      ...favouriteTopicsWith(context, searchText, MOST).map(topic => ({topic, searchType: 2 as const})),
    ];
    return {data: found.slice(start, start + PAGE), isLoadAll: found.length <= start + PAGE};
  }),
};
