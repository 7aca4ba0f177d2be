import {currentLogin} from '../shell/login.ts';
import {identityCookie} from './request.ts';

type Fields = Record<string, unknown>;
type HeaderProvider = () => Promise<Record<string, string | undefined> | undefined>;
export type ReplyParser<R = any> = {
  checkType(reply: R): boolean;
  /** False when nobody else is to look at the reply. */
  onResp(reply: R): boolean;
};

const providers = new Map<string, HeaderProvider>();
const parsers = new Map<string, ReplyParser>();

/** What other modules add to every request of the base client, and what they do with its replies. */
export const HttpManager = {
  addHeaderParams: (name: string, provider: HeaderProvider) => void providers.set(name, provider),
  addParseResponse: (name: string, parser: ReplyParser) => void parsers.set(name, parser),

  /** With the user's identity. */
  getParams(params: Fields): Fields {
    const cookie = identityCookie(currentLogin.loginData());
    return cookie ? {...params, cookie} : params;
  },

  async getHeader(headers: Record<string, string>) {
    const added = await Promise.all([...providers.values()].map(provider => provider()));
    return Object.assign(headers, ...added.map(defined)) as Record<string, string>;
  },

  /** True stops the request. */
  onBeforeHttp: (_url: string, _params: Fields): boolean => false,

  /** Whether the reply may be handled as usual. */
  onResponse: (reply: object) =>
    [...parsers.values()].every(parser => !parser.checkType(reply) || parser.onResp(reply) !== false),
};

const defined = (headers: Record<string, string | undefined> = {}) =>
  Object.fromEntries(Object.entries(headers).filter(([, value]) => value !== undefined));
