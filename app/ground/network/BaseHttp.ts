/*
 * Sends a module's requests and leaves the reading of the reply to a subclass. `post`, `postPath`
 * and `get` run through `doFetch`, which checks the address, has `exchange` deliver the request,
 * turns the answer into text, converts that for traditional Chinese and hands it to
 * `parseResponse`. Address, headers and body are built anew for each attempt, so a retry follows a
 * change of host. The three flags belong to the instance and hold for its later requests too, so
 * they are set before the call.
 */
import {Platform} from 'react-native';
import {ConverterBean} from '../shell/languages/ConverterBean.ts';
import {prepareLocale} from '../shell/languages/phrases.ts';
import {currentLogin} from '../shell/login.ts';
import type {ActionName, Given, Module, Reply} from './contract.ts';
import {addressOf, DomainUtil} from './DomainUtil.ts';
import {EncryptUtil} from './EncryptUtil.ts';
import {HttpConfigStore} from './HttpConfigStore.ts';
import type {DomainConfig} from './DomainConfig.ts';
import {HttpConnectionUtil} from './HttpConnectionUtil.ts';
import {HttpManager} from './HttpManager.ts';
import {INDICATOR_TYPE, StatusIndicator, waitUnderIndicator} from './indicators.ts';
import {isGatewayFault, type Options, requestHeaders, send} from './request.ts';
import {toQueryString} from './toQueryString.ts';
import {type Answer, deliver, isCancelled} from './transport.ts';

export const LanguageKey = {zh_CN: 'zh_CN', zh_TW: 'zh_TW'} as const;

type Fields = Record<string, unknown>;
/** What a request fails with. `msg` is written for the user. */
export type HttpFailure = {code?: number; msg?: string; data?: Fields};

const ERROR_SHOWN = 2000;
/**
 * `textOf` appends the status, so the text has to end with the colon.
 */
const BAD_STATUS = '请求失败，网络状态异常，请稍后再试。状态码：';

/** Builds one request of a reusable module from chained settings and sends it to the configuration's current host. */
export abstract class BaseHttp {
  private readonly config: DomainConfig;
  /**
   * Governs three things in `exchange` and `closeState`: the waiting indicator, whether a POST
   * counts as a press, and whether an error may be shown at all.
   */
  private isShowState = true;
  private isShowErrorIndicator = true;
  private isRequireLogin = true;

  constructor(config: DomainConfig) {
    this.config = config;
  }

  /** Turns the reply's text into the outcome. */
  protected abstract parseResponse(
    text: string,
    resolve: (reply: any) => void,
    reject: (failure?: HttpFailure) => void,
  ): void;
  /** May change the headers in place. */
  protected addBusHeaders(_headers: Record<string, string>) {}
  /**
   * Runs after the common parameters are in place, so an override can replace them; what it
   * returns is what gets sent.
   */
  protected addBusParams(params: Fields): Fields {
    return params;
  }

  setShowState(isShowState: boolean) {
    this.isShowState = isShowState;
    return this;
  }

  setShowErrorIndicator(isShowErrorIndicator: boolean) {
    this.isShowErrorIndicator = isShowErrorIndicator;
    return this;
  }

  setRequireLogin(isRequireLogin: boolean) {
    this.isRequireLogin = isRequireLogin;
    return this;
  }

  post<M extends Module, A extends ActionName<M>>(
    module: M,
    action: A,
    ...[params]: Given<M, A>
  ): Promise<Reply<M, A>> {
    // `module` and `action` come last so that a parameter of the same name cannot replace them.
    return this.doFetch('POST', '', {...(params as Fields), module, action});
  }

  postPath<M extends Module, A extends ActionName<M>>(
    path: `/${M}/${A}`,
    ...[params]: Given<M, A>
  ): Promise<Reply<M, A>> {
    return this.doFetch('POST', path, {...(params as Fields)});
  }

  /** A document by its full address, or by its path on the host. */
  get<R = Fields>(url: string): Promise<R> {
    return this.doFetch('GET', url);
  }

  private addressOf(url: string) {
    if (DomainUtil.isUrl(url)) return url;
    // An empty `url`, as `post` gives it, must skip `getPathFromUrl`, which would turn it into
    // "/".
    return addressOf(this.config) + (url && DomainUtil.getPathFromUrl(url));
  }

  private async buildHeaders() {
    const {contentType, acceptLanguage, timeout} = this.config.header;
    const {appInfo, version, hotVersion, appName} = HttpConfigStore.getAppConfig();
    const {isRequireLogin} = this;
    const headers = await HttpManager.getHeader({
      ...requestHeaders({contentType, acceptLanguage, timeout, appInfo, isRequireLogin}),
      'rn-version': version,
      'hot-version': hotVersion,
      'User-Agent': `${appName}/(${Platform.OS})`,
      Accept: 'application/json',
    });
    this.addBusHeaders(headers);
    return headers;
  }

  /**
   * What stands behind `given` wins: `rqType`, `appName` and `appChannel` replace the caller's.
   * The ids yield to the caller's unless those are falsy: with a configured `gid` of 6, a given 5
   * sends 5 and a given 0 sends 6.
   */
  private addBaseBusParams(given: Fields): Fields {
    const {rqType, gid} = this.config;
    const {appName, appChannel, appId, chatRoomId} = HttpConfigStore.getAppConfig();
    return {
      ...given,
      rqType,
      appName,
      appChannel: appChannel || undefined,
      gid: given.gid || gid,
      appId: given.appId || appId,
      chatRoomId: given.chatRoomId || chatRoomId || undefined,
    };
  }

  private bodyOf(given: Fields) {
    const params = this.addBusParams(this.addBaseBusParams(HttpManager.getParams(given)));
    const {isEncrypt, encryptKey = ''} = this.config.encrypt ?? {};
    return isEncrypt
      ? toQueryString({...params, ajaxencode: true}, value => EncryptUtil.encode(value, encryptKey))
      : toQueryString(params);
  }

  private async doFetch(method: Options['method'], url: string, params: Fields = {}): Promise<any> {
    const address = this.addressOf(url);
    // The hook runs only when the connection check has passed, and a true result from it stops the
    // request. This stands before the `try`, so `closeState` is not called.
    if (!(await HttpConnectionUtil.check(address)) || HttpManager.onBeforeHttp(address, params))
      return Promise.reject(await this.convert('校验未通过'));
    // The inner promise is awaited so that an Error from `parseResponse` also lands in the
    // `catch`.
    try {
      const text = await this.convert(this.textOf(await this.exchange(method, url, params)));
      return await new Promise((resolve, reject) => this.parseResponse(text, resolve, reject));
    } catch (fault) {
      // Failures that `parseResponse` rejects with are no Errors and pass through unchanged; an
      // Error becomes a failure with `msg`.
      if (!(fault instanceof Error)) throw fault;
      // A cancelled request ends with an empty text, so no error is shown for it.
      this.closeState(isCancelled(fault) ? '' : fault.message);
      throw {msg: fault.message} satisfies HttpFailure;
    }
  }

  private exchange(method: Options['method'], url: string, params: Fields) {
    const {domainCheckConfig, header} = this.config;
    // A user who logs out of another session of theirs wants that one to end.
    const press = {url, params, session: currentLogin.loginData()?.hash};
    return deliver({
      domainKey: domainCheckConfig?.domainKey ?? '',
      press: this.isShowState && method === 'POST' ? press : undefined,
      wait: this.isShowState ? () => waitUnderIndicator(header) : undefined,
      // A gateway's fault does not count as the service's answer, so `deliver` does not take it
      // for the outcome.
      isAnswer: ({status}) => !isGatewayFault(status),
      attempt: async (requestId, left) => {
        const headers = {...(await this.buildHeaders()), 'request-id': requestId};
        const body = method === 'POST' ? this.bodyOf(params) : undefined;
        return send(this.addressOf(url), {method, headers, body}, header.timeout, left);
      },
    });
  }

  private textOf({ok, status, text}: Answer) {
    // A bad status is written as JSON, so `parseResponse` gets it in the form of a reply: 404
    // gives `errorCode` 404 and a message ending in 404. Such text is never decoded.
    if (!ok) return JSON.stringify({errorCode: status, errorMessage: `${BAD_STATUS}${status}`});
    const {isEncrypt, encryptKey = ''} = this.config.encrypt ?? {};
    return isEncrypt ? EncryptUtil.decode(text, encryptKey) : text;
  }

  /** The request has ended; with a text it has failed, and the user reads why. */
  protected closeState(failure?: string) {
    if (this.isShowState && failure && this.isShowErrorIndicator)
      StatusIndicator.show({type: INDICATOR_TYPE.ERROR, text: failure, timeout: ERROR_SHOWN});
    // Runs after success and failure alike, and nobody waits for it.
    void HttpConnectionUtil.checkDomains(this.config.domainCheckConfig);
  }

  private async convert(text: string) {
    if (this.config.language !== LanguageKey.zh_TW) return text;
    // The converter is used only after its locale has been prepared, hence the wait.
    await prepareLocale(LanguageKey.zh_TW);
    return ConverterBean.traditional(text);
  }
}
