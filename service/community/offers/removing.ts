import {questionRemoval} from '../../charts/paipan/index.ts';
import type {Removal, Reportable} from '../../ground/desk/index.ts';
import {notify, quote} from '../../ground/messages/index.ts';
import {endIfForOne} from './ending.ts';
import {offerOf, placesOf} from './offers.ts';

/**
 * The question may come back while its reward runs, and its asker hears what becomes of the money. The only master who was asked
 * can't read it any more: nobody waits for them.
 */
export const askedRemoval: Removal & Reportable = {
  ...questionRemoval,
  remove(context, id, reason) {
    const {db} = context;
    if (!questionRemoval.remove(context, id, reason)) return false;
    const offer = offerOf(db, id);
    const answered = placesOf(db, id).filter(({answeredAt}) => answeredAt !== null);
    if (!offer || offer.isSettled || answered.length === offer.places) return true;
    if (endIfForOne(context, id)) return true;
    const {userId: to} = db.get<{userId: number}>('SELECT userId FROM chart WHERE id = ?', id)!;
    const subject = '悬赏结束后，没有人回答的名额会退回易币';
    notify(context, {to, subject, text: quote(`chart ${id}`), paipanId: id});
    return true;
  },
};
