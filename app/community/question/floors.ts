import type {ExprReply, Label, SubReply} from './records.ts';

/** An answer is a floor; what is said on it has its place behind the floor's number: floor_3_0_1. */
export const makeFloorId = (...places: number[]) => ['floor', ...places].join('_');

/** Their numbers in turn. Floors were once called "floorId_3". */
export const placesOf = (floorId: string) => floorId.split('_').slice(1).map(Number);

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

export type Role = 'owner' | 'replyer' | 'manager' | 'comment';

/** Who somebody is in this talk. Nobody is anybody without an id. */
export function roleOf(userId: number | undefined, askerId: number | undefined, authorId: number | undefined): Role {
  if (userId === 1) return 'manager';
  if (userId && userId === askerId) return 'owner';
  return userId && userId === authorId ? 'replyer' : 'comment';
}

/** The author is asked, and has not answered. */
export const mustAuthorAnswer = ({evaluation, isask, subReplys = []}: ExprReply, userId: number, authorId: number) =>
  !evaluation && isask === 1 && userId > 0 && userId === authorId && !subReplys.length;

/** The asker is asked back, and nobody has said more. */
export const mustAskerAnswer = (
  reply: SubReply,
  message: ExprReply,
  userId: number,
  askerId: number,
  authorId: number,
) =>
  typeOfSubReply(reply, authorId) === 'pumpAsk_master' &&
  userId > 0 &&
  userId === askerId &&
  message.subReplys?.length === 1;

/** The asker's latest judgement of an answer; 0 where there is none. */
export const markOf = (messages: readonly ExprReply[] = []) =>
  messages.findLast(({evaluation}) => evaluation)?.evaluation ?? 0;

export const shownLabels = (labels: readonly (Label | null | undefined)[] = []): Label[] =>
  labels.every(label => label) ? (labels as Label[]).filter(({status}) => status !== 2) : [];
