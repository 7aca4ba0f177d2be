import type {Call} from './dispatch.ts';
import type {Credentials} from './sessions.ts';

const FIXED = ['module', 'action', 'cookie'];
/** Far above what any page sends; a body full of tiny pairs would keep everybody else waiting for seconds. */
const MOST_PAIRS = 20_000;

/**
 * Reads a form body or a query. A name that stands several times is a list. The identity comes as one more pair, `cookie`,
 * whose value is written as a cookie header and not encoded: browsers let no script set that header.
 */
export function readForm(form: string): Record<string, unknown> {
  const fields: Record<string, unknown> = Object.create(null);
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

/** The call that these fields and headers make; `path` is "/module/action" for calls that name them there. */
export function toCall(fields: Record<string, unknown>, path: string, headers: Record<string, unknown>): Call {
  // Not the cookie header: a browser sends that by itself, for whatever page asks it to.
  const {hash, jsessionId = header(headers, 'jsessionid')} = credentialsOf(String(fields.cookie ?? ''));
  const [module, action] = path.split('/').filter(Boolean);
  return {
    module: String(fields.module ?? module ?? ''),
    action: String(fields.action ?? action ?? ''),
    params: Object.fromEntries(Object.entries(fields).filter(([name]) => !FIXED.includes(name))),
    credentials: {hash, jsessionId, autoLoginToken: header(headers, 'token')},
    device: header(headers, 'app-info').slice(0, 200),
    requestId: header(headers, 'request-id').slice(0, 64),
    toLogin: header(headers, 'touroku') !== '',
  };
}

/** The secrets in an identity that is written as a cookie header. */
export function credentialsOf(cookies: string): Credentials {
  const value = (name: string) => cookies.match(`(?:^|;)\\s*${name}=([^;]*)`)?.[1];
  return {hash: value('bbsUserHash'), jsessionId: value('JSESSIONID')};
}

function header(headers: Record<string, unknown>, name: string) {
  const value = headers[name];
  return typeof value === 'string' ? value : '';
}

function decode(text: string) {
  try {
    return decodeURIComponent(text.replaceAll('+', ' '));
  } catch {
    return text;
  }
}
