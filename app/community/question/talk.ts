import {FeedbackEvaluation} from './evaluations.ts';
import {markOf, type MessageType, typeOfMessage, typeOfSubReply} from './floors.ts';
import type {BigData, ExprReply, MasterReply, Person, SubReply} from './records.ts';
import {now} from '../../ground/shell/clock.ts';

/** A master's answer, or what the service has read from the chart. */
export type Floor = MasterReply | BigData;

/** The master has deleted their account: thanks and questions would reach nobody. */
const hasLeft = (floor: Floor) => floor.dataType === 2 && floor.hasLeft;

export const contentOf = (floor: Floor) => (floor.dataType === 2 ? floor.replyContent : floor.srcTrueResult);

/** The user who looks at the answers, and when; a guest has the id 0. */
export type Viewer = {
  userId: number;
  askerId: number;
  /** A reward is open. */
  isOffering: boolean;
  /** It has ended: the asker judges and thanks, and publishes the question again to ask more. */
  isOver: boolean;
  /** The chart was taken back. */
  isDeleted: boolean;
  /** Others than asker and master may comment on answers. */
  isCommented: boolean;
};

/** The words that can be said on another one. */
export type Said = 'pumpAsk_master' | 'pumpAsk_reply' | 'pursue' | 'thanksReply' | 'srComment' | 'reply';

/** Something that was said below an answer. */
export type Word = {
  type: MessageType;
  record: ExprReply | SubReply;
  /** The judgement, question or comment with which this part of the talk began. */
  head: ExprReply;
  by: Person;
  /** The person whom it answers. Remarks on the answer itself have none. */
  to?: Person;
  text: string;
  /** The words that the viewer may say on it. */
  acts: Said[];
};

const WITHDRAWN = 0;

/** Between the asker and the master, and while a reward is open for them alone. */
const isPrivate = (type: MessageType) => type !== 'comment' && type !== 'srComment' && type !== 'reply';

/** Judgements are written before their reason: "准 ，当天就接到电话", and "觉得准：" in older ones. */
const JUDGED = /^(觉得)?(准|不准|待验证|无感觉|不确定)(：| ，| ?$)/;

/** The reason alone: a judgement is shown as a mark. */
export const reasonOf = (text: string) => text.replace(JUDGED, '').trim();

/** Readings stand under the service's own account, and the site manager writes with it. */
export const MANAGER = 1;

export const isPerson = (id: number | undefined, other: number | undefined) => Boolean(id) && id === other;

function mayBeSaid(type: MessageType, by: number, viewer: Viewer, authorId: number): Said[] {
  const {userId, askerId, isOver, isDeleted} = viewer;
  const isAsker = isPerson(userId, askerId);
  const isAuthor = isPerson(userId, authorId);
  if (isDeleted || isPerson(by, userId)) return [];
  if (isAsker && isOver) return type === 'pumpAsk_reply' ? ['thanksReply'] : [];
  switch (type) {
    case 'feedback':
      return isAuthor ? ['pumpAsk_master'] : [];
    case 'comment':
      return [isAuthor ? 'reply' : 'srComment'];
    case 'srComment':
      return ['reply'];
    case 'reply':
      return ['srComment'];
    case 'pumpAsk':
      return isAuthor ? ['pumpAsk_reply'] : [];
    case 'pumpAsk_master':
      return isAsker ? ['pumpAsk_reply'] : [];
    case 'pumpAsk_reply':
      return isAsker || isAuthor ? ['pursue', 'thanksReply'] : [];
    default:
      return [];
  }
}

/**
 * The words below an answer that the viewer gets to read, in turn, and how many are kept from them until the reward has ended.
 * Askers are spared what others say to each other.
 */
export function talkOf(floor: Floor, viewer: Viewer) {
  const {userId, askerId, isOffering} = viewer;
  const authorId = floor.userId;
  const isAsker = isPerson(userId, askerId);
  const isOutside = isOffering && !isAsker && !isPerson(userId, authorId);
  const words: Word[] = [];
  let withheld = 0;
  const concernsViewer = (record: ExprReply | SubReply) =>
    !isAsker || record.userId === userId || record.toUser?.id === userId;

  for (const head of floor.exprReplys ?? []) {
    const type = typeOfMessage(head, askerId);
    const subs = (head.subReplys ?? []).map(record => ({record, type: typeOfSubReply(record, authorId)}));
    const open = isOutside ? subs.filter(sub => !isPrivate(sub.type)) : subs;
    withheld += subs.length - open.length;
    if (isOutside && isPrivate(type)) {
      withheld++;
      continue;
    }
    if (head.state === WITHDRAWN) continue;
    // Only the latest word of questions and answers is gone on from.
    const latest = open.findLast(sub => isPrivate(sub.type))?.record;
    const actsOn = (kind: MessageType, record: ExprReply | SubReply) =>
      isPrivate(kind) && (hasLeft(floor) || (latest && record !== latest))
        ? []
        : mayBeSaid(kind, record.userId, viewer, authorId);
    if (concernsViewer(head))
      words.push({
        type,
        record: head,
        head,
        by: head.user,
        text: head.evaluation ? reasonOf(head.exprReply) : head.exprReply,
        acts: actsOn(type, head),
      });
    for (const {record, type: kind} of open) {
      if (!concernsViewer(record)) continue;
      const acts = actsOn(kind, record);
      words.push({type: kind, record, head, by: record.user, to: record.toUser, text: record.replyValue, acts});
    }
  }
  return {words, withheld};
}

/** The viewer's acts for an answer, in the order of the buttons. */
export type Act =
  | 'assertionEdit'
  | 'secretSubmitGuessDetail'
  | 'comment'
  | 'reward'
  | 'pumpAsk'
  | 'feedback'
  /** Some things turn out only after their answer was judged. */
  | 'moreFeedback';

type Situation = {
  /** The viewer has opened the answers of others, and can't add to theirs any more. */
  isUnLocked: boolean;
  /** For so many milliseconds an answer can be corrected. */
  editTime: number;
};

/** After one of these judgements the asker can still judge the answer. */
const YET_TO_SHOW: readonly number[] = [FeedbackEvaluation.INSENTIENCE, FeedbackEvaluation.UNCERTAIN];

export function actsOf(floor: Floor, viewer: Viewer, {isUnLocked, editTime}: Situation): Act[] {
  const {userId, askerId, isOffering, isOver, isDeleted, isCommented} = viewer;
  if (isDeleted || (floor.dataType === 2 && floor.isRemoved)) return [];
  if (isPerson(userId, floor.userId)) {
    if (floor.dataType !== 2) return [];
    const acts: Act[] = [];
    if (now() < floor.replyTime + editTime && !markOf(floor.exprReplys)) acts.push('assertionEdit');
    if (!floor.decrypt && !isUnLocked) acts.push('secretSubmitGuessDetail');
    return acts;
  }
  if (!isPerson(userId, askerId)) return isCommented ? ['comment'] : [];
  // Readings are the service's own: thanks would go to nobody.
  const acts: Act[] = floor.dataType === 2 && !hasLeft(floor) ? ['reward'] : [];
  // Only masters who pass by can explain the service's readings, and they come to questions with a reward.
  if (floor.dataType === 2 ? !isOver && !hasLeft(floor) : isOffering) acts.push('pumpAsk');
  const mark = markOf(floor.exprReplys);
  if (!mark || YET_TO_SHOW.includes(mark)) acts.push('feedback');
  else if (floor.dataType === 2) acts.push('moreFeedback');
  return acts;
}
