import {refuse} from '../../ground/action.ts';
import {addressToAudit, type Kinds, whoIs} from '../../ground/desk/index.ts';
import {notify} from '../../ground/messages/index.ts';
import {AuditStatus, categoryOf, type Course, lessonsOf} from '../courses/index.ts';
import {type Album, AlbumStatus, renewAlbum} from './albumLessons.ts';
import {auditPath} from './auditPage.ts';
import type {Contribution} from './contribution.ts';
import {passContribution, refuseContribution} from './settling.ts';
import {courseRemoval, hideCourse} from './takingDown.ts';

const answers = {pass: '通过；以后要下架，用 npm run desk courses', refuse: '退回，后面写原因'};

const priceText = (price: number) => (price ? `¥${price / 10}` : '免费');

type Film = Course & Pick<Contribution, 'isOriginal'>;
type Collection = Course & Pick<Album, 'submittedAt'> & {albumStatus: number};

type Published = Course & {isTakenDown: number};

export const contributionDesk: Kinds = {
  courses: {
    title: '课程和视频集',
    done: `SELECT course.*, at AS since, EXISTS (SELECT 1 FROM withheld WHERE name = 'course ' || id) AS isTakenDown
      FROM course WHERE auditStatus = ${AuditStatus.PASS} OR isTakenDown ORDER BY id DESC`,
    changes: {
      hide: '有人说是自己的作品：先下架，查清以后再 restore 或 remove，买过的人照常观看；后面写原因，作者会看到',
      remove: '下架，已付的款退回；后面写原因，作者会看到',
      restore: '重新上架',
    },
    mayCost: ['remove', 'restore'],
    describe: ({userId, subject, price, isTakenDown}: Published, {db}) =>
      `${isTakenDown ? '（已下架）' : ''}${whoIs(db, userId)}《${subject}》，${priceText(price)}`,
    settle({id, isTakenDown}: Published, answer, note, context) {
      if (answer === 'hide') hideCourse(context, id, note || refuse('请写明下架的原因'));
      else if (answer === 'remove') courseRemoval.remove(context, id, note || refuse('请写明下架的原因'));
      else if (isTakenDown) courseRemoval.restore(context, id);
      else refuse('这门课程没有下架');
    },
  },

  films: {
    title: '投稿的视频',
    waiting: `SELECT course.*, isOriginal, submittedAt AS since, submittedAt AS changedAt
      FROM course JOIN contribution ON courseId = id
      WHERE auditStatus = ${AuditStatus.WAITING} AND id NOT IN (SELECT courseId FROM album) ORDER BY submittedAt`,
    answers,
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
      else refuseContribution(context, id, note || refuse('请写明退回的原因'));
    },
  },

  albums: {
    title: '投稿的视频集',
    waiting: `SELECT course.*, submittedAt AS since, submittedAt AS changedAt, album.auditStatus AS albumStatus
      FROM album JOIN course ON courseId = id
      WHERE album.auditStatus IN (${AlbumStatus.AUDIT}, ${AlbumStatus.EDIT_AUDIT})
        AND course.auditStatus <> ${AuditStatus.WITHDRAWN} ORDER BY submittedAt`,
    answers,
    describe: ({userId, subject, forumId}: Collection, {db}) =>
      `${whoIs(db, userId)}：${subject}，${categoryOf(forumId)?.name}`,
    link: ({id}: Collection, {db}) => addressToAudit(db, auditPath(id)),
    settle({id, userId, subject, at, albumStatus}: Collection, answer, note, context) {
      const {db} = context;
      const isPassed = answer === 'pass';
      const reason = isPassed ? '' : note || refuse('请写明退回的原因');
      const status = isPassed ? AlbumStatus.RESOLVE : AlbumStatus.REJECT;
      db.run('UPDATE album SET auditStatus = ?, reason = ? WHERE courseId = ?', status, reason, id);
      renewAlbum(context, id);
      // A change doesn't bring it to the top of the gallery again.
      if (albumStatus === AlbumStatus.EDIT_AUDIT) db.update('course', id, {at});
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
