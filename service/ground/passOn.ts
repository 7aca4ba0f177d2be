import {Agent, request as ask} from 'node:http';
import type {FastifyReply, FastifyRequest} from 'fastify';

/** `body` is what has been read of the request already; without one it goes on as it comes in. */
export type PassOn = (request: FastifyRequest, reply: FastifyReply, body?: string) => void;

/** Lets another process, which listens at this socket, answer a request. */
export function passOnTo(socketPath: string): PassOn {
  const agent = new Agent({keepAlive: true});
  return (request, reply, body) => {
    const {raw: asked, ip, protocol, host} = request;
    const {raw: answered} = reply.hijack();
    const {connection: _, expect: __, ...headers} = asked.headers;
    // These replace headers that a stranger has written.
    Object.assign(headers, {'x-forwarded-for': ip, 'x-forwarded-proto': protocol, 'x-forwarded-host': host});
    if (body !== undefined) {
      delete headers['transfer-encoding'];
      headers['content-length'] = String(Buffer.byteLength(body));
    }
    const onward = ask({socketPath, agent, method: asked.method, path: asked.url, headers}, answer => {
      answered.writeHead(answer.statusCode!, answer.headers);
      answer.pipe(answered);
    });
    // Phones repeat what got no answer.
    onward.on('error', () => answered.destroy());
    answered.on('close', () => answered.writableFinished || onward.destroy());
    if (body === undefined) asked.pipe(onward);
    else onward.end(body);
  };
}
