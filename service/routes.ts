import {existsSync} from 'node:fs';
import {readFile} from 'node:fs/promises';
import {join} from 'node:path';
import fastifyStatic from '@fastify/static';
import type {FastifyInstance, FastifyReply, FastifyRequest} from 'fastify';
import {actions} from './actions.ts';
import {addressAt} from './ground/addressAt.ts';
import {openDispatch, type Services} from './ground/dispatch.ts';
import {documents} from './documents.ts';
import {features} from './features.ts';
import {addFileRoutes} from './ground/files/index.ts';
import {type Fields, readForm, toCall} from './ground/form.ts';
import {openSite} from './ground/site.ts';
import {sendDocument} from './ground/lessToSend.ts';
import {missingPage} from './ground/html/missingPage.ts';
import {readerOf} from './ground/html/reader.ts';
import {pageAt} from './entrance/pages/index.ts';
import {previewOf, withPreview} from './preview.ts';

const FOREVER = 'public, max-age=31536000, immutable';

/** What the service answers at which address. */
export async function addRoutes(server: FastifyInstance, services: Services, webDir?: string) {
  const dispatch = openDispatch(services, actions);
  const answer = (fields: Fields, request: FastifyRequest, reply: FastifyReply) => {
    reply.type('application/json; charset=utf-8');
    return dispatch(toCall(fields, request));
  };
  server.post('/*', async (request, reply) => answer((request.body ?? {}) as Fields, request, reply));

  await addFileRoutes(server, services.files);
  server.get('/test/testbbs.jsp', async () => 'ok');
  server.get<{Querystring: {location?: string}}>('/cloudrgc/v1', async ({query: {location = ''}}) => {
    const [latitude, longitude] = location.split(',').map(Number);
    return addressAt(latitude, longitude);
  });

  const site = openSite(server, services.db);
  for (const {routes, soleRoutes} of Object.values(features)) {
    routes?.(site, services);
    if (!services.db.isReader) soleRoutes?.(site, services);
  }

  // Tabs that were open before an update go on asking for the pages of their own edition.
  const editions = webDir ? [webDir, `${webDir}-earlier`] : [];
  // Looked up each time: a list made at the start would not know the files of the next build.
  const isFile = (path: string) => path.includes('.') && editions.some(folder => existsSync(join(folder, path)));
  const isBuilt = isFile('index.html');
  if (isBuilt) {
    await server.register(fastifyStatic, {
      root: editions,
      serve: false,
      index: false,
      preCompressed: true,
      setHeaders(response, path) {
        // Built files carry a digest of their content in their names.
        const isFixed = /[.-][0-9a-f]{32}\.\w+$/.test(path.replace(/\.(gz|br)$/, ''));
        response.header('Cache-Control', isFixed ? FOREVER : 'no-cache');
      },
    });
  }
  server.get('/*', async (request, reply) => {
    const address = new URL(`http://x${request.url}`);
    const {pathname, search, searchParams} = address;
    if (searchParams.has('module')) return answer(readForm(search.slice(1)), request, reply);
    const document = documents(pathname);
    if (document) return sendDocument(request, reply, document);
    const page = pageAt(address, readerOf(request));
    if (page) return reply.type(page.type).send(page.body);
    if (isBuilt && pathname === '/') {
      const preview = previewOf(services.db, searchParams, readerOf(request));
      if (!preview) return reply.sendFile('index.html');
      const first = await readFile(join(webDir!, 'index.html'), 'utf8');
      reply.type('text/html; charset=utf-8').header('Cache-Control', 'no-cache');
      return withPreview(first, preview, `${request.protocol}://${request.host}`);
    }
    if (isBuilt && isFile(pathname)) return reply.sendFile(pathname);
    // Anything else in its place would show the app once more inside the app, or our words for programs.
    if (request.headers.accept?.includes('text/html'))
      return reply
        .code(404)
        .type('text/html; charset=utf-8')
        .send(missingPage(readerOf(request)));
    return reply.callNotFound();
  });
}
