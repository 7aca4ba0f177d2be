import fastify, {type FastifyReply, type FastifyRequest} from 'fastify';
import {readForm} from './form.ts';
import {compressTexts} from './lessToSend.ts';

const MEGABYTE = 1024 * 1024;

/** HTTP as the app speaks it: forms or JSON come in, and what goes wrong goes out in the envelope that the app reads. */
export function openHttp(proxy?: string) {
  const server = fastify({
    // Only this one is believed when it tells whose request it brings.
    trustProxy: proxy ?? false,
    // No request log: addresses of GET calls carry the caller's identity.
    logger: false,
    // Calls carry texts. While the JSON of a larger body is read, everybody else waits.
    bodyLimit: 4 * MEGABYTE,
    // Else a phone that lost its network in the middle of a request would keep its place for good.
    requestTimeout: 300_000,
    // An address that can't be decoded never reaches a route.
    frameworkErrors: sendFault,
  });
  // Ahead of all routes: once files are registered, the routes before them keep the handler that they have.
  server.setErrorHandler(sendFault);
  server.setNotFoundHandler((_request, reply) => reply.code(404).send({isSucc: -1, succText: '没有找到'}));

  server.addHook('onSend', async (_request, reply) => {
    reply.header('Referrer-Policy', 'no-referrer');
    reply.header('X-Content-Type-Options', 'nosniff');
    // The app's own pages stand on other origins while it is being developed. Identity never travels as a browser cookie.
    reply.header('Access-Control-Allow-Origin', '*');
    // A star doesn't stand for the header that shows who is asking.
    reply.header('Access-Control-Allow-Headers', '*, Authorization');
    reply.header('Access-Control-Allow-Methods', '*');
  });
  compressTexts(server);
  server.options('/*', async (_request, reply) => reply.code(204).send());

  const parse = (type: string, read: (body: string) => unknown) =>
    server.addContentTypeParser(type, {parseAs: 'string'}, async (_: unknown, body: string) => {
      try {
        return read(body);
      } catch (error) {
        throw Object.assign(error as Error, {statusCode: 400});
      }
    });
  server.removeAllContentTypeParsers();
  parse('application/x-www-form-urlencoded', readForm);
  parse('application/json', text => {
    const value: unknown = JSON.parse(text);
    return typeof value === 'object' ? value : null;
  });
  return server;
}

function sendFault(error: {statusCode?: number}, {raw}: FastifyRequest, reply: FastifyReply) {
  const {statusCode = 500} = error;
  // Who stops an upload leaves in the middle of it.
  const hasLeft = raw.destroyed && !raw.complete;
  if (statusCode >= 500 && !hasLeft) console.error('A request failed:', error);
  reply.code(statusCode).send({isSucc: -1, succText: wordFor(statusCode)});
}

function wordFor(statusCode: number) {
  if (statusCode === 413) return '内容太多，无法提交';
  return statusCode < 500 ? '请求无法识别' : '服务器异常，请稍后再试';
}
