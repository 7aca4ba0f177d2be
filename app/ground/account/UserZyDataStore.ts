import {makeAutoObservable, observableRef} from 'mobx';
import {ask} from '../network/ask.ts';
import type {Reply} from '../network/contract.ts';
import {HttpConnection} from '../network/HttpConnection.ts';
import {Config} from './Config.ts';
import {ListenerManager} from '../shell/ListenerManager.ts';
import {get, put} from '../shell/storage.ts';
import {LoginContext} from './LoginContext.ts';

/** How the user stands in the community, as the service describes it. */
export type UserZyData = Reply<'userZyData', 'getUserZyData'>['userZyData'];
export type Favourite = {relationId: number; relationType: number};

const KEY = 'userZyData';
/** The service keeps one record for all editions, and knows it by this name. */
const SX_APP_NAME = 'Sx';

/** The logged user's levels, lists and scores, which pages all over the app read while they draw. */
export class UserZyDataStore {
  userZyData: UserZyData | null = null;
  userAttentionId: number[] = [];
  userFansId: number[] = [];
  userBlackIds: number[] | undefined = [];
  userFavourites: Favourite[] = [];
  newFansNum = 0;
  feedbackRate = 0;
  /** The user whose record the service has sent in this run: the stored copy must not replace it. */
  private freshFor = 0;
  /** The user whose record was asked for and didn't come. */
  private missingFor = 0;

  constructor() {
    makeAutoObservable<this, 'freshFor' | 'missingFor'>(this, {
      userZyData: observableRef,
      freshFor: false,
      missingFor: false,
    });
  }

  setFeedbackRate(rate: number) {
    this.feedbackRate = rate;
  }

  setUserAttentionId(ids: number[]) {
    this.userAttentionId = ids;
  }

  setUserFansId(ids: number[]) {
    this.userFansId = ids;
  }

  setUserBlackIds(ids: number[] | undefined) {
    this.userBlackIds = ids;
  }

  /** A caller that learns one changed field takes the record, changes it and sets it back: a copy makes pages redraw. */
  setUserZyData(record: UserZyData | null) {
    this.userZyData = record && {...record};
  }

  setUserFavourites(list: Favourite[]) {
    this.userFavourites = list;
  }

  updateUserFavourites({relationId, relationType}: Favourite, add: boolean) {
    const others = this.userFavourites.filter(
      known => known.relationId !== relationId || known.relationType !== relationType,
    );
    this.setUserFavourites(add ? [...others, {relationId, relationType}] : others);
  }

  /** Shows the stored record at once and then the service's. */
  async getUserData() {
    const userId = LoginContext.getLoginUid();
    void this.loadLocalUserZyData();
    const reply = await quietRecord();
    this.missingFor = reply?.userZyData ? 0 : userId;
    // Another user may have logged in meanwhile.
    if (!reply?.userZyData || !LoginContext.isLoginUser(userId)) return;
    this.freshFor = userId;
    this.setUserZyDataStore(reply.userZyData);
    ListenerManager.sendListener(ListenerManager.NAME.getUserZyDataSuccess);
    this.putLocalUserZyData(reply.userZyData);
  }

  /** Asks again for a record that didn't come at the login: without it a master's pages look like anybody's. */
  async catchUp() {
    if (this.missingFor && LoginContext.isLoginUser(this.missingFor)) await this.getUserData();
  }

  setUserZyDataStore(record: UserZyData) {
    this.setUserZyData(record);
    this.setUserBlackIds(record.userBlackIds);
    this.setUserFavourites(record.userFavourites ?? []);
    this.setFeedbackRate(Config.personal.myPaipan.paipanType === 0 ? record.feedbackRate : record.bzFeedbackRate);
  }

  async loadLocalUserZyData() {
    const userId = LoginContext.getLoginUid();
    if (LoginContext.isGuest(userId)) return;
    const record = await get<UserZyData>(KEY, userId).catch(() => undefined);
    if (record && this.freshFor !== userId && LoginContext.getLoginUid() === userId) this.setUserZyDataStore(record);
  }

  putLocalUserZyData(record: UserZyData | undefined) {
    const userId = LoginContext.getLoginUid();
    if (!LoginContext.isGuest(userId) && record && Object.keys(record).length) put(KEY, userId, record);
  }

  isMutualConcern(userId: number) {
    return this.isAttention(userId) && this.isFans(userId);
  }

  isAttention(userId: number) {
    return this.userAttentionId.includes(userId);
  }

  isFans(userId: number) {
    return this.userFansId.includes(userId);
  }

  isBlack(userId: number) {
    return this.userBlackIds?.includes(userId) ?? false;
  }

  updateLocalBlackList(userId: number, add: boolean) {
    const others = this.userBlackIds?.filter(id => id !== userId);
    this.setUserBlackIds(add ? others && [...others, userId] : others);
  }

  isPassExam() {
    return this.userZyData !== null && this.userZyData.isNewEnterState !== 0;
  }

  isFavourites(relationId: number, relationType: number) {
    return this.userFavourites.some(known => known.relationId === relationId && known.relationType === relationType);
  }

  getMasterLevel() {
    return this.userZyData?.levels?.masterLevel ?? null;
  }

  /** Only `setNewFansNum` takes the count back to 0, once the user has seen them. */
  async updateNewFansNum() {
    const userId = LoginContext.getLoginUid();
    const reply = await ask('privateUser', 'selectNewFansNum').catch(() => undefined);
    if (reply?.newFansNum && LoginContext.isLoginUser(userId)) this.setNewFansNum(reply.newFansNum);
  }

  setNewFansNum(count: number) {
    this.newFansNum = count;
  }

  clean() {
    this.userZyData = null;
    this.userAttentionId = [];
    this.userFansId = [];
    this.userBlackIds = [];
    this.userFavourites = [];
    this.newFansNum = 0;
    this.feedbackRate = 0;
    this.freshFor = 0;
  }
}

export const userZyDataStore = new UserZyDataStore();

function quietRecord() {
  const client = new HttpConnection();
  client.isShowState = false;
  client.autoGotoError = false;
  client.setRequireLogin(false);
  client.setAppName(SX_APP_NAME);
  return client.syncPostAction('userZyData', 'getUserZyData').catch(() => undefined);
}
