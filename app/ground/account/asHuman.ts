import {type Refused, wordsOf} from '../network/ask.ts';
import {AccountType} from './LoginType.ts';
import {neighbours} from './neighbours.ts';

/** Many people ask from this address, and the service wants to know that this is one of them. */
const UNSOLVED = 706;
const isUnsolved = (failure: unknown) => (failure as Refused).code === UNSOLVED;

/** Sends what guests may do. If the service asks for it, the user solves a puzzle, and it goes out once more with the place. */
export async function asHuman<Reply>(send: (place: {locationX?: number}) => Promise<Reply>): Promise<Reply> {
  try {
    return await send({});
  } catch (failure) {
    if (!isUnsolved(failure)) throw failure;
    // Unless they solve it.
    let outcome: Promise<Reply> = Promise.reject(failure);
    outcome.catch(() => {});
    const solve = async (locationX: number) => {
      const sent = send({locationX});
      const problem = await sent.then(
        () => undefined,
        failure => isUnsolved(failure) && failure,
      );
      if (!problem) outcome = sent;
      return {isSend: !problem, isVerification: false, verificationFail: !!problem, msg: wordsOf(problem) ?? ''};
    };
    const props = {account: '', accountType: AccountType.PHONE, send: solve, onSuccess() {}};
    await new Promise<void>(resolve => neighbours.showSliderCheck(props, {onClose: resolve}));
    return outcome;
  }
}
