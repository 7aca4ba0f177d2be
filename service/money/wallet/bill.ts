import {action} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {pageNumber, pageOf} from '../../ground/paging.ts';
import {userOf} from '../../ground/account/index.ts';
import {BillKind, purseNews, purseOf} from '../../ground/ledger/index.ts';
import {COINS, nameOf} from '../orders/index.ts';

/** Begins the ids of what was paid in yuan. */
const YUAN = 'o';

type Row = {id: string; kind: BillKind; amount: number; about: string; at: number; other: string};
type About = {
  desc?: string;
  userId?: number;
  giftId?: number;
  /** The receiver doesn't know whom it came from. */
  isSecret?: boolean | number;
  gifts?: {propId: number; number: number}[];
  payType?: string;
};

/** No page needs more of one kind than all rows up to its end, and these are numbered as they come. */
const LATEST = 'ORDER BY id DESC LIMIT ?3';

/**
 * Everything that has moved coins of a user, newest first, with the gifts that they have got, and what they have bought in the
 * shop for yuan.
 */
const MOVEMENTS = `
  SELECT 't' || id AS id, fromKind AS kind, -amount AS amount, about, at, toAccount AS other
    FROM (SELECT * FROM transfer WHERE fromAccount = ?1 ${LATEST})
  UNION ALL SELECT 't' || id, toKind, amount, about, at, fromAccount
    FROM (SELECT * FROM transfer WHERE toAccount = ?1 ${LATEST})
  UNION ALL SELECT 'g' || id, ${BillKind.BEREWARD}, money, json_object('giftId', giftId, 'isSecret', isSecret), at, 'user:' || fromId
    FROM (SELECT * FROM reward WHERE toId = ?2 AND giftNum > 0 ${LATEST})
  UNION ALL SELECT '${YUAN}' || id, ${BillKind.SHOP}, -cents / 10.0, json_object('desc', name, 'payType', payType), paidAt, ''
    FROM payOrder WHERE userId = ?2 AND busType = 'ShopBus' AND state = 'paid' AND payType <> '${COINS}'
  ORDER BY at DESC, id DESC`;

const rewards: readonly BillKind[] = [BillKind.REWARD, BillKind.BEREWARD, BillKind.BBSBEREWARD];

/** How many pieces of the shop were paid for; 0 once the money has gone back. */
function piecesOf(db: Database, id: string) {
  const paid = id.startsWith(YUAN)
    ? undefined
    : db.get<{key: string}>('SELECT key FROM transfer WHERE id = ?', id.slice(1));
  const orderId = Number(paid ? paid.key.replace(nameOf(0).slice(0, -1), '') : id.slice(1));
  return db.get<{n: number}>('SELECT total(count) AS n FROM sale WHERE orderId = ?', orderId)!.n;
}

/** The chart with a reasoning that was bought: its question may stand in no list any more. */
function chartBehind(db: Database, id: string) {
  const {key} = db.get<{key: string}>('SELECT key FROM transfer WHERE id = ?', id.slice(1))!;
  const [, answerId] = key.split(' ');
  return db.get<{chartId: number}>('SELECT chartId FROM answer WHERE id = ?', Number(answerId))?.chartId ?? 0;
}

function entryOf(db: Database, userId: number, {id, kind: type, amount, about: json, at: time, other}: Row) {
  const about: About = JSON.parse(json);
  const personId = Number(other.match(/^user:(\d+)$/)?.[1] ?? about.userId ?? 0);
  const isNamed = rewards.includes(type) && personId !== userId && !(about.isSecret && amount > 0);
  const person = isNamed ? userOf(db, personId) : undefined;
  return {
    id,
    type,
    time,
    money: Math.abs(amount),
    actualMoney: Math.abs(amount),
    isIncome: amount > 0,
    isYuan: id.startsWith(YUAN),
    payType: about.payType ?? '',
    userName: person?.nickName ?? '',
    avatar: person?.avatar ?? '',
    goodsName: about.desc ?? '',
    pieces: type === BillKind.SHOP && amount < 0 ? piecesOf(db, id) : 0,
    paipanId: type === BillKind.INFERENTIAL_PROCESS && amount < 0 ? chartBehind(db, id) : 0,
    exchangeDesc: about.gifts ?? (rewards.includes(type) ? (about.giftId ?? 0) : (about.desc ?? '')),
  };
}

export const bill = {
  getPurse: action({}, (_, {db, userId}) => purseNews(db, userId)),

  getMyBill: action(pageNumber(15), (asked, {db, userId}) => {
    const page = pageOf(asked);
    const [rowsOfPage, skipped] = page.values;
    const rows = db.all<Row>(
      `${MOVEMENTS} ${page.sql}`,
      purseOf(userId),
      userId,
      Math.min(rowsOfPage + skipped, Number.MAX_SAFE_INTEGER),
      ...page.values,
    );
    return {bills: rows.map(row => entryOf(db, userId, row))};
  }),
};
