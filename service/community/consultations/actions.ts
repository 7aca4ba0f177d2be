import {action, refuse, whole, reading} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {type Chart, chartRow, offerStateOf} from '../../charts/paipan/index.ts';
import {faceOf, userOf} from '../../ground/account/index.ts';
import {placesOf} from '../offers/index.ts';
import {adviceStands} from '../question/index.ts';
import {askableChart, type Consultation, putQuestion} from './oneToOne.ts';

const isReplied = (db: Database, chartId: number) => placesOf(db, chartId).some(({answeredAt}) => answeredAt !== null);

/** What buyers do about a reading that they have paid. */
export const consulting = {
  setPaiPan: action({orderId: whole(), paiPanId: whole()}, ({orderId, paiPanId}, context) => {
    const {db, userId} = context;
    const select = 'SELECT * FROM consultation WHERE orderId = ? AND userId = ?';
    const order = db.get<Consultation>(select, orderId, userId) ?? refuse('没有找到这个订单');
    // A phone that never heard the answer asks again.
    if (order.chartId === paiPanId) return {paiPanId};
    if (order.chartId !== null) refuse('这个订单已经选过排盘');
    if (order.isLapsed) refuse('没有及时选择排盘，易币已退回');
    putQuestion(context, order, askableChart(db, paiPanId, userId));
    return {paiPanId};
  }),

  /** The oldest paid reading that has no question yet, if there is one. */
  checkNoBindPanOrder: reading(
    action({}, (_, {db, userId}): {orderId?: number; appointUserId?: number; name?: string} => {
      const waiting = db.get<Consultation>(
        'SELECT * FROM consultation WHERE userId = ? AND chartId IS NULL AND NOT isLapsed ORDER BY orderId',
        userId,
      );
      if (!waiting) return {};
      const {orderId, masterId} = waiting;
      return {orderId, appointUserId: masterId, name: userOf(db, masterId)?.nickName};
    }),
  ),

  /** A paid reading, as its buyer finds it again. */
  getOneToOneOrder: action({orderId: whole()}, ({orderId}, {db, userId}) => {
    const select = 'SELECT * FROM consultation WHERE orderId = ? AND userId = ?';
    const {masterId, leastWords, chartId, isLapsed} =
      db.get<Consultation>(select, orderId, userId) ?? refuse('没有找到这个订单');
    const master = userOf(db, masterId);
    const chart = db.get<Chart>('SELECT * FROM chart WHERE id = ?', chartId);
    return {
      orderId,
      leastWords,
      chart: chart && chartRow(chart),
      isReplied: Boolean(chart && isReplied(db, chart.id)),
      isOver: Boolean(chart && offerStateOf(chart) === 2),
      /** Others can't be asked the same. */
      isRemoved: chart?.isRemoved === 1,
      isLapsed: Boolean(isLapsed),
      master: {id: masterId, name: master?.nickName ?? '', headPhotoSource: master?.avatar ?? ''},
    };
  }),

  /** How far the reading of a chart has come, for its buyer and their master alone. */
  getOneToOne: action({paiPanId: whole()}, ({paiPanId}, {db, userId}) => {
    const select = 'SELECT * FROM consultation WHERE chartId = ? AND ? IN (userId, masterId)';
    const {masterId, price, leastWords} = db.get<Consultation>(select, paiPanId, userId) ?? refuse('没有找到这次解读');
    const chart = db.get<Chart>('SELECT * FROM chart WHERE id = ?', paiPanId)!;
    const {nickName: master, avatar, emblem} = faceOf(db, masterId);
    return {
      masterId,
      master,
      avatar,
      emblem,
      isMaster: masterId === userId,
      price,
      leastWords,
      until: chart.offerStopTime ?? 0,
      isReplied: isReplied(db, paiPanId),
      isOver: offerStateOf(chart) === 2,
      advice: adviceStands(db, paiPanId),
    };
  }),
};
