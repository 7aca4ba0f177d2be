import type {FastifyReply, FastifyRequest} from 'fastify';
import type {Feature} from '../../ground/feature.ts';
import {mimeOf, sendPart} from '../../ground/files/index.ts';
import {type Film, filmNamed, isShown, mayWatch, pathOf, previewFile} from './films.ts';
import {filmTables} from './tables.ts';

export {
  askWhoWatches,
  type Film,
  filmOf,
  keepFilm,
  pathOf,
  previewAddress,
  previewOf,
  removeFilm,
  seedFilm,
  wholeAddress,
} from './films.ts';
export {lengths} from './seeded/lengths.ts';

type Named = {name: string; ext: string};
type Request = FastifyRequest<{Params: Named}>;

export const films: Feature = {
  tables: filmTables,
  routes(site, {db, files}) {
    const shown = ({params: {name, ext}}: Request, isTheirs: (film: Film) => boolean) => {
      const film = filmNamed(db, name);
      return film?.ext === ext && isTheirs(film) ? film : undefined;
    };
    // The viewer's browser keeps it, and nobody in between does.
    const send = (path: string, request: Request, reply: FastifyReply) =>
      sendPart(path, request, reply.type(mimeOf(request.params.ext)).header('Cache-Control', 'private, max-age=3600'));

    async function sendPreview(request: Request, reply: FastifyReply, userId?: number) {
      const film = shown(request, each => isShown(db, each, userId));
      return film ? send(await previewFile(files, film), request, reply) : reply.callNotFound();
    }
    site.open.get<{Params: Named}>('/film/:name(^[0-9a-f]{32}).:ext', (request, reply) => sendPreview(request, reply));
    site.forMembers<Named>('GET', '/film/:name(^[0-9a-f]{32})/preview.:ext', (userId, request, reply) =>
      sendPreview(request, reply, userId),
    );

    site.forMembers<Named>('GET', '/film/:name(^[0-9a-f]{32})/whole.:ext', async (userId, request, reply) => {
      const film = shown(request, each => mayWatch(db, each, userId));
      return film ? send(pathOf(files, film), request, reply) : reply.callNotFound();
    });
  },
};
