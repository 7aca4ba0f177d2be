import type {Database} from '../database.ts';
import {QUOTE_MARK as MARK} from '../fromOutside.ts';
import {shownEach} from '../shown.ts';

const QUOTE = new RegExp(`${MARK}([^${MARK}]+)${MARK}`, 'g');
/** Stands where they were. */
export const GONE = '内容已不可见';
/** Enough to know what it is about. */
const MOST = 80;

/** Lets a message say what a record says when it is read: `反馈：${quote('feedback 5')}`. */
export const quote = (name: string) => `${MARK}${name}${MARK}`;

/** The same in SQL, for a column or another expression that gives the record's number. */
export const quoted = (kind: string, id: string) => `char(65532) || '${kind} ' || ${id} || char(65532)`;

/** Texts as this user reads them, with what the records in them say now: `const read = withQuotes(db, texts, userId)`. */
export function withQuotes(db: Database, texts: readonly string[], userId: number) {
  const names = texts.flatMap(text => [...text.matchAll(QUOTE)].map(([, name]) => name));
  const says = names.length ? shownEach(db, names, userId) : undefined;
  return (text: string) => text.replace(QUOTE, (_, name: string) => glimpseOf(says?.(name) ?? GONE));
}

function glimpseOf(words: string) {
  // Apps write a judgement apart from its reason: "准 ，当天就接到电话".
  const signs = [...words.replace(/\s+/g, ' ').replaceAll(' ，', '，').trim()];
  return signs.length > MOST ? `${signs.slice(0, MOST).join('')}…` : signs.join('');
}

/** Messages of one user, as they read them. */
export function readMessages<Row extends {toUserId: number; subject: string; text: string}>(
  db: Database,
  rows: readonly Row[],
): Row[] {
  if (!rows.length) return [];
  const read = withQuotes(
    db,
    rows.flatMap(({subject, text}) => [subject, text]),
    rows[0].toUserId,
  );
  return rows.map(row => ({...row, subject: read(row.subject), text: read(row.text)}));
}
