import {FeedbackEvaluation} from './evaluations.ts';
import type {ExprReply, Label, SubReply} from './records.ts';

/** Some messages come with a negative id. */
export const isSameId = (a: number | undefined, b: number | undefined) =>
  a !== undefined && b !== undefined && Math.abs(a) === Math.abs(b);

export type MessageType =
  | 'judgment'
  | 'feedback'
  | 'pumpAsk'
  | 'comment'
  | 'pumpAsk_reply'
  | 'thanksReply'
  | 'pumpAsk_master'
  | 'reply'
  | 'srComment';

export const typeOfMessage = ({evaluation, isask, userId}: ExprReply, askerId: number): MessageType => {
  if (evaluation) return 'feedback';
  if (isask === 1) return 'pumpAsk';
  return userId === askerId ? 'feedback' : 'comment';
};

export function typeOfSubReply({isask, isReply, isThanks, userId}: SubReply, authorId: number): MessageType {
  if (isask !== 1) return isReply === 1 ? 'reply' : 'srComment';
  if (isReply === 1) return isThanks ? 'thanksReply' : 'pumpAsk_reply';
  return userId === authorId ? 'pumpAsk_master' : 'pumpAsk';
}

/** Nobody has to say how an answer turned out that was removed. */
export const isToJudge = ({exprReplys, isRemoved}: {exprReplys?: readonly ExprReply[]; isRemoved?: boolean}) =>
  !isRemoved && !markOf(exprReplys);

/** The asker's latest judgement of an answer; 0 where there is none. */
export const markOf = (messages: readonly ExprReply[] = []) =>
  messages.findLast(({evaluation}) => evaluation)?.evaluation ?? 0;

/** It came true, and the asker has thanked its author beyond saying so. */
export const isDivine = (messages: readonly ExprReply[] = [], askerId: number) =>
  markOf(messages) === FeedbackEvaluation.ACCURATE &&
  messages.some(({subReplys = []}) => subReplys.some(({isThanks, userId}) => isThanks && userId === askerId));

export const shownLabels = (labels: readonly (Label | null | undefined)[] = []): Label[] =>
  labels.every(label => label) ? (labels as Label[]).filter(({status}) => status !== 2) : [];
