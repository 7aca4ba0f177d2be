import {observable, runInAction} from 'mobx';
import {type Card, careFor, cardFor} from '../../../almanac/liuyao/asked/cardFor.ts';
import {present} from '../../../almanac/liuyao/asked/learned/present.ts';
import {isLyPaiPan, type PaiPan} from '../../charts/paipan/index.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {numbersHere} from '../../ground/platform/numbersHere.ts';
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
const cards = new WeakMap<Owned, Card | undefined>();

type Owned = Pick<PaiPan, 'isOwner' | 'paiPanTypeId' | 'need' | 'desc' | 'type1' | 'type2' | 'sex'>;

/** What belongs to a chart for its owner. Others are asked nothing. */
export function cardOf(paipan: Owned): Card | undefined {
  if (!paipan.isOwner) return undefined;
  if (!isLearned.get()) {
    learn();
    return undefined;
  }
  if (!cards.has(paipan))
    cards.set(paipan, (isLyPaiPan(paipan.paiPanTypeId) ? cardFor : careFor)(paipan, paipan.need, numbersHere()));
  return cards.get(paipan);
}

/** Nothing is read, nor sold, to somebody who may need help. */
export const isHeldUp = (card: Card | undefined) => card?.shows === 'care' || card?.shows === 'help';

/** A figure says nothing to its owner while they may need help, nor before that is known. */
export const isSilent = (paipan: PaiPan) =>
  isHeldUp(cardOf(paipan)) || (paipan.isOwner && Boolean(paipan.desc) && !isLearned.get());

/** Whoever needs help gets that in the place of all that is sold, until they say that all is well. */
export function helpOf({paipan}: Pick<ResultPageHandler, 'paipan'>) {
  const card = cardOf(paipan);
  return card?.shows === 'help' ? card.help : undefined;
}

export const mayBuy = ({paipan}: Pick<ResultPageHandler, 'paipan'>) => !isHeldUp(cardOf(paipan));
