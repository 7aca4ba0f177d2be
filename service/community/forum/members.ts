/*
 * Decides who belongs to which board and takes people into the closed ones. An application is
 * checked, kept as a waiting row in boardMember and put before the operator's desk, whose answer
 * either turns the row into a membership or deletes it. That one row per person and board is the
 * state all the lookups here read: no row means no relation. Open boards need none to let people
 * in, and boards of fate take no applications.
 */
import {action, refuse, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {heed, type Kinds, whoIs} from '../../ground/desk/index.ts';
import {z} from 'zod';
import {notify} from '../../ground/messages/index.ts';
import {boardOf, boards} from './boards.ts';
import {isFate} from './fate.ts';

/** How somebody stands to a board, by the numbers of the app. */
export const MemberState = {NONE: 0, WAITING: 1, MEMBER: 2} as const;

const open = boards.filter(({isClosed}) => !isClosed).map(({gid}) => gid);

/** The boards that the operator lets people into. */
const byApplication = boards.filter(({gid, isClosed}) => isClosed && !isFate(gid)).map(({gid}) => gid);

/**
 * Undefined both for guests and for people without a row, so callers need not tell the two apart.
 */
const stateIn = (db: Database, gid: number, userId: number | undefined) =>
  userId === undefined
    ? undefined
    : db.get<{state: number}>('SELECT state FROM boardMember WHERE gid = ? AND userId = ?', gid, userId)?.state;

/**
 * An open board answers MEMBER for everybody, guests included, without looking for a row. Whether
 * somebody really follows it is told by belongsTo.
 */
export const memberState = (db: Database, gid: number, userId: number | undefined) =>
  open.includes(gid) ? MemberState.MEMBER : (stateIn(db, gid, userId) ?? MemberState.NONE);

/** Whether they follow a board, which in closed ones is the same as being let in. */
export const belongsTo = (db: Database, gid: number, userId: number | undefined) =>
  stateIn(db, gid, userId) === MemberState.MEMBER;

/** The boards in which somebody may read and write, as JSON for a query. */
export function openTo(db: Database, userId: number | undefined) {
  if (userId === undefined) return JSON.stringify(open);
  // State 2 is MemberState.MEMBER, so a waiting application opens nothing yet. An open board that
  // is also followed stands in the list twice, as in [1,2,2,9], which does not matter to an IN.
  const own = db.all<{gid: number}>('SELECT gid FROM boardMember WHERE userId = ? AND state = 2', userId);
  return JSON.stringify([...open, ...own.map(({gid}) => gid)]);
}

/** The boards of each person's birth that they have joined. Nobody is told of the others. */
export function fateBoardsOf(db: Database, userIds: readonly number[]) {
  // One query fetches the rows of all the people at once, and the function returned only picks
  // from them. It therefore doesn't see later changes.
  const joined = db.each<{userId: number; gid: number}>(
    'userId',
    'SELECT userId, gid FROM boardMember WHERE userId IN (SELECT value FROM json_each(?)) AND state = 2',
    userIds,
  );
  return (userId: number) =>
    joined(userId)
      .map(({gid}) => gid)
      .filter(isFate);
}

const application = z.object({
  realName: z.string().trim().min(1).max(15),
  sex: z.union([z.literal(1), z.literal(2)]),
  weChat: z.string().trim().min(1).max(15),
  phone: z.string().regex(/^(\d{11,15}|\+\d{7,14})$/),
  adept: z.string().trim().min(1).max(15),
  workYear: z.string().regex(/^\d{1,10}$/),
  extraDesc: z.string().trim().max(200),
});

function read(reason: string) {
  try {
    // Broken JSON and a wrong field end in the same refusal. Fields outside the schema are
    // dropped, and what comes back is trimmed, so it is this result that gets stored and not the
    // raw text.
    return application.parse(JSON.parse(reason));
  } catch {
    return refuse('请把申请填写完整');
  }
}

/** Asks to be let into a board. */
export const newApplyUser = action({gid: whole(), reason: text(2000)}, ({gid, reason}, context) => {
  const {db, userId} = context;
  const board = boardOf(gid);
  // An unknown number has no board and is refused here as well.
  if (!board?.isClosed || isFate(gid)) refuse('这个版块不需要申请');
  const state = stateIn(db, gid, userId);
  if (state === MemberState.MEMBER) refuse('您已经是成员了');
  if (state === MemberState.WAITING) refuse('您已经申请过了，请等待审核');
  const asked = read(reason);
  db.insert('boardMember', {
    gid,
    userId,
    state: MemberState.WAITING,
    reason: JSON.stringify(asked),
    at: Date.now(),
  });
  // The thing must be spelled like the id that the desk's queries build: board 12 and person 345
  // give "12-345" in both.
  heed(context, {kind: 'boardMembers', thing: `${gid}-${userId}`, words: asked.extraDesc ?? '', userId});
  return {succText: '已提交，审核后会通知您'};
});

type Row = {gid: number; userId: number; reason: string; at: number};

/**
 * Declining and removing both delete the row, so there is nothing to restore, but newApplyUser
 * finds no state and lets the person ask again.
 */
const APPLY_AGAIN = {never: '本人可以再次申请'};

export const memberDesk: Kinds = {
  boardMembers: {
    title: '版块申请',
    waiting: "SELECT *, gid || '-' || userId AS id, at AS since FROM boardMember WHERE state = 1 ORDER BY at",
    done: `SELECT *, gid || '-' || userId AS id, at AS since FROM boardMember
      WHERE state = 2 AND gid IN (${byApplication}) ORDER BY at DESC`,
    answers: {
      accept: {does: '同意加入', undo: 'remove'},
      decline: {does: '不同意', adds: '原因，本人会看到', undo: APPLY_AGAIN},
      remove: {
        does: '请出版块',
        adds: '原因，本人会看到',
        when: ({isWaiting}) => !isWaiting,
        undo: APPLY_AGAIN,
      },
    },
    describe({gid, userId, reason}: Row, {db}) {
      // Accepting empties the reason, so an empty one marks a settled member and must not reach
      // JSON.parse.
      if (!reason) return `${whoIs(db, userId)}是${boardOf(gid)?.name}的成员`;
      const {realName, sex, weChat, phone, adept, workYear, extraDesc} = JSON.parse(reason);
      const person = `${realName}，${sex === 1 ? '男' : '女'}，擅长${adept}，从业 ${workYear} 年`;
      return [
        `${whoIs(db, userId)}申请加入${boardOf(gid)?.name}：${person}。微信 ${weChat}，电话 ${phone}`,
        ...(extraDesc ? [extraDesc] : []),
      ];
    },
    settle({gid, userId}: Row, answer, note, context) {
      const isAccepted = answer === 'accept';
      // The personal details are wiped once somebody is let in, and go with the row otherwise.
      const change = isAccepted ? "UPDATE boardMember SET state = 2, reason = ''" : 'DELETE FROM boardMember';
      context.db.run(`${change} WHERE gid = ? AND userId = ?`, gid, userId);
      const name = boardOf(gid)?.name ?? '版块';
      // Only accept and remove have a subject of their own; decline falls through to the last one.
      // The operator's note, if there is one, replaces the standard text.
      notify(context, {
        to: userId,
        subject: {accept: `欢迎加入${name}`, remove: `您不再是${name}的成员`}[answer] ?? `加入${name}的申请没有通过`,
        text: note || (isAccepted ? '现在就可以进去看看了。' : '完善资料后可以再次申请。'),
        ...(isAccepted && {target: {page: 'bbsHomePage', data: {gid}}}),
      });
    },
  },
};
