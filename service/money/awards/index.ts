import {action, refuse, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {type Kinds, partsOf} from '../../ground/desk/index.ts';
import type {Feature} from '../../ground/feature.ts';
import {couponNamed, CouponType, CurrencyType, DiscountType, giveCoupon} from '../coupons/index.ts';
import {BillKind, book, purseOf} from '../../ground/ledger/index.ts';
import {DAY} from '../../ground/limits.ts';

const tables = [
  `-- What those get who publish a question while a campaign runs: coins, or a coupon.
  CREATE TABLE award (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    activityDesc TEXT NOT NULL,
    userDesc TEXT NOT NULL,
    couponId INTEGER REFERENCES coupon,
    -- In tenths.
    coins INTEGER NOT NULL DEFAULT 0,
    leastPrice INTEGER NOT NULL,
    left INTEGER NOT NULL,
    endsAt INTEGER NOT NULL
  ) STRICT;

  -- Each award once a user: a question that nobody answers costs nothing in the end.
  CREATE TABLE awardOfUser (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    awardId INTEGER NOT NULL REFERENCES award,
    userId INTEGER NOT NULL REFERENCES user,
    orderId INTEGER NOT NULL,
    receivedAt INTEGER,
    UNIQUE (awardId, userId)
  ) STRICT`,
];

type Award = {
  id: number;
  activityDesc: string;
  userDesc: string;
  couponId: number | null;
  coins: number;
  left: number;
  endsAt: number;
};
type Given = {id: number; awardId: number; receivedAt: number | null};

const COUPON = 1;
const COINS = 2;

export const activity = {
  /** The award that an order of the caller's has earned them, received or not. */
  getActivityInfo: action({position: text(40), condition: whole()}, ({condition: orderId}, {db, userId}) => {
    const order = db.get<{price: number}>(
      `SELECT price FROM payOrder WHERE id = ? AND userId = ? AND busType = 'ReleasePaipanBus' AND state = 'paid' AND NOT isBack`,
      orderId,
      userId,
    );
    if (!order) refuse('没有找到这个订单');
    db.run(
      `INSERT OR IGNORE INTO awardOfUser (awardId, userId, orderId)
       SELECT id, ?, ? FROM award WHERE leastPrice <= ? AND left > 0 AND endsAt > ?`,
      userId,
      orderId,
      order.price,
      Date.now(),
    );
    const earned = db.all<Award & {given: number; receivedAt: number | null}>(
      `SELECT award.*, awardOfUser.id AS given, receivedAt FROM awardOfUser JOIN award ON award.id = awardId
       WHERE userId = ? AND orderId = ? ORDER BY award.id`,
      userId,
      orderId,
    );
    return {
      success: earned.length ? 1 : 0,
      activities: earned.map(({given, activityDesc, userDesc, couponId, receivedAt}) => ({
        activityOrderId: given,
        activityDesc,
        userDesc,
        activityState: receivedAt === null ? 0 : 1,
        activityAwardType: couponId === null ? COINS : COUPON,
      })),
    };
  }),

  getActivityAward: action({activityOrderId: whole()}, ({activityOrderId}, {db, userId}) => {
    const select = 'SELECT id, awardId, receivedAt FROM awardOfUser WHERE id = ? AND userId = ?';
    const given = db.get<Given>(select, activityOrderId, userId) ?? refuse('没有找到这个奖励');
    // A phone that never heard the answer asks again.
    if (given.receivedAt === null) giveAward(db, given, userId);
    return {success: 1};
  }),
};

function giveAward(db: Database, {id, awardId}: Given, userId: number) {
  const award = db.get<Award>('SELECT * FROM award WHERE id = ?', awardId)!;
  const isLeft = db.run(
    'UPDATE award SET left = left - 1 WHERE id = ? AND left > 0 AND endsAt > ?',
    awardId,
    Date.now(),
  );
  if (!isLeft) refuse(award.couponId === null ? '奖励已经被领光了' : '优惠券已经被领光了');
  db.run('UPDATE awardOfUser SET receivedAt = ? WHERE id = ?', Date.now(), id);
  if (award.couponId !== null) giveCoupon(db, userId, award.couponId);
  else
    book(db, {
      key: `award ${id}`,
      from: 'house',
      to: purseOf(userId),
      amount: award.coins,
      kind: {to: BillKind.YBACTIVITY},
      about: {desc: award.activityDesc},
    });
}

/** A coupon that takes so much off the next question. */
const couponOf = (db: Database, amount: number) =>
  couponNamed(db, {
    name: `悬赏立减 ${amount} 元`,
    type: CouponType.REWARD_COUPON,
    discountType: DiscountType.VERTICAL_REDUCTION,
    amount,
    currencyType: CurrencyType.RMB,
    expireMilliSecond: 30 * DAY,
  });

type Offer = {name: string; coins?: number; coupon?: number; leastPrice: number; left: number; days: number};

function offerAward(db: Database, {name, coins = 0, coupon, leastPrice, left, days}: Offer) {
  db.insert('award', {
    activityDesc: name,
    userDesc: coupon ? `悬赏立减 ${coupon} 元，30 天内有效` : `${coins} 易币，领取后到账`,
    couponId: coupon ? couponOf(db, coupon) : null,
    coins: coins * 10,
    leastPrice: leastPrice * 10,
    left,
    endsAt: Date.now() + days * DAY,
  });
}

const HOW = '名称｜券或易币｜数额｜最低悬赏｜份数｜天数';

const desk: Kinds = {
  awards: {
    title: '发布奖励',
    done: 'SELECT * FROM award WHERE endsAt > unixepoch() * 1000 ORDER BY id DESC',
    makes: {publish: {does: '发布一种奖励', note: HOW}},
    answers: {withdraw: {does: '停止，已经领到的不变', undo: {never: '要再用就重新发布'}}},
    describe: ({activityDesc, userDesc, left}: Award) => `${activityDesc}（${userDesc}），还有 ${left} 份`,
    settle: ({id}: Award, _answer, _note, {db}) => void db.update('award', id, {endsAt: Date.now()}),
    make(_answer, note, {db}) {
      const [name, kind, ...figures] = partsOf(note);
      const [amount, leastPrice, left, days] = figures.map(Number);
      const isWhole =
        figures.length === 4 && [amount, left, days].every(figure => Number.isInteger(figure) && figure > 0);
      if (!name || !['券', '易币'].includes(kind) || !isWhole || !(leastPrice >= 0)) refuse(`写法：${HOW}`);
      offerAward(db, {name, [kind === '券' ? 'coupon' : 'coins']: amount, leastPrice, left, days});
    },
  },
};

export const awards: Feature = {
  tables,
  desk,
  seed: db => offerAward(db, {name: '发布有礼', coupon: 5, leastPrice: 50, left: 200, days: 30}),
};
