import {join} from 'node:path';
import {action, type Context, refuse, whole, reading} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import type {FileRow} from '../../ground/files/index.ts';
import {passTo, type Routes} from '../../ground/site.ts';
import {openSale} from './buying.ts';
import {courseRow, hasFilm, mayWatchLesson, saleOfFilm} from './course.ts';
import {pagePicture} from './readPdf.ts';

type Courseware = {
  id: number;
  lessonId: number;
  name: string;
  size: number;
  pages: number;
  fileId: number | null;
  seeded: string | null;
};

/** What goes with each lesson. */
export const coursewareOf = (db: Database, lessonIds: readonly number[]) =>
  db.each<Courseware>(
    'lessonId',
    'SELECT * FROM courseware WHERE lessonId IN (SELECT value FROM json_each(?)) ORDER BY id',
    lessonIds,
  );

const paperOf = (db: Database, id: number) =>
  db.get<Courseware & {courseId: number; filmId: number}>(
    'SELECT courseware.*, courseId, filmId FROM courseware JOIN lesson ON lesson.id = lessonId WHERE courseware.id = ?',
    id,
  );

function draw({db, files}: Pick<Context, 'db' | 'files'>, {fileId, seeded}: Courseware, page: number) {
  if (seeded) return pagePicture(0, join(import.meta.dirname, 'papers', `${seeded}.pdf`), page);
  const file = db.get<FileRow>('SELECT * FROM file WHERE id = ?', fileId!)!;
  return pagePicture(file.userId, files.pathOf(file), page);
}

/** The pages of a document as pictures, whose addresses serve the caller alone. */
export const openCourseware = reading(
  action({id: whole()}, ({id}, context) => {
    const {db, userId, session} = context;
    const paper = paperOf(db, id) ?? refuse('没有找到这份课件');
    courseRow(context, paper.courseId);
    if (!hasFilm(db, paper.filmId, userId)) refuse('购买课程后可看课件');
    const sale = mayWatchLesson(db, paper.filmId, userId) ? undefined : saleOfFilm(db, paper.filmId, userId);
    if (sale?.openedAt === null) openSale(db, sale.orderId);
    const pages = Array.from({length: paper.pages}, (_, page) => passTo(db, session, `/courseware/${id}/${page}.webp`));
    return {name: paper.name, pages};
  }),
);

export const coursewareRoutes: Routes = (site, {db, files}) =>
  site.forMembers<{id: string; page: string}>(
    'GET',
    '/courseware/:id(^\\d{1,9})/:page(^\\d{1,4}).webp',
    async (userId, {params}, reply) => {
      const paper = paperOf(db, Number(params.id));
      const page = Number(params.page);
      if (!paper || page >= paper.pages || !mayWatchLesson(db, paper.filmId, userId)) return reply.callNotFound();
      reply.type('image/webp').header('Cache-Control', 'private, max-age=86400');
      return Buffer.from(await draw({db, files}, paper, page));
    },
  );
