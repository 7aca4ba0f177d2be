/*
 * Judges the text of one reply and answers through one of two callbacks given beforehand. Text
 * that can't be read as JSON fails first, then HttpManager's parsers may claim the reply, and only
 * what they leave is judged by its own fields.
 */
import type {HttpFailure} from './BaseHttp.ts';
import type {Envelope} from './contract.ts';
import {HttpManager} from './HttpManager.ts';
import {NETWORK_FAILURE} from './request.ts';

type Answer = Envelope & {data?: HttpFailure['data']};

/** Tells success from failure in the reply of a reusable module. */
export class ResultParser {
  private readonly onSuccess: (reply: Answer) => void;
  private readonly onFail: (code: number, msg: string, data?: HttpFailure['data']) => void;

  constructor(onSuccess: ResultParser['onSuccess'], onFail: ResultParser['onFail']) {
    this.onSuccess = onSuccess;
    this.onFail = onFail;
  }

  parse(text: string) {
    const reply = read(text);
    if (!reply) return this.onFail(-1, NETWORK_FAILURE);
    const {isSucc, errorCode, errorMessage, succText, code, forcedBindingType} = reply;
    const data = forcedBindingType ? {...reply.data, forcedBindingType} : reply.data;
    // The hook has dealt with it, and there is nothing left to tell.
    if (!HttpManager.onResponse(reply)) return this.onFail(Number(code), '', data);
    // A missing isSucc is no refusal, but 0 or less is: {isSucc: 0, succText: 'x'} reaches onFail
    // as -1 and 'x', since 0 falls through to the last default.
    const refused = errorCode || errorMessage || forcedBindingType || (isSucc !== undefined && !(Number(isSucc) > 0));
    if (!refused) return this.onSuccess(reply);
    this.onFail(Number(errorCode || code || isSucc || -1), errorMessage || succText || '', data);
  }
}

function read(text: string): Answer | undefined {
  try {
    return JSON.parse(text) ?? {};
  } catch {
    return undefined;
  }
}
