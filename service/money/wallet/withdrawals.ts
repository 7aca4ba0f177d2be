import {action, refuse, text, type UserContext} from '../../ground/action.ts';
import {isDeletedByDesk} from '../../ground/account/index.ts';
import type {Database} from '../../ground/database.ts';
import {type Kinds, orElse, whoIs} from '../../ground/desk/index.ts';
import {HOUR} from '../../ground/limits.ts';
import {tell} from '../../ground/messages/index.ts';
import {BillKind, book, coinsOf, forgetOwed, purseOf, withdrawableOf} from '../../ground/ledger/index.ts';
import {bankNames, bankOfCard} from './banks.ts';

export const withdrawalTables = [
  `CREATE TABLE bankAccount (
    userId INTEGER PRIMARY KEY REFERENCES user,
    bankName TEXT NOT NULL,
    bankAccountName TEXT NOT NULL,
    province TEXT NOT NULL,
    city TEXT NOT NULL,
    regBank TEXT NOT NULL,
    bankAccountId TEXT NOT NULL,
    phone TEXT NOT NULL
  ) STRICT;

  CREATE TABLE withdrawal (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES user,
    -- In tenths of a coin.
    amount INTEGER NOT NULL,
    -- Where it goes, as the account stood then.
    account TEXT NOT NULL,
    state TEXT NOT NULL DEFAULT 'waiting',
    at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX withdrawalsWaiting ON withdrawal (state, id)`,

  `-- Bank accounts are sealed.
  CREATE TABLE sealedAccount (userId INTEGER PRIMARY KEY REFERENCES user, account TEXT NOT NULL) STRICT;
  INSERT INTO sealedAccount SELECT userId, sealed(json_object('bankName', bankName, 'bankAccountName', bankAccountName,
    'province', province, 'city', city, 'regBank', regBank, 'bankAccountId', bankAccountId, 'phone', phone)) FROM bankAccount;
  DROP TABLE bankAccount;
  ALTER TABLE sealedAccount RENAME TO bankAccount;
  UPDATE withdrawal SET account = sealed(account)`,
];

type BankAccount = {
  bankName: string;
  bankAccountName: string;
  province: string;
  city: string;
  regBank: string;
  bankAccountId: string;
  phone: string;
};

const LEAST = 20;
const STEP = 10;
const CARD = /^\d{12,24}$/;

/** People write the number of a card as it stands there, in groups. */
const digitsOf = (card: string) => card.replace(/\s/g, '');

/** The last digits say enough to know one's card again. */
const masked = (account: BankAccount) => ({
  ...account,
  bankAccountId: `**** ${account.bankAccountId.slice(-4)}`,
  msg: undefined as string | undefined,
});

export const perCenter = {
  /** Names the bank of a card, so that money doesn't go to a mistyped one. */
  validateAndCacheCardInfo: action(
    {cardNo: text(30)},
    ({cardNo}) => ({cardType: 'DC', bank: bankOfCard(digitsOf(cardNo)) ?? ''}),
    {most: 60, span: HOUR},
  ),

  saveAccount: action(
    {
      bankName: text(40),
      bankAccountName: text(40),
      province: text(40),
      city: text(40),
      regBank: text(80),
      bankAccountId: text(30),
      phone: text(20),
    },
    (written, {db, userId}) => {
      const account = {...written, bankAccountId: digitsOf(written.bankAccountId)};
      const wrong = faultOf(account);
      if (wrong) return {payInfo: {...masked(account), msg: wrong}};
      db.run('INSERT OR REPLACE INTO bankAccount VALUES (?, sealed(?))', userId, JSON.stringify(account));
      return {payInfo: masked(account)};
    },
    {isRepeatable: true},
  ),

  /** Takes the money out of the purse at once, and asks the operator to send it. */
  saveRequesPayment: action({requestAmount: text(12)}, ({requestAmount}, {db, userId}) => ({
    isSucc: 1,
    payment: withdraw(db, userId, requestAmount),
  })),
};

export function withdraw(db: Database, userId: number, requestAmount: string) {
  const coins = /^\d+$/.test(requestAmount) ? Number(requestAmount) : refuse('请输入整数金额');
  if (coins < LEAST) refuse(`最少提现 ${LEAST} 元`);
  if (coins % STEP) refuse(`提现金额须为 ${STEP} 的倍数`);
  const account = accountOf(db, userId) ?? refuse('请先填写提现资料');
  const amount = coins * 10;
  if (coinsOf(db, userId) < amount) refuse('余额不足');
  if (withdrawableOf(db, userId) < amount) refuse('可提现余额不足，赠送的易币不能提现');
  const at = Date.now();
  return {id: requestPayment(db, {userId, amount, account, at}), requestAmount: coins, requestTime: at};
}

const accountOf = (db: Database, userId: number) =>
  db.get<{account: string}>('SELECT account FROM bankAccount WHERE userId = ?', userId)?.account;

/** Answers its number on the desk. */
function requestPayment(db: Database, asked: {userId: number; amount: number; account: string; at: number}) {
  const {userId, amount} = asked;
  const id = db.insert('withdrawal', asked);
  const kind = {from: BillKind.WITHDRAW};
  book(db, {key: `withdrawal ${id}`, from: purseOf(userId), to: 'provider:bank', amount, kind});
  return id;
}

function faultOf({bankName, bankAccountName, province, city, regBank, bankAccountId, phone}: BankAccount) {
  if (!Object.hasOwn(bankNames, bankName)) return '请选择提现银行';
  if (![bankAccountName, province, city, regBank, phone].every(value => value.trim())) return '请把资料填写完整';
  // Banks issue cards that begin anew.
  if (!CARD.test(bankAccountId) || (bankOfCard(bankAccountId) ?? bankNames[bankName]) !== bankNames[bankName])
    return '银行卡号有误，或不是所选银行的卡';
  return undefined;
}

export const withdrawalTie = ({db, userId}: Pick<UserContext, 'db' | 'userId'>) =>
  db.get("SELECT 1 FROM withdrawal WHERE userId = ? AND state = 'waiting'", userId)
    ? {text: '还有提现没有到账，到账后再注销', page: 'walletPage'}
    : undefined;

/**
 * Forgets the bank account of who leaves, and what is still to come to them. What the operator's decision would take from them is sent
 * there first, and what comes later can still be paid out.
 */
export function settleCard(context: UserContext) {
  const {db, userId} = context;
  const amount = withdrawableOf(db, userId);
  const account = accountOf(db, userId);
  if (!isDeletedByDesk(context)) forgetOwed(db, userId);
  else if (account && amount) requestPayment(db, {userId, amount, account, at: Date.now()});
  db.run('DELETE FROM bankAccount WHERE userId = ?', userId);
}

const SOURCES = 5;

/**
 * The sources of those coins in a purse that can be paid out, the largest first: somebody may have passed money round to make it
 * look earned.
 */
function sourcesOf(db: Database, userId: number) {
  const sources = db.all<{source: string; amount: number}>(
    `SELECT CASE
         WHEN toKind = ${BillKind.RECHARGE} THEN '充值'
         WHEN fromAccount GLOB 'user:*' THEN '用户 ' || substr(fromAccount, 6)
         WHEN (fromAccount GLOB 'held:*' OR fromAccount GLOB 'order:*') AND 'user:' || (about ->> 'userId') <> toAccount
           THEN '用户 ' || (about ->> 'userId')
         WHEN fromAccount GLOB 'gifts:*' THEN '礼物'
         WHEN toKind = ${BillKind.AWARD} THEN '商品推荐'
         ELSE '退回' END AS source,
       sum(bought) AS amount
     FROM transfer WHERE toAccount = ? AND bought > 0 GROUP BY source ORDER BY amount DESC LIMIT ${SOURCES}`,
    purseOf(userId),
  );
  return sources.map(({source, amount}) => `${source} ${amount / 10} 元`).join('、') || '不明';
}

type Withdrawal = {id: number; userId: number; amount: number; card: string; state: string};

const LISTED = 'SELECT id, userId, amount, opened(account) AS card, state, at AS since FROM withdrawal';

export const withdrawalDesk: Kinds = {
  withdrawals: {
    title: '提现申请',
    waiting: `${LISTED} WHERE state = 'waiting' ORDER BY id`,
    done: `${LISTED} WHERE state <> 'waiting' ORDER BY id DESC`,
    answers: {
      paid: {does: '已打款', undo: 'reopen'},
      refused: {does: '不打款，易币退回余额', adds: '原因，用户会看到', undo: orElse('用户可以重新申请')},
      reopen: {
        does: '其实没有打成，重新处理',
        adds: '原因，用户会看到',
        when: ({state}: Withdrawal) => state === 'paid',
        undo: 'paid',
      },
    },
    describe({userId, amount, card, state}: Withdrawal, {db}) {
      const {bankName, regBank, bankAccountName, bankAccountId}: BankAccount = JSON.parse(card);
      const to = `${bankAccountName}，${bankName}（${regBank}）${bankAccountId}`;
      const from = state === 'waiting' ? `来源：${sourcesOf(db, userId)}` : state === 'paid' ? '已打款' : '已退回';
      return `${whoIs(db, userId)}提现 ${amount / 10} 元至 ${to}（${from}）`;
    },
    settle({id, userId, amount}: Withdrawal, answer, note, context) {
      const {db} = context;
      db.update('withdrawal', id, {state: answer === 'reopen' ? 'waiting' : answer});
      if (answer === 'refused') {
        const about = {desc: '提现退回'};
        const kind = {to: BillKind.LEDGER_HISTORY};
        const key = `withdrawal ${id}`;
        const back = {from: 'provider:bank', to: purseOf(userId), amount, kind, about, undoes: key} as const;
        book(db, {key: `${key} back`, ...back});
      }
      const words = {paid: '已打款，请留意到账', refused: '已退回', reopen: '打款没有成功，正在重新处理'}[answer]!;
      const outcome = answer !== 'paid' && note ? `${words}：${note}` : words;
      tell(context, 'withdrawn', {to: userId, amount, outcome, target: {page: 'bill'}});
    },
  },
};
