import {questionRemoval} from '../../charts/paipan/index.ts';
import type {Removal, Reportable} from '../../ground/desk/index.ts';
import {endIfForOne} from './ending.ts';
import {offerOf, placesOf} from './offers.ts';

/** The only master who was asked can't read a question any more that was removed: nobody waits for them, nor for the money. */
export const askedRemoval: Removal & Reportable = {
  ...questionRemoval,
  remove(context, id, reason) {
    const {db} = context;
    if (!questionRemoval.remove(context, id, reason)) return false;
    const isAnswered = placesOf(db, id).some(({answeredAt}) => answeredAt !== null);
    if (offerOf(db, id)?.isSettled === 0 && !isAnswered) endIfForOne(context, id);
    return true;
  },
};
