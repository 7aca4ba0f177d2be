import type {Liuqing} from '../branches.ts';

/** How a matter stands: well, rather well, rather badly, badly. */
export type Grade = 0 | 1 | 2 | 3;

/**
 * Where a life or somebody's health is at stake, nothing is promised, and the police or doctors come first. `noSigns` is for what no
 * chart may answer: the first sentence is all that is said.
 */
type Care = 'search' | 'health' | 'noSigns';

/** `newYear` is Spring Festival. */
type Span = 'week' | 'month' | 'year' | 'newYear';

export type Subject = {
  /** The name of what its line stands for. */
  name: string;
  /** The relation whose line stands for it, or the asker's line, or the other side's. */
  line: Liuqing | '世' | '应';
  /** The answer for each grade: it says how things stand, never what to do about it. */
  answers: readonly [string, string, string, string];
  care?: Care;
  /** Nobody knows what is asked: the answer only weighs the signs, and never advises to wait. */
  isUnknown?: boolean;
  /** Said right behind every answer, or before it where that is more urgent. */
  note?: string;
  isNoteFirst?: boolean;
  /** Decided within days; other matters take months. */
  isQuick?: boolean;
  /** Something that has to come along for it to be settled, such as the letter of appointment for a post. */
  companion?: {liuqing: Liuqing; name: string};
  /** Two sides have to come together, or to stay so. */
  isUnion?: boolean;
  /** Two are to come apart: what would hold them together is in the way. */
  isParting?: boolean;
  /** The person against the asker, in the response line, or with `isOfOther` in the line that is asked about. */
  other?: string;
  isOfOther?: boolean;
  /** They have to be able to do it: who has nothing pays nothing back. */
  needsOther?: boolean;
  /** It asks what others want, not what they can do. */
  isAttitude?: boolean;
  /** The stronger of asker and other side wins. */
  isContest?: boolean;
  /** It is awaited: it comes soon if it moves towards the asker, even where it presses them. */
  isAwaited?: boolean;
  /** Nobody can do anything about it, or others have to: it gets no advice. */
  isOutOfHand?: boolean;
  /** The asker carries it through with others, who help or get in the way. Nobody competes for rain, or gives way to a key. */
  isDealing?: boolean;
  /** Somebody looks for it. */
  isSoughtFor?: boolean;
  /** It asks how things are, or about a time of its own such as this week: nothing comes due. */
  isState?: boolean;
  /** It comes in a year, not in a month or on a day. */
  isLifelong?: boolean;
  /** Others have fixed its day, as that of an exam: nothing comes due. */
  isDated?: boolean;
  /** Luck alone decides it: no date sends anybody to try theirs. */
  isChance?: boolean;
  /** The asker hopes for it before this one ends. */
  within?: Span;
  /** The asker means the next one. */
  notBefore?: Span;
  isToday?: boolean;
  /** The answer names the date, or the direction. */
  asks?: 'when' | 'where';
  /** Said first where somebody asks whether it is near or far. */
  nearOrFar?: readonly [near: string, far: string];
  /** It was left in a taxi, or stolen: nobody looks for it at home. */
  isPlaceKnown?: boolean;
  /** The person whom the question is taken to be about, so that the asker can put it right. */
  meant?: string;
  /** Somebody asks on another's behalf: the asker's line stands for that person. */
  isForFriend?: boolean;
  /** It is how somebody else fares. Their line needs nothing from the asker's. */
  isTheirs?: boolean;
};
