/*
 * Answers what the pages of a board ask for: its head with members and counts, its newest and
 * pinned topics, the topics of one forum, and the digest. The lists differ in their condition and
 * page alone and leave the reading of topics to topicsWhere, which gets the caller's context.
 * Opening a board's newest topics also notes when a member last looked in.
 */
import {openAction, refuse, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {pageOf, pageStart} from '../../ground/paging.ts';
import {FOUR_PILLARS} from '../../charts/paipan/index.ts';
import {boardOf, boards} from './boards.ts';
import {attentionBbs} from './circles.ts';
import {isFate} from './fate.ts';
import {belongsTo, MemberState, memberState} from './members.ts';
import {unblocked} from './posts.ts';
import {type Caller, NOBODY, topicsWhere} from './topics.ts';

/** From now on, new topics there are counted. */
function lookInto({db, userId}: Caller, gid: number) {
  // Visitors and people who don't belong to the board have no moment to keep, so nothing is
  // written for them.
  if (userId !== undefined && belongsTo(db, gid, userId))
    db.run('UPDATE boardMember SET seenAt = ? WHERE gid = ? AND userId = ?', Date.now(), gid, userId);
}

/**
 * Each person is shown once, so fewer than five can come out: if one person wrote all of the
 * latest 40 topics, theirs is the only face.
 */
const SPEAKERS = 5;
/** Looked through for them. */
const LATEST = 40;

/** The people who have written a topic there last, under their names. */
const lastSpeakers = (db: Database, gid: number, viewer = NOBODY) =>
  db.all<{name: string; headPhotoSource: string}>(
    `SELECT nickName AS name, avatar AS headPhotoSource FROM (
       SELECT userId, forumTopic.at FROM forumTopic JOIN forumPost USING (id)
       WHERE gid = ? AND NOT isAnonymous AND ${unblocked('?')} ORDER BY forumTopic.at DESC LIMIT ?
     ) JOIN user ON user.id = userId GROUP BY userId ORDER BY max(at) DESC LIMIT ?`,
    gid,
    viewer,
    LATEST,
    SPEAKERS,
  );

/** The latest chart that somebody has cast of their own birth, for what is read from it. */
const ownBirthChart = (db: Database, userId: number) =>
  db.get<{id: number}>(
    `SELECT id FROM chart WHERE userId = ? AND paiPanTypeId = ${FOUR_PILLARS} AND paipanState <> 2
       AND theTime = (SELECT birthday FROM user WHERE id = ?) AND input ->> 'hePan' IS NULL ORDER BY id DESC LIMIT 1`,
    userId,
    userId,
  );

/**
 * Puts together the head of a board. A visitor gets one too, without the birth chart.
 */
const boardData = ({bbsGid}: {bbsGid: number}, {db, userId}: Caller) => {
  const {gid, name, forums, about = '', isClosed = false} = boardOf(bbsGid) ?? refuse('没有这个版块');
  const state = memberState(db, gid, userId);
  // Takes the part of the query after FROM, which must have exactly one placeholder, for the gid.
  const count = (sql: string) => db.get<{n: number}>(`SELECT count(*) AS n FROM ${sql}`, gid)!.n;
  return {
    bbsData: {
      gid,
      bbsName: name,
      about,
      isClosed,
      isFate: isFate(gid),
      memberState: state,
      isAttention: belongsTo(db, gid, userId),
      // Only members learn who speaks behind closed doors.
      traceBbsUsersList: state === MemberState.MEMBER ? lastSpeakers(db, gid, userId) : [],
      totalMessages: count('forumTopic WHERE gid = ?'),
      totalRegisteredUsers: count('boardMember WHERE gid = ? AND state = 2'),
      bzData: isFate(gid) && userId !== undefined ? ownBirthChart(db, userId) : undefined,
      forumList: forums.map(({id, name: forumName}) => ({forumId: id, forumName, forumLogo: ''})),
    },
  };
};

/**
 * The names of forums come for all boards, whatever gids are asked for.
 */
export const easyBbsAction = {
  getForumNameByGids: openAction({gids: text(200)}, () => ({
    allForumData: Object.fromEntries(boards.map(({gid, forums}) => [gid, [...forums]])) as Record<
      string,
      {id: number; name: string}[]
    >,
  })),

  getBbsData: openAction({bbsGid: whole()}, boardData),

  attentionBbs,

  /** The newest of a board, from a moment back. */
  loadMoreRecomTopicListExcludeBlack: openAction(
    {bbsGid: whole(), recommendIds: text(4000), topicTimeLimit: whole(0), limit: whole(10)},
    ({bbsGid, recommendIds, topicTimeLimit, limit}, context) => {
      // A limit of 0 marks the first load, and only that one counts as a look into the board.
      // Loading further back leaves seenAt alone.
      if (!topicTimeLimit) lookInto(context, bbsGid);
      // The topics that the client holds already. An empty text gives an empty list, which
      // excludes nothing.
      const held = recommendIds.split(',').filter(Boolean).map(Number);
      // On the first load the largest whole number stands in for the moment, so no topic is too
      // new. Later the limit includes its own moment: of two topics written at once, the one
      // already held is left out by its id and the other still comes. The ids travel as one JSON
      // value, so their number doesn't change the query.
      return topicsWhere(
        context,
        'gid = ? AND NOT isToping AND at <= ? AND id NOT IN (SELECT value FROM json_each(?))',
        [bbsGid, topicTimeLimit || Number.MAX_SAFE_INTEGER, JSON.stringify(held)],
        'LIMIT ?',
        [pageOf({limit}).limit],
      );
    },
  ),

  getTopTopicListExcludeBlack: openAction({bbsGid: whole()}, ({bbsGid}, context) =>
    topicsWhere(context, 'gid = ? AND isToping', [bbsGid], '', []),
  ),
};

export const easyForumAction = {
  /** Begins with those that are pinned. */
  loadForumTopicData: openAction(
    {bbsGid: whole(), forumId: whole(), ...pageStart()},
    ({forumId, start, limit}, context) => {
      // Read on each page, even where they aren't returned, because their number is needed to
      // place the page among the others.
      const pinned = topicsWhere(context, 'forumId = ? AND isToping', [forumId], '', []).topicList;
      // The client's start counts the pinned topics as well. With 3 pinned and a limit of 10, the
      // first answer has up to 13 topics; the next call starts at 13 and goes on from 10 among
      // those not pinned.
      const page = pageOf({start: start - pinned.length, limit});
      const {topicList} = topicsWhere(context, 'forumId = ? AND NOT isToping', [forumId], page.sql, page.values);
      // Pinned topics come in full with the first page and not again.
      return {topicList: start ? topicList : [...pinned, ...topicList]};
    },
  ),
};

/** The best of a board, or of one of its forums. */
export const getDigestTopics = openAction(
  {bbsGid: whole(), forumId: whole(0), ...pageStart()},
  ({bbsGid, forumId, ...asked}, context) => {
    // A forumId of 0 makes the first half of the OR true and takes in the whole board. The value
    // is passed twice, once for each placeholder.
    const page = pageOf(asked);
    const condition = 'gid = ? AND isDigesting AND (? = 0 OR forumId = ?)';
    return topicsWhere(context, condition, [bbsGid, forumId, forumId], page.sql, page.values);
  },
);
