import {refuse} from '../../ground/action.ts';
import {addressToAudit, checkRead, type Decisions, readAs} from '../../ground/desk.ts';
import {notify} from '../../ground/messages/index.ts';
import {userOf} from '../../ground/account/index.ts';
import {AuditStatus, categoryOf, type Course, lessonsOf} from '../courses/index.ts';
import {type Album, AlbumStatus, albumOf, renewAlbum} from './albumLessons.ts';
import {auditPath} from './auditPage.ts';
import type {Contribution} from './contribution.ts';
import {passContribution, refuseContribution} from './settling.ts';

const answers = {pass: '通过', refuse: '退回；后面写原因，作者会看到'};

const priceText = (price: number) => (price ? `¥${price / 10}` : '免费');

export const contributionDesk: Decisions = {
  films: {
    title: '投稿的视频',
    answers,
    waiting: ({db}) =>
      db
        .all<Course & Contribution>(
          `SELECT * FROM course JOIN contribution ON courseId = id WHERE auditStatus = ${AuditStatus.WAITING}
           ORDER BY submittedAt`,
        )
        .map(({id, userId, subject, forumId, price, submittedAt, isOriginal}) => ({
          id: readAs(id, submittedAt),
          since: submittedAt,
          text: [
            `${userOf(db, userId)?.nickName}：${subject}`,
            categoryOf(forumId)?.name,
            priceText(price),
            `${lessonsOf(db, id).length} 节`,
            isOriginal ? '原创' : '转载',
          ].join('，'),
          link: addressToAudit(db, auditPath(id)),
        })),
    settle(id, answer, note, context) {
      const course = context.db.get<Course & Contribution>(
        'SELECT * FROM course JOIN contribution ON courseId = id WHERE id = ?',
        Number.parseInt(id, 10),
      );
      if (course?.auditStatus !== AuditStatus.WAITING || albumOf(context.db, course.id))
        return refuse('没有这个等待审核的视频');
      checkRead(id, course.id, course.submittedAt);
      if (answer === 'pass') return passContribution(context, course.id);
      refuseContribution(context, course.id, note || refuse('请写明退回的原因'));
    },
  },

  albums: {
    title: '投稿的视频集',
    answers,
    waiting: ({db}) =>
      db
        .all<Course & Pick<Album, 'submittedAt'>>(
          `SELECT course.*, submittedAt FROM album JOIN course ON courseId = id
           WHERE album.auditStatus IN (${AlbumStatus.AUDIT}, ${AlbumStatus.EDIT_AUDIT})
             AND course.auditStatus <> ${AuditStatus.WITHDRAWN} ORDER BY submittedAt`,
        )
        .map(({id, userId, subject, forumId, submittedAt}) => ({
          id: readAs(id, submittedAt),
          since: submittedAt,
          text: `${userOf(db, userId)?.nickName}：${subject}，${categoryOf(forumId)?.name}`,
          link: addressToAudit(db, auditPath(id)),
        })),
    settle(id, answer, note, context) {
      const {db} = context;
      const album = albumOf(db, Number.parseInt(id, 10));
      const isWaiting = album?.auditStatus === AlbumStatus.AUDIT || album?.auditStatus === AlbumStatus.EDIT_AUDIT;
      if (!album || !isWaiting) return refuse('没有这个等待审核的视频集');
      checkRead(id, album.courseId, album.submittedAt);
      const isPassed = answer === 'pass';
      const reason = isPassed ? '' : note || refuse('请写明退回的原因');
      const status = isPassed ? AlbumStatus.RESOLVE : AlbumStatus.REJECT;
      db.run('UPDATE album SET auditStatus = ?, reason = ? WHERE courseId = ?', status, reason, album.courseId);
      const {subject, at} = db.get<Course>('SELECT * FROM course WHERE id = ?', album.courseId)!;
      renewAlbum(context, album.courseId);
      // A change doesn't bring it to the top of the gallery again.
      if (album.auditStatus === AlbumStatus.EDIT_AUDIT) db.update('course', album.courseId, {at});
      const passed = lessonsOf(db, album.courseId).length ? '已经出现在课程里' : '可以放视频了';
      notify(context, {
        to: album.userId,
        subject: isPassed ? '视频集通过了审核' : '视频集没有通过审核',
        text: isPassed ? `《${subject}》${passed}` : `《${subject}》：${reason}`,
        target: {page: 'MyContribution', data: {tab: 'albums'}},
      });
    },
  },
};
