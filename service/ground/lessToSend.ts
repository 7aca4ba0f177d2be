import {createHash} from 'node:crypto';
import {brotliCompress, brotliCompressSync, constants, gzip, gzipSync} from 'node:zlib';
import type {FastifyInstance, FastifyReply, FastifyRequest} from 'fastify';

/** Below this many characters a text fits into one packet as it is. */
const SHORT = 1000;

/** Up to this many characters a text is compressed sooner than another thread has heard of it. */
const QUICK = 50_000;

/** Quicker than gzip at this quality, and as small. */
const params = {[constants.BROTLI_PARAM_QUALITY]: 3};
type Done = (error: Error | null, encoded?: Buffer) => void;
const encoders = {
  br: (text: string, done: Done) =>
    text.length < QUICK ? done(null, brotliCompressSync(text, {params})) : brotliCompress(text, {params}, done),
  gzip: (text: string, done: Done) => (text.length < QUICK ? done(null, gzipSync(text)) : gzip(text, done)),
};

/** Texts travel compressed: on a slow line a list of questions takes seconds otherwise. Files have been compressed when they were built. */
export function compressTexts(server: FastifyInstance) {
  server.addHook('onSend', (request, reply, payload, done) => {
    if (typeof payload !== 'string' || payload.length < SHORT || reply.hasHeader('Content-Encoding'))
      return done(null, payload);
    const accepted = String(request.headers['accept-encoding'] ?? '');
    const encoding = (['br', 'gzip'] as const).find(name => accepted.includes(name));
    reply.header('Vary', 'Accept-Encoding');
    if (!encoding) return done(null, payload);
    reply.header('Content-Encoding', encoding).removeHeader('Content-Length');
    encoders[encoding](payload, done);
  });
}

/** Sends a document that is the same for everybody. A phone that has it already gets it again only when it has changed. */
export function sendDocument({headers}: FastifyRequest, reply: FastifyReply, document: object) {
  // Nothing was changed for it: see `dispatch`.
  const text = `${JSON.stringify(document)}\n`;
  const tag = `"${createHash('sha1').update(text).digest('base64url')}"`;
  reply.type('application/json; charset=utf-8').header('Cache-Control', 'no-cache').header('ETag', tag);
  // A proxy between us may have marked it as weak.
  return headers['if-none-match']?.includes(tag) ? reply.code(304).send() : reply.send(text);
}
