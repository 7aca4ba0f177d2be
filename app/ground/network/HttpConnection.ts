import {Platform} from 'react-native';
import {Config} from '../shell/Config.ts';
import {getBundleId, getChannel, getHotVersion, getUniqueID, getVersion} from '../shell/device.ts';
import type {Sent} from '../shell/drafts.ts';
import {currentLogin, type LoginData} from '../shell/login.ts';
import {gotoNamed} from '../shell/powers.ts';
import {Toast} from '../shell/Toast.ts';
import type {ActionName, Envelope, Given, Module, Reply} from './contract.ts';
import {DomainUtil} from './DomainUtil.ts';
import {openBindingPage} from './forcedBinding.ts';
import {PublicState, sayOffline, waitUnderOverlay} from './indicators.ts';
import {type Asked, lastAnswers} from './lastAnswers.ts';
import {emitter} from '../platform/emitter.ts';
import {asksForLogin, equals, identityCookie, NETWORK_FAILURE, readReply, requestHeaders, send} from './request.ts';
import {toQueryString} from './toQueryString.ts';
import {type Answer as Arrived, deliver, isCancelled} from './transport.ts';

type Fields = Record<string, unknown>;
/** An action, or a document by its address. */
type Request = {params: Fields; url?: undefined} | {url: string};
type Answer = Envelope & {data?: {redirectPage?: string}};

type Outcome =
  | {end: 'reply'; reply: Answer}
  /** The service has answered, and asking again would change nothing. */
  | {end: 'refused'; failure: unknown}
  /** The user has been sent to another page: there is nothing left to say. */
  | {end: 'elsewhere'};

/** Milliseconds that somebody waits for what their phone can work out as well. */
const OWN_PATIENCE = 3000;
/** Questions that the phone has answered, and the service not yet. */
const answeredByPhone = new Set<string>();
const SERVER_FAULT = '服务器异常，请稍后再试';

/**
 * The one client of the service. Nearly everything asks through `ask`, which sets it up; casting and documents use it themselves. One
 * object serves one request: set what differs from the defaults, then call one operation.
 */
export class HttpConnection {
  /** Shows the loading overlay while the request runs. */
  isShowState = true;
  /** The user has pressed for it, though the page shows that by itself. The same press again means the same record. */
  isPress = false;
  /** The draft that it sends. */
  draft: Sent | undefined;
  /** Tells the user of failures. Off: nothing is shown, and every reply that is no error resolves. */
  autoGotoError = true;
  /** Opens the page that a reply names. */
  autoGotoPage = true;
  /** An action that needs a login sends guests to the login page, and goes on after that. */
  isRequireLogin = true;
  /** What a guest reads there. */
  loginReason: string | undefined;
  /** Hears the last reply to the same request before the fresh one comes. */
  onStored: ((reply: any) => void) | undefined;
  /** Fails with a text; off: with a record that has more to say, such as the reply itself. */
  rejectText = true;
  /** What the app can work out by itself when nobody answers: the reply that the service would give. */
  withoutNetwork: (() => Promise<object | undefined>) | undefined;
  /** Parameters that don't count when the phone looks for an earlier answer. */
  besides: readonly string[] = [];
  /** An earlier answer is of no use, not even without a network. */
  isTrueOnlyNow = false;
  /** Somebody else than the phone's user. */
  identity: LoginData | undefined;

  sOnState = () => PublicState.showState();
  sOnError = (text: string) => Toast.show(text);

  /** This request's own copy of the settings. */
  readonly config: typeof Config.network;
  private appName = Config.appName;
  /** The user whom the latest attempt was for. */
  private asker: LoginData | undefined;

  constructor(config = Config.network) {
    this.config = {...config};
  }

  setRequireLogin(flag: boolean) {
    this.isRequireLogin = flag;
  }

  /** The hosts of another server system. */
  setDomainKey(domainKey: string) {
    this.config.domainKey = domainKey;
  }

  setAppName(name: string) {
    this.appName = name;
  }

  syncPostAction<M extends Module, A extends ActionName<M>>(module: M, action: A, ...[params]: Given<M, A>) {
    return this.doFetch({params: {...(params as Fields), module, action}}) as Promise<Reply<M, A>>;
  }

  /** A JSON document by its full address. */
  syncGetDataSource<R>(url: string) {
    return this.doFetch({url}) as Promise<R>;
  }

  private asked(request: Request, user = this.asker): Asked {
    if (request.url !== undefined) return {userId: 0, domainKey: '', params: request};
    const same = Object.fromEntries(Object.entries(request.params).filter(([name]) => !this.besides.includes(name)));
    return {userId: user && user.uid > 1 ? user.uid : 0, domainKey: this.config.domainKey, params: same};
  }

  private questionOf = (request: Request) => JSON.stringify(this.asked(request).params);

  /** For who has no network: what the app itself knows, or what the same question was answered the last time. */
  private async recall(request: Request) {
    // Its code may not have come yet. That is one more silence, after which the same press still means the same record.
    const own = await this.withoutNetwork?.().catch(() => undefined);
    if (own) return {ok: true, status: 200, text: JSON.stringify(own), isKept: true};
    const known = await lastAnswers.find(this.asked(request, await currentLogin.identity()));
    if (known && !request.url) {
      const question = this.questionOf(request);
      answeredByPhone.add(question);
      emitter.emit('answeredByPhone', {question, at: known.at, isPressed: this.isShowState});
    }
    return known && {ok: true, status: 200, text: known.text, isKept: true};
  }

  /** Sends the request and tells everybody how it ended. */
  private async doFetch(request: Request): Promise<Answer> {
    const stored = this.onStored && (await lastAnswers.find(this.asked(request, await currentLogin.identity())));
    if (stored) this.onStored?.(readReply(stored.text));
    let answer: Arrived;
    try {
      answer = await this.exchange(request);
    } catch (silence) {
      return this.fail(this.networkFailure(), !isCancelled(silence));
    }
    if (answeredByPhone.size && !answer.isKept) {
      const question = this.questionOf(request);
      if (answeredByPhone.delete(question)) emitter.emit('answeredAnew', question);
    }
    // A guest may have logged in on the way: it is kept for who was answered.
    if (!this.isTrueOnlyNow && isLasting(answer)) lastAnswers.keep(this.asked(request), answer.text);
    // What it was answered before may have been removed.
    if (readReply(answer.text)?.isSucc === -1) lastAnswers.forget(this.asked(request));
    const outcome = this.outcomeOf(answer);
    if (outcome.end === 'refused') return this.fail(outcome.failure);
    return outcome.end === 'elsewhere' ? Promise.reject() : outcome.reply;
  }

  private exchange(request: Request) {
    const {domainKey, retryNum, timeout} = this.config;
    return deliver({
      domainKey,
      attempts: retryNum,
      loginReason: this.loginReason,
      press: (this.isShowState || this.isPress) && request.url === undefined ? request.params : undefined,
      draft: this.draft,
      recall: this.isTrueOnlyNow ? undefined : () => this.recall(request),
      patience: this.withoutNetwork && OWN_PATIENCE,
      sayOffline: this.isShowState ? sayOffline.underOverlay : undefined,
      wait: this.isShowState ? leave => waitUnderOverlay(this.sOnState, leave) : undefined,
      isAnswer: answer => {
        const reply = readReply(answer.text);
        return reply !== undefined && (answer.ok || reply.isSucc !== undefined || reply.errorCode !== undefined);
      },
      attempt: async (requestId, left) => {
        const {url, options} = await this.write(request, requestId);
        return send(url, options, timeout, left);
      },
    });
  }

  private fail(failure: unknown, isNews = true) {
    if (this.autoGotoError && isNews) this.present(textOf(failure));
    return Promise.reject(failure);
  }

  private async write(request: Request, requestId: string) {
    const headers = {...(await this.getHeaders()), 'request-id': requestId};
    // Documents are nobody's own, and the first of them is wanted before anybody can say who the user is.
    if (request.url !== undefined)
      return {url: this.currentUrl(request.url), options: {method: 'GET', headers} as const};
    this.asker = this.identity ?? (await currentLogin.identity());
    // Web pages know their user by less: what people are identified by is closed to them, and open to the app.
    if (this.asker && this.asker.uid > 1) Object.assign(headers, {token: this.asker.autoLoginToken});
    const {agreement, port} = this.config;
    return {
      url: agreement + this.host() + port,
      options: {method: 'POST', headers, body: await this.getBody(request.params)} as const,
    };
  }

  /** An address on one of the group's hosts goes to the one that is current. */
  private currentUrl(url: string) {
    const {agreement, domains} = this.config;
    return domains.includes(DomainUtil.getHostFromUrl(url))
      ? agreement + this.host() + DomainUtil.getPathFromUrl(url)
      : url;
  }

  private host() {
    return DomainUtil.getDomain(this.config.domainKey, this.config.domains[0]);
  }

  private async getHeaders() {
    const headers = requestHeaders({...this.config, appInfo: getUniqueID(), isRequireLogin: this.isRequireLogin});
    try {
      headers['rn-version'] = (await getVersion()).versionName;
      headers['hot-version'] = await getHotVersion();
    } catch {
      // A request matters more than the version it came from.
    }
    if (Platform.OS !== 'ios') headers['User-Agent'] = `${this.appName}/(${Config.system})`;
    if (getBundleId()) headers['package-name'] = getBundleId();
    return headers;
  }

  private async getBody(given: Fields) {
    const {rqType, gid} = this.config;
    const params: Fields = {...given, rqType, appName: this.appName, appChannel: await getChannel()};
    params.gid ||= gid;
    const cookie = identityCookie(this.asker);
    return toQueryString(params) + (cookie && `&cookie=${cookie}`);
  }

  private outcomeOf({text}: Arrived): Outcome {
    try {
      return this.dispatch(readReply(text) ?? {});
    } catch {
      // The service has acted already: only what should follow it here went wrong.
      return {end: 'refused', failure: this.networkFailure()};
    }
  }

  private dispatch(reply: Answer): Outcome {
    // They have been there, and left it as a guest.
    if (asksForLogin(reply) || reply.redirectPage === 'loginPage') return {end: 'elsewhere'};
    if (reply.errorCode === 500) return {end: 'refused', failure: this.failure(500, SERVER_FAULT)};
    if (reply.forcedBindingType) openBindingPage(reply.forcedBindingType);
    if (reply.forcedBindingType || reply.errorCode || reply.errorMessage)
      return {end: 'refused', failure: this.failure(reply.errorCode, reply.errorMessage ?? '')};

    const {redirectPage} = reply;
    if (redirectPage || equals(reply.isSucc, 0)) {
      if (redirectPage && this.autoGotoPage) gotoNamed(redirectPage, reply, reply).catch(() => {});
      return this.autoGotoError ? {end: 'elsewhere'} : {end: 'reply', reply};
    }

    if (!this.autoGotoError || reply.isSucc === undefined || equals(reply.isSucc, 1)) return {end: 'reply', reply};
    if (equals(reply.isSucc, 2)) {
      this.present(reply.succText);
      return {end: 'reply', reply};
    }
    return {end: 'refused', failure: this.rejectText ? (reply.succText ?? '') : reply};
  }

  private present(text = '') {
    if (text) this.sOnError(text);
  }

  private networkFailure() {
    return this.failure(-1, NETWORK_FAILURE);
  }

  private failure(errorCode: number | undefined, errorText: string) {
    return this.rejectText ? errorText : {errorCode, errorText};
  }
}

/** The service ends its reply with an empty line where it has changed nothing. */
const isLasting = ({text, isKept}: Arrived) => !isKept && text.endsWith('}\n');

function textOf(failure: unknown) {
  if (typeof failure === 'string') return failure;
  const {succText, errorText} = failure as {succText?: string; errorText?: string};
  return succText ?? errorText ?? '';
}
