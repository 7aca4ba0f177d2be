import type {Refused} from '../network/ask.ts';
import {neighbours} from './neighbours.ts';

/** The service wants to know first that the account is the user's own: a session may be borrowed. */
const UNPROVED = 705;

/**
 * Sends a change of how people get into the account. If the service asks for it, the user shows that they are its owner, and the
 * change goes out once more.
 */
export async function asOwner<Reply>(send: () => Promise<Reply>): Promise<Reply> {
  try {
    return await send();
  } catch (failure) {
    if ((failure as Refused).code !== UNPROVED) throw failure;
    const isProved = await new Promise<boolean>(resolve => neighbours.showOwnerProof(resolve));
    if (!isProved) throw failure;
    return send();
  }
}
