import {action, refuse, type UserContext, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {HOUR} from '../../ground/limits.ts';
import {pageStart} from '../../ground/paging.ts';
import {userOf} from '../../ground/account/index.ts';
import {countOutcomes, outcomesAmong} from '../question/index.ts';
import {boardOf} from './boards.ts';
import {fateOf, fateType, isFate} from './fate.ts';
import {MemberState, memberState} from './members.ts';
import {unblocked} from './posts.ts';

const membersOf = (gid: number) => ({sql: 'SELECT userId FROM boardMember WHERE gid = ? AND state = 2', values: [gid]});

const count = (db: Database, sql: string, ...values: number[]) =>
  db.get<{n: number}>(`SELECT count(*) AS n ${sql}`, ...values)!.n;

/**
 * How many topics others have written there since somebody looked in last. Among people of one birth it also counts what has come
 * true for them.
 */
function newsIn(db: Database, userId: number, {gid, seenAt}: {gid: number; seenAt: number}) {
  const topics = count(
    db,
    `FROM forumTopic JOIN forumPost USING (id)
     WHERE gid = ? AND forumTopic.at > ? AND forumPost.userId <> ? AND ${unblocked('?')}`,
    gid,
    seenAt,
    userId,
    userId,
  );
  return topics + (isFate(gid) ? countOutcomes(db, userId, membersOf(gid), seenAt) : 0);
}

/** Follows a board, or lets go of it. Letting go of a closed one means to leave it. */
export const attentionBbs = action({bbsGid: whole()}, ({bbsGid: gid}, {db, userId}) => {
  const board = boardOf(gid) ?? refuse('没有这个版块');
  const isLeft = db.run('DELETE FROM boardMember WHERE gid = ? AND userId = ? AND state = 2', gid, userId) > 0;
  if (!isLeft) {
    if (board.isClosed) refuse(`您还不是${board.name}的成员`);
    const now = Date.now();
    db.insert('boardMember', {gid, userId, state: MemberState.MEMBER, at: now, seenAt: now});
  }
  return {isAttention: !isLeft};
});

/** Takes somebody who has corrected their birth out of the boards of the earlier one. They can join the new ones. */
function leaveOthers(db: Database, userId: number, gids: readonly number[]) {
  const own = db.all<{gid: number}>('SELECT gid FROM boardMember WHERE userId = ?', userId);
  for (const {gid} of own)
    if (isFate(gid) && !gids.includes(gid)) db.run('DELETE FROM boardMember WHERE gid = ? AND userId = ?', gid, userId);
}

/** The boards that somebody belongs to, and people who share a pillar of their birth. */
export const bzExprBbsAction = {
  /** Boards of a birth come only after somebody has joined them, which nobody does unasked: speaking there tells one's birth. */
  getBbsListByUserId: action({userId: whole(0)}, (_, {db, userId}) => {
    const gids = fateOf(userOf(db, userId)!.birthday);
    if (gids.length) leaveOthers(db, userId, gids);
    const rows = db.all<{gid: number; seenAt: number}>(
      'SELECT gid, seenAt FROM boardMember WHERE userId = ? AND state = 2 ORDER BY gid',
      userId,
    );
    return {
      bbsList: rows.map(row => ({
        bzExprId: row.gid,
        /** 0 for boards that have nothing to do with a birth */
        type: isFate(row.gid) ? fateType(row.gid) : 0,
        oldBbsName: boardOf(row.gid)!.name,
        totalRegisteredUsers: count(db, 'FROM boardMember WHERE gid = ? AND state = 2', row.gid),
        totalMessages: count(db, 'FROM forumTopic WHERE gid = ?', row.gid),
        unreadNum: newsIn(db, userId, row),
      })),
    };
  }),

  /** Also after the birth was corrected: one belongs to the boards of one birth. */
  joinSameFate: action(
    {},
    (_, {db, userId}) => {
      const gids = fateOf(userOf(db, userId)!.birthday);
      if (!gids.length) refuse('请先填写出生时间');
      leaveOthers(db, userId, gids);
      for (const gid of gids)
        db.run(
          'INSERT OR IGNORE INTO boardMember (gid, userId, state, at) VALUES (?, ?, 2, ?)',
          gid,
          userId,
          Date.now(),
        );
      return {isSucc: 1};
    },
    // Somebody who changes their birth again and again only wants to read what others tell each other.
    {most: 5, span: 24 * HOUR},
  ),
};

export const exprInformationFlow = {
  /** How readings have come true for the others in a circle, the latest first. */
  getPushExprInfoHistory: action({exprId: whole(), ...pageStart()}, ({exprId: gid, ...asked}, {db, userId}) => {
    if (!isFate(gid) || memberState(db, gid, userId) !== MemberState.MEMBER) refuse('只有圈里的人能看');
    return {exprInfoArr: outcomesAmong(db, userId, membersOf(gid), asked)};
  }),
};

/** Applications hold names and numbers, and the boards tell of a birth. */
export function forgetMember({db, userId}: UserContext) {
  for (const table of ['boardMember', 'topicOpened', 'topicRevision'])
    db.run(`DELETE FROM ${table} WHERE userId = ?`, userId);
  // Readers have nobody left to pay.
  db.run('UPDATE forumPost SET price = 0 WHERE userId = ?', userId);
}
