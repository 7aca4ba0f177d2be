import type {Database} from '../database.ts';
import type {JobContext} from '../jobs.ts';

/** How the operator takes something away from its readers, and gives it back. Its writer hears of both. */
export type Removal = {
  /** Answers whether it was still there, since its writer may have deleted it. */
  remove(context: JobContext, id: number, reason: string): boolean;
  restore(context: JobContext, id: number): void;
};

/** Something that people can report. */
export type Reportable = Partial<Removal> & {
  /** Who has written it, and what it says: a reporter could name anybody. `chartId` is the chart below which it stands. */
  find?(db: Database, id: number): {userId: number | null; content: string; chartId?: number} | undefined;
  /** The kind under which the desk has it, too. */
  kind?: string;
};
