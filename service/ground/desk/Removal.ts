import type {Context} from '../action.ts';
import type {Database} from '../database.ts';
import type {JobContext} from '../jobs.ts';
import {erase, isWithheld, putBack, withhold} from '../withheld.ts';

type Kept = Pick<Context, 'db' | 'files'>;

/** How the operator takes something away from its readers, and gives it back. Its writer hears of both. */
export type Removal = {
  /** Answers whether it was still there, since its writer may have deleted it. */
  remove(context: JobContext, id: number, reason: string): boolean;
  restore(context: JobContext, id: number): void;
  /** Its writer earns by it again. `restore` does that, too: this is for what can't come back because its words are erased. */
  payAgain?(context: JobContext, id: number): void;
  /** Its writer wants it gone for good: empties what `restore` would still need, beyond what `withhold` has taken. */
  erase?(context: Kept, id: number): void;
};

/** Something that people can report. */
export type Reportable = Partial<Removal> & {
  /** What `shown` calls it: "answer". Without a name only its chart is known. */
  name?: string;
  /** The kind under which the desk has it, too. */
  kind?: string;
  /** The records that people read along with it, by their names: who decides on it has to see them, too. */
  within?(db: Database, id: number): readonly string[];
};

/** Lets go for good of something that was removed: its writer has deleted it. */
export function eraseRecord(context: Kept, removal: Reportable, id: number) {
  const name = `${removal.name} ${id}`;
  removal.erase?.(context, id);
  erase(context.db, name);
  context.files.release(name);
}

/** For words that nothing else hangs on. `writer` finds the `userId` of who has written them. */
export const removalOfWords = (
  name: string,
  writer: string,
  partsOf: (id: number) => Parameters<typeof withhold>[3],
): Removal & Reportable => ({
  name,
  remove({db}, id) {
    const found = db.get<{userId: number}>(writer, id);
    if (!found || isWithheld(db, `${name} ${id}`)) return false;
    withhold(db, `${name} ${id}`, found.userId, partsOf(id));
    return true;
  },
  restore: ({db}, id) => void putBack(db, `${name} ${id}`),
});
