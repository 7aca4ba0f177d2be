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

type Advised = {replyId: number; userId: number; productId: number; at: number};

/** When somebody bought a product to which one of these answers had led them; 0 for not yet. */
export function boughtThrough(db: Database, replyIds: readonly number[]) {
  const sales = db.each<Advised>(
    'replyId',
    `SELECT replyId, userId, productId, max(at) AS at FROM sale
     WHERE replyId IN (SELECT value FROM json_each(?)) AND replyId > 0 GROUP BY replyId, userId, productId`,
    replyIds,
  );
  return (replyId: number, buyer: number, product: number) =>
    sales(replyId).find(({userId, productId}) => userId === buyer && productId === product)?.at ?? 0;
}

export const paymentRecord = {
  list: openAction({productId: whole(), ...pageNumber(20)}, ({productId, ...asked}, {db}) =>
    reply(salesOf(db, productId, pageOf(asked))),
  ),
};
