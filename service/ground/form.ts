import type {IncomingHttpHeaders} from 'node:http';
import type {LocaleName} from '../../markup/phrasebook/locales.ts';
import {fromOutside} from './fromOutside.ts';
import {languageOf} from './html/reader.ts';
import type {Credentials} from './sessions.ts';

/** One call of the app, however it travelled. */
export type Call = {
  module: string;
  action: string;
  params: Record<string, unknown>;
  credentials: Credentials;
  device: string;
  /** What its user reads the app in. */
  language: LocaleName;
  /** The network address that it came from. */
  address: string;
  /** Equal in every attempt of one call, so that a lost reply doesn't make a second order. */
  requestId: string;
  /** The caller wants to be sent to the login page when it needs a login. */
  toLogin: boolean;
};

export type Fields = Record<string, unknown>;

/** Far above what any page sends; a body full of tiny pairs would keep everybody else waiting for seconds. */
const MOST_PAIRS = 20_000;

/**
 * Reads a form body or a query. A name that stands several times is a list. The identity comes as one more pair, `cookie`,
 * whose value is written as a cookie header and not encoded: browsers let no script set that header.
 */
export function readForm(form: string): Fields {
  const fields: Fields = Object.create(null);
  const pairs = form.split('&');
  if (pairs.length > MOST_PAIRS) throw new Error(`More than ${MOST_PAIRS} pairs`);
  for (const pair of pairs) {
    if (!pair) continue;
    const split = pair.indexOf('=');
    const name = decode(split < 0 ? pair : pair.slice(0, split));
    const value = split < 0 ? '' : decode(pair.slice(split + 1));
    const earlier = fields[name];
    if (earlier === undefined) fields[name] = value;
    else if (Array.isArray(earlier)) earlier.push(value);
    else fields[name] = [earlier, value];
  }
  return fields;
}

/** The call in the fields of a body or a query. "/module/action" in the address names it too. */
export function toCall(
  fields: Fields,
  {url, headers, ip}: {url: string; headers: IncomingHttpHeaders; ip: string},
): Call {
  const [, itsModule, itsAction] = url.split('?')[0].split('/');
  const {module = itsModule, action = itsAction, cookie, ...params} = fields;
  // Not the cookie header: a browser sends that by itself, for every page that asks it to.
  const {hash, jsessionId = word(headers.jsessionid)} = credentialsOf(word(cookie));
  return {
    module: word(module),
    action: word(action),
    params,
    credentials: {hash, jsessionId, autoLoginToken: word(headers.token)},
    device: word(headers['app-info']).slice(0, 200),
    language: languageOf(headers),
    address: ip,
    requestId: word(headers['request-id']).slice(0, 64),
    toLogin: word(headers.touroku) !== '',
  };
}

/** The secrets in an identity that is written as a cookie header. */
export function credentialsOf(cookies: string): Credentials {
  const value = (name: string) => cookies.match(`(?:^|;)\\s*${name}=([^;]*)`)?.[1];
  return {hash: value('bbsUserHash'), jsessionId: value('JSESSIONID')};
}

const word = (value: unknown) => (typeof value === 'string' ? value : '');

function decode(text: string) {
  try {
    return fromOutside(decodeURIComponent(text.replaceAll('+', ' ')));
  } catch {
    return fromOutside(text);
  }
}
