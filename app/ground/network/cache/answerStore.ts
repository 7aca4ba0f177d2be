/*
 * Keeps the last answers as rows of one cache collection; `table` awaits `CacheDB.init()` before
 * each operation, so callers need no set-up of their own.
 */
import type {LastAnswer} from '../lastAnswers.ts';
import {CacheDB} from './CacheDB.ts';
import {LAST_ANSWERS} from './definitions.ts';

async function table() {
  await CacheDB.init();
  return CacheDB.collection(LAST_ANSWERS);
}

/** The service's answers, each under its user and the name of what was asked. */
export const answerStore = {
  put: async (userId: number, question: string, {text, at}: LastAnswer) =>
    (await table()).insertOne({userId, question, answer: text, at}),

  async get(userId: number, question: string): Promise<LastAnswer | undefined> {
    const [row] = await (await table()).find({userId, question}).limit(1).toArray();
    // With no matching row, `row` is undefined and goes out as the miss that the return type
    // promises.
    return row && {text: String(row.answer), at: Number(row.at)};
  },

  remove: async (userId: number, question: string) => (await table()).delete({userId, question}),

  clear: async () => (await table()).clear(),
};
