import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {BillKind, book, coinsOf, purseOf, tillOf} from '../../ground/ledger/index.ts';
import type {Goods, Order} from '../../money/orders/index.ts';
import {AuditStatus, type Course, courseRow, hasWhole, saleOf} from './course.ts';

/** The author's part of the price. */
const SHARE = 0.7;

type Sale = {orderId: number; courseId: number; userId: number; share: number; openedAt: number | null};
type Sold = {author: number; subject: string};

const saleBy = (db: Database, orderId: number) =>
  db.get<Sale & Sold>(
    `SELECT courseSale.*, course.userId AS author, subject FROM courseSale JOIN course ON course.id = courseId
     WHERE orderId = ?`,
    orderId,
  )!;

/** The part of the share that the author has spent since the sale. The house has to give it. */
const missingOf = (db: Database, {author, share}: Sale & Sold) => Math.max(0, share - coinsOf(db, author));

export const courseForSale: Goods = {
  offer({topicId}, {db, userId}) {
    const course = courseRow({db, userId}, topicId);
    if (course.userId === userId) refuse('这是您自己的课程');
    if (hasWhole(db, course, userId)) refuse(course.price ? '您已经买过这门课程' : '这门课程免费，可以直接看');
    return {price: course.price, name: course.subject, about: {courseId: course.id}};
  },
  whyOver({id}, {db}) {
    const {wanted} = db.get<{wanted: string}>('SELECT wanted FROM payOrder WHERE id = ?', id)!;
    const course = db.get<Course>('SELECT * FROM course WHERE id = ?', JSON.parse(wanted).topicId);
    return course?.auditStatus === AuditStatus.PASS ? undefined : '这门课程已经下架';
  },
  kind: {from: BillKind.TOPIC_BUY_HISTORY},

  deliver({id: orderId, userId, price, name: desc, about: {courseId}}: Order, {db}) {
    // Two orders may have been paid at the same time: the second one gets its money back.
    if (saleOf(db, courseId, userId)) refuse('您已经买过这门课程');
    const {userId: author} = courseRow({db, userId}, courseId);
    const share = Math.floor(price * SHARE);
    db.insert('courseSale', {orderId, courseId, userId, share, at: Date.now()});
    const kind = {to: BillKind.POST_LEDGER_HISTORY};
    book(db, {
      key: `course ${orderId}`,
      from: tillOf(orderId),
      to: purseOf(author),
      amount: share,
      kind,
      about: {desc},
    });
  },

  takeBack({id}, {db}) {
    const sale = saleBy(db, id);
    if (sale.openedAt !== null) refuse('试看以外的部分已经看过了');
    db.run('UPDATE courseSale SET returnedAt = ? WHERE orderId = ?', Date.now(), id);
    const amount = sale.share - missingOf(db, sale);
    const about = {desc: `${sale.subject}退款`};
    const kind = {from: BillKind.POST_LEDGER_HISTORY};
    const back = {from: purseOf(sale.author), to: tillOf(id), undoes: `course ${id}`};
    if (amount) book(db, {key: `course back ${id}`, ...back, amount, kind, about});
  },
  isReturnable: ({id}, {db}) => saleBy(db, id).openedAt === null,
  returnNote({id}, {db}) {
    const missing = missingOf(db, saleBy(db, id));
    return missing ? `（作者已用掉分成，其中 ${missing / 10} 易币由平台承担）` : '';
  },
};
