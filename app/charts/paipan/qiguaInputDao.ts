import {CacheDB} from '../../ground/network/cache/CacheDB.ts';
import type {Row} from '../../ground/network/cache/define.ts';
import {QIGUA_INPUT} from '../../ground/network/cache/definitions.ts';
import {type CastingInput, type MethodData, methodText} from './castingInput.ts';

type Stored = Row<typeof QIGUA_INPUT>;

const collection = async () => {
  await CacheDB.init();
  return CacheDB.collection(QIGUA_INPUT);
};

let last: Promise<unknown> = Promise.resolve();

/** One after the other: nobody waits for a writing, and the next cast's must not be taken for this one's. */
function inTurn<T>(work: () => Promise<T>): Promise<T> {
  const done = last.then(work);
  last = done.catch(() => {});
  return done;
}

/** The cast that has no answer yet, kept over a restart of the app. */
export const qiguaInputDao = {
  /** A cast must not fail because it can't be remembered. */
  _insert: (record: CastingInput & {qiguaData: MethodData}) =>
    inTurn(async () => (await collection()).insertOne(qiguaInputDao._format(record))).catch(() => {}),

  _selectFirst: () => inTurn(async () => (await collection()).find({}).limit(1).toArray()),

  _deleteAll: () => inTurn(async () => (await collection()).clear()).catch(() => {}),

  _format({isLeapMonth, type1, type2, qiguaData, ...record}: CastingInput & {qiguaData: MethodData}): Stored {
    const {description, userName, sex, inputTime, dateType, qigua} = record;
    return {
      description,
      userName,
      sex,
      type1: Number.parseInt(String(type1)),
      type2: Number.parseInt(String(type2)),
      inputTime,
      dateType,
      isLeapMonth: isLeapMonth ? 1 : 0,
      qigua,
      qiguaData: methodText(qiguaData),
    };
  },
};
