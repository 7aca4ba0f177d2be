import type {z} from 'zod';
import {HOUR} from '../../ground/limits.ts';
import {action, flag, Refusal, refuse, slowUserAction, text, type UserContext, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {pageOf, pageStart} from '../../ground/paging.ts';
import {goodsOf, type Wanted, wantedShape} from './goods.ts';
import {askLater, cancel, orderOf, placeOrder, settle} from './orders.ts';
import {COINS, providerOf, type Verdict} from './providers.ts';
import {takeReceipt} from './receipts.ts';
import {applyRefund, cameBackFor, refreshRefundOrder, refundsOf} from './refunds.ts';

const PAY_STATE: Record<Verdict, number> = {paid: 1000, open: 2000, failed: 3000, cancelled: 6001};
const PAID = '1000';
const CANCELLED = '6001';
const words: Partial<Record<Verdict, string>> = {paid: '支付成功', failed: '支付失败', cancelled: '已取消支付'};

const questionShape = {orderId: whole(), payState: text(10), receipt: text(20_000)};
type Question = z.output<z.ZodObject<typeof questionShape>>;

/** Coins serve once their buyer has an account. */
const FOR_GUESTS = 'RechargeBus';
const PURSE = {opensPurse: true};
/** Cancelled orders stay in their buyer's list. */
const OFTEN = {most: 300, span: HOUR};

export const payManager = {
  createOrder: slowUserAction(wantedShape, createOrder, {...PURSE, ...OFTEN}),
  queryOrder: slowUserAction(questionShape, queryOrder, PURSE),
};

/** All refunds, and payments as older apps make them for courses and live rooms. */
export const publicPay = {
  /** `deputyPayType` is the service that really makes a payment of another kind. `qrCodeUrl` is for the camera of any phone. */
  getOrderApp: slowUserAction(
    {...wantedShape, deputyPayType: text(40), isQrCodePay: flag()},
    async ({deputyPayType, isQrCodePay, ...wanted}, context) => {
      const payType = deputyPayType || wanted.payType;
      const order = await createOrder({...wanted, payType}, context);
      return {...order, chargeType: payType === COINS ? 4 : 0, qrCodeUrl: isQrCodePay ? order.payUrl : undefined};
    },
    OFTEN,
  ),

  appSelectBusiness: slowUserAction(questionShape, async (question, context) => {
    const {payState, payMsg, rewardData} = await queryOrder(question, context);
    return {payState: String(payState), payMsg, payData: rewardData};
  }),

  applyRefund,
  refreshRefundOrder,
};

/** Keeps the order, then tells the payment service of it. The reply is what the phone's kit for that service needs. */
async function createOrder(wanted: Wanted, context: UserContext) {
  const {db, userId, session} = context;
  if (session.isGuest && wanted.busType !== FOR_GUESTS)
    refuse('请先登录', {code: 403, data: {redirectPage: 'loginPage'}});
  if (wanted.orderId) await closeEarlier(wanted.orderId, context);
  const order = db.transaction(() => {
    const placed = placeOrder(db, userId, wanted);
    // Together: nobody else would ever free the coupon of one that isn't asked about.
    askLater(db, placed);
    return placed;
  });
  const {id, payType, name, cents, price} = order;
  const provider = price === 0 || payType === COINS ? undefined : providerOf(payType);
  if (!provider) return {orderId: id};
  const forKit = await provider.start({orderId: id, subject: name, cents});
  // Another phone may have begun to pay it in another way meanwhile, or given it up: nobody may take money for it here then.
  const now = orderOf(db, userId, id);
  if (now.payType !== payType || now.state !== 'open') {
    await provider.close(id);
    refuse(now.state === 'cancelled' ? '订单已取消，请重新下单' : '这个订单正在用另一种方式支付');
  }
  return {orderId: id, ...forKit, wxData: forKit} as {
    orderId: number;
    payUrl?: string;
    money?: string;
    productId?: string;
  };
}

/** Says what has become of an order. `payState` is what the phone believes: it is a reason to ask, and never taken as an answer. */
async function queryOrder({orderId, payState, receipt}: Question, context: UserContext) {
  const order = orderOf(context.db, context.userId, orderId);
  let outcome = receipt
    ? await takeReceipt(context, order, receipt)
    : await settle(context, orderId, payState === PAID);
  if (outcome.verdict === 'open' && payState === CANCELLED) outcome = await cancel(context, order);
  const {verdict, reward, word, isBack = false} = outcome;
  const unpaid = verdict === 'open' ? {} : {error_code: -1};
  return {
    payState: PAY_STATE[verdict],
    payMsg: word ?? words[verdict] ?? '支付结果确认中',
    rewardData: reward,
    isBack,
    ...(verdict !== 'paid' && unpaid),
  };
}

/** Closes the earlier payment of an order before it is paid in another way, so that nobody can pay both. */
async function closeEarlier(orderId: number, context: UserContext) {
  const {payType, state} = orderOf(context.db, context.userId, orderId);
  if (state !== 'open' || payType === COINS) return;
  await providerOf(payType)?.close(orderId);
  if ((await settle(context, orderId)).verdict === 'paid') refuse('这个订单已经支付过了');
}

export const order = {
  /** How many orders the user hasn't looked at. They know of those that they have paid. */
  getUserOrderData: action({}, (_, {db, userId}) => ({
    unreadNum: db.get<{count: number}>(
      "SELECT count(*) AS count FROM payOrder WHERE userId = ? AND seenAt IS NULL AND NOT isHidden AND state <> 'paid'",
      userId,
    )!.count,
  })),

  getUserUnPayOrders: action(pageStart(5), (asked, {db, userId}) => ({
    orderList: listed(db, userId, `state <> 'paid'`, asked),
  })),
  getUserPayDoneOrders: action(pageStart(5), (asked, {db, userId}) => ({
    orderList: listed(db, userId, `state = 'paid'`, asked),
  })),

  /** Finds orders by their number, or by words of what was bought. */
  searchUserOrders: action({keyword: text(40), ...pageStart(5)}, ({keyword, ...asked}, {db, userId}) => ({
    orderList: keyword.trim()
      ? listed(db, userId, '(instr(name, ?) OR CAST(id AS TEXT) = ?)', asked, keyword.trim(), keyword.trim())
      : [],
  })),

  /** Takes an order out of its user's lists. The books keep it. */
  deleteOrder: action({id: whole()}, ({id}, {db, userId}) => {
    orderOf(db, userId, id);
    db.run('UPDATE payOrder SET isHidden = 1 WHERE id = ?', id);
    return {isSucc: 1};
  }),

  /** Whether an unpaid order can still be paid, and with what. */
  checkOrder: action({id: whole()}, ({id}, {db, userId}) => {
    const row = orderOf(db, userId, id);
    const {name, payType, busType, productType, cents} = row;
    const wanted = JSON.parse(row.wanted);
    const money = cents / 100;
    const record = {
      orderId: id,
      orderName: name,
      subject: name,
      body: name,
      orderPrice: money,
      money,
      busType,
      payType,
    };
    const {goesTo, ...use} = row.state === 'paid' ? {canUseCode: CAN_USE.ok} : canUse(db, userId, row);
    return {
      ...use,
      verifyJson: {...record, productType},
      payJson: {
        ...record,
        id,
        payMethod: payType,
        goodsType: goodsTypes[busType] ?? 0,
        paiPanId: Number(wanted.paipanId ?? 0),
        paiPanTypeId: Number(wanted.type1id ?? 0),
        priceLevel: Number(wanted.level ?? 0),
        goesTo,
      },
    };
  }),
};

type Row = ReturnType<typeof orderOf>;

const CAN_USE = {ok: 0, errorPrice: 2, gone: -1} as const;

/** Goods that were for sale then may cost something else now, or be sold no more. */
function canUse(
  db: Database,
  userId: number,
  {id, busType, wanted, price, about}: Row,
): {canUseCode: number; message?: string; goesTo?: string} {
  try {
    const goods = goodsOf(busType);
    const whyOver = goods.whyOver?.({id}, {db});
    if (whyOver) return {canUseCode: CAN_USE.gone, message: whyOver};
    const now = goods.offer(JSON.parse(wanted), {db, userId, about: JSON.parse(about)});
    return {canUseCode: now.price === price ? CAN_USE.ok : CAN_USE.errorPrice, goesTo: now.goesTo};
  } catch (error) {
    if (error instanceof Refusal) return {canUseCode: CAN_USE.gone, message: error.message};
    throw error;
  }
}

/** The number by which the app knows what to do when an order has been paid. */
const goodsTypes: Record<string, number> = {
  ReleasePaipanBus: 1,
  RechargeBus: 2,
  LevelExamPayBus: 3,
  VipBus: 5,
  OneToOneBus: 11,
};
const typeNames: Record<string, string> = {
  ReleasePaipanBus: '悬赏求测',
  OneToOneBus: '一对一咨询',
  ReplyPayBus: '卦理推演',
  RechargeBus: '充值',
  LevelExamPayBus: '考核',
  VipBus: '会员',
  RewardPayBus: '打赏',
  ReportBus: '专属报告',
  FortuneBus: '运势报告',
  ShopBus: '商城',
  CourseBus: '课程',
  LiveBus: '直播',
};

type Asked = {start: number; limit: number};

function listed(db: Database, userId: number, condition: string, asked: Asked, ...values: string[]) {
  const page = pageOf(asked);
  const rows = db.all<Row>(
    `SELECT * FROM payOrder WHERE userId = ? AND NOT isHidden AND ${condition} ORDER BY id DESC ${page.sql}`,
    userId,
    ...values,
    ...page.values,
  );
  const ids = rows.map(({id}) => id);
  // Only if there is something new: each write waits for its turn.
  if (rows.some(({seenAt}) => !seenAt))
    db.run(
      'UPDATE payOrder SET seenAt = ? WHERE id IN (SELECT value FROM json_each(?)) AND seenAt IS NULL',
      Date.now(),
      JSON.stringify(ids),
    );
  const refunds = refundsOf(db, ids);
  const cameBack = cameBackFor(db, ids);
  return rows.map(row => ({...entryOf(row), refund: refunds(row.id), cameBack: cameBack(row.id)}));
}

function entryOf({id, name, busType, payType, cents, state, createdAt, paidAt, ...row}: Row) {
  const {paipanId, paiPanId, topicId} = JSON.parse(row.wanted);
  return {
    id,
    orderId: id,
    goodsDesc: name,
    /** The question that it was bought for; 0 for none. */
    paiPanId: Number(paipanId || paiPanId || 0),
    /** The course that was bought; 0 for none. */
    courseId: busType === 'CourseBus' ? Number(topicId) : 0,
    goodsTypeDesc: typeNames[busType] ?? '订单',
    goodsType: goodsTypes[busType] ?? 0,
    price: cents / 100,
    isCoins: payType === COINS,
    isPayDone: state === 'paid',
    creatTime: createdAt,
    payTime: paidAt ?? undefined,
  };
}
