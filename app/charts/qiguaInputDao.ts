import {CacheDB} from '../network/cache/CacheDB.ts';
import type {Row} from '../network/cache/define.ts';
import {QIGUA_INPUT} from '../network/cache/definitions.ts';
import {type CastingInput, type MethodData, methodText} from './castingInput.ts';

type Stored = Row<typeof QIGUA_INPUT>;

/** The cast that has no answer yet, kept over a restart of the app. */
export const qiguaInputDao = {
  async _insert(record: CastingInput & {qiguaData: MethodData}) {
    try {
      await CacheDB.init();
      await CacheDB.collection(QIGUA_INPUT).insertOne(this._format(record));
    } catch {
      // A cast must not fail because it can't be remembered.
    }
  },

  async _selectFirst() {
    await CacheDB.init();
    return CacheDB.collection(QIGUA_INPUT).find({}).limit(1).toArray();
  },

  async _deleteAll() {
    try {
      await CacheDB.init();
      await CacheDB.collection(QIGUA_INPUT).clear();
    } catch {
      // At worst a cast is offered again that has been answered.
    }
  },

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
