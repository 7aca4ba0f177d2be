import {readFile} from 'node:fs/promises';
import {holdsDeskKey} from '../../ground/desk/index.ts';
import {layout} from '../../ground/html/layout.ts';
import {escape} from '../../ground/html/markdown.ts';
import type {Routes} from '../../ground/site.ts';
import {photosOf, proofOf} from './proof.ts';

/** Large enough to read the smallest words of a card. */
const SIDE = 1600;
const head = '<style>img { width: 100%; display: block; margin: 12px 0; border-radius: 8px }</style>';

export const photoPath = (userId: number) => `/identity/${userId}`;

/** The photos of a card, as long as somebody has to look at them. The address alone opens nothing: the browser asks for the desk's key. */
export const photoRoutes: Routes = (site, {db, files}) => {
  site.open.get<{Params: {id: string}}>('/identity/:id(^\\d{1,15})', async (request, reply) => {
    reply.header('Cache-Control', 'no-store').header('Cross-Origin-Resource-Policy', 'same-origin');
    if (!holdsDeskKey(db, request)) return reply.code(401).header('WWW-Authenticate', 'Basic realm="desk.key"').send();
    const userId = Number(request.params.id);
    const proof = proofOf(db, userId);
    const photos = files.usedBy(photosOf(userId));
    if (!proof || !photos.length) return reply.callNotFound();
    const pictures = photos.map(async file => {
      const picture = await readFile(await files.thumbnail(file, SIDE));
      return `<img alt="" src="data:image/webp;base64,${picture.toString('base64')}">`;
    });
    reply.type('text/html; charset=utf-8');
    const words = escape(`${proof.certName} ${proof.certNo}`);
    return layout({title: `identity-${userId}`, head}, `<h1>${words}</h1>${(await Promise.all(pictures)).join('')}`);
  });
};
