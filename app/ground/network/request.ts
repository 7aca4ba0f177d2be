import {randomId} from '../platform/randomId';
import {currentLocale} from '../shell/languages/locale.ts';
import type {LoginData} from '../shell/login.ts';
import type {Envelope} from './contract.ts';

/** The service writes its letters in the language that is named here. */
export function requestHeaders(from: {
  contentType: string;
  acceptLanguage: string;
  timeout: number;
  appInfo: string;
  isRequireLogin: boolean;
}): Record<string, string> {
  const language = currentLocale();
  return {
    'Content-Type': from.contentType,
    'Accept-Language': language === 'zh_CN' ? from.acceptLanguage : language.replace('_', '-'),
    timeout: String(from.timeout),
    'APP-Info': from.appInfo,
    ...(from.isRequireLogin && {touroku: 'ltufs'}),
  };
}

/**
 * One id for all attempts at a request: the service answers a repeated id with its first reply, so that a lost one doesn't make a
 * second order. Everybody who knows the id can read that reply, which may be a login's.
 */
export const newRequestId = randomId;

/** The user's identity, written as a cookie header. Browsers let no script set that header, so it travels among the parameters. */
export function identityCookie(data: LoginData | undefined) {
  if (!data || !(data.uid > 1)) return '';
  return `bbsUserId=${data.uid};bbsUserHash=${data.hash};bbsAutoLogin=1;JSESSIONID=${data.jsessionId}`;
}

/** Replies carry numbers as texts too. */
export const equals = (value: unknown, number: number) =>
  value !== undefined && value !== null && value !== '' && Number(value) === number;

type Reply = Envelope & {data?: {redirectPage?: string; forcedBindingType?: string | number}};

/** Nothing where the text is no JSON, and so not from the service. */
export function readReply(text: string): Reply | undefined {
  try {
    return JSON.parse(text) ?? {};
  } catch {
    return undefined;
  }
}

/** The service sends the user to the login page. */
export const asksForLogin = ({code, data}: Pick<Reply, 'code' | 'data'>) =>
  equals(code, 403) && data?.redirectPage === 'loginPage';

export type Options = {method: 'GET' | 'POST'; headers: Record<string, string> | Headers; body?: string};

export const NETWORK_FAILURE = '网络异常，请检查网络后再试';

/** A connection that is silent for `timeout` ms counts as broken: nothing else would end it, but for a user who has `left`. */
export async function send(url: string, options: Options, timeout: number, left?: AbortSignal) {
  const abort = new AbortController();
  const end = () => abort.abort();
  const timer = setTimeout(end, timeout);
  left?.addEventListener('abort', end);
  try {
    const response = await fetch(url, {...options, signal: abort.signal});
    return {ok: response.ok, status: response.status, text: await response.text()};
  } catch (cause) {
    throw new Error(NETWORK_FAILURE, {cause});
  } finally {
    clearTimeout(timer);
    left?.removeEventListener('abort', end);
  }
}
