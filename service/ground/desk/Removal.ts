import type {JobContext} from '../jobs.ts';

/** How the operator takes something away from its readers, and gives it back. Its writer hears of both. */
export type Removal = {
  remove(context: JobContext, id: number, reason: string): void;
  restore(context: JobContext, id: number): void;
};
