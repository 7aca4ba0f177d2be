import {type Card, cardFor} from '../../../almanac/liuyao/asked/cardFor.ts';
import {isLyPaiPan, type PaiPan} from '../../charts/paipan/index.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';

/** A record never changes: another one takes its place. */
const cards = new WeakMap<PaiPan, Card>();

/** What stands below a chart for its owner. Others are asked nothing, and neither are those whose chart is read from a birth. */
export function cardOf(paipan: PaiPan): Card | undefined {
  if (!paipan.isOwner || !isLyPaiPan(paipan.paiPanTypeId)) return undefined;
  const card = cards.get(paipan) ?? cardFor(paipan, paipan);
  cards.set(paipan, card);
  return card;
}

/** Whoever needs help gets that in the place of all that is sold. */
export const inNeed = ({paipan}: Pick<ResultPageHandler, 'paipan'>) => cardOf(paipan)?.inNeed;

/** Nothing else stands on the page until they go on. */
export const isHelped = ({paipan}: Pick<ResultPageHandler, 'paipan'>) => cardOf(paipan)?.shows === 'help';
