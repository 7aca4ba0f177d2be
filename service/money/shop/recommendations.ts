import {action, openAction, refuse, text, whole, reading} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {type Kinds, whoIs} from '../../ground/desk/index.ts';
import {HOUR} from '../../ground/limits.ts';
import {pageOf, pageStart} from '../../ground/paging.ts';
import {tell} from '../../ground/messages/index.ts';
import {ladder} from '../../people/levels/index.ts';
import {BillKind, owe, tillOf} from '../../ground/ledger/index.ts';
import type {Order} from '../orders/index.ts';
import {type Item, productNamed} from './catalogue.ts';
import {maskedName} from './sales.ts';
import {visitsOf} from './visits.ts';

/** What a master must have to recommend things. */
const LEAST = {level: 1, honest: 60};
/** The master's part of a sale in hundredths, and how many things they may recommend, by their level. */
const percentOf = (level: number) => Math.min(5 + Math.max(level - LEAST.level, 0), 10);
const rateOf = (level: number) => percentOf(level) / 100;
const mostOf = (level: number) => 2 + 2 * level;

const STATE = {EXAMINING: 1, EXAMINE_REJECT: 2, EXAMINED: 3} as const;
/** Whether its master wants others to see it. */
const STATUS = {ONLINE: 2, OUT: 3} as const;
/** Whether a share has been paid, or the sale was taken back. */
const ProfitStatus = {TO_BE_SETTLED: 1, SETTLED: 2, CANCEL: 3} as const;

type Row = {
  id: number;
  userId: number;
  productId: number;
  goodsInfo: string;
  recommendReason: string;
  useWay: string;
  examineStatus: number;
  status: number;
  clicks: number;
};

function masterOf(db: Database, userId: number) {
  const {masterLevel, honestPoint} = db.get<{masterLevel: number | null; honestPoint: number}>(
    'SELECT masterLevel, honestPoint FROM standing WHERE userId = ?',
    userId,
  ) ?? {masterLevel: null, honestPoint: 0};
  const level = masterLevel ?? 0;
  return {level, honestPoint, mayRecommend: level >= LEAST.level && honestPoint >= LEAST.honest};
}

const toGoods = (db: Database, {userId, productId: goodsId, clicks, ...row}: Row, viewer: number | undefined) => ({
  ...row,
  /** Only the master reads how often others have looked closer. */
  clicks: userId === viewer ? clicks : 0,
  goodsId,
  product: productNamed(db, goodsId, 'product')!,
});

/** A recommendation is read as advice. */
const EMOJI = /\p{Emoji_Presentation}|\uFE0F/u;

const lengthOf = (words: string, least: number, most: number, what: string) => {
  const {length} = words.trim();
  if (length < least) refuse(`${what}至少 ${least} 个字`);
  if (length > most) refuse(`${what}最多 ${most} 个字`);
};

export const masterRecommendGoods = {
  /** The recommendations of a master. Others see those that have been examined, as long as the master is in good standing. */
  selectProductWindow: openAction({userId: whole()}, ({userId}, {db, userId: viewer}) => {
    const isOwn = userId === viewer;
    const {level, mayRecommend} = masterOf(db, userId);
    const rows = db.all<Row>('SELECT * FROM recommendation WHERE userId = ? ORDER BY id DESC', userId);
    const seen = isOwn
      ? rows
      : rows.filter(
          ({productId, examineStatus, status}) =>
            mayRecommend && examineStatus === STATE.EXAMINED && status !== STATUS.OUT && productNamed(db, productId),
        );
    return {
      /** Without a good standing nothing is shown to others; its master sees why. */
      masterRecommendGoods: seen.map(row => ({...toGoods(db, row, viewer), isPaused: !mayRecommend})),
      mayRecommend: isOwn && mayRecommend,
      rate: isOwn ? rateOf(level) : 0,
      visits: isOwn ? visitsOf(db, userId) : undefined,
    };
  }),

  /** Whether the caller may recommend things, and what it brings whom. */
  recommendGoodsOauth: reading(
    action({}, (_, {db, userId}) => {
      const {level, honestPoint} = masterOf(db, userId);
      const goodsNum = db.get<{n: number}>('SELECT count(*) AS n FROM recommendation WHERE userId = ?', userId)!.n;
      const levels = ladder()
        .filter(each => each.level >= LEAST.level)
        .map(each => ({level: each.level, name: each.name, rate: rateOf(each.level), num: mostOf(each.level)}));
      return {credit: honestPoint, userLevel: {level}, goodsNum, least: LEAST, levels};
    }),
  ),

  /** Keeps a new recommendation, or one of the master's own as it is now. Each is examined before others see it. */
  commitProduct: action(
    {id: whole(0), goodsId: whole(), goodsInfo: text(100), recommendReason: text(2000), useWay: text(500)},
    ({id, goodsId: productId, ...words}, {db, userId}) => {
      const {level, mayRecommend} = masterOf(db, userId);
      if (!mayRecommend) refuse(`认证大师且诚信分不低于 ${LEAST.honest} 才能推荐商品`);
      if (!productNamed(db, productId)) refuse('商品已下架');
      if (EMOJI.test(Object.values(words).join(''))) refuse('请不要用表情符号');
      lengthOf(words.goodsInfo, 5, 15, '标题');
      lengthOf(words.recommendReason, 20, 1000, '推荐理由');
      lengthOf(words.useWay, 0, 100, '使用方法');
      const own = db.all<Row>('SELECT * FROM recommendation WHERE userId = ?', userId);
      if (own.some(row => row.productId === productId && row.id !== id)) refuse('已经推荐过这件商品');
      const row = {...words, productId, examineStatus: STATE.EXAMINING, sentInAt: Date.now()};
      if (id) {
        if (!own.some(each => each.id === id)) refuse('没有找到这条推荐');
        db.update('recommendation', id, row);
      } else {
        if (own.length >= mostOf(level)) refuse(`您的等级最多推荐 ${mostOf(level)} 件商品`);
        db.insert('recommendation', {...row, userId});
      }
      return {isSucc: 1};
    },
    {most: 60, span: HOUR},
  ),

  /** Somebody goes from a recommendation to the shop. */
  insertClickRecord: openAction(
    {id: whole()},
    ({id}, {db, userId}) => {
      db.run('UPDATE recommendation SET clicks = clicks + 1 WHERE id = ? AND userId IS NOT ?', id, userId ?? null);
      return {};
    },
    {most: 60, span: HOUR},
  ),

  /** Takes a recommendation down, or shows it again, without another examination. */
  updateRecommendGoodsStatus: action(
    {id: whole(), status: whole()},
    ({id, status}, {db, userId}) => {
      if (status !== STATUS.ONLINE && status !== STATUS.OUT) refuse('没有这种状态');
      db.run('UPDATE recommendation SET status = ? WHERE id = ? AND userId = ?', status, id, userId);
      return {};
    },
    {isRepeatable: true},
  ),

  /** Takes a recommendation back. Earlier sales through it still earn their share. */
  deleteExamineGoods: action({id: whole()}, ({id}, {db, userId}) => {
    db.run('DELETE FROM recommendation WHERE id = ? AND userId = ?', id, userId);
    return {};
  }),

  /** What recommendations have earned, in tenths of a coin. It is paid when the buyer has the thing. */
  selectReward: action({}, (_, {db, userId}) => {
    const sum = (isSettled: boolean) =>
      db.get<{n: number}>(
        'SELECT coalesce(sum(share), 0) AS n FROM recommendedSale WHERE userId = ? AND isSettled = ?',
        userId,
        isSettled,
      )!.n;
    return {settled: sum(true), toBeSettled: sum(false)};
  }),

  /** The same by sale, newest first: all of them, or those in one state. */
  selectProfitRecord: action(
    {profitStatus: whole(0), ...pageStart(10)},
    ({profitStatus: wanted, ...asked}, {db, userId}) => {
      const page = pageOf(asked);
      const rows = db.all<{
        saleId: number;
        share: number;
        profitStatus: number;
        productId: number;
        goodsInfo: string | null;
        buyer: number;
        at: number;
      }>(
        `SELECT saleId, share, profitStatus, sold.productId, goodsInfo, buyer, at FROM (
           SELECT saleId, share, iif(isSettled, ${ProfitStatus.SETTLED}, ${ProfitStatus.TO_BE_SETTLED}) AS profitStatus,
             productId, sale.userId AS buyer, at
           FROM recommendedSale JOIN sale ON sale.id = saleId WHERE recommendedSale.userId = ?1
           UNION ALL
           SELECT saleId, share, ${ProfitStatus.CANCEL}, productId, buyerId, at FROM cancelledShare WHERE userId = ?1
         ) AS sold LEFT JOIN recommendation ON recommendation.userId = ?1 AND recommendation.productId = sold.productId
         -- A master looks for what was cancelled where they have seen it last.
         WHERE ?2 IN (0, profitStatus) OR (?2 = ${ProfitStatus.TO_BE_SETTLED} AND profitStatus = ${ProfitStatus.CANCEL})
         ORDER BY saleId DESC ${page.sql}`,
        userId,
        wanted,
        ...page.values,
      );
      return {
        buyRecords: rows.map(({saleId: id, productId, goodsInfo, buyer, at: saveTime, share: profit, ...row}) => ({
          ...row,
          id,
          buyUser: {nickName: maskedName(db, buyer)},
          product: productNamed(db, productId, 'product')!,
          // Empty once it has been taken back.
          masterRecommendGoods: {goodsInfo: goodsInfo ?? ''},
          saveTime,
          profit,
        })),
      };
    },
  ),
};

/**
 * Notes the master who has led the buyer to this sale. Nobody earns by buying for themselves, nor from what a coupon has paid. They
 * get their share when the buyer has the thing.
 */
export function creditSale(db: Database, saleId: number, recommendId: number, item: Item, order: Order) {
  const {id: orderId, userId: buyer, price, cents} = order;
  const row = db.get<Row>(
    'SELECT * FROM recommendation WHERE id = ? AND productId = ? AND examineStatus = ?',
    recommendId,
    item.productId,
    STATE.EXAMINED,
  );
  if (!row || row.userId === buyer) return;
  const {level, mayRecommend} = masterOf(db, row.userId);
  const share = Math.floor((item.goodsNowPrice * item.count * cents * percentOf(level)) / (price * 100));
  if (!mayRecommend || !share) return;
  db.insert('recommendedSale', {saleId, userId: row.userId, share});
  owe(db, {
    name: `recommended sale ${saleId}`,
    from: tillOf(orderId),
    userId: row.userId,
    amount: share,
    kind: BillKind.AWARD,
    about: {desc: `推荐${item.productName}`},
  });
}

const LISTED = 'SELECT *, sentInAt AS since, coalesce(sentInAt, 0) AS changedAt FROM recommendation';

export const recommendationDesk: Kinds = {
  recommendations: {
    title: '商品推荐',
    waiting: `${LISTED} WHERE examineStatus = ${STATE.EXAMINING} ORDER BY id`,
    done: `${LISTED} WHERE examineStatus <> ${STATE.EXAMINING} ORDER BY id DESC`,
    answers: {
      pass: {does: '通过', when: ({examineStatus}: Row) => examineStatus !== STATE.EXAMINED, undo: 'reject'},
      reject: {
        does: '不通过，或撤下',
        adds: '原因，作者会看到',
        when: ({examineStatus}: Row) => examineStatus !== STATE.EXAMINE_REJECT,
        undo: 'pass',
      },
    },
    describe({userId, productId, goodsInfo, recommendReason, useWay, examineStatus}: Row, {db}) {
      const outcome = examineStatus === STATE.EXAMINE_REJECT ? '（没有通过）' : '';
      const product = productNamed(db, productId, 'product')?.productName;
      return [`${outcome}${whoIs(db, userId)}推荐${product}：${goodsInfo}`, recommendReason, useWay].filter(Boolean);
    },
    settle({id, userId, goodsInfo}: Row, answer, note, context) {
      const isGood = answer === 'pass';
      context.db.update('recommendation', id, {examineStatus: isGood ? STATE.EXAMINED : STATE.EXAMINE_REJECT});
      const state = isGood ? '您的推荐已通过审核' : `您的推荐没有通过审核${note ? `：${note}` : ''}`;
      tell(context, 'orderMoved', {to: userId, order: goodsInfo, state});
    },
  },
};
