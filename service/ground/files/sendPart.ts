import {createReadStream} from 'node:fs';
import {stat} from 'node:fs/promises';
import type {FastifyReply, FastifyRequest} from 'fastify';

/** Sends a file, or the part of it that was asked for: players jump within a video. */
export async function sendPart(path: string, request: FastifyRequest, reply: FastifyReply) {
  const {size} = await stat(path);
  reply.header('Accept-Ranges', 'bytes');
  const range = /^bytes=(\d+)-(\d*)$/.exec(request.headers.range ?? '');
  if (!range) return reply.header('Content-Length', size).send(createReadStream(path));
  const [start, end] = [Number(range[1]), Math.min(Number(range[2] || Infinity), size - 1)];
  if (start > end) return reply.code(416).header('Content-Range', `bytes */${size}`).send();
  reply
    .code(206)
    .header('Content-Range', `bytes ${start}-${end}/${size}`)
    .header('Content-Length', end - start + 1);
  return reply.send(createReadStream(path, {start, end}));
}
