import type {FastifyInstance, FastifyReply, FastifyRequest, HTTPMethods} from 'fastify';
import type {Database} from './database.ts';
import type {Services} from './dispatch.ts';
import {mimeOf} from './files/kindOf.ts';
import {sendPart} from './files/sendPart.ts';
import {credentialsOf} from './form.ts';
import {missingPage} from './html/missingPage.ts';
import {type Reader, readerOf} from './html/reader.ts';
import {isOpen, type Session, sessionOf} from './sessions.ts';
import {DAY} from './limits.ts';

/**
 * A feature's own addresses, for everything that isn't an action: pictures, films, pages for browsers. `site.forMembers` tells the
 * handler who is asking and lets nobody else in; `site.open` is for everybody.
 */
export type Routes = (site: Site, services: Services) => void;

type Handler<Params> = (
  userId: number,
  request: FastifyRequest<{Params: Params}>,
  reply: FastifyReply,
) => Promise<unknown>;

type Site = ReturnType<typeof openSite>;

const FOREVER = 'public, max-age=31536000, immutable';

export function openSite(server: FastifyInstance, db: Database) {
  return {
    /** For logged-in users alone. A player or another program that can't send a header comes with an address of `passTo`. */
    forMembers<Params = unknown>(method: HTTPMethods, path: string, handle: Handler<Params>) {
      server.route<{Params: Params}>({
        method,
        url: path,
        handler(request, reply) {
          const userId = visitorOf(db, request);
          if (!userId) return reply.code(403).send({isSucc: -1, succText: '请先登录'});
          return handle(userId, request, reply);
        },
      });
    },

    /** For everybody. */
    open: server,

    /** A page for browsers; without one there is nothing at this address. */
    page(path: string, pageOf: (query: URLSearchParams, reader: Reader) => string | undefined) {
      server.get(path, async (request, reply) => {
        const reader = readerOf(request);
        const page = pageOf(new URL(`http://x${request.url}`).searchParams, reader);
        return reply
          .code(page ? 200 : 404)
          .type('text/html; charset=utf-8')
          .send(page ?? missingPage(reader));
      });
    },

    /** Pictures that the service draws, by number. */
    pictures(folder: string, pictureOf: (id: number) => Promise<Buffer>, ext = 'png') {
      server.get<{Params: {id: string}}>(`/${folder}/:id(^\\d{1,9}).${ext}`, async ({params}, reply) => {
        reply.type(mimeOf(ext)).header('Cache-Control', FOREVER);
        return pictureOf(Number(params.id));
      });
    },

    /** Pictures that the operator has brought, by their checksum. */
    broughtPictures(folder: string, pictureOf: (md5: string) => {ext: string; picture: Uint8Array} | undefined) {
      server.get<{Params: {md5: string}}>(`/${folder}/:md5(^[0-9a-f]{32}).:ext`, async ({params}, reply) => {
        const found = pictureOf(params.md5);
        if (!found) return reply.code(404).send();
        return reply.type(mimeOf(found.ext)).header('Cache-Control', FOREVER).send(Buffer.from(found.picture));
      });
    },

    /** Films that come with the service, by name. */
    clips(folder: string, fileOf: (name: string) => string | undefined) {
      server.get<{Params: {name: string}}>(`/${folder}/:name(^[a-z]{1,20}).mp4`, async (request, reply) => {
        const file = fileOf(request.params.name);
        if (!file) return reply.code(404).send();
        reply.type(mimeOf('mp4')).header('Cache-Control', FOREVER);
        return sendPart(file, request, reply);
      });
    },
  };
}

/**
 * An address for a player or another program that can't send a header. It works for the user of this session, until the session
 * ends.
 */
export function passTo(db: Database, {id, userId}: Session, path: string) {
  const until = Date.now() + DAY;
  return `${path}?pass=${[id, userId, until, sign(db, [id, userId, until, path])].join('.')}`;
}

function visitorOf(db: Database, {url, headers}: FastifyRequest) {
  const [path, query] = url.split('?');
  const pass = new URLSearchParams(query).get('pass');
  if (pass) return holderOf(db, path, pass);
  const bearer = /^Bearer (\S+)$/.exec(headers.authorization ?? '')?.[1];
  // Never the cookie header: a browser sends that by itself, for every page that asks it to.
  const credentials = bearer ? {hash: bearer} : credentialsOf(String(headers.identity ?? ''));
  return sessionOf(db, credentials)?.userId;
}

function holderOf(db: Database, path: string, pass: string) {
  const [id, userId, until, signature] = pass.split('.');
  const isOurs = signature === sign(db, [id, userId, until, path]);
  return isOurs && Number(until) > Date.now() && isOpen(db, Number(id)) ? Number(userId) : undefined;
}

const sign = (db: Database, parts: unknown[]) =>
  db.get<{signature: string}>('SELECT keyedDigest(?) AS signature', `pass ${parts.join(' ')}`)!.signature;
