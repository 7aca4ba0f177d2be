import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {DAY} from '../../ground/limits.ts';
import {tell} from '../../ground/messages/index.ts';
import {BillKind, purseOf} from '../../ground/ledger/index.ts';
import {earnLater, type Goods, type Order, saleStands} from '../../money/orders/index.ts';
import {AuditStatus, costOf, type Course, courseRow, hasWhole, holdingsOf} from './course.ts';

/** The author's part of a price: seven tenths. */
export const shareOf = (price: number) => Math.floor((price * 7) / 10);
/** So long a buyer can return what they have seen no more of than everybody may. The film terms and the payment help say so, too. */
const TO_RETURN = 7 * DAY;

type Sale = {
  orderId: number;
  openedAt: number | null;
  returnableUntil: number | null;
  /** Its buyer has paid less for an album later on, since they had this. They can return the album first. */
  hasLoweredPrice: number;
};

const salesBy = (db: Database, orderIds: readonly number[]) =>
  db.each<Sale>(
    'orderId',
    `SELECT orderId, openedAt, returnableUntil, EXISTS (
       SELECT 1 FROM lesson AS own JOIN lesson USING (filmId) JOIN courseSale AS later ON later.courseId = lesson.courseId
       WHERE own.courseId = sale.courseId AND later.userId = sale.userId AND later.returnedAt IS NULL
         AND (later.at, later.orderId) > (sale.at, sale.orderId)
     ) AS hasLoweredPrice FROM courseSale AS sale WHERE orderId IN (SELECT value FROM json_each(?))`,
    orderIds,
  );

/**
 * The orders whose money goes back when a course is taken down. Whoever has paid less for an album since, because they had this, keeps
 * it there.
 */
export function salesToReturn(db: Database, courseId: number) {
  const sql = 'SELECT orderId FROM courseSale WHERE courseId = ? AND returnedAt IS NULL';
  const ids = db.all<{orderId: number}>(sql, courseId).map(({orderId}) => orderId);
  const sales = salesBy(db, ids);
  return ids.filter(id => !sales(id)[0].hasLoweredPrice);
}

/** The buyer gets more than everybody may see, and keeps it from then on. */
export function openSale(db: Database, orderId: number) {
  db.run('UPDATE courseSale SET openedAt = ? WHERE orderId = ?', Date.now(), orderId);
  saleStands(db, orderId);
}

/** What its author is still to get for a course, in coins: the buyers can return it. */
export const awaitedFor = (db: Database, {id, userId}: Course) =>
  db.get<{sum: number}>(
    `SELECT coalesce(sum(amount), 0) / 10.0 AS sum FROM owed JOIN courseSale ON orderId = CAST(substr(fromAccount, 7) AS INTEGER)
     WHERE toAccount = ? AND courseId = ?`,
    purseOf(userId),
    id,
  )!.sum;

export const courseForSale: Goods = {
  offer({topicId}, {db, userId}) {
    const course = courseRow({db, userId}, topicId);
    if (course.userId === userId) refuse('这是您自己的课程');
    const held = holdingsOf(db, [course], userId)(course);
    if (held.hasWhole) refuse(held.isBought ? '您已经买过这门课程' : '这门课程免费，可以直接看');
    const {price, owned} = costOf(db, course, userId);
    return {price, name: course.subject, about: {courseId: course.id, owned}};
  },
  whyOver({id}, {db}) {
    const {wanted} = db.get<{wanted: string}>('SELECT wanted FROM payOrder WHERE id = ?', id)!;
    const course = db.get<Course>('SELECT * FROM course WHERE id = ?', JSON.parse(wanted).topicId);
    return course?.auditStatus === AuditStatus.PASS ? undefined : '这门课程已经下架';
  },
  kind: {from: BillKind.TOPIC_BUY_HISTORY, to: BillKind.POST_LEDGER_HISTORY},

  deliver(order: Order, context) {
    const {db} = context;
    const {id: orderId, userId, price, about} = order;
    const {courseId, owned = []} = about as {courseId: number; owned?: number[]};
    const course = courseRow({db, userId}, courseId);
    // Two orders may have been paid at the same time: the second one gets its money back.
    if (hasWhole(db, course, userId)) refuse('您已经买过这门课程');
    // So does one that was cheaper for a film that its buyer has returned since.
    const isTheirs = (id: number) => hasWhole(db, courseRow({db, userId}, id), userId);
    if (!owned.every(isTheirs)) refuse('价格已经变动，请重新下单');
    const {userId: author} = course;
    const share = shareOf(price);
    const at = Date.now();
    const returnableUntil = at + TO_RETURN;
    db.insert('courseSale', {orderId, courseId, userId, share, at, returnableUntil});
    earnLater(db, order, {userId: author, share, until: returnableUntil});
    const target = {page: 'courseEffect', data: {topicId: courseId}};
    tell(context, 'courseSold', {to: author, course: order.name, amount: share, target});
  },

  takeBack({id}, {db, isAsked}) {
    const [sale] = salesBy(db, [id])(id);
    if (isAsked && sale.openedAt !== null) refuse('试看以外的部分已经看过了');
    if (isAsked && sale.hasLoweredPrice) refuse('后来买的视频集已经减去了它的价格');
    db.run('UPDATE courseSale SET returnedAt = ? WHERE orderId = ?', Date.now(), id);
  },
  returnable(orderIds, {db}) {
    const sales = salesBy(db, orderIds);
    return id => {
      const [{openedAt, returnableUntil, hasLoweredPrice}] = sales(id);
      return openedAt === null && (returnableUntil ?? Infinity) > Date.now() && !hasLoweredPrice;
    };
  },
};
