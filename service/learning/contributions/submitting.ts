/*
 * Takes in what authors send from their phones: single films, corrections of refused ones, and
 * courses of several lessons. The facts come first and the files later, so a course starts at
 * UPLOADING with an `awaitedFile` row for each file to come, and `getAwaited` tells the phone
 * which are still lacking. A key chosen by the phone makes a repeated request answer with the
 * course that is already there. Corrections reuse the refused course, unless someone has paid for
 * it; then `besideSold` makes a copy to correct.
 */
import {z} from 'zod';
import {action, json, refuse, text, type UserContext, whole} from '../../ground/action.ts';
import {MOST_BYTES} from '../../ground/files/index.ts';
import {AuditStatus, copyPapers, COURSES, coverOf, lessonsOf, removePapers} from '../courses/index.ts';
import {awaitedOf, contributionOf, ownCourse, stopAwaiting} from './contribution.ts';
import {complete} from './arriving.ts';
import {forgetTakenDown} from './takingDown.ts';
import {aboutOf, aboutShape, type Fault, faultAt, priceOf, publishAtOf, timeShape, showCover} from './written.ts';

/** That wait for their files or for the operator. */
const MOST_OPEN = 50;
const MOST_LESSONS = 50;

/** A film as phones send it. All other facts are read from the film itself. */
const film = z.object({
  ...aboutShape,
  ...timeShape,
  /** One of the author's own that was refused, to be corrected. */
  id: z.number().int().default(0),
  key: z.string().min(8).max(60).optional(),
  videoName: z.string().default(''),
  /** 0 where a corrected one keeps its film. */
  videoSize: z.number().int().default(0),
  courseWareName: z.string().default(''),
  /** 0 where a corrected one keeps its document. */
  courseWareSize: z.number().int().default(0),
  charged: z.boolean().default(false),
  price: z.number().default(0),
  originalFlag: z.boolean().default(true),
  videoAlbumsId: z.number().int().default(0),
});
type Film = z.output<typeof film>;

/**
 * Within a course, `place` and `type` together say which file is meant: a lesson may have one
 * video and one document.
 */
type File = {place: number; type: 'video' | 'pdf'; name: string; size: number};

function awaitFiles(context: UserContext, courseId: number, files: readonly File[], fault: Fault) {
  const {db} = context;
  for (const {name, ...file} of files) {
    // A size of 0 is a fault too, which is how a new film without a video is noticed.
    if (file.size < 1 || file.size > MOST_BYTES) fault(file.type, '单个文件最大 1 GB');
    // A file for the same place and of the same type replaces the one awaited before, so that a
    // lesson doesn't wait for two.
    const former = awaitedOf(db, courseId).filter(({place, type}) => place === file.place && type === file.type);
    stopAwaiting(context, former);
    db.insert('awaitedFile', {...file, courseId, name: name.slice(0, 100)});
  }
}

type New = {
  key?: string;
  price: number;
  publishAt?: number | null;
  isOriginal?: boolean;
  albumId?: number | null;
} & ReturnType<typeof aboutOf>;

function addCourse({db, userId}: UserContext, given: New) {
  const {key, publishAt = null, isOriginal = true, albumId = null, ...course} = given;
  const sql = `SELECT count(*) AS n FROM course WHERE userId = ? AND auditStatus IN (${AuditStatus.UPLOADING}, ${AuditStatus.WAITING})`;
  // Films at TIMED or REJECT don't count. With 50 open ones the next is refused, and so is the
  // copy that `besideSold` would make.
  if (db.get<{n: number}>(sql, userId)!.n >= MOST_OPEN) refuse(`已有 ${MOST_OPEN} 个投稿等待处理，请过些时候再来`);
  const at = Date.now();
  // The cover stays empty at first, because `showCover` needs the number that the insert gives.
  const row = {...course, userId, cover: '', auditStatus: AuditStatus.UPLOADING, at};
  const courseId = db.insert('course', row);
  db.insert('contribution', {courseId, userId, key, isOriginal, publishAt, albumId, submittedAt: at});
  return courseId;
}

/** Answers its number. A film that a phone sends again, since it has missed the answer, is there already. */
function takeFilm(context: UserContext, sent: Film, fault: Fault) {
  const {db, userId} = context;
  // The key is looked up among the caller's own contributions, so two authors may use the same
  // one. A correction stores its key too; its repetition is therefore answered here, before
  // `correct` would refuse a film that is no longer at REJECT, or `besideSold` would make a second
  // copy.
  const known =
    sent.key &&
    db.get<{courseId: number}>('SELECT courseId FROM contribution WHERE userId = ? AND key = ?', userId, sent.key);
  if (known) return known.courseId;
  // From here on `given.id` may be the number of a copy, so `sent` shouldn't be used any more.
  const given = sent.id ? besideSold(context, sent) : sent;
  const albumId = given.videoAlbumsId || null;
  if (albumId && !db.get('SELECT 1 FROM album WHERE courseId = ? AND userId = ?', albumId, userId))
    refuse('没有找到这个视频集');
  // A film that isn't marked as charged costs 0, whatever price came with it.
  const written = {
    ...aboutOf(given, fault),
    price: priceOf(context, given.charged ? given.price : 0, fault),
  };
  const more = {publishAt: publishAtOf(context, given, fault), isOriginal: given.originalFlag, albumId};
  const courseId = given.id
    ? correct(context, given, written, more)
    : addCourse(context, {...written, ...more, key: given.key});
  const files: File[] = [];
  // A new film always waits for a video, even one announced with size 0, so that `awaitFiles` can
  // object. A corrected film with size 0 keeps what it has and waits for none.
  if (given.videoSize || !given.id) files.push({place: 0, type: 'video', name: written.subject, size: given.videoSize});
  // A document with a name but size 0 is one that stays, so nothing is awaited for it.
  if (given.courseWareName && given.courseWareSize)
    files.push({place: 0, type: 'pdf', name: given.courseWareName, size: given.courseWareSize});
  awaitFiles(context, courseId, files, fault);
  showCover(context, courseId, given.cover, fault);
  // This comes after the awaited files are noted. A correction that changes only texts awaits
  // none, so no arriving file would move it on later.
  complete(context, courseId);
  return courseId;
}

/**
 * Whoever has paid for a film that was taken down keeps it as it is, and the operator may still restore it. What its author sends in
 * its place is a film of its own, which begins as a copy.
 */
function besideSold(context: UserContext, given: Film): Film {
  const {db, files, userId} = context;
  // A sale whose money was returned doesn't count, so such a film is corrected in place.
  if (!db.get('SELECT 1 FROM courseSale WHERE courseId = ? AND returnedAt IS NULL', given.id)) return given;
  const {subject, about, forumId, price, cover} = ownCourse(context, given.id);
  const id = addCourse(context, {subject, about, forumId, price, albumId: contributionOf(db, given.id)?.albumId});
  // `addCourse` has set UPLOADING, but `correct` accepts only what is at REJECT.
  db.update('course', id, {auditStatus: AuditStatus.REJECT});
  // The copied lessons get numbers of their own. The former number is kept just long enough to
  // copy the papers from one lesson to the other.
  for (const {id: former, courseId: _, ...lesson} of lessonsOf(db, given.id))
    copyPapers(context, former, db.insert('lesson', {...lesson, courseId: id}));
  // An unchanged cover still belongs to the sold film. Its file is copied for the author, and the
  // number of the copy is passed on as if the phone had just sent it; a new cover goes through
  // untouched.
  const shown = db.get<{id: number}>('SELECT id FROM file WHERE usedBy = ?', coverOf(given.id));
  return {...given, id, cover: given.cover === cover && shown ? String(files.copy(userId, shown.id)) : given.cover};
}

type More = {publishAt: number | null; isOriginal: boolean; albumId: number | null};

/** A refused film comes back under its number, with its file if that stays the same. */
function correct(context: UserContext, given: Film, written: ReturnType<typeof aboutOf> & {price: number}, more: More) {
  const {db} = context;
  const {id, auditStatus} = ownCourse(context, given.id);
  const former = contributionOf(db, id);
  if (auditStatus !== AuditStatus.REJECT || !former) refuse('只有未通过的投稿可以修改');
  const lessons = lessonsOf(db, id);
  const lacking = awaitedOf(db, id).filter(({type}) => type === 'video');
  // A correction sends one video, for place 0. With lessons at places 0 and 1, or a lesson at 0
  // and a missing video at 1, there are two places, and one file can't mend that.
  if (lacking.length && new Set([...lessons, ...lacking].map(({place}) => place)).size > 1)
    refuse('有一节课的视频放不了，请删除后重新投稿');
  if (given.videoSize && lessons.length > 1) refuse('这门课有好几节，要换视频请删除后重新投稿');
  // Neither a lesson from before nor a new video: there would be nothing to show.
  if (!lessons.length && !given.videoSize) faultAt()('video', '请重新选择视频');
  // What was still awaited from the last attempt is dropped here, before `takeFilm` notes the
  // files of this one.
  stopAwaiting(context, awaitedOf(db, id));
  forgetTakenDown(db, id);
  db.update('course', id, {...written, auditStatus: AuditStatus.UPLOADING});
  // The only lesson carries the name of the film, while the lessons of a longer course keep their
  // own titles.
  if (lessons.length === 1) db.update('lesson', lessons[0].id, {title: written.subject});
  // No document name means that the author has taken the document away; a name with size 0 keeps
  // it.
  if (!given.courseWareName) for (const lesson of lessons) removePapers(context, lesson.id);
  // The values below follow the order of the placeholders. Without a newly chosen album the former
  // one stays, and the old decision is cleared since the film will be judged again.
  db.run(
    `UPDATE contribution SET key = ?, publishAt = ?, isOriginal = ?, albumId = coalesce(?, albumId), submittedAt = ?,
     settledAt = NULL, reason = '' WHERE courseId = ?`,
    given.key ?? former.key,
    more.publishAt,
    more.isOriginal,
    more.albumId,
    Date.now(),
    id,
  );
  return id;
}

/** Films that stand alone, each with a number of its own. */
export const batchAddCourse = action(
  {courses: json(z.array(film).min(1).max(MOST_OPEN))},
  ({courses}, context) => ({topicIds: courses.map((given, index) => takeFilm(context, given, faultAt(index)))}),
  {most: 200},
);

const section = z.object({
  index: z
    .number()
    .int()
    .min(0)
    .max(MOST_LESSONS - 1),
  name: z.string().trim().min(1),
  size: z.number().int(),
  courseWare: z.object({name: z.string().min(1), size: z.number().int()}).optional(),
});

/** One course of several lessons. */
export const insertCourse = action(
  {
    forum_id: whole(),
    cover: text(300),
    price: whole(0),
    subject: text(),
    message: text(),
    gid: whole(COURSES),
    key: text(60),
    course_list: json(z.array(section).min(1).max(MOST_LESSONS)),
  },
  (given, context) => {
    const {db, userId} = context;
    const fault = faultAt();
    // An empty key is skipped here and stored as undefined below, so courses without a key aren't
    // mistaken for each other.
    const known =
      given.key &&
      db.get<{courseId: number}>('SELECT courseId FROM contribution WHERE userId = ? AND key = ?', userId, given.key);
    if (known) return {topic_id: known.courseId, first_post_id: known.courseId};
    const about = aboutOf({title: given.subject, desc: given.message, forumId: given.forum_id}, fault);
    const price = priceOf(context, given.price, fault);
    const courseId = addCourse(context, {...about, price, key: given.key || undefined});
    // Each section gives a video and perhaps a document at the same place, so three sections of
    // which one has a document make four files.
    const files = given.course_list.flatMap(({index: place, name, size, courseWare}): File[] => [
      {place, type: 'video', name, size},
      ...(courseWare ? [{place, type: 'pdf' as const, ...courseWare}] : []),
    ]);
    awaitFiles(context, courseId, files, fault);
    showCover(context, courseId, given.cover, fault);
    return {topic_id: courseId, first_post_id: courseId};
  },
  {most: 50},
);

/** The files that the service still lacks: a phone that was closed meanwhile sends those, and nothing twice. */
export const getAwaited = action({courses: text(2000)}, ({courses}, context) => ({
  courses: courses
    .split(',')
    .filter(Boolean)
    .map(Number)
    .map(topicId => {
      const {db, userId} = context;
      const course = db.get<{auditStatus: number}>(
        'SELECT auditStatus FROM course WHERE id = ? AND userId = ?',
        topicId,
        userId,
      );
      // `awaitedOf` goes by the number alone. Its files are therefore passed on only if the query
      // above has found the course among the caller's own.
      const files = awaitedOf(db, topicId).filter(({fileId}) => fileId === null);
      return {
        topicId,
        /** Taken out meanwhile, such as on another phone. */
        isGone: !course || course.auditStatus === AuditStatus.WITHDRAWN,
        files: course ? files.map(({place: index, type, size}) => ({index, type, size})) : [],
      };
    }),
}));
