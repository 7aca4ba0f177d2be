import {existsSync} from 'node:fs';
import {join} from 'node:path';
import fastifyStatic from '@fastify/static';
import fastify, {type FastifyReply} from 'fastify';
import {drawAvatar} from './accounts/index.ts';
import {drawBanner} from './campaigns/index.ts';
import {Database, lockFolder} from './database.ts';
import {dispatch, replyTables} from './dispatch.ts';
import {documents} from './documents.ts';
import {features} from './features.ts';
import {readForm, toCall} from './form.ts';
import {Outbox} from './outbox.ts';
import {missingPage, pageAt} from './pages/index.ts';
import {openPush} from './push.ts';
import {sessionTables} from './sessions.ts';

export type Settings = {
  /** 0 takes any free port. */
  port: number;
  /** Without a folder everything lives in memory and ends with the service. */
  dataDir?: string;
  /** Folder of the built browser edition. */
  webDir?: string;
  /** Fills an empty database with a small community. */
  seed?: boolean;
};

const UNREADABLE = {isSucc: -1, succText: '请求无法识别'};

export type Service = Awaited<ReturnType<typeof startService>>;

export async function startService({port, dataDir, webDir, seed = true}: Settings) {
  const unlock = dataDir ? lockFolder(dataDir) : () => {};
  const db = new Database(dataDir ? join(dataDir, 'ruvazu.db') : ':memory:');
  const outbox = new Outbox(dataDir && join(dataDir, 'outbox.ndjson'));
  prepare(db, seed);

  // No request log: addresses of GET calls carry the caller's identity.
  const server = fastify({
    logger: false,
    bodyLimit: 20 * 1024 * 1024,
    forceCloseConnections: true,
    // An address that can't be decoded never reaches a route.
    frameworkErrors: (_error, _request, reply: FastifyReply) => void reply.code(400).send(UNREADABLE),
  });

  server.addHook('onSend', async (_request, reply) => {
    reply.header('Referrer-Policy', 'no-referrer');
    reply.header('X-Content-Type-Options', 'nosniff');
    // The app's own pages stand on other origins while it is being developed. Identity never travels as a browser cookie.
    reply.header('Access-Control-Allow-Origin', '*');
    reply.header('Access-Control-Allow-Headers', '*');
  });

  server.removeContentTypeParser('application/json');
  server.addContentTypeParser(
    'application/x-www-form-urlencoded',
    {parseAs: 'string'},
    async (_: unknown, body: string) => readForm(body),
  );
  server.addContentTypeParser('application/json', {parseAs: 'string'}, async (_: unknown, body: string) => {
    const record = JSON.parse(body || '{}');
    return record && typeof record === 'object' ? record : {};
  });

  const {push, ...roads} = await openPush(server.server, db);
  const answer = async (fields: Record<string, unknown>, path: string, headers: Record<string, unknown>) =>
    dispatch(toCall(fields, path, headers), {db, outbox, push});

  server.post('/*', async (request, reply) => {
    reply.type('application/json; charset=utf-8');
    return answer(
      (request.body ?? {}) as Record<string, unknown>,
      new URL(request.url, 'http://x').pathname,
      request.headers,
    );
  });
  server.options('/*', async (_request, reply) => reply.code(204).send());
  server.get('/test/testbbs.jsp', async () => 'ok');
  // Phones look for the pictures of users in a folder of their own.
  for (const folder of ['', '/images/avatar']) {
    server.get<{Params: {id: string}}>(`${folder}/avatar/:id(^\\d{1,9}).png`, async ({params}, reply) => {
      reply.type('image/png').header('Cache-Control', 'public, max-age=31536000, immutable');
      return drawAvatar(Number(params.id));
    });
  }
  server.get<{Params: {id: string}}>('/campaign/:id(^\\d{1,9}).png', async ({params}, reply) => {
    reply.type('image/png').header('Cache-Control', 'public, max-age=31536000, immutable');
    return drawBanner(Number(params.id));
  });

  const pages = webDir !== undefined && existsSync(join(webDir, 'index.html'));
  if (pages) {
    await server.register(fastifyStatic, {
      root: webDir,
      wildcard: false,
      index: false,
      preCompressed: true,
      setHeaders(response, path) {
        // Built files carry a digest of their content in their names.
        const forever = /[.-][0-9a-f]{32}\.\w+$/.test(path.replace(/\.(gz|br)$/, ''));
        response.header('Cache-Control', forever ? 'public, max-age=31536000, immutable' : 'no-cache');
      },
    });
  }
  server.get('/*', async (request, reply) => {
    const address = new URL(request.url, 'http://x');
    const {pathname, search, searchParams} = address;
    if (searchParams.has('module')) {
      reply.type('application/json; charset=utf-8');
      return answer(readForm(search.slice(1)), pathname, request.headers);
    }
    const document = documents(pathname);
    if (document) return document;
    const page = pageAt(address);
    if (page) return reply.type(page.type).send(page.body);
    if (pages && pathname === '/') return reply.sendFile('index.html');
    // Anything else in its place would show the app once more inside the app, or our words for programs.
    if (request.headers.accept?.includes('text/html'))
      return reply.code(404).type('text/html; charset=utf-8').send(missingPage);
    return reply.callNotFound();
  });
  server.setNotFoundHandler((_request, reply) => reply.code(404).send({isSucc: -1, succText: '没有找到'}));

  server.setErrorHandler<{statusCode?: number}>((error, _request, reply) => {
    const code = error.statusCode ?? 400;
    reply.code(code < 500 ? code : 400).send(UNREADABLE);
  });

  const address = await server.listen({port, host: '0.0.0.0'});
  return {
    port: Number(new URL(address).port),
    db,
    outbox,
    push,
    async stop() {
      await roads.close();
      await server.close();
      db.close();
      unlock();
    },
  };
}

function prepare(db: Database, seed: boolean) {
  db.migrate('sessions', sessionTables);
  db.migrate('replies', replyTables);
  for (const [name, feature] of Object.entries(features)) db.migrate(name, feature.tables);
  if (!seed) return;
  // A feature that a later version brings fills its part of an older database too.
  db.migrate('seeds', ['CREATE TABLE seeded (feature TEXT PRIMARY KEY) STRICT']);
  for (const [name, feature] of Object.entries(features)) {
    if (!feature.seed || db.get('SELECT 1 FROM seeded WHERE feature = ?', name)) continue;
    db.transaction(() => {
      feature.seed?.(db);
      db.insert('seeded', {feature: name});
    });
  }
}
