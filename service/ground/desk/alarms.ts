import {helpFor, type Need} from '../../../almanac/liuyao/asked/helpFor.ts';
import {userOf} from '../account/users.ts';
import type {Database} from '../database.ts';
import type {JobContext} from '../jobs.ts';
import {notify} from '../messages/index.ts';
import {needIn} from './needIn.ts';
import {tellOperator} from './news.ts';

/** Something that waits for the operator, by its number on the desk: `{kind: 'opinions', thing: 17}`. */
type Letter = {
  kind: string;
  thing: number | string;
  words: string;
  /** Who may be in danger, or tells of somebody who is. */
  userId: number | undefined;
  /** Whom the letter is about, if that is somebody else. */
  aboutId?: number;
  /** Where somebody without an account can be reached. */
  contact?: string;
};

export type Alarm = {kind: string; thing: string; isClear: number; reach: string};

/**
 * Everything that somebody writes to the operator goes through here. If it tells of danger, it stands first on the desk, the operator
 * hears of it at once, and its writer reads what helps. Answers what it tells of.
 */
export function heed(context: Omit<JobContext, 'files'>, {kind, thing, words, userId, aboutId, contact = ''}: Letter) {
  const {db} = context;
  const found = needIn(words);
  if (!found) return undefined;
  const reach = [...[userId, aboutId].map(id => addressOf(db, id)), contact.trim()].filter(Boolean).join('；');
  const isClear = Number(found.isClear);
  db.run(
    `INSERT INTO alarm (kind, thing, userId, isClear, reach, at) VALUES (?1, ?2, ?3, ?4, ?5, ?6)
     ON CONFLICT DO UPDATE SET isClear = iif(settledAt, ?4, max(isClear, ?4)), reach = ?5, at = ?6, settledAt = NULL`,
    kind,
    String(thing),
    userId ?? null,
    isClear,
    reach,
    Date.now(),
  );
  if (!isClear) return found;
  tellOperator(
    context,
    `有人可能有危险：${words.trim()}\n联系 ${reach || '未留下'}。用 npm run desk ${kind}-${thing} 查看。`,
  );
  if (userId) notify(context, {to: userId, ...helpIn(found.need, words, aboutId)});
  return found;
}

function helpIn(need: Need, words: string, aboutId: number | undefined) {
  const {says, todo} = helpFor(need, words);
  // What helps the one in danger would be wrong for whoever reports them.
  return aboutId
    ? {subject: '谢谢您告诉我们', text: '我们马上去看。要是现在就有危险，请先打 110。'}
    : {subject: says, text: todo};
}

function addressOf(db: Database, userId: number | undefined) {
  const {nickName, phoneNum, email} = (userId && userOf(db, userId)) || {};
  return (phoneNum || email) && `${nickName} ${phoneNum || email}`;
}

/** What is most urgent first. */
export const alarmsOf = (db: Database) =>
  db.all<Alarm>('SELECT * FROM alarm WHERE settledAt IS NULL ORDER BY isClear DESC, at DESC');

export const alarmOn = (db: Database, kind: string, thing: string) =>
  db.get<Alarm>('SELECT * FROM alarm WHERE kind = ? AND thing = ? AND settledAt IS NULL', kind, thing);

/** A decision on it ends the alarm, and one that is taken back brings it up again. */
export const settleAlarm = (db: Database, kind: string, thing: string, isWaiting: boolean) =>
  db.run('UPDATE alarm SET settledAt = ? WHERE kind = ? AND thing = ?', isWaiting ? null : Date.now(), kind, thing);
