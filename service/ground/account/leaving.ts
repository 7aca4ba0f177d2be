import {refuse, type UserContext} from '../action.ts';
import type {Database} from '../database.ts';
import type {Feature} from '../feature.ts';
import type {JobContext} from '../jobs.ts';
import {closeSession, closeSessions} from '../sessions.ts';
import {userOf} from './users.ts';

type Part = Pick<Feature, 'ties' | 'leave'>;

/** The name under which others still read this user's words. */
export const LEFT = '已注销用户';

/** For tables that earlier versions left as they were when somebody deleted their account. */
export const OF_THE_LEFT = `userId IN (SELECT id FROM user WHERE nickName = '${LEFT}' AND userName IS NULL)`;

/** Whether an account is deleted. Coins for its user would reach nobody. */
export const hasLeft = (db: Database, userId: number) => leftAmong(db, [userId]).has(userId);

export const leftAmong = (db: Database, ids: readonly number[]) =>
  new Set(
    db
      .all<{id: number}>(
        `SELECT id FROM user WHERE id IN (SELECT value FROM json_each(?)) AND nickName = '${LEFT}'
           AND coalesce(userName, phoneNum, email) IS NULL`,
        JSON.stringify(ids),
      )
      .map(({id}) => id),
  );

let parts: Part[] = [];

/** What each feature does when somebody deletes their account. */
export const whenSomebodyLeaves = (given: Part[]) => void (parts = given);

/** All that keeps somebody from it. */
export const tiesOf = (context: Pick<UserContext, 'db' | 'userId'>) =>
  parts.flatMap(({ties}) => ties?.(context) ?? []).filter(tie => tie !== undefined);

/** Runs inside one transaction. The account goes last, since the features look up who it was. */
export function leave(context: UserContext) {
  const [tie] = tiesOf(context);
  if (tie) refuse(tie.text);
  for (const part of parts) part.leave?.(context);
  forgetUser(context);
}

/** No session has this number. */
const OF_DESK = 0;

/** Whether the operator deletes the account, and its user had no chance to settle what is theirs. */
export const isDeletedByDesk = ({session}: UserContext) => session.id === OF_DESK;

/** For somebody who can't do it themselves, such as the parents of a child. */
export function deleteAccount(context: JobContext, userId: number) {
  const session = {id: OF_DESK, userId, device: '', isGuest: false};
  leave({...context, userId, session, device: '', network: '', language: 'zh_CN'});
  context.db.afterwards(() => context.db.emptyLog());
}

/** The row stays, for the books and for what others have answered. Nothing in it leads to a person any more, or into the account. */
function forgetUser({db, userId, session}: UserContext) {
  const {phoneNum, email} = userOf(db, userId)!;
  db.run('DELETE FROM loginCode WHERE address IN (?, ?)', phoneNum, email);
  db.run('DELETE FROM thirdTicket WHERE thirdId IN (SELECT thirdId FROM thirdAccount WHERE userId = ?)', userId);
  db.update('user', userId, {
    userName: null,
    phoneNum: null,
    email: null,
    emailTime: null,
    passwordHash: null,
    nickName: LEFT,
    avatar: `/avatar/${userId}.png`,
    gender: null,
    birthday: '',
    biography: '',
    userProfile: '',
    thirdPartyId: '',
    groupIds: '[]',
  });
  for (const table of ['thirdAccount', 'knownDevice', 'formerNumber', 'favourite', 'stoppedAccount'])
    db.run(`DELETE FROM ${table} WHERE userId = ?`, userId);
  db.run('DELETE FROM attention WHERE ? IN (userId, followedId)', userId);
  db.run('DELETE FROM blacklist WHERE ? IN (userId, blackId)', userId);
  // Nobody shall be led to ask them.
  db.run('UPDATE standing SET masterLevel = NULL, isNewEnterState = 0, applyStatus = 0 WHERE userId = ?', userId);
  closeSessions(db, userId, session?.id);
  // Nobody has to tell the device that this came from.
  if (session) closeSession(db, session.id);
}
