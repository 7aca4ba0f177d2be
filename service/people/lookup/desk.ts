import {randomUUID} from 'node:crypto';
import {
  deleteAccount,
  giveNumber,
  hasLeft,
  liftStop,
  phoneNumber,
  standingOf,
  type Stop,
  stopAccount,
  tiesOf,
  userOf,
} from '../../ground/account/index.ts';
import {earningsOf} from '../../charts/paipan/index.ts';
import {refuse} from '../../ground/action.ts';
import {minuteOf} from '../../ground/beijing.ts';
import type {Database} from '../../ground/database.ts';
import {addressToAudit, type Kinds, whoIs} from '../../ground/desk/index.ts';
import type {JobContext} from '../../ground/jobs.ts';
import {type Account, awaitedBy, BillKind, book, coinsOf, purseOf, withdrawableOf} from '../../ground/ledger/index.ts';
import {DAY} from '../../ground/limits.ts';
import {notify, withQuotes} from '../../ground/messages/index.ts';
import {publicAddress} from '../../ground/publicAddress.ts';
import {noteHonesty} from '../honesty/index.ts';
import {hideFace, isFaceHidden, showFace} from '../profiles/index.ts';
import {copyPath} from './dataCopy.ts';

const LATEST = 10;
const FOR_GOOD = '永久';

type Person = {userId: number; phoneNum: string | null; reason: string | null; until: number | null};

const LISTED = `SELECT user.id, user.id AS userId, phoneNum, createdAt AS since, reason, until
  FROM user LEFT JOIN stoppedAccount ON userId = user.id AND coalesce(until, 9e15) > unixepoch() * 1000`;

function describe({userId, reason, until}: Person, {db}: JobContext) {
  const {phoneNum, email} = userOf(db, userId)!;
  const stop = reason === null ? '' : `停用${until ? `到 ${minuteOf(until)}` : ''}：${reason}`;
  return [[whoIs(db, userId), phoneNum, email, stop].filter(Boolean).join('，'), ...lastDecision(db, userId)];
}

/** Two operators who read the same complaint would otherwise both give coins for it. */
const lastDecision = (db: Database, userId: number) =>
  db
    .all<{at: number; line: string}>(
      `SELECT at, kind || '-' || thing || ' ' || trim(answer || ' ' || note) AS line FROM decision
       WHERE userId = ? ORDER BY id DESC LIMIT 1`,
      userId,
    )
    .map(({at, line}) => `最近处理 ${minuteOf(at)}：${line}`);

/** What there is to know before one decides anything about somebody. */
function historyOf({userId}: Person, {db}: JobContext) {
  const {point4, withdrawable, realNameStatus} = userOf(db, userId)!;
  const {masterLevel, honestPoint} = standingOf(db, userId)!;
  const latest = (sql: string) =>
    db
      .all<{at: number; line: string}>(`${sql} LIMIT ${LATEST}`, userId)
      .map(({at, line}) => `${minuteOf(at)} ${withQuotes(db, [line], userId)(line)}`);
  const coins = `余额 ${point4 / 10} 易币，可提现 ${withdrawable / 10}`;
  const level = masterLevel === null ? '' : `，大师 ${masterLevel} 级`;
  return [
    `${coins}；诚信分 ${honestPoint}${level}${realNameStatus === 2 ? '，已实名' : ''}`,
    ...latest(`SELECT createdAt AS at, '订单 orders-' || id || '：' || name || '，' || (cents / 100.0) || '，' ||
      CASE WHEN isBack THEN '已退款' WHEN state = 'paid' THEN '已支付' ELSE '未支付' END AS line
      FROM payOrder WHERE userId = ? ORDER BY id DESC`),
    ...latest(`SELECT at, '扣诚信分 honesty-' || userId || '-' || at || '：' || points || '，' || reason AS line
      FROM honesty WHERE userId = ? AND points <> 0 ORDER BY at DESC`),
    // As the desk counts them: all reports of one thing on which it decides at once.
    ...latest(`SELECT max(at) AS at, '被举报 accusations-' || decision || '：' || count(*) || ' 次，' || trim(reasons || ' ' || cause) ||
        coalesce('，' || answer, '') AS line
      FROM accusation WHERE reportedId = ?
      GROUP BY decision ORDER BY max(id) DESC`),
    ...latest(`SELECT at, '处理 ' || kind || '-' || thing || '：' || trim(answer || ' ' || note) AS line
      FROM decision WHERE userId = ? ORDER BY id DESC`),
  ];
}

/** "7 辱骂他人", or "永久 …". */
function readStop(note: string): Stop {
  const [, span, reason] =
    /^([1-9]\d{0,3}|永久)\s+(\S[^]*)$/.exec(note) ?? refuse('先写天数或“永久”，空一格，再写原因');
  return {reason, until: span === FOR_GOOD ? null : Date.now() + Number(span) * DAY};
}

/** "15 活动漏发", in whole coins or with a tenth. */
function readCoins(note: string) {
  const {figure, reason} = readFigure(note);
  return {amount: Math.round(figure * 10) || refuse('至少 0.1 易币'), reason};
}

/** "5 刷好评" */
function readPoints(note: string) {
  const {figure: points, reason} = readFigure(note);
  return points >= 1 && points <= 100 && Number.isInteger(points) ? {points, reason} : refuse('扣 1 到 100 分');
}

function readFigure(note: string) {
  const [, figure, reason] = /^(\d{1,6}(?:\.\d)?)\s+(\S[^]*)$/.exec(note) ?? refuse('先写数量，空一格，再写原因');
  return {figure: Number(figure), reason};
}

/** For so many days the owner can open the copy of what is theirs. */
const COPY_DAYS = 7;

function contactOf(db: Database, userId: number) {
  const {email, phoneNum} = userOf(db, userId)!;
  return email ?? phoneNum;
}

/** Who is kept out gets it at the address of their account. */
function sendCopy({userId, reason}: Person, context: JobContext) {
  const {db, outbox} = context;
  const address = addressToAudit(db, copyPath(userId), COPY_DAYS);
  const text = `${COPY_DAYS} 天内可以打开，请不要转发给别人。`;
  if (reason === null) {
    const target = {page: 'webViewPage', data: {url: address, title: '您的数据副本'}};
    return notify(context, {to: userId, subject: '您的数据副本', text, target});
  }
  const to = contactOf(db, userId)!;
  db.afterwards(() => outbox.send({to, text: `您的数据副本：${publicAddress()}${address}，${text}`}));
}

type Given = {key: string; fromAccount: Account; toAccount: Account; amount: number};

/** The coins that the desk has given or paid out last, unless that was undone. */
const lastGiven = (db: Database, userId: number) =>
  db.get<Given>(
    `SELECT key, fromAccount, toAccount, amount FROM transfer AS given
     WHERE (key BETWEEN ? AND ? OR key BETWEEN ? AND ?)
       AND key NOT GLOB '* undone' AND NOT EXISTS (SELECT 1 FROM transfer WHERE key = given.key || ' undone')
     ORDER BY id DESC LIMIT 1`,
    ...['credit', 'payout'].flatMap(answer => [`${answer} ${userId} `, `${answer} ${userId} ~`]),
  );

const acts: Record<string, (context: JobContext, userId: number, note: string) => {subject: string; text: string}> = {
  stop(context, userId, note) {
    const stop = readStop(note);
    stopAccount(context, userId, stop);
    return {subject: '账号被停用', text: stop.reason};
  },
  lift({db}, userId, note) {
    liftStop(db, userId);
    return {subject: '账号恢复使用', text: note || '您可以像以前一样使用了。'};
  },
  credit({db}, userId, note) {
    const {amount, reason: desc} = readCoins(note);
    const kind = {to: BillKind.LEDGER_HISTORY};
    const key = `credit ${userId} ${randomUUID()}`;
    book(db, {key, from: 'house', to: purseOf(userId), amount, kind, about: {desc}});
    return {subject: `收到 ${amount / 10} 易币`, text: desc};
  },
  payout({db}, userId, note) {
    const {amount, reason: desc} = readCoins(note);
    const kind = {from: BillKind.WITHDRAW};
    const key = `payout ${userId} ${randomUUID()}`;
    book(db, {key, from: purseOf(userId), to: 'provider:bank', amount, kind, about: {desc}});
    return {subject: `提现 ${amount / 10} 易币`, text: desc};
  },
  undo({db}, userId, note) {
    const {key, fromAccount: to, toAccount: from, amount} = lastGiven(db, userId)!;
    const isPayout = key.startsWith('payout');
    const desc = note || (isPayout ? '打款没有成功' : '送出的数量有误');
    const kind = {from: BillKind.POST_LEDGER_HISTORY, to: BillKind.LEDGER_HISTORY};
    book(db, {key: `${key} undone`, from, to, amount, kind, about: {desc}, undoes: key});
    return {subject: `${isPayout ? '退回' : '收回'} ${amount / 10} 易币`, text: desc};
  },
  number(context, userId, note) {
    const {data: number} = phoneNumber.safeParse(note);
    giveNumber(context, userId, number ?? refuse('请写 11 位手机号，境外的写上国家代码'));
    return {subject: '您又能用验证码登录了', text: '客服已经核实是您本人。请设一个记得住的密码，再绑定邮箱。'};
  },
  deduct({db}, userId, note) {
    const {points, reason} = readPoints(note);
    noteHonesty(db, {key: `desk ${userId} ${randomUUID()}`, userId, points: -points, reason});
    return {subject: `诚信分减少 ${points} 分`, text: reason};
  },
};

const isHere = ({userId}: Person, {db}: JobContext) => !hasLeft(db, userId) || '这个账号已经注销';

/** Stops somebody as they were stopped before, or not at all. */
const asBefore = ({reason, until}: Person) =>
  reason === null ? 'lift' : `stop ${until ? Math.max(1, Math.ceil((until - Date.now()) / DAY)) : FOR_GOOD} ${reason}`;

/** What a master has earned by answers whose reward still runs. */
const rewardsOf = (db: Database, userId: number) =>
  db
    .all<{offerAmount: number; places: number}>(
      `SELECT offerAmount, places FROM offerPlace JOIN offer USING (chartId) JOIN chart ON chart.id = chartId
       WHERE masterId = ? AND answeredAt IS NOT NULL AND NOT isSettled`,
      userId,
    )
    .reduce((sum, offer) => sum + earningsOf(offer, offer), 0);

/** What becomes of the coins in a deleted account. */
function lapsed(db: Database, userId: number) {
  const [coins, money] = [coinsOf(db, userId), withdrawableOf(db, userId)];
  const awaited = awaitedBy(db, userId) + rewardsOf(db, userId);
  return [
    coins > money ? `，余下的 ${(coins - money) / 10} 易币作废` : '',
    money ? `，${money / 10} 易币还可以用 payout 退给本人` : '',
    awaited ? `，待到账的 ${awaited / 10} 易币到账后，能提现的也可以用 payout 退给本人` : '',
  ].join('');
}

/** Lets the operator look people up, and decide on their accounts. */
export const peopleDesk: Kinds = {
  people: {
    title: '用户（后面写名字、编号或手机号；不写就是停用的账号）',
    done: `${LISTED} WHERE reason IS NOT NULL ORDER BY stoppedAccount.at DESC`,
    find: `${LISTED} WHERE user.id = ?1 OR phoneNum = replace(?1, ' ', '') OR email = ?1 OR userName = ?1
      OR (nickName >= ?1 AND nickName < ?1 || char(0x10FFFF))
      OR user.id IN (SELECT userId FROM formerNumber WHERE number = keyedDigest(replace(?1, ' ', ''))) ORDER BY user.id`,
    describe,
    details: historyOf,
    answers: {
      stop: {
        does: '停用几天或“永久”，本人登录时会看到原因；正在等他解读的人马上拿回易币或另请大师，正在直播的票款退给观众，恢复使用后也不再给他',
        note: '7 辱骂他人',
        when: isHere,
        undo: asBefore,
      },
      lift: {does: '恢复使用', when: ({reason}: Person) => reason !== null, undo: asBefore},
      credit: {does: '送易币，本人会看到原因', note: '15 活动漏发', when: isHere, undo: 'undo'},
      payout: {
        does: '已经把钱打给本人，易币从余额扣除（不足 20 元，或账号已注销）',
        note: '8 微信转账',
        when: ({userId}: Person, {db}) => withdrawableOf(db, userId) > 0 || '没有可提现的易币',
        undo: 'undo',
      },
      undo: {
        does: '撤销最近一次 credit 或 payout',
        adds: '原因，本人会看到',
        when: ({userId}: Person, {db}) => lastGiven(db, userId) !== undefined || '没有可以撤销的易币',
        undo: {never: '可以再送或再打款一次'},
      },
      hide: {does: '删除昵称、头像和简介，本人会看到原因', note: '原因', when: isHere, undo: 'show'},
      show: {
        does: '恢复删除的昵称、头像和简介',
        when: (person: Person, context) =>
          isFaceHidden(context.db, person.userId) ? isHere(person, context) : '没有可以恢复的昵称、头像和简介',
        undo: 'hide',
      },
      deduct: {
        does: '扣诚信分，本人会看到原因',
        note: '5 刷好评',
        when: isHere,
        undo: {never: '可以在 npm run desk honesty 里还给本人'},
      },
      number: {
        does: '核实是本人以后，把登录的手机号换成这个：用它的验证码就能登录，不用密码',
        note: '13800138000',
        when: isHere,
        undo: ({phoneNum}: Person) => (phoneNum ? `number ${phoneNum}` : {never: '可以再换成别的手机号'}),
      },
      copy: {
        does: '把本人数据的副本发给本人',
        when: (person: Person, context) =>
          person.reason === null || contactOf(context.db, person.userId)
            ? isHere(person, context)
            : '这个账号没有邮箱或手机号',
        undo: {never: `链接 ${COPY_DAYS} 天内有效`},
      },
      delete: {
        does: '应本人或监护人要求注销账号；留有银行卡的，可提现的易币转为提现申请',
        when: (person: Person, context) =>
          tiesOf({...context, userId: person.userId}).map(({text}) => `还不能注销，本人看到的是“${text}”`)[0] ??
          isHere(person, context),
        undo: ({userId}: Person, {db}) => ({never: `本人的资料马上删除${lapsed(db, userId)}`}),
      },
    },
    settle(person: Person, answer, note, context) {
      const {userId} = person;
      if (answer === 'copy') return sendCopy(person, context);
      if (answer === 'delete') return deleteAccount(context, userId);
      if (answer === 'hide') return hideFace(context, userId, note);
      if (answer === 'show') return showFace(context, userId, note);
      notify(context, {to: userId, ...acts[answer](context, userId, note)});
    },
  },
};
