import type {Context} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {makeFindable} from '../../ground/search.ts';
import {removeFilm} from '../films/index.ts';
import {coursewareOf} from './courseware.ts';
import {FAVOURITE_COURSE, type Lesson, lessonsOf} from './course.ts';

type Kept = Pick<Context, 'db' | 'files'>;

/** The name under which the document of a lesson holds its upload. */
export const paperOf = (lessonId: number) => `paper of lesson ${lessonId}`;

export const coverOf = (courseId: number) => `cover of course ${courseId}`;

/** What has files in a course, by the names that these know. */
export const withinCourse = (db: Database, id: number) => [
  coverOf(id),
  ...lessonsOf(db, id).map(lesson => paperOf(lesson.id)),
];

export function removePapers({db, files}: Kept, lessonId: number) {
  db.run('DELETE FROM courseware WHERE lessonId = ?', lessonId);
  files.release(paperOf(lessonId));
}

/** Gives a lesson the documents of another one. */
export function copyPapers(context: Kept, from: number, to: number) {
  const {db} = context;
  for (const {id: _, ...paper} of coursewareOf(db, [from])(from))
    ownPaper({id: db.insert('courseware', {...paper, lessonId: to})}, context);
}

/** Lets a document hold a file of its own: another lesson may let go of the one that it has. */
export function ownPaper({id}: {id: number}, {db, files}: Kept) {
  const found = db.get<{lessonId: number; fileId: number; userId: number}>(
    'SELECT lessonId, fileId, userId FROM courseware JOIN file ON file.id = fileId WHERE courseware.id = ?',
    id,
  );
  // Those that come with the service are no uploads.
  if (!found) return;
  const {lessonId, fileId, userId} = found;
  const [own] = files.use(userId, [files.copy(userId, fileId)], paperOf(lessonId));
  db.update('courseware', id, {fileId: own.id});
}

/** Takes a lesson out, with its film unless another course shows that too. */
export function removeLesson(context: Kept, {id, filmId}: Pick<Lesson, 'id' | 'filmId'>) {
  const {db} = context;
  db.run('DELETE FROM courseWatched WHERE lessonId = ?', id);
  db.run('DELETE FROM lessonWatched WHERE lessonId = ?', id);
  removePapers(context, id);
  db.run('DELETE FROM lesson WHERE id = ?', id);
  letGoOfFilm(context, filmId);
}

/** An album may still have it for those who have paid. */
export function letGoOfFilm(context: Kept, filmId: number) {
  if (!context.db.get('SELECT 1 FROM lesson WHERE filmId = ?', filmId)) removeFilm(context, filmId);
}

/** For one that nobody has paid for. */
export function removeCourse(context: Kept, id: number) {
  const {db} = context;
  for (const lesson of lessonsOf(db, id)) removeLesson(context, lesson);
  db.run('DELETE FROM courseVote WHERE courseId = ?', id);
  db.run('DELETE FROM effectivePlay WHERE courseId = ?', id);
  db.run('DELETE FROM favourite WHERE relationId = ? AND relationType = ?', id, FAVOURITE_COURSE);
  makeFindable(db, 'course', id, '');
  db.run('DELETE FROM course WHERE id = ?', id);
}
