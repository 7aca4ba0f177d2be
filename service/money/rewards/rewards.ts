import {decimal, refuse, type Teller, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {hasLeft} from '../../ground/account/index.ts';
import {quote, tell} from '../../ground/messages/index.ts';
import {type Account, BillKind, book, giftsOf, purseOf} from '../../ground/ledger/index.ts';
import {giftOf, iconOf} from './gifts.ts';

/** What the app says of a reward. Its receiver follows from what is rewarded. */
export const rewardShape = {
  rewardType: whole(0),
  rewardReplyId: whole(0),
  paiPanId: whole(0),
  exprId: whole(0),
  desc: text(200),
  money: decimal(0),
  giftID: whole(0),
  giftNum: whole(1),
};
export type RewardWish = {
  rewardType: number;
  rewardReplyId: number;
  paiPanId: number;
  desc: string;
  money: number;
  giftID: number;
  giftNum: number;
};

/** Something that can be rewarded: its name, and who has written it. */
export type Rewarded = {
  target: string;
  toId: number | undefined;
  paipanId?: number;
  /** The answer below the chart, so that the message leads there. */
  paipanReplyId?: number;
  /** The post that was thanked for in the circle, where its writer hears of it. */
  post?: {subject: string; about: {topicId: number; postId: number}};
  /** The receiver doesn't know whom it comes from. */
  isSecret?: boolean;
  /** Nobody but the receiver learns whom it comes from. */
  isPrivate?: boolean;
  /** Tells everybody where the reward is given in front of them all, in place of a message. */
  tellAll?(context: Teller, thanks: string): void;
};
type Finder = (db: Database, wish: RewardWish, userId: number) => Rewarded;

let finders: Readonly<Record<number, Finder>> = {};
/**
 * Says what can be thanked for, by reward type, in `service/features.ts`. Each rule finds who has written it, and refuses what its
 * user may not reward.
 */
export const provideRewards = (table: typeof finders) => void (finders = {...finders, ...table});

const MOST = 50_000;
const MOST_GIFTS = 999;

type Row = {
  id: number;
  target: string;
  fromId: number;
  toId: number | null;
  money: number;
  giftId: number;
  giftNum: number;
  reason: string;
  at: number;
};

/** The price of a wish, in tenths of a coin. Gifts have their own price, whatever the app says. */
export function priceOf({money, giftID, giftNum}: RewardWish) {
  if (giftID) {
    const gift = giftOf(giftID) ?? refuse('没有这种礼物');
    if (giftNum < 1 || giftNum > MOST_GIFTS) refuse('礼物数量不对');
    return gift.price * giftNum * 10;
  }
  if (!Number.isInteger(money) || money <= 0 || money > MOST) refuse('请输入正确的金额');
  return money;
}

/** Who gets what for this wish, if the user may have it. */
export function rewardedBy(db: Database, wish: RewardWish, userId: number): Rewarded {
  const find = Object.hasOwn(finders, wish.rewardType) ? finders[wish.rewardType] : refuse('这里不能打赏');
  const rewarded = find(db, wish, userId);
  if (rewarded.toId === userId) refuse('不能打赏自己');
  if (rewarded.toId && hasLeft(db, rewarded.toId)) refuse('对方已经注销，收不到打赏');
  return rewarded;
}

/**
 * Keeps a reward, pays it, and tells who gets it. Gifts are worth their coins when their receiver turns them in: until then these
 * lie aside.
 */
export function giveReward(context: Teller, userId: number, wish: RewardWish, from: Account = purseOf(userId)) {
  const {db} = context;
  const amount = priceOf(wish);
  const rewarded = rewardedBy(db, wish, userId);
  const {toId, isSecret = false} = rewarded;
  const gift = giftOf(wish.giftID);
  const reward = keepReward(db, userId, wish, rewarded);
  const to: Account = !toId ? 'house' : gift ? giftsOf(toId) : purseOf(toId);
  const kind = {from: BillKind.REWARD, to: BillKind.BEREWARD};
  book(db, {key: `reward ${reward.id}`, from, to, amount, kind, about: {giftId: gift?.id, userId: toId, isSecret}});
  if (rewarded.tellAll) rewarded.tellAll(context, gift ? `${gift.name}x${wish.giftNum}` : `${amount / 10} 易币`);
  else if (toId) tellRewarded(context, reward, {...rewarded, toId});
  return reward;
}

function keepReward(db: Database, fromId: number, wish: RewardWish, rewarded: Rewarded) {
  const {target, toId, isSecret = false, isPrivate = false} = rewarded;
  const gift = giftOf(wish.giftID);
  const id = db.insert('reward', {
    target,
    fromId,
    toId,
    money: priceOf(wish),
    giftId: gift?.id ?? 0,
    giftNum: gift ? wish.giftNum : 0,
    reason: gift ? '' : wish.desc,
    isSecret,
    isPrivate,
    at: Date.now(),
  });
  return db.get<Row>('SELECT * FROM reward WHERE id = ?', id)!;
}

/** Below a chart, in the circle, or for themselves. */
function tellRewarded(
  context: Teller,
  {id, fromId: from, giftId, giftNum, money, reason}: Row,
  {toId: to, paipanId, paipanReplyId, post, isSecret}: Rewarded & {toId: number},
) {
  const gift = giftOf(giftId);
  const given = gift ? `${gift.name} ×${giftNum}` : `${money / 10} 易币`;
  const words = reason && quote(`reward ${id}`);
  if (paipanId) {
    const common = {paipanId, from, to, about: {paipanReplyId, rewardId: id}};
    if (gift) tell(context, 'giftGiven', {...common, gift: given});
    else tell(context, 'rewarded', {...common, amount: money});
  } else if (post) {
    const text = `${gift ? '送了您' : '赞赏了您'} ${given}${words && `：${words}`}`;
    tell(context, 'postRewarded', {...post, from: isSecret ? 0 : from, to, text});
  } else {
    const target = {page: 'UserDataPage', data: {userId: from}};
    tell(context, 'thankedWith', {to, from, thanks: given, words, target});
  }
}

/** How many people have thanked each of these. */
export function giversTo(db: Database, ids: readonly number[]) {
  const rows = db.each<{userId: number; n: number}>(
    'userId',
    'SELECT * FROM givers WHERE userId IN (SELECT value FROM json_each(?))',
    ids,
  );
  return (id: number) => rows(id)[0]?.n ?? 0;
}

const FACES = 3;

type Giver = {fromId: number; name: string; headPhotoSource: string};

/** Some of them, but for those who stay unknown. */
export function latestGivers(db: Database, userId: number) {
  const givers: Giver[] = [];
  // One after another: whoever is thanked a lot has more givers than can be sorted each time.
  while (givers.length < FACES) {
    const next = db.get<Giver>(
      `SELECT fromId, nickName AS name, avatar AS headPhotoSource FROM reward JOIN user ON user.id = fromId
       WHERE toId = ? AND NOT isSecret AND NOT isPrivate
         AND fromId NOT IN (SELECT value FROM json_each(?)) ORDER BY reward.id DESC LIMIT 1`,
      userId,
      JSON.stringify(givers.map(({fromId}) => fromId)),
    );
    if (!next) break;
    givers.push(next);
  }
  return givers.map(({name, headPhotoSource}) => ({name, headPhotoSource}));
}

type Person = {id: number; nickName: string; headPhotoSource: string};

/** What each of these things was thanked with, newest first: `rewardsOf(db, ['answer 5'])('answer 5')`. */
export const rewardsOf = (db: Database, targets: readonly string[]) =>
  db.each<Row>(
    'target',
    'SELECT * FROM reward WHERE target IN (SELECT value FROM json_each(?)) ORDER BY target, id DESC',
    targets,
  );

/** All who are named when these are shown. */
export const peopleIn = (rewards: readonly Row[]) =>
  rewards.flatMap(({fromId, toId}) => [fromId, ...(toId ? [toId] : [])]);

/** A reward as this viewer sees it: `who` gives the name under which they know a person. */
export function shownReward<P extends Person>(row: Row, who: (id: number) => P, type: number, viewer?: number) {
  const giver = who(row.fromId);
  const gift = giftOf(row.giftId);
  return {
    id: row.id,
    user: giver,
    rewardFromNickName: giver.nickName,
    rewardToNickName: row.toId ? who(row.toId).nickName : '',
    rewardMoney: row.money,
    // What somebody writes with their thanks is for who gets them.
    rewardReason: viewer === row.fromId || viewer === row.toId ? row.reason : '',
    rewardTime: row.at,
    toUserId: row.toId ?? 0,
    type,
    gift: gift && {giftName: gift.name, icon: iconOf(gift.id), giftNum: row.giftNum},
  };
}

/** The gifts that somebody has got and not turned in. */
export const heldGifts = (db: Database, userId: number) =>
  db.all<{giftId: number; amount: number}>(
    `SELECT giftId, sum(giftNum) AS amount FROM reward
     WHERE toId = ? AND giftNum > 0 AND exchangedAt IS NULL GROUP BY giftId ORDER BY giftId`,
    userId,
  );

const worthOf = (held: {giftId: number; amount: number}[]) =>
  held.reduce((sum, {giftId, amount}) => sum + giftOf(giftId)!.price * amount * 10, 0);

export const worthOfGifts = (db: Database, userId: number) => worthOf(heldGifts(db, userId));

/** Turns all gifts of a user into coins. */
export function exchangeGifts(db: Database, userId: number) {
  const held = heldGifts(db, userId);
  if (!held.length) refuse('还没有收到礼物');
  const last = db.get<{id: number}>('SELECT max(id) AS id FROM reward WHERE toId = ? AND giftNum > 0', userId)!.id;
  db.run(
    'UPDATE reward SET exchangedAt = ? WHERE toId = ? AND giftNum > 0 AND exchangedAt IS NULL',
    Date.now(),
    userId,
  );
  book(db, {
    key: `gifts ${userId} ${last}`,
    from: giftsOf(userId),
    to: purseOf(userId),
    amount: worthOf(held),
    kind: {to: BillKind.EXCHANGE},
    about: {gifts: held.map(({giftId: propId, amount: number}) => ({propId, number}))},
  });
}
