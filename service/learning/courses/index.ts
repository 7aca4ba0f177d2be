import {readFile} from 'node:fs/promises';
import {join} from 'node:path';
import type {Feature} from '../../ground/feature.ts';
import {readerOf} from '../../ground/html/reader.ts';
import {campaignPage, campaignPath} from './campaign.ts';
import {coursewareRoutes} from './courseware.ts';
import {forgetCourses} from './leaving.ts';
import {ownPaper} from './removing.ts';
import {seedCourses} from './seed.ts';
import {seededCourses} from './seededCourses.ts';
import {shownCourses} from './shows.ts';
import {courseTables} from './tables.ts';

export {course, searchTopic} from './actions.ts';
export {courseForSale, salesToReturn, shareOf} from './buying.ts';
export {categories, categoryOf, COURSES} from './categories.ts';
export {
  askWhatAlbumsCost,
  AuditStatus,
  type Cost,
  type Course,
  coursePreview,
  FAVOURITE_COURSE,
  holdingsOf,
  type Lesson,
  lessonsOf,
  isLessonShown,
  mayWatchLesson,
  SHOWN,
} from './course.ts';
export {pagePicture, pagesOf} from './readPdf.ts';
export {
  copyPapers,
  coverOf,
  letGoOfFilm,
  paperOf,
  removeCourse,
  removeLesson,
  removePapers,
  withinCourse,
} from './removing.ts';
export {rewardedCourse} from './rewardedCourse.ts';
export {courseDocuments, pricesOf} from './settings.ts';

const coverOf = (number: number) =>
  readFile(
    join(import.meta.dirname, 'covers', `${((number + seededCourses.length - 1) % seededCourses.length) + 1}.webp`),
  );

export const courses: Feature = {
  tables: courseTables,
  shows: shownCourses,
  seed: seedCourses,
  leave: forgetCourses,
  jobs: {ownPaper},
  routes(site, services) {
    site.pictures('course', coverOf, 'webp');
    coursewareRoutes(site, services);
    site.open.get(campaignPath, async (request, reply) =>
      reply.type('text/html; charset=utf-8').send(campaignPage(services.db, readerOf(request))),
    );
  },
};
