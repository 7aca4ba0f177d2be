import {action, refuse, text} from '../../ground/action.ts';
import {shopCouponsOf} from '../coupons/index.ts';
import {BillKind} from '../../ground/ledger/index.ts';
import type {Goods} from '../orders/index.ts';
import {type Address, addressOf, placeOf} from './addresses.ts';
import {linesOf} from './cart.ts';
import {type Item, type Line, lineOf} from './catalogue.ts';
import {parcelsOnTheirWay, isPayable, isSent, takeParcelBack} from './parcels.ts';
import {creditSale} from './recommendations.ts';

/** One parcel, one freight: the dearest. */
const priceOf = (items: readonly Item[]) =>
  items.reduce((sum, {goodsNowPrice, count}) => sum + goodsNowPrice * count, 0) +
  Math.max(...items.map(({productFreight}) => productFreight));

/** Goods of the shop. The last pieces go to the buyer who pays first. */
export const shopGoods: Goods = {
  offer(wanted, {db, userId, about}) {
    const items = linesOf(wanted).map(line => ({...lineOf(db, line), cart_goods_id: line.cart_goods_id}));
    for (const {goodsStock, count, productName} of items) if (goodsStock < count) refuse(`${productName}库存不足`);
    // An order goes to the address that its buyer has read, even if that has changed in their list.
    const address: Address =
      about?.address ?? addressOf(db, userId, wanted.addressId) ?? refuse('收货地址已删除，请重新下单');
    const price = priceOf(items) * 10;
    // Coins are taken at once: nobody pays more than they were shown.
    if (wanted.orderPrice && price > Math.round(wanted.orderPrice * 10)) refuse('价格已经变动，请重新下单');
    const [first] = items;
    const name = items.length > 1 ? `${first.productName} 等 ${items.length} 种` : first.productName;
    return {
      price,
      name,
      about: {items, address},
      wares: items,
      goesTo: `${address.addressUserName} ${placeOf(address)}`,
    };
  },
  kind: {from: BillKind.SHOP},
  page: 'AllOrderPage',

  deliver(order, {db}) {
    const {id: orderId, userId, about, wanted} = order;
    const {items, address} = about as {items: (Item & Line)[]; address: Address};
    const at = Date.now();
    for (const item of items) {
      const {goodsId, productId, count, cart_goods_id: cartId = 0} = item;
      const isLeft = db.run(
        'UPDATE goods SET stock = stock - ?, sold = sold + ? WHERE id = ? AND stock >= ?',
        count,
        count,
        goodsId,
        count,
      );
      if (!isLeft) refuse('来晚一步，已经卖完了');
      const inCart = db.get<{recommendId: number; replyId: number}>(
        'SELECT recommendId, replyId FROM cartItem WHERE userId = ? AND id = ?',
        userId,
        cartId,
      );
      // Buying something at once leaves the cart as it is.
      db.run('DELETE FROM cartItem WHERE userId = ? AND id = ?', userId, cartId);
      const saleId = db.insert('sale', {
        orderId,
        userId,
        productId,
        goodsId,
        count,
        replyId: wanted.replyId || inCart?.replyId,
        at,
      });
      const recommendId = wanted.recommendId || inCart?.recommendId;
      if (recommendId) creditSale(db, saleId, recommendId, item, order);
    }
    db.insert('parcel', {orderId, userId, items: JSON.stringify(items), address: JSON.stringify(address), at});
  },

  whyOver: ({id}, {db}) => (isPayable(db, id) ? undefined : '订单已取消，请重新下单'),
  returnable(orderIds, {db}) {
    const onTheirWay = parcelsOnTheirWay(db, orderIds);
    return id => onTheirWay(id).length > 0;
  },
  isSentOut: ({id}, {db}) => isSent(db, id),
  takeBack: ({id}, {db, isAsked}) => takeParcelBack(db, id, isAsked),
};

export const shopCoupons = {
  /** The user's coupons for the shop, and those among them that lower the price of these goods. */
  listShopCouponWindowCoupons: action({orderProducts: text(4000)}, (wanted, {db, userId}) => {
    const items = linesOf(wanted).map(line => lineOf(db, line));
    return {shopCouponResult: shopCouponsOf(db, userId, priceOf(items), items)};
  }),
};
