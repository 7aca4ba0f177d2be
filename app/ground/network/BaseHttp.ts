import {Platform} from 'react-native';
import {ConverterBean} from '../shell/languages/ConverterBean.ts';
import {prepareLocale} from '../shell/languages/phrases.ts';
import type {ActionName, Given, Module, Reply} from './contract.ts';
import {addressOf, DomainUtil} from './DomainUtil.ts';
import {EncryptUtil} from './EncryptUtil.ts';
import {type DomainConfig, HttpConfigStore} from './HttpConfigStore.ts';
import {HttpConnectionUtil} from './HttpConnectionUtil.ts';
import {HttpManager} from './HttpManager.ts';
import {INDICATOR_TYPE, StatusIndicator, waitUnderIndicator} from './indicators.ts';
import {isGatewayFault, newRequestId, requestHeaders, send} from './request.ts';
import {requestStatePool, RQ_STATE, type RqState} from './requestStatePool.ts';
import {toQueryString} from './toQueryString.ts';

export const RequestMethod = {GET: 'GET', POST: 'POST'} as const;
type RequestMethod = (typeof RequestMethod)[keyof typeof RequestMethod];

export const ContentType = {
  APPLICATION_FORM_URLENCODED: 'application/x-www-form-urlencoded;charset=UTF-8;',
  APPLICATION_JSON: 'application/json;charset=UTF-8;',
} as const;

export const LanguageKey = {zh_CN: 'zh_CN', zh_TW: 'zh_TW'} as const;

type Fields = Record<string, unknown>;
/** What a request fails with. `msg` is written for the user. */
export type HttpFailure = {code?: number; msg?: string; data?: Fields};

const ERROR_SHOWN = 2000;
const BAD_STATUS = '请求失败，网络状态异常，请稍后再试。状态码：';

/** Builds one request of a reusable module from chained settings and sends it to the configuration's current host. */
export abstract class BaseHttp {
  private readonly httpConnectConfig: DomainConfig;
  private isShowState = true;
  private isShowErrorIndicator = true;
  private isEncrypt: boolean;
  private isAddBusParams = true;
  private isAddUserIdentityInfo = true;
  private isRequireLogin = true;
  private isJSONRequest = false;
  private isCovertError = true;
  private requestName = '';
  private errorText = '';
  private loadText = '';
  private header: Record<string, string> = {};
  private hideState = () => {};

  constructor(config: DomainConfig) {
    this.httpConnectConfig = config;
    this.isEncrypt = config.encrypt?.isEncrypt ?? false;
  }

  /** Turns the reply's text into the outcome. */
  protected abstract parseResponse(
    text: string,
    resolve: (reply: any) => void,
    reject: (failure?: HttpFailure) => void,
  ): void;
  /** May change the headers in place. */
  protected addBusHeaders(_headers: Record<string, string>) {}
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

  setRequestName(requestName: string) {
    this.requestName = requestName;
    return this;
  }

  setEncrypt(isEncrypt: boolean) {
    this.isEncrypt = isEncrypt;
    return this;
  }

  setAddBusParams(isAddBusParams: boolean) {
    this.isAddBusParams = isAddBusParams;
    return this;
  }

  setErrorText(errorText: string) {
    this.errorText = errorText;
    return this;
  }

  setIsAddUserIdentityInfo(isAddUserIdentityInfo: boolean) {
    this.isAddUserIdentityInfo = isAddUserIdentityInfo;
    return this;
  }

  setRequireLogin(isRequireLogin: boolean) {
    this.isRequireLogin = isRequireLogin;
    return this;
  }

  setIsJSONRequest(isJSONRequest: boolean) {
    this.isJSONRequest = isJSONRequest;
    return this;
  }

  setIsCovertError(isCovertError: boolean) {
    this.isCovertError = isCovertError;
    return this;
  }

  setLoadText(loadText: string) {
    this.loadText = loadText;
    return this;
  }

  setHeaders(header: Record<string, string>) {
    this.header = header;
    return this;
  }

  /** Wins over every other header of that name. */
  addHeaderInfo(name: string, value: unknown) {
    this.header = {...this.header, [name]: String(value)};
    return this;
  }

  getHeaders() {
    return this.header;
  }

  getRequestName() {
    return this.requestName;
  }

  post<M extends Module, A extends ActionName<M>>(
    module: M,
    action: A,
    ...[params]: Given<M, A>
  ): Promise<Reply<M, A>> {
    return this.doFetch(this.getHost(), RequestMethod.POST, {...(params as Fields), module, action});
  }

  postPath<M extends Module, A extends ActionName<M>>(
    path: `/${M}/${A}`,
    ...[params]: Given<M, A>
  ): Promise<Reply<M, A>> {
    return this.doFetch(this.getHost() + path, RequestMethod.POST, {...(params as Fields)});
  }

  get<R = Fields>(url: string): Promise<R> {
    return this.doFetch(this.fullUrl(url), RequestMethod.GET, {});
  }

  fetch<R = Fields>(url: string, params: Fields = {}, method: RequestMethod = RequestMethod.POST): Promise<R> {
    if (method === RequestMethod.POST) return this.doFetch(this.fullUrl(url), method, params);
    const identified = this.isAddUserIdentityInfo ? HttpManager.getParams(params) : params;
    const query = this.isAddBusParams ? this.addBusParams(identified) : identified;
    return this.doFetch(HttpConnectionUtil.toGetUrl(this.fullUrl(url), query), method, {});
  }

  private getHost() {
    return addressOf(this.httpConnectConfig);
  }

  private fullUrl(url: string) {
    return DomainUtil.isUrl(url) ? url : this.getHost() + DomainUtil.getPathFromUrl(url);
  }

  private async buildHeaders() {
    const {contentType, contentTypeJSON, acceptLanguage, timeout} = this.httpConnectConfig.header;
    const {appInfo, version, hotVersion, appName} = HttpConfigStore.getAppConfig();
    const headers = await HttpManager.getHeader({
      ...requestHeaders({
        contentType: this.isJSONRequest
          ? (contentTypeJSON ?? ContentType.APPLICATION_JSON)
          : (contentType ?? ContentType.APPLICATION_FORM_URLENCODED),
        acceptLanguage,
        timeout,
        appInfo,
        isRequireLogin: this.isRequireLogin,
      }),
      'request-id': newRequestId(),
      'rn-version': version,
      'hot-version': hotVersion,
      'User-Agent': `${appName}/(${Platform.OS})`,
      Accept: 'application/json',
    });
    this.addBusHeaders(headers);
    const all = new Headers();
    // One after the other: names that differ in case alone are one header, of which the last value holds.
    for (const [name, value] of [...Object.entries(headers), ...Object.entries(this.header)]) all.set(name, value);
    return all;
  }

  private addBaseBusParams(given: Fields): Fields {
    const {rqType, gid} = this.httpConnectConfig;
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

  private async getFetchData(method: RequestMethod, given: Fields) {
    const headers = await this.buildHeaders();
    if (method === RequestMethod.GET) return {method, headers};
    let params = this.isAddUserIdentityInfo ? HttpManager.getParams(given) : given;
    if (this.isAddBusParams) params = this.addBusParams(this.addBaseBusParams(params));
    if (this.isEncrypt) params = {...params, ajaxencode: true};
    return {method, headers, body: this.bodyOf(params)};
  }

  private bodyOf(params: Fields) {
    if (this.isJSONRequest) return JSON.stringify(params);
    const key = this.isEncrypt && this.httpConnectConfig.encrypt?.encryptKey;
    return key ? toQueryString(params, value => EncryptUtil.encode(value, key)) : toQueryString(params);
  }

  private async doFetch(url: string, method: RequestMethod, params: Fields): Promise<any> {
    this.setState(RQ_STATE.ready);
    if (!(await HttpConnectionUtil.check(url)) || HttpManager.onBeforeHttp(url, params))
      return Promise.reject(await this.convert('校验未通过'));
    return new Promise((resolve, reject) => {
      this.exchange(url, method, params)
        .then(text => this.parseResponse(text, resolve, reject))
        .catch((fault: Error) => {
          this.closeState(fault.message);
          reject({msg: fault.message} satisfies HttpFailure);
        });
    });
  }

  private async exchange(url: string, method: RequestMethod, params: Fields) {
    const {header, encrypt} = this.httpConnectConfig;
    const options = await this.getFetchData(method, params);
    const sign = {type: INDICATOR_TYPE.LOAD, text: this.loadText, timeout: header.timeout};
    if (this.isShowState) this.hideState = waitUnderIndicator(() => StatusIndicator.show(sign));
    this.setState(RQ_STATE.onRequest);
    // With the same options, and so with the same request id.
    const attempt = () => send(url, options, header.timeout);
    const first = attempt().then(answer => (isGatewayFault(answer.status) ? attempt() : answer), attempt);
    const {ok, status, text} = await first;
    if (!ok && this.isCovertError)
      return this.convert(JSON.stringify({errorCode: status, errorMessage: `${BAD_STATUS}${status}`}));
    return this.convert(ok && this.isEncrypt && encrypt ? EncryptUtil.decode(text, encrypt.encryptKey) : text);
  }

  /** Ends what the user sees of the request; with a text it has failed. */
  protected closeState(failure?: string) {
    this.hideState();
    if (this.isShowState && failure && this.isShowErrorIndicator)
      StatusIndicator.show({type: INDICATOR_TYPE.ERROR, text: this.errorText || failure, timeout: ERROR_SHOWN});
    this.setState(failure === undefined ? RQ_STATE.success : RQ_STATE.fail);
    void HttpConnectionUtil.checkDomains(this.httpConnectConfig.domainCheckConfig);
  }

  private setState(state: RqState) {
    if (this.requestName) requestStatePool.setState(this.requestName, state);
  }

  private async convert(text: string) {
    if (this.httpConnectConfig.language !== LanguageKey.zh_TW) return text;
    await prepareLocale(LanguageKey.zh_TW);
    return ConverterBean.traditional(text);
  }
}
