import type {Teller, UserContext} from './action.ts';
import type {Database} from './database.ts';
import type {Kinds} from './desk/Kind.ts';
import type {Jobs} from './jobs.ts';
import type {Step} from './migrate.ts';
import type {Kind} from './shown.ts';
import type {Routes} from './site.ts';

/** In words for who wants to leave, with the page on which they can settle it. */
type Tie = {text: string; page: string; pageData?: object};

export type Feature = Jobs & {
  /**
   * The steps that make the feature's tables. New steps are only added at the end; a step may rebuild a table that others refer to,
   * or be code. Every table has an `id INTEGER PRIMARY KEY AUTOINCREMENT`, so that no id is used twice.
   */
  tables: readonly Step[];
  /** Addresses of its own, beside its actions. */
  routes?: Routes;
  /** The same for what there is once, however many processes answer, such as the ways of live pictures. */
  soleRoutes?: Routes;
  /** The records of its own that have words or pictures, by the names that `withhold` and files call them: "answer" (`shown.ts`). */
  shows?: Readonly<Record<string, Kind>>;
  /** The feature's part of the small community that an empty database starts with. */
  seed?(db: Database): void;
  /** The decisions that wait for the operator. */
  desk?: Kinds;
  /** What somebody has under way that others wait for: nobody deletes their account before that is settled. */
  ties?(context: Pick<UserContext, 'db' | 'userId'>): Tie | undefined | readonly (Tie | undefined)[];
  /** The operator has stopped somebody's account: whoever waits for them gets their money, or may ask somebody else. */
  stop?(context: Teller & {userId: number}): void;
  /** Somebody deletes their account: takes out what the feature keeps of them. The books stay, and what others have answered. */
  leave?(context: UserContext): void;
};

/** The `leave` of a feature whose tables hold rows about one user each, in which nobody else has a share. */
export const forgetRows =
  (...tables: string[]) =>
  ({db, userId}: Pick<UserContext, 'db' | 'userId'>) => {
    for (const table of tables) db.run(`DELETE FROM ${table} WHERE userId = ?`, userId);
  };
