import {beforeEach, expect, onTestFinished, test, vi} from 'vitest';
import {createUser} from '../account/index.ts';
import {DAY} from '../limits.ts';
import {testService} from '../../testing/service.ts';
import {
  balanceOf,
  book,
  costOf,
  giveBack,
  hold,
  payBack,
  purseOf,
  share,
  tellOwners,
  tillOf,
  type Transfer,
  withdrawableOf,
} from './index.ts';

const {db} = await testService();

let [asker, master, other] = [0, 0, 0];
beforeEach(() => {
  [asker, master, other] = ['问', '答', '另'].map(nickName => createUser(db, {nickName}));
});

let occasions = 0;
const move = (from: Transfer['from'], to: Transfer['to'], amount: number, more = {}) => {
  const key = `test ${++occasions}`;
  book(db, {key, from, to, amount, kind: {}, ...more});
  return key;
};
/** All coins of somebody, and those that can be paid out. */
const coins = (userId: number) => [balanceOf(db, purseOf(userId)), withdrawableOf(db, userId)];

test('given coins are spent first, arrive as given ones, and no bank takes them', () => {
  move('house', purseOf(asker), 100);
  move('provider:Card', purseOf(asker), 50);
  move(purseOf(asker), purseOf(master), 120);
  expect([coins(asker), coins(master)]).toEqual([
    [30, 30],
    [120, 20],
  ]);
  expect(() => move(purseOf(master), 'provider:bank', 21)).toThrow('可提现余额不足');
  const key = move(purseOf(master), 'provider:bank', 20);
  expect(coins(master)).toEqual([100, 0]);
  move('provider:bank', purseOf(master), 20, {undoes: key});
  expect(coins(master)).toEqual([120, 20]);
});

test('masters who share a reward get the same of both kinds, and a coupon’s part of it goes back to the house', () => {
  const reward = (name: string) => {
    const [orderId, from] = [++occasions, tillOf(occasions)];
    move('provider:Card', tillOf(orderId), 400);
    hold(db, {name, from, backTo: purseOf(asker), amount: 500, until: Date.now() + 1e6});
  };
  reward('two masters');
  const half = (userId: number) => ({to: purseOf(userId), amount: 250, kind: {}});
  share(db, 'two masters', [half(master), half(other)]);
  expect([coins(master), coins(other)]).toEqual([
    [250, 200],
    [250, 200],
  ]);
  reward('nobody');
  share(db, 'nobody', [{to: 'house', amount: 100, kind: {}}]);
  expect(coins(asker)).toEqual([400, 400]);
});

test('who is paid back gets the coins that they paid with: given ones of the writer are no money, and the house says what it adds', () => {
  move('provider:Card', purseOf(asker), 100);
  const sale = move(purseOf(asker), purseOf(master), 100);
  move(purseOf(master), 'provider:bank', 70);
  move('house', purseOf(master), 40);
  expect(costOf(db, () => payBack(db, sale, '已删除'))).toMatchObject({
    winners: 1,
    won: 100,
    losers: 1,
    lost: 30,
    cost: 70,
  });
  expect([coins(asker), coins(master)]).toEqual([
    [100, 100],
    [40, 0],
  ]);
});

test('a sale of long ago stands, whatever becomes of what was sold', () => {
  move('house', purseOf(asker), 100);
  const sale = move(purseOf(asker), purseOf(master), 100);
  vi.useFakeTimers({toFake: ['Date'], now: Date.now() + 31 * DAY});
  onTestFinished(() => void vi.useRealTimers());
  payBack(db, sale, '已删除');
  expect([coins(asker), coins(master)]).toEqual([
    [0, 0],
    [100, 0],
  ]);
});

test('what was put aside comes back as what it was', () => {
  move('house', purseOf(asker), 30);
  move('provider:Card', purseOf(asker), 50);
  hold(db, {name: 'put aside', from: purseOf(asker), amount: 60, until: Date.now() + 1e6});
  expect(coins(asker)).toEqual([20, 20]);
  giveBack(db, 'put aside');
  expect(coins(asker)).toEqual([80, 50]);
});

test('people hear of each change of their purse, and of none that was undone', () => {
  const told: object[] = [];
  tellOwners(db, (userId, news) => void told.push({userId, ...news}));
  const fail = () => {
    move('house', purseOf(asker), 5);
    throw new Error('no');
  };
  db.transaction(() => {
    move('provider:Card', purseOf(master), 30);
    expect(() => db.transaction(fail)).toThrow('no');
    expect(told).toEqual([]);
  });
  expect(() => db.transaction(fail)).toThrow('no');
  move('house', purseOf(asker), 10);
  expect(told).toEqual([
    {userId: master, pageName: 'purse', point4: 30, withdrawable: 30, awaited: 0},
    {userId: asker, pageName: 'purse', point4: 10, withdrawable: 0, awaited: 0},
  ]);
});
