import {action, flag, refuse, text, whole} from '../../ground/action.ts';
import {type Line, lineOf} from './catalogue.ts';
import {reply} from './reply.ts';

const MOST_LINES = 50;
const MOST_PIECES = 99;

export const v2cart = {
  list: action({}, (_, {db, userId}) =>
    reply(
      db
        .all<Line & {id: number}>('SELECT id, goodsId, count FROM cartItem WHERE userId = ? ORDER BY id DESC', userId)
        .map(line => ({cart_goods_id: line.id, ...lineOf(db, line)})),
    ),
  ),

  /** Lines as an order would hold them, for buyers who don't use the cart. */
  getTmpItem: action({orderProducts: text(4000)}, (wanted, {db}) =>
    reply(linesOf(wanted).map(line => lineOf(db, line))),
  ),

  /** Sets how many of something lie in the cart; `isMore` adds them. None takes it out. */
  addToCart: action(
    {goodsId: whole(), quantity: whole(1), isMore: flag(true), recommendId: whole(0), replyId: whole(0)},
    (asked, {db, userId}) => {
      const {goodsId, quantity, isMore, recommendId, replyId} = asked;
      const {goodsStock} = lineOf(db, {goodsId, count: 1});
      const held = db.get<{id: number; count: number; recommendId: number; replyId: number}>(
        'SELECT id, count, recommendId, replyId FROM cartItem WHERE userId = ? AND goodsId = ?',
        userId,
        goodsId,
      );
      const count = Math.min(quantity + (isMore ? (held?.count ?? 0) : 0), MOST_PIECES);
      if (count <= 0) {
        db.run('DELETE FROM cartItem WHERE userId = ? AND goodsId = ?', userId, goodsId);
        return reply(undefined);
      }
      if (count > goodsStock) refuse(goodsStock ? `只剩 ${goodsStock} 件了` : '已经卖完了');
      // A line keeps its place while its number changes.
      if (held) {
        db.update('cartItem', held.id, {
          count,
          recommendId: recommendId || held.recommendId,
          replyId: replyId || held.replyId,
        });
        return reply(undefined);
      }
      const lines = db.get<{n: number}>('SELECT count(*) AS n FROM cartItem WHERE userId = ?', userId)!.n;
      if (lines >= MOST_LINES) refuse('购物车满了，先结算一些吧');
      db.insert('cartItem', {userId, goodsId, count, recommendId, replyId});
      return reply(undefined);
    },
  ),
};

/** The lines that the app wants to buy. */
export function linesOf({orderProducts}: {orderProducts: string}): Line[] {
  try {
    const lines = (JSON.parse(orderProducts) as Line[]).map(({goodsId, count, cart_goods_id}) => ({
      goodsId: Number(goodsId),
      count: Number(count),
      cart_goods_id: Number(cart_goods_id) || undefined,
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
