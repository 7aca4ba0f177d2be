import {existsSync} from 'node:fs';
import {readFile} from 'node:fs/promises';
import {join} from 'node:path';
import fastifyStatic from '@fastify/static';
import type {FastifyInstance, FastifyReply, FastifyRequest} from 'fastify';
import {actions} from './actions.ts';
import {avatarOf} from './people/account/index.ts';
import {bannerOf} from './community/campaigns/index.ts';
import {addressAt} from './ground/addressAt.ts';
import {openDispatch, type Services} from './ground/dispatch.ts';
import {documents} from './documents.ts';
import {addFileRoutes, mimeOf, sendPart} from './ground/files/index.ts';
import {type Fields, readForm, toCall} from './ground/form.ts';
import {certificatePage} from './people/levels/index.ts';
import {fortuneAddress} from './money/fortunes/index.ts';
import {addStandInPages} from './money/orders/index.ts';
import {circleClip} from './community/forum/index.ts';
import {productPicture, productVideo} from './money/shop/index.ts';
import {giftPicture} from './money/rewards/index.ts';
import {noticePicture} from './community/notices/index.ts';
import {advertPicture} from './entrance/adverts/index.ts';
import {addWeChatPages} from './community/weChat/index.ts';
import {missingPage, pageAt, previewOf, withPreview} from './entrance/pages/index.ts';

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
  addStandInPages(server, services.db);
  addWeChatPages(server, services);
  server.get('/test/testbbs.jsp', async () => 'ok');
  server.get<{Querystring: {location?: string}}>('/cloudrgc/v1', async ({query: {location = ''}}) => {
    const [latitude, longitude] = location.split(',').map(Number);
    return addressAt(latitude, longitude);
  });

  const pictures = (folder: string, pictureOf: (id: number) => Promise<Buffer>, ext = 'png') =>
    server.get<{Params: {id: string}}>(`${folder}/:id(^\\d{1,9}).${ext}`, async ({params}, reply) => {
      reply.type(mimeOf(ext)).header('Cache-Control', FOREVER);
      return pictureOf(Number(params.id));
    });
  for (const [folder, pictureOf] of Object.entries({advert: advertPicture, notice: noticePicture}))
    server.get<{Params: {md5: string}}>(`/${folder}/:md5(^[0-9a-f]{32}).:ext`, async ({params}, reply) => {
      const found = pictureOf(services.db, params.md5);
      if (!found) return reply.code(404).send();
      return reply.type(mimeOf(found.ext)).header('Cache-Control', FOREVER).send(Buffer.from(found.picture));
    });
  pictures('/campaign', bannerOf);
  pictures('/avatar', avatarOf);
  pictures('/gift', giftPicture);
  pictures('/product', productPicture, 'webp');
  for (const [folder, videoOf] of Object.entries({product: productVideo, clip: circleClip}))
    server.get<{Params: {name: string}}>(`/${folder}/:name(^[a-z]{1,20}).mp4`, async (request, reply) => {
      const video = videoOf(request.params.name);
      if (!video) return reply.code(404).send();
      reply.type(mimeOf('mp4')).header('Cache-Control', FOREVER);
      return sendPart(video, request, reply);
    });
  // Phones look for the pictures of users in a folder of their own.
  pictures('/images/avatar/avatar', avatarOf);

  server.get<{Params: {number: string}}>('/certificate/:number(^\\d{8}).html', async ({params}, reply) =>
    reply.type('text/html; charset=utf-8').send(certificatePage(services.db, params.number)),
  );

  // Links to charts are shared with this address, and open the chart in the browser edition.
  server.get<{Params: {id: string}; Querystring: {key?: string}}>(
    '/share/paipan/:group/:room/:id(^\\d+).html',
    async ({params, query: {key}}, reply) =>
      reply.redirect(`/?type=1&id=${params.id}${key ? `&key=${encodeURIComponent(key)}` : ''}`),
  );

  // The shop's web pages are pages of the app. A link's value ends at the signs that are written by number here.
  server.get('/product/:page/:group/:file', async ({url}, reply) => {
    const pageData = JSON.stringify({urlPath: url}).replace(
      /[?=&#]/g,
      sign => `\\u00${sign.charCodeAt(0).toString(16)}`,
    );
    return reply.redirect(`/?name=pages_shopWebHome&pageParams=${encodeURI(pageData)}`);
  });

  // So are those of the fortunes: a form, or the report of this number.
  server.get<{Params: {page: string; '*': string}}>('/paiPanWeb/:page/*', async ({params}, reply) =>
    reply.redirect(fortuneAddress(params.page, Number(/(\d+)\.html$/.exec(params['*'])?.[1] ?? 0))),
  );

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
    if (document) return document;
    const page = pageAt(address, services.db);
    if (page) return reply.type(page.type).send(page.body);
    if (isBuilt && pathname === '/') {
      const preview = previewOf(services.db, searchParams);
      if (!preview) return reply.sendFile('index.html');
      const first = await readFile(join(webDir!, 'index.html'), 'utf8');
      reply.type('text/html; charset=utf-8').header('Cache-Control', 'no-cache');
      return withPreview(first, preview, `${request.protocol}://${request.host}`);
    }
    if (isBuilt && isFile(pathname)) return reply.sendFile(pathname);
    // Anything else in its place would show the app once more inside the app, or our words for programs.
    if (request.headers.accept?.includes('text/html'))
      return reply.code(404).type('text/html; charset=utf-8').send(missingPage);
    return reply.callNotFound();
  });
}
