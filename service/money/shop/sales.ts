import {openAction, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {pageNumber, pageOf} from '../../ground/paging.ts';
import {userOf} from '../../ground/account/index.ts';
import {choiceOf} from './catalogue.ts';
import {reply} from './reply.ts';

const SHOWN = 5;

type Row = {id: number; userId: number; count: number; at: number; desc: string; model: string};

function salesOf(db: Database, productId: number, page: ReturnType<typeof pageOf>) {
  const rows = db.all<Row>(
    `SELECT sale.*, desc, model FROM sale JOIN goods ON goods.id = goodsId
     WHERE sale.productId = ? ORDER BY sale.id DESC ${page.sql}`,
    productId,
    ...page.values,
  );
  return rows.map(({id, userId, count, at, ...goods}) => ({
    id,
    userName: maskedName(db, userId),
    ordersInfo: `${choiceOf(goods)} ×${count}`,
    payTime: at,
  }));
}

/** Buyers haven't agreed that others may know their names. */
export function maskedName(db: Database, userId: number) {
  const [first = '*'] = userOf(db, userId)?.nickName ?? '';
  return `${first}**`;
}

/** The latest sales of a product, and how many there are. */
export const recentSales = (db: Database, productId: number) => ({
  paymentRecords: salesOf(db, productId, pageOf({limit: SHOWN})),
  paymentCount: db.get<{n: number}>('SELECT count(*) AS n FROM sale WHERE productId = ?', productId)!.n,
});

/** When somebody bought a product to which an answer had led them; 0 for not yet. */
export const boughtThrough = (db: Database, userId: number, replyId: number, productId: number) =>
  db.get<{at: number | null}>(
    'SELECT max(at) AS at FROM sale WHERE replyId = ? AND replyId > 0 AND userId = ? AND productId = ?',
    replyId,
    userId,
    productId,
  )!.at ?? 0;

export const paymentRecord = {
  list: openAction({productId: whole(), ...pageNumber(20)}, ({productId, ...asked}, {db}) =>
    reply(salesOf(db, productId, pageOf(asked))),
  ),
};
