import {makeAutoObservable} from 'mobx';
import {Log} from '../../ground/shell/Log.ts';
import {t} from '../../ground/shell/I18n.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {isFpApp} from '../../ground/shell/device.ts';
import {PaiPanTypeId, ReleaseMode} from '../../charts/paipan/index.ts';
import {isSameId, placesOf} from './floors.ts';
import type {BigData, ExprReply, Label, MasterReply, Person, QuestionChart, RewardRow, SubReply} from './records.ts';

const OFFER_RUNS = 1;
const DELETED = 2;
const STRONG = 10;
/** No category was chosen. */
const NO_TYPE = {type1: 28, type2: -1};
/** Words of an asker with one master that make the two acquainted. */
const ACQUAINTED = 3;

export type BigDataGroup = {
  groupId: number;
  groupName: string;
  labId: number;
  bigDataArr: BigData[];
  zongLun: Partial<BigData>;
  ming: Partial<BigData>;
  mingGe: Partial<BigData>;
  isMingLi: boolean;
  xiYong: BigData[];
  index: number;
};

/** What the service answers when somebody has written an answer. */
export type SavedReply = {
  pr: Omit<MasterReply, 'user'>;
  user: Person;
  zyData?: MasterReply['zyData'];
  labels?: Label[];
  isNewUser?: boolean;
  isNewEnterState?: number;
  userVip?: number;
};

/** What it answers to any other word: it tells by itself where it belongs. */
export type SavedMessage = Partial<ExprReply & SubReply & RewardRow>;

type Floor = Pick<MasterReply | BigData, 'id' | 'exprReplys' | 'rewards'>;

/** The three forms in which the end of an offer comes. */
export const timeOf = (value: QuestionChart['offerStopTime']) =>
  value === undefined ? undefined : new Date(typeof value === 'string' ? value.replaceAll('-', '/') : value).getTime();

/** A chart with its answers, which all parts of its page read. What a user has just written is put in its place here. */
export class ReplyPageStore {
  paiPanData: QuestionChart | undefined = undefined;
  guaXiang: object | undefined = undefined;
  offerState = 0;
  offerStopTime: number | undefined = undefined;
  labId = 0;
  gaiLiangZhis: unknown = undefined;
  bzBigDataGroup: BigDataGroup[] | undefined = undefined;
  xiYongArr: unknown[] | undefined = undefined;
  /** Masters whom the asker has picked and not yet invited. */
  addMasterIds: number[] = [];
  isHideGZInfo = false;

  constructor() {
    makeAutoObservable(this);
  }

  setPaiPanData(chart: QuestionChart | undefined, isLoaded?: boolean) {
    if (chart) {
      chart.myDescribe ||= '';
      if (isLoaded) chart.isLoaded = true;
      this.offerState = chart.offerState;
      if (chart.offerStopTime) this.setOfferStopTime(chart.offerStopTime);
    }
    this.paiPanData = chart;
  }

  getPaiPanData = () => this.paiPanData;
  getPaiPanId = () => this.paiPanData?.id ?? 0;
  getPaiPanUserId = () => this.paiPanData?.user?.id ?? 0;

  setGuaXiang(guaXiang: object) {
    this.guaXiang = guaXiang;
  }

  getGuaXiang = () => this.guaXiang ?? {};

  setEditDesc(text: string) {
    if (this.paiPanData) this.paiPanData.myDescribe = text;
  }

  setIsHideGZInfo(isHidden: boolean) {
    this.isHideGZInfo = isHidden;
  }

  setOfferStopTime(value: QuestionChart['offerStopTime']) {
    this.offerStopTime = timeOf(value);
  }

  updateOfferState(state: number) {
    this.offerState = state;
  }

  updatePaipanUnLockState() {
    if (this.paiPanData) this.paiPanData.isUnLocked = true;
  }

  clean() {
    this.paiPanData = this.guaXiang = this.gaiLiangZhis = this.bzBigDataGroup = this.xiYongArr = undefined;
    this.offerState = this.labId = 0;
  }

  // While a page closes late answers still ask: without a chart nothing is the case.

  isOffering = () => this.offerState === OFFER_RUNS && (this.offerStopTime ?? 0) > Date.now();
  getIsOffer = () => this.offerStopTime;
  isOfferEnd = () => this.offerStopTime !== undefined && !this.isOffering();
  isDeleted = () => this.paiPanData?.paipanState === DELETED;
  isAppointModePan = () => this.paiPanData?.releaseMode === ReleaseMode.personal;
  isGrabOffer = () => this.paiPanData?.releaseMode === ReleaseMode.grab;
  isXs = () => this.paiPanData?.paiPanTypeId === PaiPanTypeId.xs;

  isChoiceType = () => {
    const {type1 = 0, type2 = 0} = this.paiPanData ?? {};
    return type1 !== 0 && !(type1 === NO_TYPE.type1 && type2 === NO_TYPE.type2);
  };

  isLoginUserGuaZhu = () => currentLogin.isLogged() && currentLogin.userId() === this.getPaiPanUserId();

  getProfessionalReplyDataSource = () => [...(this.paiPanData?.paipanReplys ?? [])];
  getLoginReplyDataSource = () => [...(this.paiPanData?.loginPaipanReplys ?? [])];
  getBigDataDataSource = () => [...(this.paiPanData?.lySubExprs ?? [])];

  updateOtherReply(list: MasterReply[]) {
    if (this.paiPanData) this.paiPanData.paipanReplys = list;
  }

  updateBigDataData(list: BigData[]) {
    if (this.paiPanData) this.paiPanData.lySubExprs = list;
  }

  /** A new answer of the logged user, on top. */
  updatePaipanReply(answer: SavedReply) {
    if (this.paiPanData) this.paiPanData.loginPaipanReplys = [fresh(answer), ...this.getLoginReplyDataSource()];
  }

  /** The same on a chart whose masters were appointed. */
  updatePanAptPaiPanReply(answer: SavedReply) {
    if (this.paiPanData) this.paiPanData.paipanReplys = [fresh(answer), ...this.getProfessionalReplyDataSource()];
  }

  editPaipanReply({pr}: Pick<SavedReply, 'pr'>) {
    for (const reply of this.getLoginReplyDataSource()) if (reply.id === pr.id) reply.replyContent = pr.replyContent;
  }

  editPanAptPaiPanReply({pr}: Pick<SavedReply, 'pr'>) {
    for (const reply of this.getProfessionalReplyDataSource())
      if (reply.id === pr.id) reply.replyContent = pr.replyContent;
  }

  /** What its author has sealed. */
  updateDecrypt({content}: {content: string}, {exprId}: {exprId: number}) {
    const {loginPaipanReplys, paipanReplys = []} = this.paiPanData ?? {};
    for (const reply of loginPaipanReplys ?? paipanReplys) if (reply.id === exprId) reply.decrypt = content;
  }

  /** The first page of another order, or of answers that have been unlocked. */
  updatePagingReply({masterReps, ...page}: Partial<QuestionChart> & {masterReps?: MasterReply[]}) {
    if (!this.paiPanData) return;
    const {paipanReplys, loginPaipanReplys, total, avatars, fastReplyTime, replyUserNum, isUnLocked} = page;
    const {whyNoAnswer, leastWords} = page;
    Object.assign(this.paiPanData, {
      paipanReplys,
      loginPaipanReplys,
      total,
      avatars,
      fastReplyTime,
      replyUserNum,
      isUnLocked,
      whyNoAnswer,
      leastWords,
    });
    if (this.paiPanData.master) this.paiPanData.master.masterReps = masterReps;
  }

  /**
   * Puts a word below a master's answer, or a reward. Rewards name the answer by `replyId`; the floor's place serves only where
   * that is missing, since places change with every new answer. Tells whether it belonged anywhere.
   */
  updateProfessionalReply(message: SavedMessage, floorId = '', replyId?: number) {
    const invited = this.paiPanData?.master?.masterReps ?? [];
    const replies = [...invited, ...this.getLoginReplyDataSource(), ...this.getProfessionalReplyDataSource()];
    const place = replyId ? replies.findIndex(({id}) => id === replyId) : placesOf(floorId)[0];
    const isReward = Boolean(message.gift) || Number(message.toUserId) > 0;
    const floor = this.put(message, replies, isReward ? replies[place] : undefined, message.paiPanRepId);
    if (floor && !isReward) this.addRewardMyUserCount(floor as MasterReply);
    return floor !== undefined;
  }

  /** The same below what the service has worked out. */
  updateBigData(message: SavedMessage, floorId = '', type?: string) {
    this.putBigData(message, this.getBigDataDataSource(), floorId, type);
  }

  bzBigDataGroupUpdate(message: SavedMessage, floorId = '', type?: string) {
    this.putBigData(message, this.bzBigDataGroup?.flatMap(({bigDataArr}) => bigDataArr) ?? [], floorId, type);
  }

  private putBigData(message: SavedMessage, entries: BigData[], floorId: string, type?: string) {
    if (message.isask || type === 'feedback') message.hasFeedBackOrAsk = true;
    this.put(message, entries, message.gift ? entries[placesOf(floorId)[0]] : undefined, message.lySubExprid);
  }

  /** Answers the floor that took the message. */
  private put<F extends Floor>(message: SavedMessage, floors: F[], rewarded: F | undefined, floorOf?: number) {
    if (message.exprReplyId) {
      for (const floor of floors) {
        const parent = floor.exprReplys?.find(({id}) => isSameId(id, message.exprReplyId));
        if (!parent) continue;
        parent.subReplys = [...(parent.subReplys ?? []), message as SubReply];
        return floor;
      }
      return undefined;
    }
    if (rewarded) {
      rewarded.rewards = [message as RewardRow, ...(rewarded.rewards ?? [])];
      Log.warn(t('bus.reply.reward.reward_rewardWindow_rewardSuccess'));
      return rewarded;
    }
    const floor = floors.find(({id}) => id === floorOf);
    if (floor) floor.exprReplys = [...(floor.exprReplys ?? []), message as ExprReply];
    return floor;
  }

  /** In the edition for four pillars a master whom the asker has talked with enough counts as rewarded. */
  addRewardMyUserCount(reply: MasterReply) {
    if (!isFpApp()) return;
    const asker = this.getPaiPanUserId();
    let words = 0;
    for (const {userId, subReplys = [], evaluation} of reply.exprReplys ?? []) {
      if (userId !== asker) continue;
      words += 1 + subReplys.filter(sub => sub.userId === asker).length;
      if (evaluation > 1) return;
    }
    if (words >= ACQUAINTED) reply.rewardMyUserCount ||= 1;
  }

  /** Strong readings first, then the others that say something, in their order. */
  bigDataSort() {
    const band = ({level = 0}: BigData) => (level >= STRONG ? 0 : level > 0 ? 1 : 2);
    this.updateBigDataData(this.getBigDataDataSource().toSorted((a, b) => band(a) - band(b)));
  }

  getSortBigData() {
    this.bigDataSort();
    return this.getBigDataDataSource();
  }

  /** Readings of four pillars by the label above theirs. */
  bigDataFilterAndSortByLab() {
    const groups: BigDataGroup[] = [];
    for (const entry of this.getBigDataDataSource()) {
      const label = entry.labels?.findLast(each => each?.parentId);
      if (!label) continue;
      let group = groups.find(({groupId}) => groupId === label.parentId);
      if (!group) {
        group = newGroup(label);
        if (group.isMingLi) groups.unshift(group);
        else groups.push(group);
      }
      if (label.labelName === '总论') group.zongLun = entry;
      else if (label.labelName === '命格') group.mingGe = entry;
      else {
        if (label.labelName === '喜用') group.xiYong.push(entry);
        group.bigDataArr.push(entry);
      }
    }
    for (const [index, group] of groups.entries()) {
      group.index = index;
      group.bigDataArr.sort((a, b) => (b.level ?? 0) - (a.level ?? 0));
    }
    this.bzBigDataGroup = groups;
    return groups;
  }

  getAddInvMaster = () => this.addMasterIds;

  /** Picks a master, or takes the pick back. False when all places are taken. */
  addInvMasterIds(userId: number) {
    if (this.addMasterIds.includes(userId)) {
      this.addMasterIds = this.addMasterIds.filter(id => id !== userId);
      return true;
    }
    const {masterTotalNum = 0, inviteMasterIds = []} = this.paiPanData?.master ?? {};
    if (masterTotalNum - inviteMasterIds.length - this.addMasterIds.length <= 0) return false;
    this.addMasterIds.push(userId);
    return true;
  }

  clearAddMaster() {
    this.addMasterIds = [];
  }

  /** The service has invited these, and knows who has answered already. */
  concatInviteMasterIdsByIds(ids: readonly number[]) {
    const master = this.paiPanData?.master;
    if (master) master.inviteMasterIds = [...new Set([...master.inviteMasterIds, ...ids])];
  }

  updateRepIds(ids: number[]) {
    if (this.paiPanData?.master) this.paiPanData.master.repIds = ids;
  }
}

const fresh = ({pr, user, zyData, labels, isNewUser, isNewEnterState, userVip}: SavedReply): MasterReply => ({
  ...pr,
  user,
  zyData,
  labels,
  isNewUser,
  isNewEnterState,
  userVip,
  exprReplys: [],
  isNew: true,
});

const newGroup = ({parentId, parentLabel}: Label): BigDataGroup => ({
  groupId: parentId,
  groupName: parentLabel?.labelName ?? '',
  labId: parentLabel?.labId ?? 0,
  bigDataArr: [],
  zongLun: {},
  ming: {},
  mingGe: {},
  isMingLi: parentLabel?.labelName === '命理',
  xiYong: [],
  index: 0,
});
