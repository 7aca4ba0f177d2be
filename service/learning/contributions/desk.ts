/*
 * Gives the operator's desk three kinds of things to judge: published courses, single films sent
 * in, and albums sent in. Each kind selects its rows with SQL, and the same row then goes to
 * `describe`, `link`, `when`, `undo` and `settle`, so a column that these destructure has to stay
 * in the query. Decisions on films and on published courses are handed to the functions of
 * `settling.ts` and `takingDown.ts`, while those on albums are written here. An undo names another
 * answer, a whole desk command, or the reason why there is none.
 */
import type {Database} from '../../ground/database.ts';
import {addressToAudit, type Kinds, whoIs} from '../../ground/desk/index.ts';
import {notify} from '../../ground/messages/index.ts';
import {AuditStatus, categoryOf, type Course, lessonsOf} from '../courses/index.ts';
import {type Album, AlbumStatus, renewAlbum} from './albumLessons.ts';
import {auditPath} from './auditPage.ts';
import type {Contribution} from './contribution.ts';
import {passContribution, refuseContribution} from './settling.ts';
import {courseRemoval, hideCourse} from './takingDown.ts';

const sendBack = {does: '退回，作者会看到原因', note: '原因', undo: {never: '作者可以原样再投稿'}};

/** An album without films isn't shown. */
const EMPTY = {never: '放进视频以后，可以用 npm run desk courses 下架'};

/**
 * An album has a row in `course` too, so it is left out here and judged under `albums` instead.
 * The oldest come first.
 */
const filmsIn = (status: number) =>
  `SELECT course.*, isOriginal, submittedAt AS since, submittedAt AS changedAt FROM course JOIN contribution ON courseId = id
   WHERE auditStatus = ${status} AND id NOT IN (SELECT courseId FROM album) ORDER BY submittedAt`;

const courseOf = (db: Database, id: number) => db.get<Course>('SELECT * FROM course WHERE id = ?', id)!;

/**
 * Prices are stored in tenths of a yuan: 125 reads ¥12.5, and 0 reads 免费.
 */
const priceText = (price: number) => (price ? `¥${price / 10}` : '免费');

type Film = Course & Pick<Contribution, 'isOriginal'>;
/**
 * The `auditStatus` in such a row is that of the course; the album's own comes under the alias
 * `albumStatus`, since both tables have a column of that name.
 */
type Collection = Course & Pick<Album, 'submittedAt'> & {albumStatus: number};

type Published = Course & {isTakenDown: number};

export const contributionDesk: Kinds = {
  courses: {
    title: '课程和视频集',
    done: `SELECT course.*, at AS since, EXISTS (SELECT 1 FROM withheld WHERE name = 'course ' || id) AS isTakenDown
      FROM course WHERE auditStatus = ${AuditStatus.PASS} OR isTakenDown ORDER BY id DESC`,
    answers: {
      hide: {
        does: '有人说是自己的作品：先下架，查清以后再 restore 或 remove，买过的人照常观看；作者会看到原因',
        note: '原因',
        when: ({isTakenDown}: Published) => !isTakenDown,
        undo: 'restore',
      },
      remove: {does: '下架，已付的款退回；作者会看到原因', note: '原因', undo: 'restore'},
      restore: {
        does: '重新上架',
        // EXISTS yields 0 or 1 in SQLite, and the comparison makes a boolean of it.
        when: ({isTakenDown}: Published) => isTakenDown === 1,
        // The status is read from the database again, as the row may be older than the answer. A
        // restored album without films isn't at PASS, so there is nothing to remove.
        undo: ({id}: Published, {db}) => (courseOf(db, id).auditStatus === AuditStatus.PASS ? 'remove' : EMPTY),
      },
    },
    describe: ({userId, subject, price, isTakenDown}: Published, {db}) =>
      `${isTakenDown ? '（已下架）' : ''}${whoIs(db, userId)}《${subject}》，${priceText(price)}`,
    // `restore` is the answer left for the last branch, so a new answer needs a branch of its own
    // before it.
    settle({id}: Published, answer, note, context) {
      if (answer === 'hide') hideCourse(context, id, note);
      else if (answer === 'remove') courseRemoval.remove(context, id, note);
      else courseRemoval.restore(context, id);
    },
  },

  films: {
    title: '投稿的视频',
    waiting: filmsIn(AuditStatus.WAITING),
    done: filmsIn(AuditStatus.TIMED),
    answers: {
      pass: {
        does: '通过',
        // A film passed for a later day is still TIMED and can simply be refused, which also
        // cancels its job. One that is out already has to be taken down through the other kind, as
        // in `courses-12 remove`, so the key `courses` is part of this command.
        undo: ({id}: Film, {db}) =>
          courseOf(db, id).auditStatus === AuditStatus.TIMED ? 'refuse' : `courses-${id} remove`,
      },
      refuse: {...sendBack, when: () => true},
    },
    describe: ({id, userId, subject, forumId, price, isOriginal}: Film, {db}) =>
      [
        `${whoIs(db, userId)}：${subject}`,
        categoryOf(forumId)?.name,
        priceText(price),
        `${lessonsOf(db, id).length} 节`,
        isOriginal ? '原创' : '转载',
      ].join('，'),
    link: ({id}: Film, {db}) => addressToAudit(db, auditPath(id)),
    settle({id}: Film, answer, note, context) {
      if (answer === 'pass') passContribution(context, id);
      else refuseContribution(context, id, note);
    },
  },

  albums: {
    title: '投稿的视频集',
    waiting: `SELECT course.*, submittedAt AS since, submittedAt AS changedAt, album.auditStatus AS albumStatus
      FROM album JOIN course ON courseId = id
      WHERE album.auditStatus IN (${AlbumStatus.AUDIT}, ${AlbumStatus.EDIT_AUDIT})
        AND course.auditStatus <> ${AuditStatus.WITHDRAWN} ORDER BY submittedAt`,
    answers: {
      pass: {
        does: '通过',
        undo: ({id}: Collection, {db}) =>
          courseOf(db, id).auditStatus === AuditStatus.PASS ? `courses-${id} remove` : EMPTY,
      },
      refuse: sendBack,
    },
    describe: ({userId, subject, forumId}: Collection, {db}) =>
      `${whoIs(db, userId)}：${subject}，${categoryOf(forumId)?.name}`,
    link: ({id}: Collection, {db}) => addressToAudit(db, auditPath(id)),
    // `at` and `albumStatus` come from the row as it was read before anything is written here,
    // which is why they can still tell the former state below.
    settle({id, userId, subject, at, albumStatus}: Collection, answer, note, context) {
      const {db} = context;
      const isPassed = answer === 'pass';
      const reason = isPassed ? '' : note;
      const status = isPassed ? AlbumStatus.RESOLVE : AlbumStatus.REJECT;
      // The decision is written before `renewAlbum` runs, so that it works on the album as now
      // settled.
      db.run('UPDATE album SET auditStatus = ?, reason = ? WHERE courseId = ?', status, reason, id);
      renewAlbum(context, id);
      // A change doesn't bring it to the top of the gallery again.
      if (albumStatus === AlbumStatus.EDIT_AUDIT) db.update('course', id, {at});
      // The lessons are counted after the renewal: an album that has some is announced as visible,
      // an empty one as ready to be filled.
      const passed = lessonsOf(db, id).length ? '已经出现在课程里' : '可以放视频了';
      notify(context, {
        to: userId,
        subject: isPassed ? '视频集通过了审核' : '视频集没有通过审核',
        text: isPassed ? `《${subject}》${passed}` : `《${subject}》：${reason}`,
        target: {page: 'MyContribution', data: {tab: 'albums'}},
      });
    },
  },
};
