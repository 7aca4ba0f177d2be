/*
 * Answers authors' requests for their own articles: totals by forum, the rows behind those totals,
 * drafts, and counts by state. The totals and the rows share the same title filter and the same
 * condition from chosenBy, so both select alike. For each row, rowOf then joins the article with
 * the forum topic of the same number.
 */
import {campaignBanner} from '../../community/campaigns/index.ts';
import {boards, boardOf, STANDS, summaryOf} from '../../community/forum/index.ts';
import {action, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {pageOf, pageStart} from '../../ground/paging.ts';
import {type Article, ArticleState, coverOf} from './article.ts';

const {DRAFT, WAITING, TIMED, REFUSED, REMOVED} = ArticleState;

/** Which of the author's articles a list shows: those that are out, or those that aren't through. */
const OUT = 1;
const filter = {title: text(30), auditType: whole(OUT)};

/**
 * The two conditions can overlap: an article that stands in the forum while its change waits
 * appears in both lists. Only constants are spliced in, so the callers' parameters keep their
 * positions.
 */
const chosenBy = (auditType: number) =>
  auditType === OUT
    ? `topicId IN (SELECT id FROM forumTopic WHERE ${STANDS})`
    : `state IN (${WAITING}, ${TIMED}, ${REFUSED}, ${REMOVED})`;

const viewsOf = (db: Database, id: number) =>
  db.get<{gid: number; totalViews: number; at: number; subject: string; cover: string}>(
    'SELECT * FROM forumTopic WHERE id = ?',
    id,
  );

/**
 * For the list of what is out, title, time and cover come from the topic, as readers see them;
 * otherwise, or when there is no topic, they come from the article. So a waiting change shows its
 * new title in one list and the old one in the other.
 */
function rowOf(db: Database, article: Article, isOut: boolean) {
  const {topicId, title, gid, forumId, state, reason, publishAt, changedAt} = article;
  const topic = viewsOf(db, topicId);
  return {
    topicId,
    subject: isOut && topic ? topic.subject : title,
    summaryText: summaryOf(article.content),
    forumName: boardOf(gid)?.forums.find(({id}) => id === forumId)?.name ?? '',
    totalViews: topic?.totalViews ?? 0,
    /** 0 for what readers find as it stands here. */
    auditStatus: isOut ? 0 : state,
    /** Its readers have an earlier text meanwhile. */
    isRevision: !isOut && (topic?.gid ?? 0) > 0,
    auditResult: reason,
    publishTime: publishAt ?? 0,
    topicTime: {time: isOut && topic ? topic.at : changedAt},
    coverImg: isOut && topic ? topic.cover : coverOf(db, article),
  };
}

export const ownArticles = {
  /** The caller's articles by forum, each with how many there are. */
  getUserTopicGroup: action(filter, ({title, auditType}, {db, userId}) => {
    // instr takes the search as plain text, so a % or _ in it stands for itself.
    const counts = db.all<{forumId: number; n: number}>(
      `SELECT forumId, count(*) AS n FROM article WHERE userId = ? AND ${chosenBy(auditType)} AND instr(title, ?) > 0
       GROUP BY forumId`,
      userId,
      title.trim(),
    );
    // Walking the boards rather than the counts gives the groups the boards' order and drops
    // counts whose forum isn't on a board.
    const groups = boards.flatMap(({gid, forums}) =>
      forums.flatMap(({id: groupId, name}) => {
        const totalTopics = counts.find(({forumId}) => forumId === groupId)?.n;
        // An empty array adds nothing to flatMap, so forums without a match are left out. The rows
        // themselves are fetched through getTopicByGroupUserId.
        return totalTopics ? {groupId, gid, name, totalTopics, data: []} : [];
      }),
    );
    return {groups, config: campaignBanner(db, 'TOPIC', userId)};
  }),

  /** Those of one forum, or of all of them. */
  getTopicByGroupUserId: action(
    {groupId: whole(0), ...pageStart(), ...filter},
    ({groupId, title, auditType, ...asked}, {db, userId}) => {
      const page = pageOf(asked);
      // The parameters are numbered because the forum is used twice, with 0 matching every forum;
      // page.values has to supply the limit before the offset. NOT IN yields 0 for refused and
      // removed articles, which puts them first, then the latest change. The topic number settles
      // equal times, so that pages don't shuffle.
      const rows = db.all<Article>(
        `SELECT * FROM article WHERE userId = ?1 AND ${chosenBy(auditType)} AND instr(title, ?2) > 0
           AND (?3 = 0 OR forumId = ?3)
         ORDER BY state NOT IN (${REFUSED}, ${REMOVED}), changedAt DESC, topicId DESC LIMIT ?4 OFFSET ?5`,
        userId,
        title.trim(),
        groupId,
        ...page.values,
      );
      return {data: rows.map(row => rowOf(db, row, auditType === OUT))};
    },
  ),

  getDraftList: action({start: whole(0), count: whole(10)}, ({start, count}, {db, userId}) => {
    const page = pageOf({start, limit: count});
    // page.sql closes the query, so its values have to follow userId.
    const rows = db.all<Article>(
      `SELECT * FROM article WHERE userId = ? AND state = ${DRAFT} ORDER BY changedAt DESC, topicId DESC ${page.sql}`,
      userId,
      ...page.values,
    );
    return {
      data: rows.map(row => ({
        topicId: row.topicId,
        title: row.title,
        summaryText: summaryOf(row.content),
        createTime: {time: row.changedAt},
        coverImg: coverOf(db, row),
      })),
    };
  }),

  getDraftCountInfo: action({}, (_, {db, userId}) => {
    // An aggregate without GROUP BY gives a row even when nothing matches, so the result is 0
    // rather than undefined and the assertion holds.
    const count = (state: number) =>
      db.get<{n: number}>('SELECT count(*) AS n FROM article WHERE userId = ? AND state = ?', userId, state)!.n;
    return {
      draftArticleCount: count(DRAFT),
      /** Always 0: films stay on the phone until they are handed in. */
      draftVideoCount: 0,
      refusedCount: count(REFUSED),
      waitingCount: count(WAITING),
    };
  }),
};
