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
};

/** The answers that the operator may give, with the words that explain them. */
export type Answers = Record<string, string>;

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
  /** For what waits. */
  answers?: Answers;
  /** For what is done, such as to take a decision back. */
  changes?: Answers;
  /**
   * The answers that may give people money back. The desk tries them, undoes that, and says what they cost before the yes: what they do
   * beside the database has to wait for its `afterwards`.
   */
  mayCost?: readonly string[];
  /** The answers that nobody can take back, as the desk says before the yes. */
  final?: readonly string[];
  /** Brings something new into the world, such as a notice. */
  makes?: Answers;
  /** One transaction. `note` is what the operator wrote behind the answer. */
  settle?(row: any, answer: string, note: string, context: JobContext): void;
  make?(answer: string, note: string, context: JobContext): void;
};

/** By the names that the operator types. A kind's name has no hyphen. */
export type Kinds = Record<string, Kind>;
