import {browserStore} from '../../platform/browserStore.ts';
import type {LastAnswer} from '../lastAnswers.ts';

/** All tabs of a browser share it, while only one of them gets the cache database. */
const inStore = browserStore('answers');

const LASTING = 60 * 86_400_000;
let isTidied = false;

/** Once in a run of the app is enough. */
async function tidy() {
  if (isTidied) return;
  isTidied = true;
  const oldest = Date.now() - LASTING;
  await inStore('readwrite', store => {
    const rows = store.openCursor();
    rows.onsuccess = () => {
      const row = rows.result;
      if (row && (row.value as LastAnswer).at < oldest) row.delete();
      row?.continue();
    };
    return rows;
  });
}

export const answerStore = {
  async put(userId: number, question: string, answer: LastAnswer) {
    await inStore('readwrite', store => store.put(answer, `${userId} ${question}`));
    await tidy();
  },

  get: (userId: number, question: string) =>
    inStore<LastAnswer | undefined>('readonly', store => store.get(`${userId} ${question}`)),

  remove: (userId: number, question: string) => inStore('readwrite', store => store.delete(`${userId} ${question}`)),

  clear: () => inStore('readwrite', store => store.clear()),
};
