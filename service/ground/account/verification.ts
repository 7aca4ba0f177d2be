/*
 * Offers the calls by which a phone proves something before or beside logging in: codes by SMS or
 * mail, the puzzle that can be asked for on the way, and the check of an Apple token. Both kinds
 * of code go through `sendCode` with the place where the piece was dropped, and are counted under
 * the `CODES` limit. The puzzle is kept per device, so a guest can fetch one, solve it and send
 * its place with the next request for a code.
 */
import {slowAction, text, whole} from '../action.ts';
import {mail as address, phone} from './accounts.ts';
import {CODES, noteAttempt} from './attempts.ts';
import {NO_PLACE, sendCode} from './codes.ts';
import {createPuzzle, dropPuzzle} from './puzzle.ts';
import {judgeApple, VerifyResult} from './third.ts';

/** The place where the user dropped the puzzle's piece. */
const locationX = whole(NO_PLACE);

/**
 * A request without `locationX` passes `NO_PLACE`, which tells `sendCode` that no solution came
 * along. `userLogin.getDynamicCode` is this same action, so a change here reaches both.
 */
const sendToPhone = slowAction(
  {phoneNumber: phone, configType: text(), locationX},
  async ({phoneNumber, locationX: place}, context) => sendCode(context, phoneNumber, place),
  CODES,
);

export const publicSMS = {sendCode: sendToPhone};

export const mail = {
  sendCode: slowAction(
    {email: address, locationX},
    async ({email, locationX: place}, context) => sendCode(context, email, place),
    CODES,
  ),
};

/**
 * Puzzles are found by device, not by user, because whoever needs one may not have an account yet.
 * `createImage` is repeatable, so its reply isn't kept for a second attempt.
 */
export const VerifyImageAction = {
  createImage: slowAction({}, async (_, {db, device}) => ({data: await createPuzzle(db, device)}), {
    isRepeatable: true,
  }),
  clearCache: slowAction({}, async (_, {db, device}) => {
    dropPuzzle(db, device);
    return {};
  }),
};

export const accountValidation = {
  /** Checks what "Sign in with Apple" gave the phone. The verdict is the reply's `code`. */
  verify: slowAction({user: text(200), identityToken: text(5000)}, async (record, {db, session}) => {
    // A bad token isn't refused here: the call succeeds and carries, say, -2 for an illegal one.
    const code = await judgeApple(record);
    // The note joins the session's id and the Apple user, so the success counts for that pair
    // alone. Without a session there is nothing to tie it to, and only the verdict goes back.
    if (code === VerifyResult.SUCCESS && session) noteAttempt(db, 'appleVerified', `${session.id} ${record.user}`);
    return {code};
  }),
};
