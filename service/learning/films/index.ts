import type {Feature} from '../../ground/feature.ts';
import {mimeOf, sendPart} from '../../ground/files/index.ts';
import {filmNamed, isShown, mayWatch, pathOf, previewFile} from './films.ts';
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

export const films: Feature = {
  tables: filmTables,
  routes(site, {db, files}) {
    site.open.get<{Params: Named}>('/film/:name(^[0-9a-f]{32}).:ext', async (request, reply) => {
      const film = filmNamed(db, request.params.name);
      if (film?.ext !== request.params.ext || !isShown(db, film)) return reply.callNotFound();
      reply.type(mimeOf(film.ext)).header('Cache-Control', 'public, max-age=3600');
      return sendPart(await previewFile(files, film), request, reply);
    });

    site.forMembers<Named>('GET', '/film/:name(^[0-9a-f]{32})/whole.:ext', async (userId, request, reply) => {
      const film = filmNamed(db, request.params.name);
      if (film?.ext !== request.params.ext || !mayWatch(db, film, userId)) return reply.callNotFound();
      // The viewer's browser keeps it, and nobody in between does.
      reply.type(mimeOf(film.ext)).header('Cache-Control', 'private, max-age=3600');
      return sendPart(pathOf(files, film), request, reply);
    });
  },
};
