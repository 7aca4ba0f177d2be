import {isLyPaiPan} from '../../charts/paipan/index.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import type {Word} from '../../ground/kit/Words.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';

const RUNNING = 1;

/** From the page of one's own question to its report, once all answers are in. */
export function reportOf({isOwner, isSave, isPaipanType, paipan, paipanId}: ResultPageHandler): Word | undefined {
  if (!isOwner || !isSave || !isPaipanType || !isLyPaiPan(paipan.paiPanTypeId) || paipan.offerState === RUNNING)
    return undefined;
  return {text: '专属报告', onPress: () => gotoCheck('exclusiveReportClassify', undefined, {paipanId})};
}
