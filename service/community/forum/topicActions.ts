import {action, flag, openAction, reading, refuse, text, whole} from '../../ground/action.ts';
import {HOUR} from '../../ground/limits.ts';
import {pageOf, pageStart} from '../../ground/paging.ts';
import {find} from '../../ground/search.ts';
import {isNameless, ownChart, shareKeyOf} from '../../charts/paipan/index.ts';
import {countDeed} from '../campaigns/index.ts';
import {writtenBy} from './activity.ts';
import {articles} from './articles.ts';
import {getDigestTopics} from './boardActions.ts';
import {boardOf, topicTags} from './boards.ts';
import {isFate} from './fate.ts';
import {MemberState, memberState, openTo} from './members.ts';
import {topicNews} from './news.ts';
import {keepTopic} from './keepTopic.ts';
import {checkPrice, postRow} from './posts.ts';
import {FAVOURITE_TOPIC, NOBODY, readerOf, topicRow, topicRowsWhere, topicsOf, topicsWhere} from './topics.ts';
import {voters} from './votes.ts';

const MOST_CHARTS = 10;
const HOT = 3;
/** How many of those who have voted stand below a topic. */
const FACES = 6;

export const forumTopics = {
  ...topicNews,
  ...articles,
  getDigestTopics,

  addTopic: action(
    {
      bbsGid: whole(),
      subject: text(60),
      content: text(100_000),
      tags: text(200),
      isAnonymous: flag(),
      attachIds: text(400),
      forumId: whole(0),
      paipanIds: text(400),
      price: whole(0),
      topicType: whole(0),
    },
    ({bbsGid, subject, content, isAnonymous, attachIds, forumId, paipanIds, price, ...asked}, {db, files, userId}) => {
      const board = boardOf(bbsGid) ?? refuse('没有这个版块');
      if (memberState(db, bbsGid, userId) !== MemberState.MEMBER) refuse(`只有${board.name}的成员能写`);
      if (!board.forums.some(({id}) => id === forumId)) refuse('请选择分类');
      if (!subject.trim() || !content.trim()) refuse('请写标题和内容');
      checkPrice(price, isAnonymous);
      const tags = topicTags.filter(tag => asked.tags.split(',').includes(tag)).join();
      const charts = paipanIds.split(',').filter(Boolean).map(Number);
      if (charts.length > MOST_CHARTS) refuse(`最多附上 ${MOST_CHARTS} 个盘`);
      for (const id of charts) {
        const chart = ownChart(db, id, userId);
        if (isAnonymous && !isNameless(chart)) refuse('发布过的占问上有您的名字，不能附在匿名主题里');
        // Readers of the topic may open its charts.
        shareKeyOf(db, chart);
      }
      const topic = {
        gid: bbsGid,
        forumId,
        subject,
        content,
        attachIds,
        tags,
        charts: charts.join(','),
        isAnonymous,
        price,
        topicType: isFate(bbsGid) && [1, 2].includes(asked.topicType) ? asked.topicType : 0,
      };
      return {topicId: keepTopic({db, files}, userId, topic)};
    },
    {most: 20, span: HOUR},
  ),

  /** `again` asks for what has changed while somebody reads: that is no other view. */
  getTopicWithNext: reading(
    openAction({topicId: whole(), again: flag()}, ({topicId, again}, context) => {
      const {db} = context;
      const row = topicRow(db, topicId, context.userId);
      if (!again) db.update('forumTopic', topicId, {totalViews: ++row.totalViews});
      const [next] = topicRowsWhere(context, 'forumId = ? AND at < ?', [row.forumId, row.at], 'LIMIT 1', []);
      const hot = topicsWhere(context, 'gid = ? AND id <> ? AND isDigesting', [row.gid, topicId], 'LIMIT ?', [HOT]);
      return {
        topic: topicsOf(readerOf(context), [row], false)[0],
        upUser: voters(db, {id: topicId, topicId}, {limit: FACES}),
        nextTopic: next && {topicId: next.id, firstPost: {subject: next.subject}},
        hotTopics: hot.topicList,
      };
    }),
  ),

  /** Opens all floors. A reader who has seen them can't add one until the time for it is over. */
  unlockTopic: action({paiPanId: whole()}, ({paiPanId}, {db, userId}) => {
    topicRow(db, paiPanId, userId);
    db.run('INSERT OR IGNORE INTO topicOpened VALUES (?, ?)', paiPanId, userId);
    return {isSucc: 1};
  }),

  /** Somebody's own topics; a visitor sees those under their name. */
  getTopicByUser: openAction({userId: whole(0), ...pageStart()}, ({userId: of, ...asked}, context) => {
    const writer = of || context.userId || NOBODY;
    const page = pageOf(asked);
    const {sql, values} = writtenBy(writer, context.userId);
    return topicsWhere(context, sql, values, page.sql, page.values);
  }),

  getTags: openAction({}, () => ({tags: topicTags.map(name => ({text: name}))})),

  /** Keeps a topic among the user's favourites, or takes it out. */
  attentionTopic: action({topicId: whole()}, ({topicId}, {db, userId}) => {
    const where = [userId, topicRow(db, topicId, userId).id, FAVOURITE_TOPIC];
    const isKept = !db.run('DELETE FROM favourite WHERE userId = ? AND relationId = ? AND relationType = ?', ...where);
    if (isKept) {
      db.run('INSERT INTO favourite VALUES (?, ?, ?)', ...where);
      countDeed(db, 'TOPIC', topicId, 'COLLECT', userId);
    }
    return {isFavourite: isKept};
  }),

  getFavourites: action(pageStart(), (asked, context) => {
    const page = pageOf(asked);
    const kept = 'SELECT relationId FROM favourite WHERE userId = ? AND relationType = ?';
    const values = [context.userId, FAVOURITE_TOPIC];
    const {topicList} = topicsWhere(context, `id IN (${kept})`, values, page.sql, page.values);
    return {bookArr: topicList.map(topic => ({topic}))};
  }),

  /** The people who have voted for a topic or a post, the latest first. */
  getUpUserByTopic: openAction({id: whole(), ...pageStart()}, ({id, ...asked}, {db, userId}) => {
    const post = postRow(db, id);
    topicRow(db, post.topicId, userId);
    return {
      upUser: voters(db, post, asked),
      upSum: db.get<{n: number}>('SELECT count(*) AS n FROM forumVote WHERE postId = ?', id)!.n,
    };
  }),

  searchTopics: openAction({keyword: text(60), ...pageStart()}, ({keyword, ...asked}, context) => {
    const {db, userId} = context;
    const [limit, start] = pageOf(asked).values;
    // Or those of closed boards would fill whole pages, and leave them empty.
    const among = {
      sql: 'SELECT id FROM forumTopic WHERE gid IN (SELECT value FROM json_each(?))',
      values: [openTo(db, userId)],
    };
    const ids = find(db, 'topic', keyword, {start, limit, among});
    if (!ids.length) return {topicList: []};
    return topicsWhere(context, `id IN (${ids.map(() => '?')})`, ids, '', []);
  }),
};
