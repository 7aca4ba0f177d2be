import {get, put, remove} from '../../ground/shell/storage.ts';
import type {PaiPan, PaiPanPage} from './chart.ts';

const KEY = 'chartNeed';
const MONTH = 30 * 86_400_000;

type Cast = Pick<PaiPan, 'qigua' | 'input' | 'theTime' | 'desc'>;
/** Two questions may be cast from the same minute. */
const idOf = ({qigua, input, theTime, desc}: Cast) => `${qigua} ${input} ${theTime} ${desc}`;

/**
 * What somebody has told of themselves below a chart that isn't saved. The phone keeps it: the address of such a chart, which people
 * pass on, has no word of it.
 */
export function keepNeed({need, ...cast}: PaiPan) {
  if (need) put(KEY, idOf(cast), {need}, MONTH);
}

/** A chart that is cast again from its address. */
export async function withNeed<Page extends PaiPanPage>(page: Page): Promise<Page> {
  const told = await get<Pick<PaiPan, 'need'>>(KEY, idOf(page.paipan)).catch(() => undefined);
  return {...page, paipan: {...page.paipan, ...told}};
}

export const forgetNeed = (cast: Cast) => remove(KEY, idOf(cast));

export const forgetNeeds = () => remove(KEY);
