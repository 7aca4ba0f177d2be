import {makeAutoObservable} from 'mobx';
import {COUNTERS} from './evaluations.ts';
import {isSameId, markOf} from './floors.ts';
import type {
  BigData,
  ExprReply,
  Label,
  MasterReply,
  Person,
  QuestionChart,
  ReadingLock,
  RewardRow,
  SubReply,
} from './records.ts';

/** What the service answers when somebody has written an answer. */
export type SavedReply = {
  pr: Omit<MasterReply, 'user'> & {paipanId?: number};
  user: Person;
  zyData?: MasterReply['zyData'];
  labels?: Label[];
  isNewUser?: boolean;
  isNewEnterState?: number;
};

/** The answer to any other word: it tells by itself where it belongs. */
export type SavedMessage = Partial<ExprReply & SubReply>;

/** The answers to a chart, which all parts of its page read. The user's own new words are put in their place here. */
export class ReplyPageStore {
  paiPanData: QuestionChart | undefined = undefined;

  constructor() {
    makeAutoObservable(this);
  }

  setPaiPanData(chart: QuestionChart | undefined) {
    this.paiPanData = chart;
  }

  setReadings(lySubExprs: BigData[], readingLock?: ReadingLock) {
    this.paiPanData = {...this.paiPanData, lySubExprs, readingLock};
  }

  getProfessionalReplyDataSource = () => [...(this.paiPanData?.paipanReplys ?? [])];
  getLoginReplyDataSource = () => [...(this.paiPanData?.loginPaipanReplys ?? [])];
  getInvitedReplyDataSource = () => [...(this.paiPanData?.masterReps ?? [])];
  getBigDataDataSource = () => [...(this.paiPanData?.lySubExprs ?? [])];
  private replies = () => [
    ...this.getInvitedReplyDataSource(),
    ...this.getLoginReplyDataSource(),
    ...this.getProfessionalReplyDataSource(),
  ];

  updateOtherReply(list: MasterReply[]) {
    if (this.paiPanData) this.paiPanData.paipanReplys = list;
  }

  /** An invited master has answered while the page was open. */
  addInvitedReply(answer: MasterReply) {
    if (this.paiPanData) this.paiPanData.masterReps = [...this.getInvitedReplyDataSource(), answer];
  }

  /** A new answer of the logged user, on top. */
  updatePaipanReply({pr, ...author}: SavedReply) {
    if (!this.paiPanData) return;
    const fresh = {...pr, ...author, exprReplys: []};
    this.paiPanData.loginPaipanReplys = [fresh, ...this.getLoginReplyDataSource()];
  }

  /** The user's own answer may be the one that is shown alone. */
  find(id: number) {
    return this.replies().find(reply => reply.id === id);
  }

  editPaipanReply({pr}: Pick<SavedReply, 'pr'>) {
    const reply = this.find(pr.id);
    if (reply) reply.replyContent = pr.replyContent;
  }

  /** The text that its author has sealed. */
  updateDecrypt({content}: {content: string}, {exprId}: {exprId: number}) {
    const reply = this.find(exprId);
    if (reply) reply.decrypt = content;
  }

  /** The first page of another order, or of answers that have been unlocked. */
  updatePagingReply(page: Partial<QuestionChart>) {
    if (!this.paiPanData) return;
    const {paipanReplys, loginPaipanReplys, masterReps, total, isUnLocked, whyNoAnswer, leastWords} = page;
    const taken = {paipanReplys, loginPaipanReplys, masterReps, total, isUnLocked, whyNoAnswer, leastWords};
    Object.assign(this.paiPanData, taken);
  }

  /** From now on the viewer has one of the places. */
  notePlace() {
    if (this.paiPanData) this.paiPanData.takesPlace = false;
  }

  addReward({id, dataType}: Pick<MasterReply | BigData, 'id' | 'dataType'>, reward: RewardRow) {
    const floors: readonly (MasterReply | BigData)[] = dataType === 1 ? this.getBigDataDataSource() : this.replies();
    const floor = floors.find(each => each.id === id);
    if (floor) floor.rewards = [reward, ...(floor.rewards ?? [])];
  }

  /** Puts a word below a master's answer, and tells whether it belonged anywhere. */
  updateProfessionalReply(message: SavedMessage) {
    return put(message, this.replies(), message.paiPanRepId);
  }

  /** The same below what the service has worked out. */
  updateBigData(message: SavedMessage) {
    const readings = this.getBigDataDataSource();
    const reading = message.exprReplyId ? undefined : readings.find(({id}) => id === message.lySubExprid);
    if (reading && message.evaluation) {
      count(reading, markOf(reading.exprReplys), -1);
      count(reading, message.evaluation, 1);
    }
    return put(message, readings, message.lySubExprid);
  }
}

/** Only the last judgement of an asker counts. */
function count(reading: BigData, mark: number, change: 1 | -1) {
  const counter = COUNTERS.find(([evaluation]) => evaluation === mark)?.[1];
  if (counter) reading[counter] = (reading[counter] ?? 0) + change;
}

function put(message: SavedMessage, floors: readonly (MasterReply | BigData)[], floorOf?: number) {
  if (message.exprReplyId) {
    const heads = floors.flatMap(({exprReplys = []}) => exprReplys);
    const head = heads.find(({id}) => isSameId(id, message.exprReplyId));
    if (head) head.subReplys = [...(head.subReplys ?? []), message as SubReply];
    return head !== undefined;
  }
  const floor = floors.find(({id}) => id === floorOf);
  if (floor) floor.exprReplys = [...(floor.exprReplys ?? []), message as ExprReply];
  return floor !== undefined;
}
