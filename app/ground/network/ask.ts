import type {ActionName, Envelope, Module, Params, Reply} from './contract.ts';
import {HttpConnection} from './HttpConnection.ts';
import type {Sent} from '../shell/drafts.ts';
import type {LoginData} from '../shell/login.ts';

export type AskOptions = {
  /** The user has pressed something and waits: shows the waiting sign. */
  busy?: boolean;
  /** The same without the sign: what the user presses again, since no answer came, is still the first press. */
  pressed?: boolean;
  /**
   * The draft that this sends, if something new comes of it: it never does so twice, even if the app ends before it hears that it
   * has. `words` are the parameters unless they are given: these may differ each time, such as the numbers of uploaded pictures.
   */
  draft?: {place: Sent['place']; words?: unknown};
  /** Tells the user of a refusal, and asks guests to log in first where the action needs that; so do busy ones. */
  tells?: boolean;
  /** Only the second of these, for forms that say by themselves why something failed. */
  logsIn?: boolean;
  /** What a guest is to log in for: "登录后关注此盘". */
  reason?: string;
  /** The server system, if it isn't the main one but for example the shop's. */
  domainKey?: string;
  /** Parameters that make no other question of it, for who has to read the last answer once more without a network. */
  besides?: readonly string[];
  /** For whom it is asked, if they have left since. */
  identity?: LoginData;
  /** The answer is true only now: without a network it fails, and nobody gets what was true before. */
  now?: boolean;
  /** Hears first what the same question was answered the last time, if this phone still knows; without a network that is all. */
  onStored?(reply: any): void;
};

const UNANSWERED = -1;

/** The service said no, or could not be asked. The message is written for the user; without one they have been led elsewhere. */
export class Refused extends Error {
  readonly code: number | undefined;
  readonly isSucc: number | undefined;
  readonly data: any;
  /** The user has read it already. */
  readonly told: boolean;

  /** Nobody can say whether the service has acted. */
  get isUnanswered() {
    return this.code === UNANSWERED;
  }

  constructor(reply: Envelope & {data?: unknown; errorText?: string}, told: boolean) {
    super(reply.succText ?? reply.errorText ?? reply.errorMessage ?? '');
    this.code = reply.code ?? reply.errorCode;
    this.isSucc = reply.isSucc;
    this.data = reply.data;
    this.told = told;
  }
}

/** Failures of requests carry words that are written for the user. */
export function wordsOf(failure: unknown): string | undefined {
  if (failure instanceof Refused) return failure.message || undefined;
  const said = (failure as {msg?: unknown} | undefined)?.msg;
  return typeof said === 'string' && said ? said : undefined;
}

/** The parameters may be left out where none must be given. */
export type Asking<M extends Module, A extends ActionName<M>> =
  {} extends Params<M, A>
    ? [params?: Params<M, A>, options?: AskOptions]
    : [params: Params<M, A>, options?: AskOptions];

/**
 * Asks the service: `const {notes} = await ask('chartNotes', 'list', {chartId})`. A refusal is thrown as `Refused`, with the
 * service's words. The types come from the service's handler, so a call that no handler answers doesn't compile.
 *
 * By itself it shows nothing: pages show waiting and failure with `Loaded` or `PagedRows`. After a press of the user,
 * `{busy: true}` shows the waiting sign, tells of refusals and lets a guest log in.
 */
export async function ask<M extends Module, A extends ActionName<M>>(
  module: M,
  action: A,
  ...[params, options = {}]: Asking<M, A>
): Promise<Reply<M, A>> {
  const {
    busy = false,
    pressed = false,
    draft,
    tells = busy,
    logsIn = tells,
    reason,
    domainKey,
    besides = [],
    identity,
    now = false,
    onStored,
  } = options;
  const client = new HttpConnection();
  client.isShowState = busy;
  client.isPress = pressed;
  client.draft = draft && {words: params, ...draft};
  client.rejectText = false;
  client.autoGotoPage = tells;
  client.setRequireLogin(logsIn);
  client.loginReason = reason;
  client.besides = besides;
  client.isTrueOnlyNow = now;
  client.onStored = onStored;
  client.identity = identity;
  if (domainKey) client.setDomainKey(domainKey);
  if (!tells) client.sOnError = () => {};
  const post = client.syncPostAction as (module: M, action: A, params: unknown) => Promise<Reply<M, A>>;
  try {
    return await post.call(client, module, action, params);
  } catch (failure) {
    throw new Refused(typeof failure === 'object' ? (failure ?? {}) : {succText: String(failure ?? '')}, tells);
  }
}
