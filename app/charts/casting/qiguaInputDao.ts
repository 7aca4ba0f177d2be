import {CacheDB} from '../../ground/network/cache/CacheDB.ts';
import {QIGUA_INPUT} from '../../ground/network/cache/definitions.ts';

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
  /** What the method has been given */
  qiguaData: string;
};

/** Whether somebody gave its time, or it is the one of its first attempt. */
type Kept = CastingInput & {isTimeGiven?: boolean};

const collection = () => CacheDB.collection(QIGUA_INPUT);

let last: Promise<unknown> = Promise.resolve();

/** One after the other: nobody waits for a writing, and the next cast's must not be taken for this one's. */
function inTurn<T>(work: () => Promise<T>): Promise<T> {
  const done = last.then(() => CacheDB.init()).then(work);
  last = done.catch(() => {});
  return done;
}

/** The latest cast without a chart, kept over a restart of the app. */
export const qiguaInputDao = {
  /** A cast must not fail because it can't be remembered. */
  _insert: (input: Kept) => inTurn(() => collection().insertOne(input)).catch(() => {}),

  _selectFirst: () =>
    inTurn(async () => {
      const [found] = await collection().find({}).limit(1).toArray();
      if (!found) return undefined;
      const {_id, isTimeGiven, ...input} = found;
      return {...input, isTimeGiven: isTimeGiven === 1} as Kept;
    }),

  _deleteAll: () => inTurn(() => collection().clear()).catch(() => {}),
};
