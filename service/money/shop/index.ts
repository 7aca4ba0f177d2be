import {BRANCHES} from '../../../almanac/calendar/index.ts';
import {ELEMENTS, elementOf, GENERATED_BY, relationOf, SAME} from '../../../almanac/liuyao/branches.ts';
import {action, flag, openAction, refuse, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import type {Decisions} from '../../ground/desk.ts';
import type {Feature} from '../../ground/feature.ts';
import {pageNumber, pageOf} from '../../ground/paging.ts';
import {tell} from '../../community/messages/index.ts';
import {BillKind, book, purseOf} from '../ledger/index.ts';
import type {Goods, Wanted} from '../orders/index.ts';
import {materialOf, picturesOf, type Thing} from './drawings.ts';
import {productTypes, seedShop, shopTables} from './tables.ts';

export {productPicture} from './drawings.ts';

const OK = 200;
/** The shop's own envelope. */
const reply = <T>(data: T) => ({statusCode: OK, reason: '', data});

const MOST_LINES = 50;
const MOST_PIECES = 99;
const MOST_SUGGESTED = 4;

type ProductRow = {id: number; typeId: number; name: string; picture: number; desc: string; freight: number};
type GoodsRow = {
  id: number;
  productId: number;
  desc: string;
  price: number;
  nowPrice: number;
  stock: number;
  sold: number;
};

const pictureOf = ({picture}: ProductRow) => `/product/${picture}.png`;
const goodsOf = (db: Database, productId: number) =>
  db.all<GoodsRow>('SELECT * FROM goods WHERE productId = ? ORDER BY id', productId);

function summaryOf(db: Database, product: ProductRow) {
  const goods = goodsOf(db, product.id);
  const cheapest = goods.toSorted((a, b) => a.nowPrice - b.nowPrice)[0];
  return {
    productId: product.id,
    productName: product.name,
    productLogo: pictureOf(product),
    isSoldOut: goods.every(({stock}) => stock === 0),
    lowestNowPriceGoods: {
      goodsIsDiscount: cheapest.nowPrice < cheapest.price,
      goodsPrice: cheapest.price,
      goodsNowPrice: cheapest.nowPrice,
    },
  };
}

/** Something of this kind that can be had, for features that recommend one. */
export const productShowing = (db: Database, thing: Thing) =>
  db
    .all<ProductRow>('SELECT * FROM product WHERE picture BETWEEN ? AND ? ORDER BY id', ...picturesOf(thing))
    .map(row => summaryOf(db, row))
    .find(({isSoldOut}) => !isSoldOut);
/** A product as others refer to it, if it is still sold. */
export function productNamed(db: Database, id: number) {
  const row = db.get<ProductRow>('SELECT * FROM product WHERE id = ?', id);
  return row && summaryOf(db, row);
}

export const categoryPage = {list: openAction({}, () => reply({productTypes: [...productTypes]}))};

export const productAction = {
  /** All products, those of a type, or those in whose name or text some words stand. */
  listByListType: openAction(
    {productTypeId: whole(0), keyword: text(40), ...pageNumber()},
    ({productTypeId, keyword, ...asked}, {db}) => {
      const page = pageOf(asked);
      const rows = db.all<ProductRow>(
        `SELECT * FROM product WHERE (? = 0 OR typeId = ?) AND instr(name || desc, ?) ORDER BY id ${page.sql}`,
        productTypeId,
        productTypeId,
        keyword.trim(),
        ...page.values,
      );
      return reply({products: rows.map(row => summaryOf(db, row))});
    },
  ),

  /** Things of the element that a chart's matter belongs to, or of the one that feeds it; what sells best comes first. */
  listForChart: openAction({zhi: text(1)}, ({zhi}, {db}) => {
    const element = elementOf(BRANCHES.indexOf(zhi));
    const suits = ({picture}: ProductRow) =>
      [SAME, GENERATED_BY].indexOf(relationOf(element, ELEMENTS.indexOf(materialOf(picture) as '木')));
    const rows = db.all<ProductRow & {sold: number}>(
      `SELECT product.*, sum(sold) AS sold FROM product JOIN goods ON productId = product.id
       GROUP BY product.id HAVING sum(stock) > 0 ORDER BY sold DESC`,
    );
    const fitting = rows.filter(row => suits(row) >= 0).toSorted((a, b) => suits(a) - suits(b));
    return reply({
      products: fitting.slice(0, MOST_SUGGESTED).map(row => ({
        ...summaryOf(db, row),
        totalSaleNum: row.sold,
        tags: [
          {
            tagName: `属${materialOf(row.picture)}`,
            tagType: productTypes.find(type => type.typeId === row.typeId)!.typeName,
          },
        ],
      })),
    });
  }),

  detail: openAction({productId: whole()}, ({productId}, {db}) => {
    const row = db.get<ProductRow>('SELECT * FROM product WHERE id = ?', productId) ?? refuse('商品已下架');
    const goods = goodsOf(db, productId);
    return reply({
      product: {
        ...summaryOf(db, row),
        productFreight: row.freight,
        productDesc: row.desc,
        totalSaleNum: goods.reduce((sum, {sold}) => sum + sold, 0),
        goodsList: goods.map(each => ({
          goodsId: each.id,
          goodDesc: each.desc,
          goodsPrice: each.price,
          goodsNowPrice: each.nowPrice,
          useCount: each.stock,
        })),
      },
    });
  }),
};

type Line = {goodsId: number; count: number};

/** Some goods as the cart and the order show them, at today's price. */
function lineOf(db: Database, {goodsId, count}: Line) {
  const goods = db.get<GoodsRow>('SELECT * FROM goods WHERE id = ?', goodsId) ?? refuse('商品已下架');
  const product = db.get<ProductRow>('SELECT * FROM product WHERE id = ?', goods.productId)!;
  return {
    goodsId,
    count,
    productId: product.id,
    productName: product.name,
    productLogo: pictureOf(product),
    goodsDesc: goods.desc,
    goodsPrice: goods.price,
    goodsNowPrice: goods.nowPrice,
    goodsStock: goods.stock,
    productFreight: product.freight,
  };
}

export const v2cart = {
  list: action({}, (_, {db, userId}) =>
    reply(
      db
        .all<Line & {id: number}>('SELECT id, goodsId, count FROM cartItem WHERE userId = ? ORDER BY id DESC', userId)
        .map(line => ({cart_goods_id: line.id, ...lineOf(db, line)})),
    ),
  ),

  /** Lines as an order would hold them, for who buys at once. */
  getTmpItem: action({orderProducts: text(4000)}, (wanted, {db}) =>
    reply(linesOf(wanted).map(line => lineOf(db, line))),
  ),

  /** Sets how many of something lie in the cart; `isMore` adds them. None takes it out. */
  addToCart: action({goodsId: whole(), quantity: whole(1), isMore: flag(true)}, (asked, {db, userId}) => {
    const {goodsId, quantity, isMore} = asked;
    const {goodsStock} = lineOf(db, {goodsId, count: 1});
    const held = db.get<{count: number}>(
      'SELECT count FROM cartItem WHERE userId = ? AND goodsId = ?',
      userId,
      goodsId,
    );
    const count = Math.min(quantity + (isMore ? (held?.count ?? 0) : 0), MOST_PIECES);
    db.run('DELETE FROM cartItem WHERE userId = ? AND goodsId = ?', userId, goodsId);
    if (count <= 0) return reply(undefined);
    if (count > goodsStock) refuse(goodsStock ? `只剩 ${goodsStock} 件了` : '已经卖完了');
    const lines = db.get<{n: number}>('SELECT count(*) AS n FROM cartItem WHERE userId = ?', userId)!.n;
    if (lines >= MOST_LINES) refuse('购物车满了，先结算一些吧');
    db.insert('cartItem', {userId, goodsId, count});
    return reply(undefined);
  }),
};

type Address = {
  id: number;
  addressUserName: string;
  addressTel: string;
  province: string;
  city: string;
  street: string;
  isDefault: number;
};

const PHONE = /^1[3-9]\d{9}$/;

export const v2address = {
  list: action({}, (_, {db, userId}) =>
    reply(
      db
        .all<Address>('SELECT * FROM address WHERE userId = ? ORDER BY isDefault DESC, id DESC', userId)
        .map(({id: addressId, isDefault, ...address}) => ({...address, addressId, addressIsDefault: isDefault === 1})),
    ),
  ),

  /** Keeps a new address, or one of the user's own as it is now. */
  update: action(
    {
      addressId: whole(0),
      addressUserName: text(25),
      addressTel: text(20),
      province: text(20),
      city: text(20),
      street: text(100),
      addressIsDefault: flag(),
    },
    ({addressId, addressIsDefault, ...address}, {db, userId}) => {
      if (!address.addressUserName.trim() || !address.street.trim() || !address.city) refuse('请把地址填写完整');
      if (!PHONE.test(address.addressTel)) refuse('请输入正确的手机号');
      const isFirst = !db.get('SELECT 1 FROM address WHERE userId = ?', userId);
      if (addressIsDefault) db.run('UPDATE address SET isDefault = 0 WHERE userId = ?', userId);
      if (addressId && !db.run('DELETE FROM address WHERE id = ? AND userId = ?', addressId, userId))
        refuse('没有找到这个地址');
      const id = db.insert('address', {...address, userId, isDefault: addressIsDefault || isFirst});
      return reply({addressId: id});
    },
  ),

  delete: action({addressId: whole()}, ({addressId}, {db, userId}) => {
    db.run('DELETE FROM address WHERE id = ? AND userId = ?', addressId, userId);
    return reply(undefined);
  }),
};

type Parcel = {
  orderId: number;
  userId: number;
  items: string;
  address: string;
  state: string;
  note: string;
  at: number;
};
type Item = ReturnType<typeof lineOf>;

export const v2orders = {
  list: action(pageNumber(), (asked, {db, userId}) => {
    const page = pageOf(asked);
    const rows = db.all<Parcel>(
      `SELECT * FROM parcel WHERE userId = ? ORDER BY orderId DESC ${page.sql}`,
      userId,
      ...page.values,
    );
    return reply(
      rows.map(({orderId: ordersId, items, address, state, note, at}) => ({
        ordersId,
        items: JSON.parse(items) as Item[],
        address: JSON.parse(address) as Address,
        state,
        note,
        ordersAddTime: at,
      })),
    );
  }),

  /** The buyer has it in their hands. */
  confirm: action({ordersId: whole()}, ({ordersId}, {db, userId}) => {
    const isSent = db.run(
      `UPDATE parcel SET state = 'received' WHERE orderId = ? AND userId = ? AND state = 'sent'`,
      ordersId,
      userId,
    );
    if (!isSent) refuse('这个订单还没有发货');
    return reply(undefined);
  }),
};

function linesOf({orderProducts}: Pick<Wanted, 'orderProducts'>): Line[] {
  try {
    const lines = (JSON.parse(orderProducts) as Line[]).map(({goodsId, count}) => ({
      goodsId: Number(goodsId),
      count: Number(count),
    }));
    const isRight = ({goodsId, count}: Line) =>
      Number.isInteger(goodsId) && Number.isInteger(count) && count > 0 && count <= MOST_PIECES;
    const isOnce = new Set(lines.map(({goodsId}) => goodsId)).size === lines.length;
    if (lines.length && lines.length <= MOST_LINES && lines.every(isRight) && isOnce) return lines;
  } catch {
    // Said below.
  }
  return refuse('没有选择商品');
}

/** Goods of the shop. Each order pays the dearest freight of what it holds, once. */
export const shopGoods: Goods = {
  offer(wanted, {db, userId}) {
    const items = linesOf(wanted).map(line => lineOf(db, line));
    for (const {goodsStock, count, productName} of items) if (goodsStock < count) refuse(`${productName}库存不足`);
    const address = db.get<Address>('SELECT * FROM address WHERE id = ? AND userId = ?', wanted.addressId, userId);
    if (!address) refuse('请选择收货地址');
    const yuan = items.reduce((sum, {goodsNowPrice, count}) => sum + goodsNowPrice * count, 0);
    const freight = Math.max(...items.map(({productFreight}) => productFreight));
    const [first] = items;
    const name = items.length > 1 ? `${first.productName} 等 ${items.length} 件` : first.productName;
    return {price: (yuan + freight) * 10, name, about: {items, address}};
  },
  kind: {from: BillKind.SHOP},

  /** The last pieces go to whoever pays first. Who paid in another way meanwhile gets the money back as coins. */
  deliver({id, userId, name, price, payType, about}, context) {
    const {db} = context;
    const {items, address} = about as {items: Item[]; address: Address};
    const left = (goodsId: number) => db.get<{stock: number}>('SELECT stock FROM goods WHERE id = ?', goodsId)!.stock;
    if (items.some(({goodsId, count}) => left(goodsId) < count)) {
      if (payType === 'AppYBPay') refuse('来晚一步，已经卖完了');
      const back = {from: 'house', to: purseOf(userId), amount: price, about: {desc: `${name}缺货退款`}} as const;
      book(db, {key: `shop ${id} back`, kind: {to: BillKind.LEDGER_HISTORY}, ...back});
      tell(context, 'orderMoved', {to: userId, order: name, state: '商品已售罄，款项已退回为易币'});
      return;
    }
    for (const {goodsId, count} of items) {
      db.run('UPDATE goods SET stock = stock - ?, sold = sold + ? WHERE id = ?', count, count, goodsId);
      db.run('DELETE FROM cartItem WHERE userId = ? AND goodsId = ?', userId, goodsId);
    }
    const at = Date.now();
    db.insert('parcel', {orderId: id, userId, items: JSON.stringify(items), address: JSON.stringify(address), at});
  },
};

const shopDesk: Decisions = {
  parcels: {
    title: '待发货的商城订单',
    answers: {sent: '已发货，备注写快递单号'},
    waiting: ({db}) =>
      db
        .all<Parcel>(`SELECT * FROM parcel WHERE state = 'paid' ORDER BY orderId`)
        .map(({orderId, items, address, at}) => {
          const {addressUserName, addressTel, province, city, street}: Address = JSON.parse(address);
          const what = (JSON.parse(items) as Item[]).map(
            each => `${each.productName}（${each.goodsDesc}）×${each.count}`,
          );
          return {
            id: orderId,
            since: at,
            text: `${what.join('、')}，寄 ${province}${city}${street} ${addressUserName} ${addressTel}`,
          };
        }),
    settle(id, _answer, note, context) {
      const {db} = context;
      const parcel = db.get<Parcel>(`SELECT * FROM parcel WHERE orderId = ? AND state = 'paid'`, id);
      if (!parcel) refuse('没有这个订单');
      db.run(`UPDATE parcel SET state = 'sent', note = ? WHERE orderId = ?`, note, id);
      const [first] = JSON.parse(parcel.items) as Item[];
      tell(context, 'orderMoved', {
        to: parcel.userId,
        order: first.productName,
        state: `已发货${note ? `，${note}` : ''}`,
      });
    },
  },
};

export const shop: Feature = {tables: shopTables, seed: seedShop, desk: shopDesk};
