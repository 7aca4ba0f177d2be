import {action, type Context, Refusal, refuse, text, whole} from '../../ground/action.ts';
import type {FileRow} from '../../ground/files/index.ts';
import {type JobContext, schedule} from '../../ground/jobs.ts';
import {DAY} from '../../ground/limits.ts';
import {Turns} from '../../ground/Turns.ts';
import {transact} from '../../ground/transact.ts';
import {AuditStatus, lessonsOf, letGoOfFilm, pagesOf, paperOf, removePapers} from '../courses/index.ts';
import {keepFilm, removeFilm} from '../films/index.ts';
import {type Awaited, awaitedOf, contributionOf, ownCourse, stopAwaiting, usedBy} from './contribution.ts';
import {forgetCourse} from './removing.ts';
import {refuseContribution} from './settling.ts';

/** Once all of its files have been read, a contribution waits for the operator. */
export function complete({db}: Pick<Context, 'db'>, courseId: number) {
  if (!awaitedOf(db, courseId).length)
    db.run(
      `UPDATE course SET auditStatus = ${AuditStatus.WAITING} WHERE id = ? AND auditStatus = ${AuditStatus.UPLOADING}`,
      courseId,
    );
}

/** A file of a contribution has been uploaded. Without one its author does without it. */
export const updateCourseSection = action(
  {index: whole(0), topic_id: whole(), cdn_file_id: text(20), status: whole(-1), type: text(5)},
  ({index, topic_id: courseId, cdn_file_id: file, type}, context) => {
    const {db, files, userId} = context;
    ownCourse(context, courseId);
    const awaited = awaitedOf(db, courseId).find(each => each.place === index && each.type === (type || 'video'));
    if (!awaited) {
      // Asked again by a phone that has missed the answer.
      if (lessonsOf(db, courseId).some(({place}) => place === index)) return {isSucc: 1};
      return refuse('没有找到这节课');
    }
    if (!file) {
      const ofLesson = awaitedOf(db, courseId).filter(({place}) => place === index);
      stopAwaiting(context, ofLesson);
      if (awaitedOf(db, courseId).length || lessonsOf(db, courseId).length) complete(context, courseId);
      else forgetCourse(context, courseId);
      return {isSucc: 1};
    }
    const fileId = Number(file);
    if (awaited.fileId === fileId) return {isSucc: 1};
    files.show(userId, [fileId], usedBy(awaited));
    db.update('awaitedFile', awaited.id, {fileId});
    schedule(db, 'readArrived', awaited.id, Date.now(), {id: awaited.id});
    return {isSucc: 1};
  },
);

const rowOf = ({db}: Pick<Context, 'db'>, id: number) => db.get<Awaited>('SELECT * FROM awaitedFile WHERE id = ?', id);

/** Whoever sends forty films at once waits for themselves, and holds up nobody else's. */
const turns = new Turns(2);

/** Looks at what has come: it counts when it is what its sender says. */
export async function readArrived({id}: {id: number}, context: JobContext) {
  const awaited = rowOf(context, id);
  if (!awaited?.fileId) return;
  const file = context.db.get<FileRow>('SELECT * FROM file WHERE id = ?', awaited.fileId)!;
  try {
    const take = awaited.type === 'video' ? takeFilm : takePaper;
    // After a long wait another attempt may have been quicker.
    await turns.take(file.userId, async () => {
      if (isStill(awaited, context)) await take(awaited, file, context);
    });
  } catch (error) {
    // Our own faults pass. A file that still can't be read after a day never will.
    const isHopeless = contributionOf(context.db, awaited.courseId)!.submittedAt < Date.now() - DAY;
    if (!(error instanceof Refusal) && !isHopeless) throw error;
    const words = error instanceof Refusal ? error.message : '没有读出来，请换一种格式';
    const reason = `${awaited.name}：${words}`;
    transact(context, push => {
      if (!isStill(awaited, context)) return;
      context.files.release(usedBy(awaited));
      context.db.update('awaitedFile', id, {fileId: null});
      refuseContribution({...context, push}, awaited.courseId, reason);
    });
  }
}

/** Its author may have sent another one while this was read. */
const isStill = ({id, fileId}: Awaited, context: JobContext) => rowOf(context, id)?.fileId === fileId;

async function takeFilm(awaited: Awaited, file: FileRow, context: JobContext) {
  const {db, files} = context;
  const film = await keepFilm(context, 'course', files.pathOf(file));
  const {courseId, place, name: title, id} = awaited;
  db.transaction(() => {
    if (!isStill(awaited, context)) return removeFilm(context, film.id);
    const former = lessonsOf(db, courseId).find(lesson => lesson.place === place);
    const lesson = {title, filmId: film.id, duration: film.duration};
    if (former) {
      db.update('lesson', former.id, lesson);
      letGoOfFilm(context, former.filmId);
    } else db.insert('lesson', {...lesson, courseId, place});
    db.run('DELETE FROM awaitedFile WHERE id = ?', id);
    // The film has a copy of its own.
    db.afterwards(() => files.remove(file));
    complete(context, courseId);
    const paper = awaitedOf(db, courseId).find(each => each.place === place);
    if (paper?.fileId) schedule(db, 'readArrived', paper.id, Date.now(), {id: paper.id});
  });
}

async function takePaper(awaited: Awaited, file: FileRow, context: JobContext) {
  const {db, files} = context;
  const {courseId, place, name, id} = awaited;
  const pages = file.ext === 'pdf' ? await pagesOf(file.userId, files.pathOf(file)) : 0;
  if (!pages) refuse('这份课件打不开，请换成 PDF');
  db.transaction(() => {
    const lesson = lessonsOf(db, courseId).find(each => each.place === place);
    // The film that it goes with hasn't been read yet, and asks for it then.
    if (!lesson || !isStill(awaited, context)) return;
    removePapers(context, lesson.id);
    db.insert('courseware', {lessonId: lesson.id, name, size: file.size, pages, fileId: file.id});
    db.run('DELETE FROM awaitedFile WHERE id = ?', id);
    files.change([usedBy(awaited)], () => files.use(file.userId, [file.id], paperOf(lesson.id)));
    complete(context, courseId);
  });
}
