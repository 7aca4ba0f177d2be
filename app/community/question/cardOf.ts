import {observable, runInAction} from 'mobx';
import {type Card, careFor, cardFor} from '../../../almanac/liuyao/asked/cardFor.ts';
import {present} from '../../../almanac/liuyao/asked/learned/present.ts';
import {isLyPaiPan, type PaiPan} from '../../charts/paipan/index.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {isAbroad} from '../../ground/platform/isAbroad.ts';
import {insist} from '../../ground/shell/insist.ts';

/** Whether questions can be understood. Browsers fetch what that takes behind the app. */
const isLearned = observable.box(Boolean(present.table));

let learning: Promise<void> | undefined;

function learn() {
  learning ??= insist(present.fetch).then(
    () => runInAction(() => isLearned.set(true)),
    () => void (learning = undefined),
  );
}

/** A record never changes: another one takes its place. */
const cards = new WeakMap<PaiPan, Card | undefined>();

/** What stands below a chart for its owner. Others are asked nothing. */
export function cardOf(paipan: PaiPan): Card | undefined {
  if (!paipan.isOwner) return undefined;
  if (!isLearned.get()) {
    learn();
    return undefined;
  }
  if (!cards.has(paipan))
    cards.set(paipan, (isLyPaiPan(paipan.paiPanTypeId) ? cardFor : careFor)(paipan, paipan, isAbroad()));
  return cards.get(paipan);
}

/** A figure says nothing to its owner while they may need help, nor before that is known. */
export const isSilent = (paipan: PaiPan) =>
  cardOf(paipan) !== undefined || (paipan.isOwner && Boolean(paipan.desc) && !isLearned.get());

/** Whoever needs help gets that in the place of all that is sold. */
export const inNeed = ({paipan}: Pick<ResultPageHandler, 'paipan'>) => cardOf(paipan)?.inNeed;

/** Nobody in need is offered anything for money, nor anybody of whom that isn't known yet. */
export function mayBuy({paipan}: Pick<ResultPageHandler, 'paipan'>) {
  const card = cardOf(paipan);
  return card?.shows !== 'care' && !card?.inNeed;
}

/** Whether the page shows only help, until its owner goes on to the chart. */
export const isHelped = ({paipan}: Pick<ResultPageHandler, 'paipan'>) => cardOf(paipan)?.shows === 'help';
