import {typeData} from '../../../almanac/liuyao/typeData.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {keepPicture, keptPicture} from '../../ground/platform/keptPictures';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {get, put} from '../../ground/shell/storage.ts';
import {LoginContext, userZyDataStore} from '../../ground/account/index.ts';
import {type Advert as Shown, LAUNCH_ADVERT} from '../launch/index.ts';
import {PageType, PageUtil} from '../web/index.ts';
import {AdvertStatisticManager} from './AdvertStatisticManager.ts';
import type {Advert} from './Advert.ts';
import {Config} from './Config.ts';

export const ADVERTISING_LOCATION = {
  START_PAGE: 0,
  OFFER_HALL: 1,
  ZB_HOME_PAGE: 2,
  ZY_CIRCLE: 3,
  LY_HOME_BOTTOM: 4,
  PERSONAL_CENTER: 5,
  BZ_QIUCE_HOME: 6,
  RANK_TOP: 7,
  ZY_CIRCLE_106: 8,
  ZY_CIRCLE_108: 9,
} as const;
export type Location = (typeof ADVERTISING_LOCATION)[keyof typeof ADVERTISING_LOCATION];

const {OFFER_HALL, PERSONAL_CENTER, RANK_TOP} = ADVERTISING_LOCATION;

/** Other places are turned off by the features that have them. */
function isShowAdvertise(location: Location) {
  const {offerHallEnable, rankTopEnable, personalCenterEnable} = Config.advertise.isShow;
  const shown: Partial<Record<Location, boolean>> = {
    [OFFER_HALL]: offerHallEnable,
    [RANK_TOP]: rankTopEnable,
    [PERSONAL_CENTER]: personalCenterEnable,
  };
  return shown[location] ?? true;
}

const USER_TYPE = {ALL_USER: 0, MASTER_USERS: 1, ORDINARY_USERS: 2} as const;

type Listed = Reply<'advertise', 'getAdvertise'>;

const [KEY, ID] = ['AdvertiseStorage1', 'Advertise1'];
const stored = () => get<Listed | undefined>(KEY, ID).catch(() => undefined);

const addressOf = ({content}: Listed['advArray'][number]) => DomainUtil.getImgUrl(content.url);

/** Those of a place whose pictures are there and whole, or else what the settings hold for it. */
async function usable(location: Location): Promise<Advert[]> {
  const adverts = (await stored())?.advArray.filter(({placeCode}) => placeCode === location) ?? [];
  const found = await Promise.all(
    adverts.map(async advert => {
      const uri = await keptPicture(addressOf(advert), advert.content.md5).catch(() => undefined);
      return uri ? [{...advert, source: {uri}}] : [];
    }),
  );
  const whole = found.flat();
  return whole.length ? whole : Config.defaultAdvertiseArray.filter(({placeCode}) => placeCode === location);
}

/** A question's category, with those below it. */
const topicOf = (type1Id: unknown) => typeData.find(({value}) => value === Number(type1Id));

/** Before the phone has logged in it goes by what it knows of its user. */
async function isMaster() {
  if (LoginContext.isLogged()) return userZyDataStore.isPassExam();
  const userId = LoginContext.getLoginUid();
  if (LoginContext.isGuest(userId)) return false;
  const known = await get<{isNewEnterState?: number}>('userZyData', Number(userId)).catch(() => undefined);
  return Boolean(known?.isNewEnterState);
}

async function getAdvertisesByUserIdentity<A extends {userType: number}>(adverts: readonly A[]) {
  const own = (await isMaster()) ? USER_TYPE.MASTER_USERS : USER_TYPE.ORDINARY_USERS;
  return adverts.filter(({userType}) => userType === USER_TYPE.ALL_USER || userType === own);
}

/** `drawn` lies between 0 and 1. */
export function getAdvertisesByWeight<A extends {weight: number}>(adverts: readonly A[], drawn = Math.random()) {
  const sum = adverts.reduce((all, {weight}) => all + weight, 0);
  let rest = Math.floor(drawn * (sum + 1));
  return sum > 0 ? adverts.find(({weight}) => (rest -= weight) <= 0) : adverts[0];
}

/** Brings the list and its pictures up to date, and chooses what the next launch shows: that screen can't wait for anything. */
async function refresh() {
  const [known, now] = [await stored(), await ask('advertise', 'getAdvertise').catch(() => undefined)];
  const list = now ?? known;
  if (!list) return;
  if (list.version_number !== known?.version_number) put(KEY, ID, list);
  await Promise.all(list.advArray.map(advert => keepPicture(addressOf(advert), advert.content.md5).catch(() => {})));
  const next = getAdvertisesByWeight(await getAdvertisesByUserIdentity(await usable(ADVERTISING_LOCATION.START_PAGE)));
  put(LAUNCH_ADVERT, 1, next ?? null);
}

export const AdvertiseController = {
  init: refresh,

  /** The adverts of one place, those with the most weight first. */
  async getAdvertisesByLocationId(location: Location): Promise<Advert[]> {
    if (!isShowAdvertise(location)) return [];
    const adverts = await getAdvertisesByUserIdentity(await usable(location));
    return adverts.sort((a, b) => b.weight - a.weight);
  },

  /** Counts the press, and opens what the advert is for. */
  jumpAdvertise({id, pageName, pageData}: Shown) {
    AdvertStatisticManager.clickOrdinaryAdvEvent({id});
    if (!pageName) return;
    if (pageName === 'shop') return PageUtil.toPage(PageType.toShop, pageData);
    const {type1Id, ...about} = (pageData ?? {}) as {type1Id?: number | string};
    const isForm = pageName === 'quiCeFormPage';
    gotoNamed(pageName, isForm ? {...about, type1Id: Number(type1Id), typeData: topicOf(type1Id)} : pageData).catch(
      () => {},
    );
  },
};
