import {AdvertStatisticManager} from '../../entrance/adverts/statistic/index.ts';
import {HttpConnection} from '../../ground/network/HttpConnection.ts';
import {PublicState} from '../../ground/network/indicators.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {MEN, WOMEN} from '../../../almanac/liuyao/categories.ts';
import {lyTypeData} from '../../../almanac/liuyao/typeData.ts';
import {inChinese} from '../../ground/shell/languages/phrases.ts';
import {Config} from './Config.ts';
import {SexEnum} from './enumerations.ts';
import {t} from '../../ground/shell/I18n.ts';
import {Log} from '../../ground/shell/Log.ts';
import type {PaiPanPage} from './chart.ts';
import type {LyCast} from './LyCast.ts';
import {ShanCeStatisticManager} from './ShanCeStatisticManager.ts';

export type {LyCast} from './LyCast.ts';

declare module '../../ground/platform/emitter.ts' {
  interface Events {
    /** The id of a chart that somebody has cast while they were choosing among theirs. */
    chartKept: number;
  }
}

/** Told with the id of a chart that somebody has cast while they were choosing among theirs. */
export const CHART_KEPT = 'chartKept';

/** The chart with its id, which is 0 unless the service has kept it. */
export type CastAnswer = PaiPanPage & {pid: number};

/** A refused cast can't be repeated as it is; a failed one is worth a second press, with the same data. */
export type CastOutcome = {end: 'cast'; answer: CastAnswer} | {end: 'refused'} | {end: 'failed'};

/**
 * Casts a six-line chart. If anything went wrong, the user has been told. Without a network the phone casts it, unless it
 * `needsId`, which only the service gives.
 */
export async function castChart(casting: LyCast, needsId = false): Promise<CastOutcome> {
  const answer = await sendCast(
    {chatRoomId: Config.chatRoomId, limit: 0, indexId: 0, ...casting, ...categoryNamedBy(casting)},
    needsId,
  );
  if (!answer) return {end: 'failed'};
  if (answer.isSucc === -1) {
    warnRefusal(answer);
    return {end: 'refused'};
  }
  return {end: 'cast', answer};
}

/** Whoever writes the name of a category has chosen it, in whatever language. Those of love are called the same for men and women. */
function categoryNamedBy({type1, sex, desc, description = desc}: LyCast) {
  if (Number(type1)) return undefined;
  const name = inChinese(String(description ?? '').trim());
  const ofOthers = Number(sex) === SexEnum.man ? WOMEN : MEN;
  const found = lyTypeData
    .filter(({value}) => value && value !== ofOthers)
    .flatMap(({value, values}) => values.map(second => ({type1: value, type2: second.value, name: second.name})))
    .find(second => second.name === name);
  return found && {type1: found.type1, type2: found.type2};
}

/** Answers refusals too, as their callers tell them from failures; nothing when the service could not be asked. */
async function sendCast(cast: LyCast, needsId: boolean) {
  const connection = new HttpConnection();
  // The button that casts shows that it is at work.
  connection.sOnState = PublicState.holdPage;
  connection.autoGotoError = false;
  if (!needsId) connection.withoutNetwork = async () => (await import('./castHere.ts')).castHere(cast);
  connection.config.retryNum = 1;
  ShanCeStatisticManager.createPaiPanEvent();
  AdvertStatisticManager.createPaiPanEvent();
  try {
    return (await connection.syncPostAction('lyPaipan', 'qigua', cast as never)) as Reply<'lyPaipan', 'qigua'>;
  } catch (failure) {
    Log.warn(failure);
    return undefined;
  }
}

/** Most refusals are about the time; the others say what they are about. */
function warnRefusal(answer: object) {
  const {succText, data} = answer as {succText?: string; data?: {fault?: string}};
  Log.warn(data?.fault && data.fault !== 'time' ? succText : t('bus.qigua.timeTip'));
}
