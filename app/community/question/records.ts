import type {Emblem} from '../../../service/ground/account/faces.ts';
import type {Judgement} from '../../../service/community/judgements/judgementsOf.ts';

/** Answers and what is said below them, as the service sends them with a chart. */

export type Person = {
  id: number;
  nickName: string;
  headPhotoSource?: string;
  name?: string;
  emblem?: Emblem;
};

export type Label = {
  labelName: string;
  labId: number;
  /** 0 for one at the top. */
  parentId: number;
  parentLabel?: {labelName: string; labId: number};
  /** 2: not shown. */
  status?: number;
};

/** Coins in tenths. */
export type RewardRow = {
  id: number;
  user: Person;
  rewardFromNickName: string;
  rewardToNickName: string;
  rewardMoney: number;
  rewardReason: string;
  rewardTime: number;
  toUserId: number;
  type: number;
  gift?: {giftName: string; icon: string; giftNum: number};
};

/** An answer to a message, or another word on it. */
export type SubReply = {
  id: number;
  exprReplyId: number;
  replyValue: string;
  replyTime: number;
  userId: number;
  user: Person;
  toUser?: Person;
  isask: number;
  /** 1 answers, 2 asks or comments. */
  isReply: number;
  isThanks?: number;
};

/** A judgement, a question or a comment right below an answer. */
export type ExprReply = {
  /** Some come negative: what counts is the number. */
  id: number;
  userId: number;
  user: Person;
  toUser?: Person;
  replyTime: number;
  evaluation: number;
  exprReply: string;
  isask?: number;
  replyType?: number;
  exprId?: number;
  lySubExprid?: number;
  paiPanRepId?: number;
  paiPanId?: number;
  subReplys?: SubReply[];
  /** 0: withdrawn. */
  state?: number;
  labels?: Label[];
  stickyizeLevel?: number;
  messageId?: number;
};

type Talk = {
  exprReplys?: ExprReply[];
  /** More has been said than came along. */
  moreReplyData?: boolean;
  rewards?: RewardRow[];
  /** A list with an empty entry shows none. */
  labels?: (Label | null)[];
  messageId?: number;
  /** Sealed: for its author alone. */
  decrypt?: string;
  /** To be bought, for `inferPrice` coins; only its beginning until then. */
  infer?: string;
  isInferOpen?: boolean;
  inferPrice?: number;
  inferBuyNum?: number;
};

/** A master's advice to the asker about their luck. */
type FateChangeAdvice = {
  id: number;
  /** A product of the shop; 0 for none. */
  productId: number;
  product?: {productId: number; productName: string};
  adviceContent: string;
  direction: string;
  useTime: string;
  createTime: number;
};

export type MasterReply = Talk & {
  /** On single sides of the asker's life, where it speaks of these. */
  judgements?: Judgement[];
  id: number;
  dataType: 2;
  userId: number;
  user: Person;
  replyContent: string;
  /** A note stands in the place of its words, which nobody can change. */
  isRemoved?: boolean;
  replyTime: number;
  /** Counted from 1, in the order in which answers came. */
  floorNum: number;
  zyData?: {
    identityLabelInfo?: string;
    bzAccuracyRate?: number;
    accuracyRate?: number;
    levels?: {masterLevel?: {level: number; levelName: string}};
  };
  browseNumber?: number;
  /** How many have thanked its author. */
  rewardMyUserCount?: number;
  /** Nobody is there any more who could be thanked. */
  hasLeft?: boolean;
  /** The asker has chosen them. */
  isInviteMaster?: boolean;
  isNewUser?: boolean;
  isNewEnterState?: number;
  /** The asker would like advice; these two are for them and the author alone. */
  isSoughtChangeFate?: boolean;
  fateChangeAdvices?: FateChangeAdvice[];
};

/** What the service has worked out from the chart. */
export type BigData = Talk & {
  id: number;
  dataType: 1;
  exprId: number;
  srcTrueResult: string;
  yingQi?: string;
  resolve?: string;
  accuracyNum: number;
  inaccuracyNum: number;
  toVerifyNum: number;
  insentienceNum: number;
  uncertainNum?: number;
  userId: number;
  user: Person;
  creationDate: number;
  /** 10 and more come first. */
  level?: number;
  extraReplys?: ExprReply[];
  /** The readers' votes on it, and the viewer's own: -1 for none yet. */
  votes?: {right: number; wrong: number};
  replyType?: number;
};

/** An answer worth reading before all else: it came true, with how it went. */
export type Pinned = {
  user: Person & {masterLevel?: {level: number}};
  contentText: string;
  /** Milliseconds. */
  showTime: number;
  /** 1: worth reading; 2: the asker was more than content. */
  stickyizeLevel: number;
};

/** The readings that the service doesn't show yet. */
export type ReadingLock = {
  /** The subjects that it speaks of. */
  labels: readonly string[];
  /** In yuan, now and before. */
  price: number;
  originalPrice: number;
  /** In 易币, the reward with which the question can be published for nothing: after a payment, and because of an earlier one. */
  offerAmount: number;
  freeOffer: number;
};

/** All that is said about a chart. */
export type QuestionChart = {
  isUnLocked?: boolean;
  /** Why the viewer can't answer, in words for them; empty where they can. */
  whyNoAnswer?: string;
  /** An answer takes one of the places that the reward pays for. */
  takesPlace?: boolean;
  /** So many signs the reward asks for. */
  leastWords?: number;
  total?: number;
  /** Masters who were here today, for an asker who still waits. */
  userNum?: number;
  paipanReplys?: MasterReply[];
  loginPaipanReplys?: MasterReply[];
  /** Answers of masters whom the asker has invited. */
  masterReps?: MasterReply[];
  lySubExprs?: BigData[];
  readingLock?: ReadingLock;
  stickyizeReplys?: Pinned[];
};

/** Kinds of what can be reported and pinned. */
export const replyEnum = {
  REPLY_TYPE_SUB_EXPR: 1,
  REPLY_TYPE_EXPR_REPLY: 2,
  REPLY_TYPE_SUB_EXPR_REPLY: 3,
  REPLY_TYPE_PAIPAN_REPLY: 4,
  REPLY_TYPE_POST_REPLY: 5,
  REPLY_TYPE_POST_SUB_REPLY: 6,
  REPLY_TYPE_UNIFY_FEEDBACK: 7,
} as const;
