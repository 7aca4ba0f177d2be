import type {Refused} from '../network/ask.ts';
import {LoginErrorCode} from './LoginType.ts';
import {neighbours} from './neighbours.ts';

/**
 * Binds a phone number. An account that nobody has used for long may still have it: the user says whether that is theirs, and if it
 * isn't, the number is taken from it.
 */
export async function asHolder<Reply>(send: (claim: {isNewHolder?: true}) => Promise<Reply>): Promise<Reply> {
  try {
    return await send({});
  } catch (failure) {
    if ((failure as Refused).code !== LoginErrorCode.NUMBER_PASSED) throw failure;
    if (!(await neighbours.confirmNewHolder())) throw failure;
    return send({isNewHolder: true});
  }
}
