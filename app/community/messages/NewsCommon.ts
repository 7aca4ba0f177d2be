import {PaiPanService} from '../../charts/paipan/index.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {gotoCheck, gotoNamed} from '../../ground/shell/powers.ts';
import {Config} from './Config.ts';
import {getSystemNewsAwakeningType2, isSystemPm, stateOf, type SystemNewsState} from './kinds.ts';
import {NewsDao} from './NewsDao.ts';
import {type News, type SystemNews} from './records.ts';

export const NEWS_TYPE = {read: 1, delete: 2} as const;
type Change = (typeof NEWS_TYPE)[keyof typeof NEWS_TYPE];

/** Between the page that a message leads to and its data. */
const PAGE_NAVIGATION_SEPARATORS = '://';

const summaryPages = {system: 'systemNewsList', invite: 'inviteSystemNews', reward: 'rewardSystemNews'} as const;

/** The service hears of it in the background. The phone's own copy holds in any case. */
const unheard = () => {};

export function updateNewsListType({pmId: startPmId, fromUserId, busId, awakeningType}: News, type: Change) {
  const {appIds} = Config.newsConfig;
  ask('news', 'updateNewsListType', {startPmId, appIds, fromUserId, busId, awakeningType, type}).catch(unheard);
}

function updateServerSystemType(awakeningType2s: readonly number[], pmId: number, type: Change) {
  ask('news', 'updateSystemNewsType', {awakeningType2s: JSON.stringify(awakeningType2s), pmId, type}).catch(unheard);
}

/** Tells service and table that all messages of a list have been seen. */
export function readSystemType(state: SystemNewsState) {
  const kinds = getSystemNewsAwakeningType2(state);
  updateServerSystemType(kinds, 0, NEWS_TYPE.read);
  void NewsDao.updateSystemType(kinds);
}

export function deleteSystemType({pmId}: News) {
  const kinds = Config.newsConfig.systemPmType2;
  updateServerSystemType(kinds, pmId, NEWS_TYPE.delete);
  void NewsDao.deleteNewsList([pmId]);
  void NewsDao.deleteSystemNewsList(kinds);
}

/** Opens a chart where messages lead: what they are about stands before everything else, and what is new in it is marked. */
async function goPaiPan(answer: Promise<Reply<'news', 'selectNewsPaiPanMessage'>>) {
  const {pan, unReads} = (await answer).data;
  await gotoCheck('publicResultPage', undefined, {...pan, unReads});
}

/** Opens what a conversation or a summary is about. A chart that is gone has been told of. */
export function goPage(record: News) {
  const {pmId, busId: paipanId, fromUserId, unReadSum: sum, awakeningType, awakeningType2} = record;
  if (!isSystemPm(awakeningType)) {
    const asked = {paipanId, startPmId: pmId, fromUserId, sum};
    const options = {busy: true, besides: ['sum', 'startPmId']};
    return goPaiPan(ask('news', 'selectNewsPaiPanMessage', asked, options)).catch(unheard);
  }
  void NewsDao.readNews([pmId]);
  return gotoCheck(summaryPages[stateOf(awakeningType2)], undefined, record);
}

/** Opens the page that a message names: `walletPage://{"tab":1}`. Data that is no JSON goes as text. */
export async function goTarget(target: string) {
  const place = target.indexOf(PAGE_NAVIGATION_SEPARATORS);
  const [page, written] =
    place < 0 ? [target, undefined] : [target.slice(0, place), target.slice(place + PAGE_NAVIGATION_SEPARATORS.length)];
  await gotoNamed(page, parsed(written));
}

function parsed(text: string | undefined): unknown {
  try {
    return JSON.parse(text!);
  } catch {
    return text;
  }
}

/** Opens the subject of a system message. If it names a place below a chart, that place is opened. */
export async function systemNewsToPage({pmId, target, paipanId, paipanReplyId}: SystemNews) {
  if (target) await goTarget(target).catch(unheard);
  if (paipanId > 0 && paipanReplyId > 0)
    await goPaiPan(ask('news', 'selectRewardMessage', {pmId, paipanId}, {busy: true})).catch(unheard);
  else if (paipanId > 0) await PaiPanService.goPaiPanPage(paipanId);
}
