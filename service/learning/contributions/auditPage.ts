/*
 * Serves the pages on which an operator looks through a waiting course before deciding on it: one
 * HTML page with its text and cover, and beneath that address the films and the pictures of its
 * papers. The three routes find their course through courseOf, so a film or picture needs the same
 * pass as the page, and they all stop answering once the course is no longer waiting. Whatever
 * isn't found or allowed ends in the same not-found reply.
 */
import type {FastifyRequest} from 'fastify';
import {mayAudit} from '../../ground/desk/index.ts';
import {type FileRow, mimeOf, sendPart} from '../../ground/files/index.ts';
import {layout} from '../../ground/html/layout.ts';
import {escape} from '../../ground/html/markdown.ts';
import type {Routes} from '../../ground/site.ts';
import {AuditStatus, type Course, lessonsOf, pagePicture} from '../courses/index.ts';
import {filmOf, pathOf} from '../films/index.ts';

/**
 * courseOf checks the pass against this very path, so links have to be built from it, and a pass
 * for one course doesn't open another.
 */
export const auditPath = (id: number) => `/audit/${id}`;

type Asked = {id: string; pass: string; place?: string; page?: string};

const head = `<style>
  video { width: 100%; border-radius: 8px; background: #000; display: block } article img { width: 100%; display: block; margin: 8px 0 }
  .cover { width: 240px; border-radius: 8px } .about { white-space: pre-wrap }
</style>`;

export const auditRoutes: Routes = (site, {db, files}) => {
  // Undefined stands both for a pass that fails and for a course that isn't waiting, so callers
  // can't tell them apart.
  function courseOf({params}: FastifyRequest<{Params: Asked}>) {
    const id = Number(params.id);
    // Passed on later, it would show for nothing what others pay for.
    const sql = `SELECT * FROM course WHERE id = ? AND auditStatus = ${AuditStatus.WAITING}`;
    return mayAudit(db, auditPath(id), params.pass) ? db.get<Course>(sql, id) : undefined;
  }
  // The place arrives as text and is compared as a number. A missing one becomes NaN, which equals
  // no place.
  const lessonOf = (course: Course | undefined, place?: string) =>
    course && lessonsOf(db, course.id).find(lesson => lesson.place === Number(place));
  const papersOf = (lessonId: number) =>
    db.all<{name: string; pages: number; fileId: number | null}>(
      'SELECT name, pages, fileId FROM courseware WHERE lessonId = ?',
      lessonId,
    );
  const path = '/audit/:id(^\\d{1,9})/:pass';

  site.open.get<{Params: Asked}>(path, async (request, reply) => {
    const course = courseOf(request);
    if (!course) return reply.callNotFound();
    // Without the query string, this is the base for films and pictures. It contains the pass:
    // below /audit/12/abc, the first page of lesson 0 is /audit/12/abc/0/0.webp.
    const here = request.url.split('?')[0];
    const lessons = lessonsOf(db, course.id).map(({id, place, title}) => {
      const pages = papersOf(id).flatMap(({name, pages: count}) => [
        `<p>${escape(name)}</p>`,
        ...Array.from({length: count}, (_, page) => `<img loading="lazy" alt="" src="${here}/${place}/${page}.webp">`),
      ]);
      const film = `<video controls preload="metadata" src="${here}/${place}.film"></video>`;
      return `<article><h2>${escape(title)}</h2>${film}${pages.join('')}</article>`;
    });
    const cover = `<img class="cover" alt="封面" src="${escape(course.cover)}">`;
    // The address itself carries the pass, so no-referrer keeps it out of requests for covers on
    // other hosts, and no-store keeps the page out of caches that would outlast the waiting.
    reply.type('text/html; charset=utf-8').header('Referrer-Policy', 'no-referrer').header('Cache-Control', 'no-store');
    return layout(
      {title: course.subject, head},
      `<h1>${escape(course.subject)}</h1><p class="about">${escape(course.about)}</p>${cover}${lessons.join('')}`,
    );
  });

  site.open.get<{Params: Asked}>(`${path}/:place(^\\d{1,4}).film`, async (request, reply) => {
    const lesson = lessonOf(courseOf(request), request.params.place);
    if (!lesson) return reply.callNotFound();
    const film = filmOf(db, lesson.filmId);
    reply.type(mimeOf(film.ext)).header('Cache-Control', 'no-store');
    return sendPart(pathOf(files, film), request, reply);
  });

  site.open.get<{Params: Asked}>(`${path}/:place(^\\d{1,4})/:page(^\\d{1,4}).webp`, async (request, reply) => {
    const lesson = lessonOf(courseOf(request), request.params.place);
    // A paper whose file is gone has a null fileId and can't be drawn, so the first that still has
    // one is taken. The lookup below relies on this.
    const paper = lesson && papersOf(lesson.id).find(({fileId}) => fileId !== null);
    const page = Number(request.params.page);
    // Pages count from 0: a paper of 3 pages answers to 0, 1 and 2, the numbers that the HTML page
    // links to.
    if (!paper || page >= paper.pages) return reply.callNotFound();
    const file = db.get<FileRow>('SELECT * FROM file WHERE id = ?', paper.fileId!)!;
    reply.type('image/webp').header('Cache-Control', 'no-store');
    return Buffer.from(await pagePicture(file.userId, files.pathOf(file), page));
  });
};
