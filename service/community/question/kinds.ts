/** 3 is for what has yet to show, 4 for what the asker can't tell. */
export const Evaluation = {none: 0, accurate: 1, inaccurate: 2, toVerify: 3, noSense: 4, uncertain: 5} as const;

/** After one of these judgements the asker can still judge. Any other judgement is final. */
export const YET_TO_SHOW: readonly number[] = [Evaluation.none, Evaluation.toVerify, Evaluation.uncertain];

export const ORDER = {time: 0, accuracyRate: 1, honestScore: 2, noFeedback: 3, lookOnly: 4} as const;

/** What a word below an answer is, and what may be said on it: the names of the buttons. */
type RemarkKind = 'feedback' | 'pumpAsk' | 'comment';
type SubKind = 'pumpAsk' | 'pumpAsk_master' | 'pumpAsk_reply' | 'thanksReply' | 'reply' | 'srComment';
export type Said = SubKind | 'pursue';

type Flags = {isask: number; isReply: number; isThanks: number};

export const remarkKind = (remark: {evaluation: number; isask: number; userId: number}, askerId: number): RemarkKind =>
  remark.isask === 1 ? 'pumpAsk' : remark.evaluation || remark.userId === askerId ? 'feedback' : 'comment';

export function subKind({isask, isReply, isThanks, userId}: Flags & {userId: number}, authorId: number): SubKind {
  if (isask !== 1) return isReply === 1 ? 'reply' : 'srComment';
  if (isReply === 1) return isThanks ? 'thanksReply' : 'pumpAsk_reply';
  return userId === authorId ? 'pumpAsk_master' : 'pumpAsk';
}

/** What the flags of a new word say that it is. */
export function saidBy({isask, isReply, isThanks}: Flags): Said {
  if (isask !== 1) return isReply === 1 ? 'reply' : 'srComment';
  if (isReply !== 1) return 'pursue';
  return isThanks ? 'thanksReply' : 'pumpAsk_reply';
}

/** The flags that mean just this, whatever else a request may have written into them. */
export const flagsOf = (said: Said): Flags => ({
  isask: said === 'reply' || said === 'srComment' ? 0 : 1,
  isReply: said === 'pursue' || said === 'srComment' ? 2 : 1,
  isThanks: said === 'thanksReply' ? 1 : 0,
});

/** Between the asker and the master, and while a reward is open for them alone. */
export const isPrivate = (kind: RemarkKind | SubKind) => kind !== 'comment' && kind !== 'srComment' && kind !== 'reply';

type Talkers = {writer: number; asker: number; author: number};

/**
 * The buttons that somebody has below a word. A thread of questions ends with thanks, or with somebody who has nothing more to
 * ask.
 */
export function mayBeSaid(kind: RemarkKind | SubKind, wordBy: number, {writer, asker, author}: Talkers): Said[] {
  const isAsker = writer === asker;
  const isAuthor = writer === author;
  if (writer === wordBy) return [];
  switch (kind) {
    case 'feedback':
      return isAuthor ? ['pursue'] : isAsker ? [] : ['srComment'];
    case 'comment':
      return isAuthor ? ['reply'] : ['srComment'];
    case 'srComment':
      return ['reply'];
    case 'reply':
      return ['srComment'];
    case 'pumpAsk':
      return isAuthor ? ['pumpAsk_reply'] : isAsker ? [] : ['srComment'];
    case 'pumpAsk_master':
      return isAsker ? ['pumpAsk_reply'] : ['srComment'];
    case 'pumpAsk_reply':
      return isAsker || isAuthor ? ['pursue', 'thanksReply'] : ['srComment'];
    case 'thanksReply':
      return [];
  }
}
