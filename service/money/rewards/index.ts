import {action, openAction, refuse, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {REMOVED, removalOfWords} from '../../ground/desk/index.ts';
import {type Feature, forgetRows} from '../../ground/feature.ts';
import {NAMED, readableBy} from '../../ground/shown.ts';
import {faceOf} from '../../ground/account/index.ts';
import {BillKind, tillOf} from '../../ground/ledger/index.ts';
import type {Goods} from '../orders/index.ts';
import {giftPicture, gifts, iconOf, listedGift} from './gifts.ts';
import {
  exchangeGifts,
  giversTo,
  giveReward,
  heldGifts,
  latestGivers,
  priceOf,
  rewardedBy,
  rewardShape,
  type RewardWish,
  shownReward,
  worthOfGifts,
} from './rewards.ts';
import {rewardTables} from './tables.ts';

export {giversTo, peopleIn, provideRewards, type Rewarded, rewardsOf, type RewardWish, shownReward} from './rewards.ts';

export {rewardedMaster} from './rewardedMaster.ts';

/** What givers write with their thanks. */
export const thanksRemoval = removalOfWords('reward', 'SELECT fromId AS userId FROM reward WHERE id = ?', id => [
  {table: 'reward', where: ['id', id], instead: {reason: REMOVED}},
]);

export const rewards: Feature = {
  tables: rewardTables,
  shows: {
    reward: {
      sql: `SELECT id, fromId AS userId, reason AS content FROM reward WHERE id ${NAMED}`,
      wordsFor: readableBy(`SELECT id FROM reward WHERE id ${NAMED} AND ?2 IN (fromId, toId)`),
    },
  },
  leave(context) {
    const {db, userId} = context;
    // The wallet then sees to all that they have.
    if (heldGifts(db, userId).length) exchangeGifts(db, userId);
    forgetRows('givers')(context);
  },
  routes: site => site.pictures('gift', giftPicture),
};

const list = openAction({}, () => ({giftArray: gifts.map(listedGift)}));

export const giftReward = {
  loadList: list,
  loadListV1: list,
  loadListV2: list,

  /** The gifts that the user holds. */
  getMyGifts: action({}, (_, {db, userId}) => ({
    myGifts: heldGifts(db, userId).map(({giftId, amount}) => ({...listedGift(gifts[giftId - 1]), amount})),
  })),

  /** What each gift is worth, and all that the user holds. */
  getGiftsDesc: action({}, (_, {db, userId}) => ({
    giftDescArray: gifts.map(({id, name, price}) => ({name, price, icon: iconOf(id)})),
    giftDescArrayV2: [],
    price: worthOfGifts(db, userId),
  })),

  exchange: action({}, (_, {db, userId}) => {
    exchangeGifts(db, userId);
    return {isSucc: 1};
  }),
};

const shown = (row: ReturnType<typeof giveReward>, db: Database, type: number) =>
  shownReward(
    row,
    id => {
      const {nickName, avatar} = faceOf(db, id);
      return {id, nickName, name: nickName, headPhotoSource: avatar};
    },
    type,
    row.fromId,
  );

export const reward = {
  /** A few of the people who have thanked somebody, and how many there are. */
  getRewardMyUsers: openAction({userId: whole()}, ({userId}, {db}) => ({
    rewardMyUsers: latestGivers(db, userId),
    num: giversTo(db, [userId])(userId),
  })),

  /** Says no before anybody chooses what to give. */
  checkRewarded: openAction(rewardShape, (wish, {db, userId}) => {
    if (userId) rewardedBy(db, wish, userId);
    return {};
  }),

  saveReward: action(rewardShape, (wish, context) => ({
    data: shown(giveReward(context, context.userId, wish), context.db, wish.rewardType),
  })),
};

/** A gift that is paid for with money. */
export const giftForMoney: Goods = {
  offer(wanted, {db, userId}) {
    const wish: RewardWish = wanted;
    if (!wish.giftID) refuse('您还没有选择礼物');
    rewardedBy(db, wish, userId);
    return {price: priceOf(wish), name: '赞赏服务', about: {rewardType: wish.rewardType}};
  },
  kind: {from: BillKind.REWARD},
  deliver({id, userId, wanted}, context) {
    const row = giveReward(context, userId, wanted, tillOf(id));
    return {data: shown(row, context.db, wanted.rewardType)};
  },
};
