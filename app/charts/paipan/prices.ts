import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {Config} from './Config.ts';

type Prices = Reply<'appConfig', 'getReleaseConfig'>['releaseConfig'];
const prices = {release: [] as Prices, composite: [] as Prices, single: [] as Prices};

export const getReleaseConfig = () => prices.release;
export const getCompositeModeReleaseConfig = () => prices.composite;
export const getSingleModeReleaseConfig = () => prices.single;

/** Runs once at the start. Without an answer the lists stay empty. */
export async function loadReleaseConfig() {
  try {
    if (Config.appName === 'Fp' || Config.appName === 'ovCalendar') {
      const answer = await ask('appConfig', 'getBzReleaseConfig');
      prices.composite = answer.compositeModeReleaseConfig ?? [];
      prices.single = answer.singleModeReleaseConfig ?? [];
    } else {
      prices.release = (await ask('appConfig', 'getReleaseConfig')).releaseConfig ?? [];
    }
  } catch {
    // The release page says so when it has no prices.
  }
}
