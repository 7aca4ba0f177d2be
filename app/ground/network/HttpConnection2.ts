import {Platform} from 'react-native';
import {Config} from '../shell/Config.ts';
import {getBundleId, getChannel, getHotVersion, getUniqueID, getVersion} from '../shell/device.ts';
import {currentLogin, type LoginData} from '../shell/login.ts';
import {gotoNamed} from '../shell/powers.ts';
import {Toast} from '../shell/Toast.ts';
import type {ActionName, Envelope, Given, Module, Params, Reply} from './contract.ts';
import {cookieJar} from './cookieJar.ts';
import {DomainUtil} from './DomainUtil.ts';
import {EncryptUtil} from './EncryptUtil.ts';
import {openBindingPage} from './forcedBinding.ts';
import {HttpConfigStore} from './HttpConfigStore.ts';
import {PublicState, sayOffline, waitUnderOverlay} from './indicators.ts';
import {type Asked, lastAnswers} from './lastAnswers.ts';
import {emitter} from '../platform/emitter.ts';
import {asksForLogin, equals, identityCookie, NETWORK_FAILURE, readReply, requestHeaders, send} from './request.ts';
import {toQueryString} from './toQueryString.ts';
import {type Answer as Sent, deliver, isCancelled} from './transport.ts';

type Method = 'GET' | 'POST';
type Fields = Record<string, unknown>;
/** An action, or a document by its address. */
type Request = {method: Method; params: Fields; url?: string};
type Options = {method: Method; headers: Record<string, string>; body?: string};
type Answer = Envelope & {data?: {redirectPage?: string}};
type OnSucc<R = any> = (reply: R, mark?: string) => void;
type OnError = (failure?: unknown) => void;

type Outcome =
  | {end: 'reply'; reply: Answer}
  /** The service has answered, and asking again would change nothing. */
  | {end: 'refused'; failure: unknown}
  /** The user has been sent to another page: there is nothing left to say. */
  | {end: 'elsewhere'};

const SERVER_FAULT = '服务器异常，请稍后再试';

/** A call of the service. One object serves one request: set what differs from the defaults, then call one operation. */
export class HttpConnection2 {
  static readonly YES_CACHE = 'YES_CACHE';
  static readonly METHOD_TYPE = {POST: 'POST', GET: 'GET'} as const;
  static readonly SC_INTERNAL_SERVER_ERROR = 500;
  static readonly parameterError = 'module or action is null';

  /** Shows the loading overlay while the request runs. */
  isShowState = true;
  /** The user has pressed for it, though the page shows that by itself. The same press again means the same record. */
  isPress = false;
  /** Tells the user of failures. Off: nothing is shown, and every reply that is no error resolves. */
  autoGotoError = true;
  /** Opens the page that a reply names. */
  autoGotoPage = true;
  isAddIdentity = true;
  /** An action that needs a login sends guests to the login page, and goes on after that. */
  isRequireLogin = true;
  /** What a guest reads there. */
  loginReason: string | undefined;
  /** Callback form only: hands over the last reply to the same request before the fresh one. */
  isCache = true;
  /** Fails with a text; off: with the reply itself. */
  rejectText = true;
  /** What the app can work out by itself when nobody answers: the reply that the service would give. */
  withoutNetwork: (() => Promise<object | undefined>) | undefined;
  /** Parameters that don't count when the phone looks for an earlier answer. */
  besides: readonly string[] = [];
  isChatRoom = false;
  isEncode = false;

  sOnState = () => PublicState.showState();
  sOnSucc: OnSucc = () => {};
  sOnError = (text: string) => Toast.show(text);

  /** This request's own copy of the settings. */
  readonly config: typeof Config.network;
  private appName = Config.appName;
  private onSucc: OnSucc | undefined;
  private onError: OnError | undefined;
  /** The user whom the latest attempt was for. */
  private asker: LoginData | undefined;

  constructor(config = Config.network) {
    this.config = {...config};
  }

  setRequireLogin(flag: boolean) {
    this.isRequireLogin = flag;
  }

  /** The hosts of another server system, and its group where it has one of its own. */
  setDomainKey(domainKey: string) {
    const {gid = this.config.gid} = HttpConfigStore.findDomainConfig(domainKey) ?? {};
    Object.assign(this.config, {domainKey, gid});
  }

  setAppName(name: string) {
    this.appName = name;
  }

  syncPostAction<M extends Module, A extends ActionName<M>>(module: M, action: A, ...[params]: Given<M, A>) {
    return this.doFetch({method: 'POST', params: fields(module, action, params)}) as Promise<Reply<M, A>>;
  }

  syncGetAction<M extends Module, A extends ActionName<M>>(module: M, action: A, ...[params]: Given<M, A>) {
    return this.doFetch({method: 'GET', params: fields(module, action, params)}) as Promise<Reply<M, A>>;
  }

  /** `onSucc` may run twice: with a stored reply and `YES_CACHE`, then with the fresh one. */
  syncPost<M extends Module, A extends ActionName<M>>(
    module: M,
    action: A,
    params?: Params<M, A>,
    onSucc?: OnSucc<Reply<M, A>>,
    onError?: OnError,
  ) {
    return this.syncFetch({method: 'POST', params: fields(module, action, params)}, onSucc, onError) as Promise<
      Reply<M, A>
    >;
  }

  postFetch(
    method: Method,
    module: string,
    action: string,
    params?: Fields,
    onState = this.sOnState,
    onSucc = this.sOnSucc,
    onError?: OnError,
  ) {
    if (!module || !action) return Promise.reject(HttpConnection2.parameterError);
    this.sOnState = onState;
    return this.syncFetch({method, params: fields(module, action, params)}, onSucc, onError);
  }

  syncGet<R = Answer>(url: string) {
    return this.doFetch({method: 'GET', params: {}, url}) as Promise<R>;
  }

  /** A JSON document by its full address. */
  syncGetDataSource<R>(url: string) {
    return this.syncGet<R>(url);
  }

  /** The address with the user's identity, where it is one of ours. */
  async syncAddUserIdentity(url: string) {
    const identity = currentLogin.loginData();
    if (!this.isAddIdentity || !identity || !DomainUtil.isOwnHost(url)) return url;
    const {uid, hash, jsessionId, autoLoginToken} = identity;
    return `${url}${url.includes('?') ? '&' : '?'}${toQueryString({uid, hash, jsessionId, autoLoginToken})}`;
  }

  private syncFetch(request: Request, onSucc?: OnSucc, onError?: OnError) {
    this.onSucc = onSucc;
    this.onError = onError;
    const reply = this.isCache ? this.cachedFetch(request) : this.doFetch(request);
    // A caller with a callback may leave the promise alone. Only a fault of the callback itself is an `Error`, and has to be seen.
    if (onSucc || onError)
      reply.catch(failure => {
        if (failure instanceof Error) throw failure;
      });
    return reply;
  }

  private async cachedFetch(request: Request) {
    const stored = this.onSucc && (await lastAnswers.find(this.asked(request, await this.getIdentity())));
    if (stored) this.onSucc?.(readReply(stored.text)!, HttpConnection2.YES_CACHE);
    return this.doFetch(request);
  }

  private asked({params, url}: Request, user = this.asker): Asked {
    if (url) return {userId: 0, domainKey: '', params: {url}};
    const same = Object.fromEntries(Object.entries(params).filter(([name]) => !this.besides.includes(name)));
    return {userId: user && user.uid > 1 ? user.uid : 0, domainKey: this.config.domainKey, params: same};
  }

  /** For who has no network: what the app itself knows, or what the same question was answered the last time. */
  private async recall(request: Request) {
    const own = await this.withoutNetwork?.();
    if (own) return {ok: true, status: 200, text: JSON.stringify(own), isKept: true};
    const known = await lastAnswers.find(this.asked(request, await this.getIdentity()));
    if (known && !request.url) emitter.emit('answeredByPhone', {at: known.at, isPressed: this.isShowState});
    return known && {ok: true, status: 200, text: known.text, isKept: true};
  }

  /** Sends the request and tells everybody how it ended. */
  private async doFetch(request: Request): Promise<Answer> {
    if ('url' in request && !request.url) return Promise.reject('url is null');
    let answer: Sent;
    try {
      answer = await this.exchange(request);
    } catch (silence) {
      return this.fail(this.networkFailure(), NETWORK_FAILURE, !isCancelled(silence));
    }
    // A guest may have logged in on the way: it is kept for who was answered.
    if (isLasting(answer)) lastAnswers.keep(this.asked(request), answer.text);
    const outcome = this.outcomeOf(answer, request.method);
    if (outcome.end === 'refused') return this.fail(outcome.failure);
    if (outcome.end === 'elsewhere') {
      this.onError?.();
      return Promise.reject();
    }
    this.onSucc?.(outcome.reply);
    return outcome.reply;
  }

  private exchange(request: Request) {
    const {domainKey, retryNum, timeout} = this.config;
    return deliver({
      domainKey,
      attempts: retryNum,
      loginReason: this.loginReason,
      press: (this.isShowState || this.isPress) && !request.url ? request.params : undefined,
      recall: () => this.recall(request),
      sayOffline: this.isShowState ? sayOffline.underOverlay : undefined,
      wait: this.isShowState ? leave => waitUnderOverlay(this.sOnState, leave) : undefined,
      isAnswer: answer => {
        const reply = this.read(answer, request.method);
        return reply !== undefined && (answer.ok || reply.isSucc !== undefined || reply.errorCode !== undefined);
      },
      attempt: async (requestId, left) => {
        const {url, options} = await this.write(request, requestId);
        return send(url, options, timeout, left);
      },
    });
  }

  private read({text}: Sent, method: Method) {
    return readReply(this.isEncode && method === 'POST' ? EncryptUtil.decode(text, this.config.key) : text);
  }

  private fail(failure: unknown, told = failure, isNews = true) {
    this.onError?.(told);
    if (this.autoGotoError && isNews) this.present(textOf(failure));
    return Promise.reject(failure);
  }

  private async write(request: Request, requestId: string) {
    // Documents are nobody's own, and the first of them is wanted before anybody can say who the user is.
    if (!request.url) this.asker = await this.getIdentity();
    const url = request.url ? this.currentUrl(request.url) : this.formatActionUrl(request);
    const options = await (request.method === 'POST' ? this.getPostData(request.params) : this.getGetData());
    options.headers['request-id'] = requestId;
    // Web pages know their user by less: what people are identified by is closed to them, and open to the app.
    if (!request.url && this.asker && this.asker.uid > 1) options.headers.token = this.asker.autoLoginToken;
    // The jar sends cookies by itself: a foreign host must neither get the user's nor change them.
    if (DomainUtil.isOwnHost(url)) await this.shareCookies(url).catch(() => {});
    return {url, options};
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

  private formatActionUrl({method, params: {module, action, ...params}}: Request) {
    const {agreement, port, gid, rqType} = this.config;
    const address = agreement + this.host() + port;
    if (method === 'POST') return address;
    const room = this.isChatRoom ? `&chatRoomId=${Config.chatRoomId}` : '';
    const fixed = `?module=${module}&action=${action}&gid=${gid}&rqType=${rqType}&appName=${this.appName}${room}`;
    return `${address}${fixed}&${toQueryString(params)}${this.getRequestCookie()}`;
  }

  private async getGetData(): Promise<Options> {
    const headers = requestHeaders({...this.config, appInfo: getUniqueID(), isRequireLogin: this.isRequireLogin});
    try {
      headers['rn-version'] = (await getVersion()).versionName;
      headers['hot-version'] = await getHotVersion();
    } catch {
      // A request matters more than the version it came from.
    }
    if (Platform.OS !== 'ios') headers['User-Agent'] = `${this.appName}/(${Config.system})`;
    if (getBundleId()) headers['package-name'] = getBundleId();
    return {method: 'GET', headers};
  }

  private async getPostData(given: Fields): Promise<Options> {
    const {rqType, gid} = this.config;
    const params: Fields = {...given, rqType, appName: this.appName, appChannel: await getChannel()};
    params.gid ||= gid;
    if (this.isChatRoom) params.chatRoomId ||= Config.chatRoomId;
    const text = this.isEncode ? this.toQueryStringEncode(params) : toQueryString(params);
    return {...(await this.getGetData()), method: 'POST', body: text + this.getRequestCookie()};
  }

  private toQueryStringEncode(params: Fields) {
    const {key, keyName} = this.config;
    return toQueryString({...params, [keyName]: true}, value => EncryptUtil.encode(value, key));
  }

  private getIdentity = async () => (this.isAddIdentity ? currentLogin.identity() : undefined);

  private getRequestCookie() {
    const cookie = identityCookie(this.asker);
    return cookie ? `&cookie=${cookie}` : '';
  }

  private async shareCookies(url: string) {
    const identity = currentLogin.isLogged() ? currentLogin.loginData() : undefined;
    const {JSESSIONID} = await cookieJar.read(url);
    // The service may have renewed the session since the login.
    if (JSESSIONID && identity) identity.jsessionId = JSESSIONID;
    if (!this.isAddIdentity) return;
    if (Platform.OS === 'ios') await cookieJar.clear();
    if (!identity || identity.uid <= 1) return;
    const {uid, hash, jsessionId} = identity;
    for (const cookie of [`JSESSIONID=${jsessionId}`, `bbsUserHash=${hash}`, `bbsUserId=${uid}`, 'bbsAutoLogin=1'])
      await cookieJar.set(url, cookie);
  }

  private outcomeOf(answer: Sent, method: Method): Outcome {
    try {
      return this.dispatch(this.read(answer, method) ?? {});
    } catch {
      // The service has acted already: only what should follow it here went wrong.
      return {end: 'refused', failure: this.networkFailure()};
    }
  }

  private dispatch(reply: Answer): Outcome {
    // They have been there, and left it as a guest.
    if (asksForLogin(reply) || reply.redirectPage === 'loginPage') return {end: 'elsewhere'};
    if (reply.errorCode === HttpConnection2.SC_INTERNAL_SERVER_ERROR) return {end: 'refused', failure: SERVER_FAULT};
    if (reply.forcedBindingType) openBindingPage(reply.forcedBindingType);
    if (reply.forcedBindingType || reply.errorCode || reply.errorMessage)
      return {end: 'refused', failure: reply.errorMessage ?? ''};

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
    return this.rejectText ? NETWORK_FAILURE : {errorCode: -1, errorText: NETWORK_FAILURE};
  }
}

/** The service ends its reply with an empty line where it has changed nothing. */
const isLasting = ({text, isKept}: Sent) => !isKept && text.endsWith('}\n');

const fields = (module: string, action: string, params: unknown): Fields => ({...(params as Fields), module, action});

function textOf(failure: unknown) {
  if (typeof failure === 'string') return failure;
  const {succText, errorText} = failure as {succText?: string; errorText?: string};
  return succText ?? errorText ?? '';
}
