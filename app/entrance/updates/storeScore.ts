import {askForReview} from '../../ground/platform/storeReview';
import {get, put} from '../../ground/shell/storage.ts';
import {Config} from './Config.ts';
import {hasAnswered} from './RatingPrompt.ts';

/** Counts a happy moment. Each time there were enough of its kind, the store may ask for a rating; the first never asks. */
async function count(moment: keyof typeof Config.iosStoreScore) {
  const known = Number(await get(moment, '1').catch(() => 0)) || 0;
  put(moment, '1', known + 1);
  const isTime = known > 0 && (known + 1) % Config.iosStoreScore[moment] === 0;
  if (isTime && !(await hasAnswered())) await askForReview().catch(() => {});
}

export const appStartRequestReview = () => count('startNum');
export const releaseRequestReview = () => count('releaseNum');
/** 1: the answer was right. */
export const feedbackRequestReview = async (evaluation: number) => {
  if (evaluation === 1) await count('accurateNum');
};
