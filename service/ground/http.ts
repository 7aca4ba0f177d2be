import fastify, {type FastifyReply, type FastifyRequest} from 'fastify';
import {isElsewhere} from './elsewhere.ts';
import {readForm} from './form.ts';
import {fromOutside} from './fromOutside.ts';
import {HOUR, MOST_JSON} from './limits.ts';
import {compressTexts} from './lessToSend.ts';
import type {PassOn} from './passOn.ts';

const MEGABYTE = 1024 * 1024;

/** The proxy that may say from whom a request comes: its address, or a rule for addresses. */
type Trusted = string | ((address: string) => boolean);

const BODIES = ['application/x-www-form-urlencoded', 'application/json'];
/** What every answer says. */
const HEADERS = {
  'Referrer-Policy': 'no-referrer',
  'X-Content-Type-Options': 'nosniff',
  // The app's own pages stand on other origins while it is being developed. Identity never travels as a browser cookie.
  'Access-Control-Allow-Origin': '*',
  // A star doesn't stand for the header that shows who is asking.
  'Access-Control-Allow-Headers': '*, Authorization',
  'Access-Control-Allow-Methods': '*',
};

/** A reader tries pages and actions. All else that is sent, such as a file, could be halfway through before it fails. */
const mayTry = ({method, headers, routeOptions}: FastifyRequest) =>
  method === 'POST'
    ? routeOptions.url === '/*' && BODIES.includes((headers['content-type'] ?? BODIES[0]).split(';')[0])
    : ['GET', 'HEAD', 'OPTIONS'].includes(method);

/**
 * HTTP as the app speaks it: forms or JSON come in, and failures go out in the envelope that the app reads. With `passOn`,
 * requests that can't be answered here are answered elsewhere.
 */
export function openHttp(proxy?: Trusted, passOn?: PassOn) {
  const server = fastify({
    trustProxy: proxy ?? false,
    // No request log: addresses of GET calls carry the caller's identity.
    logger: false,
    // Calls carry texts.
    bodyLimit: 4 * MEGABYTE,
    // Else a phone that lost its network in the middle of a request would keep its place for good. On a weak line a part of a film
    // takes half an hour.
    requestTimeout: HOUR,
    // An address that can't be decoded never reaches a route.
    frameworkErrors: sendFault,
  });
  const texts = new WeakMap<object, string>();
  // Ahead of all routes: once files are registered, the routes before them keep the handler that they have.
  server.setErrorHandler((error: {statusCode?: number}, request, reply) => {
    if (passOn && isElsewhere(error)) passOn(request, reply, texts.get(request.raw) ?? '');
    else sendFault(error, request, reply);
  });
  if (passOn)
    server.addHook('onRequest', (request, reply, next) => (mayTry(request) ? next() : passOn(request, reply)));
  server.setNotFoundHandler((request, reply) => {
    if (passOn) passOn(request, reply, '');
    else reply.code(404).send({isSucc: -1, succText: '没有找到'});
  });

  server.addHook('onSend', (_request, reply, payload, done) => {
    reply.headers(HEADERS);
    done(null, payload);
  });
  compressTexts(server);
  server.options('/*', async (_request, reply) => reply.code(204).send());

  const parse = (type: string, read: (body: string) => unknown, bodyLimit = 4 * MEGABYTE) =>
    server.addContentTypeParser(type, {parseAs: 'string', bodyLimit}, async (request: FastifyRequest, body: string) => {
      if (passOn) texts.set(request.raw, body);
      try {
        return read(body);
      } catch (error) {
        throw Object.assign(error as Error, {statusCode: 400});
      }
    });
  server.removeAllContentTypeParsers();
  parse(BODIES[0], readForm);
  parse(
    BODIES[1],
    text => {
      const value: unknown = JSON.parse(fromOutside(text));
      return typeof value === 'object' ? value : null;
    },
    MOST_JSON,
  );
  return server;
}

function sendFault(error: {statusCode?: number}, {raw}: FastifyRequest, reply: FastifyReply) {
  const {statusCode = 500} = error;
  // A user who stops an upload leaves in the middle of it.
  const hasLeft = raw.destroyed && !raw.complete;
  if (statusCode >= 500 && !hasLeft) console.error('A request failed:', error);
  reply.code(statusCode).send({isSucc: -1, succText: wordFor(statusCode)});
}

function wordFor(statusCode: number) {
  if (statusCode === 413) return '内容太多，无法提交';
  return statusCode < 500 ? '请求无法识别' : '服务器异常，请稍后再试';
}
