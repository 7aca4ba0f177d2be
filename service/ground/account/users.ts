import type {Database} from '../database.ts';
import {BillKind, book, purseOf} from '../ledger/index.ts';
import {firstName} from './names.ts';

export type User = {
  id: number;
  userName: string | null;
  phoneNum: string | null;
  email: string | null;
  emailTime: number | null;
  passwordHash: string | null;
  nickName: string;
  avatar: string;
  gender: number | null;
  birthday: string;
  biography: string;
  userProfile: string;
  /** Coins in tenths. */
  point4: number;
  /** The part of them that can be paid out. */
  withdrawable: number;
  realNameStatus: number;
  /** A JSON list of numbers. */
  groupIds: string;
  createdAt: number;
  thirdPartyId: string;
};

export type Standing = {
  masterLevel: number | null;
  zyCircleLevel: number | null;
  honestPoint: number;
  isNewEnterState: number;
  applyStatus: number;
  accuracyRate: number;
  bzAccuracyRate: number;
  feedbackRate: number;
  bzFeedbackRate: number;
  fansSeenAt: number;
  honestRestored: number;
  seenAt: number;
};

/** The group that every member is in. */
const MEMBERS = 2;

/** Begins each query for whole users: their coins stand in the books. */
export const SELECT_USER = `SELECT user.*, coalesce(balance, 0) AS point4, coalesce(bought, 0) AS withdrawable
  FROM user LEFT JOIN account ON account.name = 'user:' || user.id`;

export const userOf = (db: Database, id: number) => db.get<User>(`${SELECT_USER} WHERE id = ?`, id);

/** How somebody stands in the community. */
export const standingOf = (db: Database, userId: number) =>
  db.get<Standing>('SELECT * FROM standing WHERE userId = ?', userId);

/** The column in which an account keeps such an address. */
export const columnOf = (address: string) => (address.includes('@') ? 'email' : 'phoneNum');

export const userAt = (db: Database, address: string) =>
  address ? db.get<User>(`${SELECT_USER} WHERE ${columnOf(address)} = ?`, address) : undefined;

/**
 * Nobody has to choose a name or a picture: everyone starts with a number and a hexagram of their own. That first name also
 * stays the one to log in with.
 */
export function createUser(
  db: Database,
  user: Partial<Omit<User, 'point4' | 'withdrawable'>>,
  standing: Partial<Standing> = {},
) {
  const {nickName = '', avatar = '', ...given} = user;
  const userId = db.insert('user', {createdAt: Date.now(), groupIds: `[${MEMBERS}]`, ...given, nickName, avatar});
  const userName = firstName(userId);
  db.update('user', userId, {userName, nickName: nickName || userName, avatar: avatar || `/avatar/${userId}.png`});
  db.insert('standing', {userId, seenAt: Date.now(), ...standing});
  return userId;
}

type Member = Partial<
  Pick<User, 'avatar' | 'gender' | 'birthday' | 'biography' | 'userProfile' | 'point4' | 'createdAt'>
> &
  Partial<Standing> & {nickName: string};

/** Makes a member of the community that an empty database starts with. Nobody can log in as one: they have no password. */
export function seedUser(db: Database, member: Member) {
  const {nickName, avatar, gender, birthday, biography, userProfile, point4, createdAt, ...standing} = member;
  const userId = createUser(db, {nickName, avatar, gender, birthday, biography, userProfile, createdAt}, standing);
  if (point4) {
    const about = {desc: '期初余额'};
    const kind = {to: BillKind.LEDGER_HISTORY};
    book(db, {key: `opening ${userId}`, from: 'house', to: purseOf(userId), amount: point4, kind, about});
  }
  return userId;
}
