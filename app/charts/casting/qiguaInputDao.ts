import {get, put, remove} from '../../ground/shell/storage.ts';

/** A cast on its way to its chart. */
export type CastingInput = {
  description: string;
  myDescribe: string;
  userName: string;
  /** A `SexEnum` value */
  sex: number;
  type1: number;
  type2: number;
  /** "YYYY-MM-DD HH:mm" of the civil calendar. Empty while the cast waits for its minute. */
  inputTime: string;
  /** Method code, see `qiguaType` */
  qigua: number;
  /** The entry of the method */
  qiguaData: string;
};

/** Whether somebody gave its time, or it is the one of its first attempt, and whether there was one. */
type Kept = CastingInput & {isTimeGiven?: boolean; isTried?: boolean};

const KEY = 'qiguaInput';

/**
 * The latest cast without a chart, kept over a restart of the app. It isn't in the cache database: that opens too slowly for a
 * toss that is followed by the end of the app, and some browsers forget it with the page.
 */
const castKeptAt = (place: number) => ({
  _insert: (input: Kept) => put(KEY, place, input),
  /** Nothing when there is none. */
  _selectFirst: () => get<Kept>(KEY, place).catch(() => undefined),
  _deleteAll: () => remove(KEY, place),
});

/** That of the casting form. */
export const qiguaInputDao = castKeptAt(1);
/** That of a page for a certain kind of question, below which the form still holds its own. */
export const guidedInputDao = castKeptAt(2);
