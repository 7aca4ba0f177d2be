import type {JobContext} from '../jobs.ts';

/** How the operator takes something away from its readers, and gives it back. Its writer hears of both. */
export type Removal = {
  /** Answers whether it was still there, since its writer may have deleted it. */
  remove(context: JobContext, id: number, reason: string): boolean;
  restore(context: JobContext, id: number): void;
  /** Its writer wants it gone for good: empties what `restore` would still need, beyond what `withhold` has taken. */
  erase?(context: JobContext, id: number): void;
};

/** Something that people can report. */
export type Reportable = Partial<Removal> & {
  /** What `shown` calls it: "answer". Without a name only its chart is known. */
  name?: string;
  /** The kind under which the desk has it, too. */
  kind?: string;
};
