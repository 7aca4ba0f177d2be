import {flushCompileCache} from 'node:module';
import {z} from 'zod';
import {Database} from '../../ground/database.ts';
import {deskOf} from '../../ground/desk/index.ts';
import {FileStore} from '../../ground/files/index.ts';
import {openJobs} from '../../ground/jobs.ts';
import {Outbox} from '../../ground/outbox.ts';
import {prepareTables} from '../../server.ts';
import {seedUser} from '../../ground/account/index.ts';
import {BillKind, giveBack, hold, ledger, purseOf, share} from '../../ground/ledger/index.ts';
import {exchangeGifts, giveReward, provideRewards} from '../rewards/rewards.ts';
import {withdraw, withdrawalDesk} from '../wallet/withdrawals.ts';
import {placeOrder, settle} from './orders.ts';
import {type Goods, provideGoods, providePayments} from './index.ts';
import {wantedShape} from './goods.ts';
import {refundDesk} from './refunds.ts';
import {pushTo} from '../../testing/pushTo.ts';

/**
 * People who pay, get money back or out, reward and reserve at random, in a process that its parent kills at any moment. Each step has a
 * number, and the next process goes on with the last one that isn't known to be done, as a phone repeats what it got no answer to.
 * One that is `dying` does so where it would hurt most: somebody has paid, and nobody has been paid.
 */
const PEOPLE = 20;
const PERSON = 1;
const [, , path, until, dying] = process.argv;

const thing: Goods = {
  offer: ({money}) => ({price: money * 10, name: '一件东西'}),
  deliver: ({id}, {db}) => void db.insert('handedOver', {orderId: id}),
  takeBack: ({id}, {db}) => void db.run('DELETE FROM handedOver WHERE orderId = ?', id),
};

/** The machine itself goes on: what a killed process has written stands without waiting for the disk. */
class HastyDatabase extends Database {
  override makeLasting() {}
}

class DyingDatabase extends HastyDatabase {
  private left = 1 + Math.floor(Math.random() * 200);

  override run(...statement: Parameters<Database['run']>) {
    const changed = super.run(...statement);
    if (statement[0].startsWith('UPDATE account SET balance = balance -') && --this.left === 0)
      process.kill(process.pid, 'SIGKILL');
    return changed;
  }
}

const db = dying ? new DyingDatabase(path) : new HastyDatabase(path);
prepareTables(db, false);
// Not as a feature: the next process would take these for data of a newer version.
db.run('CREATE TABLE IF NOT EXISTS handedOver (orderId INTEGER PRIMARY KEY)');
db.run('CREATE TABLE IF NOT EXISTS step (orderId INTEGER)');
if (!db.get('SELECT 1 FROM user'))
  db.transaction(() => {
    for (let index = 0; index < PEOPLE; index++) {
      const userId = seedUser(db, {nickName: `人${index}`, point4: 500, createdAt: Date.now()});
      db.run("INSERT INTO bankAccount VALUES (?, sealed('{}'))", userId);
    }
  });

const push = pushTo();
const context = {db, push, outbox: new Outbox(), files: new FileStore(db)};
provideGoods({Thing: thing});
provideRewards({[PERSON]: (_, {rewardReplyId: toId}) => ({target: `person ${toId}`, toId})});
providePayments({
  Card: {start: async () => ({}), ask: async id => (id % 5 ? 'paid' : 'failed'), close: async () => {}},
});
const jobs = openJobs(context, [ledger]);
const desk = deskOf({...refundDesk, ...withdrawalDesk}, context);

const any = (most: number) => Math.floor(Math.random() * most);
const ids = db.all<{id: number}>('SELECT id FROM user ORDER BY id').map(({id}) => id);
const someone = () => ids[any(PEOPLE)];

async function act(step: number) {
  const [one, other] = [someone(), someone()];
  const amount = 1 + any(300);
  const kind = {from: BillKind.REWARD, to: BillKind.BEREWARD};
  switch (step % 4) {
    case 0: {
      const payType = any(2) ? 'AppYBPay' : 'Card';
      const wanted = z.object(wantedShape).parse({busType: 'Thing', payType, money: 1 + any(20)});
      const {id} = placeOrder(db, one, wanted);
      // Impatient people press twice.
      const [outcome] = await Promise.allSettled([settle(context, id, true), settle(context, id, true)]);
      const isPaid = outcome.status === 'fulfilled' && outcome.value.verdict === 'paid';
      return isPaid && any(4) === 0 && askBack(id);
    }
    case 1: {
      if (any(10) === 0) return exchangeGifts(db, one);
      const wish = {rewardType: PERSON, rewardReplyId: other, paiPanId: 0, desc: '', money: amount};
      return db.transaction(() => giveReward(context, one, {...wish, giftID: any(2) && 1 + any(6), giftNum: 1}));
    }
    case 2:
      if (any(5) === 0) return takeOut(one);
      return hold(db, {name: `step ${step}`, from: purseOf(one), amount, until: Date.now() + any(50)});
    default: {
      const name = `step ${step - 1}`;
      return any(2) ? giveBack(db, name) : share(db, name, [{to: purseOf(other), amount: 1, kind}]);
    }
  }
}

function askBack(orderId: number) {
  db.insert('refund', {orderId, reason: '不想要了', at: Date.now()});
  return desk.answer([`refunds-${orderId}`, 'paid'], true);
}

function takeOut(userId: number) {
  const {id} = db.transaction(() => withdraw(db, userId, '20'));
  const answer = any(2) ? 'paid' : 'refused';
  desk.answer([`withdrawals-${id}`, answer], true);
}

// Whoever is killed leaves no compiled code for the next one.
flushCompileCache();
console.log('begun');
for (;;) {
  const step = db.get<{step: number}>('SELECT coalesce(max(rowid), 0) + 1 AS step FROM step')!.step;
  // A fast machine is done before a dying process gets to its end: it has to go on until then.
  if (step > Number(until) && !dying) break;
  try {
    await act(step);
  } catch {
    // A user who lacks coins is refused.
  }
  db.insert('step', {orderId: 0});
  if (step % 50 === 0) await jobs.run();
}
await jobs.run(Date.now() + 1e6);
await jobs.close();
db.close();
