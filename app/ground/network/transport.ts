import {Config} from '../shell/Config.ts';
import {forgetRequest, requestOf, type Sent} from '../shell/drafts.ts';
import {loggedIn} from '../shell/loggedIn.ts';
import {currentLogin} from '../shell/login.ts';
import {prompts} from '../shell/prompts.ts';
import {connectionNow, onConnected} from '../platform/connection';
import {checkDomains, getDomain, isReachable} from './domainGroups.ts';
import {asksForLogin, equals, NETWORK_FAILURE, newRequestId, readReply} from './request.ts';

export type Answer = {
  ok: boolean;
  status: number;
  text: string;
  /** The phone has given it, in place of the service. */
  isKept?: boolean;
};

/** One request, as a client hands it over. */
export type Sending = {
  /** Writes and sends it, anew each time: another host may be current by then, and a guest logged in. */
  attempt(requestId: string, left: AbortSignal): Promise<Answer>;
  /** Whether this is from the service. Proxies between us and it word their failures in their own way. */
  isAnswer?(answer: Answer): boolean;
  domainKey: string;
  attempts?: number;
  /** The press of the user. The same press means the same record. */
  press?: Press;
  /** The draft that this sends: it is known again for as long as that lies on the phone, whatever has become of its words. */
  draft?: Sent;
  /** Shows that the user waits, and answers how to take that away. `leave` is for users who wait no longer. */
  wait?(leave: () => void): () => void;
  /** Tells users who can leave it that it goes on as soon as there is a network. Without this it fails. */
  sayOffline?(): void;
  /** What the phone knows of an earlier answer, for who has no network. */
  recall?(): Promise<Answer | undefined>;
  /** Milliseconds after which that will do, where it is no worse than a fresh one. */
  patience?: number;
  /** Another way for the user to give it up. */
  signal?: AbortSignal;
  /** What a guest reads on the login page, where the service sends them there. */
  loginReason?: string;
};

/** Nobody can say whether the service has acted. */
export class Silence extends Error {
  /** It was the user who didn't want to wait any longer, and has nothing to be told. */
  readonly isLeft: boolean;

  constructor(isLeft: boolean) {
    super(NETWORK_FAILURE);
    this.isLeft = isLeft;
  }
}

export const isCancelled = (failure: unknown) => failure instanceof Silence && failure.isLeft;

/** A connection that is refused so quickly meets a service that is just starting again. */
const QUICKLY = 500;

type Press = Record<string, unknown>;

/**
 * Presses of the user that got no answer, with the ids of those requests. The service may have acted all the same: a second press
 * gets that reply, and not a second order.
 */
const unanswered = new Map<string, {press: Press; requestId: string; at: number}>();
/** Milliseconds. Whoever comes back to it later means another one. */
const KEPT = 120_000;

function earlierId(key: string) {
  for (const [known, {at}] of unanswered) if (Date.now() - at >= KEPT) unanswered.delete(known);
  const earlier = unanswered.get(key);
  unanswered.delete(key);
  return earlier?.requestId;
}

/** The service ends its reply with an empty line where it has changed nothing. */
const hasChanged = ({text, isKept}: Answer) => !isKept && !text.endsWith('\n') && Number(readReply(text)?.isSucc) > 0;

/** Somebody who blocks a person, lets them out and blocks them again means each of the three. */
function forgetUndone(press: Press) {
  for (const [key, {press: earlier}] of unanswered) if (mayUndo(press, earlier)) unanswered.delete(key);
}

/** Another action of the same kind, for the same thing. Two gifts, or two comments on one thing, stand side by side. */
const mayUndo = (later: Press, earlier: Press) =>
  later.module === earlier.module && later.action !== earlier.action && idsIn(later) === idsIn(earlier);

const idsIn = (press: Press) =>
  Object.entries(press)
    .flatMap(([name, value]) => (/id$/i.test(name) && value ? String(value) : []))
    .toSorted()
    .join();

/**
 * Every action that the app asks for goes through here. It repeats a request that got no answer, at another host where there is
 * one, gives a repeated press the answer to the first one, and lets guests log in where the service wants a user. It fails with
 * `Silence`.
 */
export async function deliver(asked: Sending): Promise<Answer> {
  const sending = {...asked, attempt: forOne(asked.attempt)};
  const answer = await bringDraft(sending);
  const wanted = wantedLogin(answer);
  // The user has pressed nothing, so it is enough to tell them of a session that was ended elsewhere.
  if (wanted === 'session') void currentLogin.checkSession(false);
  // A second refusal has another reason.
  return wanted === 'page' && (await logInAgain(sending.loginReason)) ? bringDraft(sending) : answer;
}

/** What somebody has written or asked never goes out for the next one who logs in on their phone. Only guests may become somebody. */
function forOne(attempt: Sending['attempt']): Sending['attempt'] {
  const asker = currentLogin.owner();
  let isRepeated = false;
  return async (...given) => {
    if (isRepeated) {
      const [owner, now] = await Promise.all([asker, currentLogin.owner()]);
      if (owner && now && owner !== now) throw new Silence(true);
    }
    isRepeated = true;
    return attempt(...given);
  };
}

/** The draft with other words. */
const SENT_BEFORE = 409;

async function bringDraft(sending: Sending): Promise<Answer> {
  const answer = await bring(sending);
  const {draft} = sending;
  const isKnown = draft && equals(readReply(answer.text)?.code, SENT_BEFORE);
  if (!draft || (isKnown && !(await wantsAnother()))) return answer;
  await forgetRequest(draft);
  return isKnown ? bringDraft(sending) : answer;
}

/** Their words are neither lost nor out: they may also change what has arrived. */
const wantsAnother = () =>
  prompts.use.confirm({
    title: '上一次的已经发出',
    content: '当时没有收到回音。之后的改动还在这里，没有发出。',
    action: '另发一条',
  });

async function bring(sending: Sending): Promise<Answer> {
  const {domainKey, press, draft, wait, signal} = sending;
  const leaving = new AbortController();
  const leave = () => leaving.abort();
  if (signal?.aborted) leave();
  signal?.addEventListener('abort', leave);
  const done = wait?.(leave);
  try {
    const key = press && !draft && JSON.stringify([(await currentLogin.identity())?.uid, domainKey, press]);
    const requestId = draft ? await requestOf(draft) : (key && earlierId(key)) || newRequestId();
    const answer = await inTime(sending, requestId, leaving.signal);
    if (press && answer && unanswered.size && hasChanged(answer)) forgetUndone(press);
    if (answer) return answer;
    if (key) unanswered.set(key, {press, requestId, at: Date.now()});
    throw new Silence(leaving.signal.aborted);
  } finally {
    // Not between the attempts: a user who could press the button again would order twice.
    done?.();
    signal?.removeEventListener('abort', leave);
  }
}

/** Milliseconds. Phones may be connected to nothing, and nobody has to wait for long for what they have read before. */
const PATIENCE = 7000;
/** Until the next answer it is clear what to expect. */
const IMPATIENCE = 1000;
let patience = PATIENCE;
let answeredAt = 0;

/** What its user may read meanwhile. */
type Meanwhile = {
  /** They have it, and nobody waits any more. */
  isGiven: boolean;
  /** Nobody is there: it is time for that. */
  hurry(): void;
};

/** Whoever has seen an answer before doesn't wait for the last attempt. */
const inTime = (sending: Sending, requestId: string, left: AbortSignal) =>
  new Promise<Answer | undefined>((resolve, reject) => {
    const {recall, patience: own = PATIENCE} = sending;
    const start = Date.now();
    let late: ReturnType<typeof setTimeout> | undefined;
    const turnAfter = (time: number) => {
      clearTimeout(late);
      late = recall && setTimeout(() => void turn(), time);
    };
    const meanwhile: Meanwhile = {isGiven: false, hurry: () => turnAfter(IMPATIENCE)};
    const turn = async () => {
      // Others may have been answered meanwhile, and only this one takes long.
      if (answeredAt < start) patience = IMPATIENCE;
      const known = await recall!();
      meanwhile.isGiven = known !== undefined;
      if (known) resolve(known);
    };
    turnAfter(Math.min(patience, own));
    untilAnswered(sending, requestId, left, meanwhile)
      .then(resolve, reject)
      .finally(() => clearTimeout(late));
  });

async function untilAnswered(sending: Sending, requestId: string, left: AbortSignal, meanwhile: Meanwhile) {
  const {attempt, isAnswer = () => true, domainKey, attempts = Config.network.retryNum, recall, sayOffline} = sending;
  for (let run = 1; ; run++) {
    const start = Date.now();
    const answer = await attempt(requestId, left).catch((failure): undefined => {
      if (isCancelled(failure)) throw failure;
    });
    if (answer) {
      patience = PATIENCE;
      answeredAt = Date.now();
    }
    if (left.aborted || meanwhile.isGiven || (answer && isAnswer(answer))) return answer;
    const isCut = !(await connectionNow()).isConnected;
    const known = isCut || run >= attempts ? await recall?.() : undefined;
    if (known) return known;
    if (isCut && sayOffline) {
      sayOffline();
      await untilConnected(left);
      run--;
      continue;
    }
    if (run >= attempts) return undefined;
    const isQuick = Date.now() - start < QUICKLY;
    const host = getDomain(domainKey);
    await checkDomains(domainKey);
    if (isQuick && getDomain(domainKey) === host) await untilStarted(domainKey, left, meanwhile);
    if (left.aborted || meanwhile.isGiven) return undefined;
  }
}

/**
 * Doesn't use up the last attempt while the service is still starting. A phone without a network has nothing to wait for. Where only
 * the line broke, the next attempt brings what is true now: an earlier answer would say that what was just pressed hasn't happened.
 */
async function untilStarted(domainKey: string, left: AbortSignal, {hurry}: Meanwhile) {
  const {retryPause, startTime} = Config.network;
  const end = Date.now() + startTime;
  await pause(retryPause, left);
  if (left.aborted || Date.now() >= end || (await isReachable(domainKey))) return;
  hurry();
  do await pause(retryPause, left);
  while (!left.aborted && Date.now() < end && (await connectionNow()).isConnected && !(await isReachable(domainKey)));
}

/** Who waits for what they have pressed, and can leave it, needn't press again. */
function untilConnected(left: AbortSignal) {
  return new Promise<void>(resolve => {
    const connected = onConnected(end);
    function end() {
      connected.remove();
      resolve();
    }
    left.addEventListener('abort', end);
    // They may have left while the phone was looking for an earlier answer.
    if (left.aborted) end();
  });
}

const pause = (time: number, left: AbortSignal) =>
  new Promise<void>(resolve => {
    const timer = setTimeout(resolve, time);
    left.addEventListener('abort', () => {
      clearTimeout(timer);
      resolve();
    });
  });

/** The service wants a user, and has found none: it sends them to the login page, or only refuses. */
function wantedLogin({text}: Answer): 'page' | 'session' | undefined {
  // Most replies are long, and only these are read twice.
  if (!/"loginPage"|"code":"?403/.test(text)) return undefined;
  const {code, data, redirectPage} = readReply(text) ?? {};
  if (redirectPage === 'loginPage') currentLogin.cancellation();
  if (redirectPage === 'loginPage' || asksForLogin({code, data})) return 'page';
  return equals(code, 403) && currentLogin.isLogged() ? 'session' : undefined;
}

/** A user whose session has ended may log in again. If somebody else logs in, the press isn't for them. */
async function logInAgain(reason: string | undefined) {
  const userId = currentLogin.userId();
  await currentLogin.checkSession();
  return (await loggedIn(reason)) && (!userId || userId === currentLogin.userId());
}
