import type {JobContext} from '../jobs.ts';

/** What a query of the desk finds. */
export type Row = {
  id: number | string;
  /** Since when it waits. */
  since?: number | null;
  /** For a text that its author may send anew: a decision counts only for the one that was read. */
  changedAt?: number;
  /** Whom a decision on it concerns, so that it stands with what was decided about them. */
  userId?: number | null;
  /** The desk adds it. */
  isWaiting?: boolean;
};

/**
 * What takes a decision back: another answer, "reopen", also one to something else, "circle-5 remove", with what has to stand behind it
 * to make it as it was, "price 18 24". Or nothing does, and what people can do instead.
 */
type WayBack = string | {never: string};

/**
 * An answer that the operator may give. All that the desk says of it comes from here, but for who gets or loses coins by it: to know that, the
 * desk tries it and undoes that. So what it does beside the database has to wait for `afterwards`.
 */
export type Answer = {
  /** What it does. */
  does: string;
  /** An example of what has to stand behind it. Without one the operator may write something or nothing. */
  note?: string;
  /** What else may stand there: "原因，本人会看到". */
  adds?: string;
  /**
   * Whether it can be given now, or a text why not. Unless this says so, that is while something waits, or always where nothing ever
   * does.
   */
  when?(row: any, context: JobContext): boolean | string;
  /** A function is asked once the decision is made. */
  undo: WayBack | ((row: any, context: JobContext) => WayBack);
};

/**
 * Something that the operator decides, such as withdrawals. Its numbers are its own: `withdrawals-17` is nothing else.
 *
 * The queries end with their order, since the desk reads one page of them. They also find a single row by its `id`.
 */
export type Kind = {
  title: string;
  /** Finds what waits for a decision, what is most urgent first. */
  waiting?: string;
  /** Finds what has been decided or published, the latest first. */
  done?: string;
  /** Finds by the words for `?1`, among them the number. */
  find?: string;
  /** The line that shows it. Further lines stand below it, each with as many of its own as it has. */
  describe(row: any, context: JobContext): string | string[];
  /** More lines, for a look at this one alone. */
  details?(row: any, context: JobContext): string[];
  /** The address at which the operator sees all of it, if there is more to see. */
  link?(row: any, context: JobContext): string | undefined;
  answers: Record<string, Answer>;
  /** One transaction. `note` is what the operator wrote behind the answer. */
  settle(row: any, answer: string, note: string, context: JobContext): void;
  /** Brings something new into the world, such as a notice. */
  makes?: Record<string, Pick<Answer, 'does' | 'note' | 'adds'>>;
  make?(answer: string, note: string, context: JobContext): void;
};

/** By the names that the operator types. A kind's name has no hyphen. */
export type Kinds = Record<string, Kind>;
