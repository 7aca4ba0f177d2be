import {refuse, type Teller, type UserContext} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {schedule, unschedule} from '../../ground/jobs.ts';
import {DAY} from '../../ground/limits.ts';
import {type Chart, offerStateOf, ownChart, refuseInNeed} from '../../charts/paipan/index.ts';
import {BillKind, cameBackOf, giveBack, hold, purseOf, share, tillOf} from '../../ground/ledger/index.ts';
import type {Goods} from '../../money/orders/index.ts';
import {userOf} from '../../ground/account/index.ts';
import {tell} from '../../ground/messages/index.ts';
import {askOneMaster, mustTakeOrders, rewardOf} from '../offers/index.ts';
import {readings} from '../../people/levels/index.ts';

/** So long a buyer has to put their question. */
const TO_ASK = 7 * DAY;

export type Consultation = {
  orderId: number;
  userId: number;
  masterId: number;
  price: number;
  leastWords: number;
  chartId: number | null;
  isLapsed: number;
};

const heldAs = (orderId: number) => `consultation ${orderId}`;

/** One master's reading. It is bought first, and given its question then. */
export const oneToOne: Goods = {
  offer({goodsId: masterId, level}, {db, userId}) {
    const {money, leastWords} = readings.find(reading => reading.level === level) ?? refuse('请选择解读方式');
    mustTakeOrders(db, masterId, userId);
    const about = {masterId, leastWords};
    return {price: money * 10, name: `请 ${userOf(db, masterId)?.nickName} 一对一解读`, about};
  },

  kind: {from: BillKind.REWARD},

  deliver({id: orderId, userId, price, name: desc, about}, {db}) {
    const {masterId, leastWords} = about as Pick<Consultation, 'masterId' | 'leastWords'>;
    // They may have left, or closed their orders, since the buyer went to pay.
    mustTakeOrders(db, masterId, userId);
    db.insert('consultation', {orderId, userId, masterId, price, leastWords});
    const until = Date.now() + TO_ASK;
    const [from, backTo] = [tillOf(orderId), purseOf(userId)];
    hold(db, {name: heldAs(orderId), from, backTo, amount: price, until: until + DAY, about: {desc}});
    schedule(db, 'consultationLapses', orderId, until, {orderId});
    return {data: {orderId, appointUserId: masterId}};
  },

  returnNote({id}, {db}) {
    const {chartId} = db.get<Consultation>('SELECT * FROM consultation WHERE orderId = ?', id)!;
    const amount = cameBackOf(db, chartId ? rewardOf(chartId) : heldAs(id));
    return amount ? `（已退回 ${amount / 10} 易币）` : '';
  },
};

/** Hands the buyer's question to their master. From now on it is a question with a reward like others, for the two of them. */
export function putQuestion(context: Teller, order: Consultation, chart: Chart) {
  const {db} = context;
  const {orderId, userId, masterId, price, leastWords} = order;
  db.run('UPDATE consultation SET chartId = ? WHERE orderId = ?', chart.id, orderId);
  unschedule(db, 'consultationLapses', orderId);
  const till = tillOf(orderId);
  share(db, heldAs(orderId), [{to: till, amount: price, kind: {}}]);
  askOneMaster(db, chart, {masterId, price, leastWords, from: till});
  tell(context, 'appointed', {from: userId, to: masterId, paipanId: chart.id, amount: price});
}

/** A chart that its owner can still give to a master. */
export function askableChart(db: Database, chartId: number, userId: number) {
  const chart = ownChart(db, chartId, userId);
  if (offerStateOf(chart)) refuse('已经悬赏的排盘不能选择');
  if (!chart.desc.trim()) refuse('请先写下占问');
  refuseInNeed(db, chart);
  return chart;
}

/** Somebody has paid a master who can't answer any more. */
export function returnToBuyers(context: Teller & {userId: number}) {
  const {db, userId} = context;
  const sql = 'SELECT orderId FROM consultation WHERE masterId = ? AND chartId IS NULL AND NOT isLapsed';
  for (const {orderId} of db.all<{orderId: number}>(sql, userId)) {
    unschedule(db, 'consultationLapses', orderId);
    consultationLapses({orderId}, context, true);
  }
}

export function consultationLapses({orderId}: {orderId: number}, context: Teller, isMasterAway = false) {
  const {db} = context;
  const order = db.get<Consultation>('SELECT * FROM consultation WHERE orderId = ?', orderId);
  if (!order || order.chartId !== null || !giveBack(db, heldAs(orderId), {to: BillKind.REWARD})) return;
  db.run('UPDATE consultation SET isLapsed = 1 WHERE orderId = ?', orderId);
  tell(context, 'consultationLapsed', {to: order.userId, amount: order.price, isMasterAway});
}

/** Its master waits for the question, and the money would come back to nobody. */
export function consultationTie({db, userId}: Pick<UserContext, 'db' | 'userId'>) {
  const sql = 'SELECT orderId FROM consultation WHERE userId = ? AND chartId IS NULL AND NOT isLapsed';
  const order = db.get<{orderId: number}>(sql, userId);
  const text = '您买的一对一解读还没有提问，提问或等易币退回后再注销';
  return order && {text, page: 'oneToOneSuccessPage', pageData: {orderId: order.orderId}};
}
