import {refuse} from '../../ground/action.ts';
import {dayOf} from '../../ground/beijing.ts';
import type {Database} from '../../ground/database.ts';
import {BillKind, book, purseOf} from '../../ground/ledger/index.ts';
import {vipInUse, VipType} from '../vip/index.ts';
import {firstName, NAME_FAULTS, nameFault, userOf} from '../../ground/account/index.ts';
import {renameInMessages} from '../../ground/messages/index.ts';
import {chooseAnew} from './hidingFaces.ts';

/** The outcome of a change as a number: the app has its own words for each. */
export const Result = {CHANGED: 1, FORMAT: -1, NONE_LEFT: -11, BANNED_WORD: -12, EXISTED: -13} as const;
type Fault = Exclude<(typeof Result)[keyof typeof Result], 1>;

/** Two to six wide signs, of which two narrow ones make one. */
const WIDE = /\p{Script=Han}/u;
const NARROW = /[\p{L}\p{M}\p{N}·._-]/u;
const weightOf = (name: string) =>
  [...name].reduce((sum, sign) => sum + (WIDE.test(sign) ? 1 : NARROW.test(sign) ? 0.5 : Number.NaN), 0);

function faultOf(db: Database, name: string, userId: number): Fault | undefined {
  const weight = weightOf(name);
  if (!(weight >= 2 && weight <= 6)) return Result.FORMAT;
  const fault = nameFault(db, name, userId);
  return fault && Result[fault];
}

/** Free changes in a year. People remember others by their names. */
const FREE = 2;
const OF_MEMBERS: Record<number, number> = {[VipType.VIP]: 5, [VipType.SVIP]: 10};
/** In coins, of each change after these. */
const PRICE = 5;

/** The name that everyone starts with; the first of one's own is free. */
export const isDefaultName = (db: Database, userId: number) => userOf(db, userId)!.nickName === firstName(userId);

export function nameAllowance(db: Database, userId: number) {
  const year = dayOf(Date.now()).slice(0, 4);
  const {used} = db.get<{used: number}>(
    'SELECT count(*) AS used FROM renaming WHERE userId = ? AND isPaid = 0 AND at >= ?',
    userId,
    Date.parse(`${year}-01-01T00:00+08:00`),
  )!;
  const type = vipInUse(db, userId)?.type;
  const total = type === undefined ? FREE : OF_MEMBERS[type];
  const left = Math.max(0, total - used);
  return {
    nameEditTime: `${year}-12-31`,
    nameEditNum: left,
    price: PRICE,
    ...(type !== undefined && {vip: {type, updateNameSurplus: left, totalNickNameUpdateNum: total}}),
  };
}

/** Free changes come first, whatever the app has asked for. */
export function rename(db: Database, userId: number, name: string, pays = false) {
  if (!name || name === userOf(db, userId)!.nickName) return Result.CHANGED;
  const fault = faultOf(db, name, userId);
  if (fault) return fault;
  const isFirst = isDefaultName(db, userId);
  const isFree = isFirst || nameAllowance(db, userId).nameEditNum > 0;
  if (!isFree && !pays) return Result.NONE_LEFT;
  if (!isFirst) {
    const id = db.insert('renaming', {userId, isPaid: isFree ? 0 : 1, at: Date.now()});
    const kind = {from: BillKind.PAY_UPDATE_NICKNAME};
    if (!isFree) book(db, {key: `renaming ${id}`, from: purseOf(userId), to: 'house', amount: PRICE * 10, kind});
  }
  // Else a former name would stay with others when its bearer has left.
  renameInMessages(db, userId, name);
  chooseAnew(db, userId, 'nickName');
  db.update('user', userId, {nickName: name});
  return Result.CHANGED;
}

const WORDS: Record<Fault, string> = {
  [Result.FORMAT]: '昵称用 2 到 6 个汉字，或 4 到 12 个字母、数字',
  [Result.NONE_LEFT]: '今年的免费改名次数用完了，请到“个人资料”里修改昵称',
  [Result.BANNED_WORD]: NAME_FAULTS.BANNED_WORD,
  [Result.EXISTED]: NAME_FAULTS.EXISTED,
};

/** For forms in which the name is one field of several. */
export function renameOrRefuse(db: Database, userId: number, name: string) {
  const result = rename(db, userId, name);
  if (result !== Result.CHANGED) refuse(WORDS[result]);
}
