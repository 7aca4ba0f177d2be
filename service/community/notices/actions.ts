import {flag, openAction, refuse, text, whole} from '../../ground/action.ts';
import {secondOf} from '../../ground/beijing.ts';
import type {Database} from '../../ground/database.ts';
import {HOUR} from '../../ground/limits.ts';

type NoticeRow = {
  id: number;
  subject: string;
  content: string;
  jumpType: number;
  jumpPath: string;
  isPopup: number;
  at: number;
  ext: string | null;
  md5: string | null;
};

/** All but the bytes of the picture. */
const FIELDS = 'id, subject, content, jumpType, jumpPath, isPopup, at, ext, md5';

const PAGE = 20;
const Popup = {TEXT: 1, IMAGE: 2} as const;

/** Notices that somebody hasn't read, from the day when they joined. */
const UNREAD = `notice.at > (SELECT createdAt FROM user WHERE id = ?1)
  AND NOT EXISTS (SELECT 1 FROM noticeRead WHERE noticeId = notice.id AND userId = ?1)`;

const shown = ({at, isPopup: _, md5, ext, ...notice}: NoticeRow, isUnRead = false) => ({
  ...notice,
  picture: md5 ? `/notice/${md5}.${ext}` : '',
  starttime: secondOf(at),
  popupType: md5 ? Popup.IMAGE : Popup.TEXT,
  parameter: {},
  refer: '',
  isUnRead,
});

const isUnRead = (db: Database, id: number, userId: number | undefined) =>
  userId !== undefined && db.get(`SELECT 1 FROM notice WHERE ${UNREAD} AND id = ?2`, userId, id) !== undefined;

export const readAllNotices = (db: Database, userId: number) =>
  db.run(`INSERT INTO noticeRead SELECT ?1, id FROM notice WHERE ${UNREAD}`, userId);

export const noticePicture = (db: Database, md5: string) =>
  db.get<{picture: Uint8Array; ext: string}>('SELECT picture, ext FROM notice WHERE md5 = ?', md5);

/** Anybody may count; nobody counts for a hundred. */
const SELDOM = {most: 100, span: HOUR};

export const siteNotice2 = {
  /** The notice that pops up at the start. The phone remembers which one it has shown. */
  showNoticeCheck: openAction({os: text()}, (_, {db}) => {
    const notice = db.get<NoticeRow>(`SELECT ${FIELDS} FROM notice WHERE isPopup ORDER BY id DESC LIMIT 1`);
    return {notice: notice && shown(notice)};
  }),

  getUnReadTip: openAction({os: text()}, (_, {db, userId}) => {
    const notice = db.get<NoticeRow>(`SELECT ${FIELDS} FROM notice ORDER BY id DESC LIMIT 1`);
    const unRead =
      userId === undefined
        ? undefined
        : db.get<{n: number}>(`SELECT count(*) AS n FROM notice WHERE ${UNREAD}`, userId);
    return {notice: notice && shown(notice, isUnRead(db, notice.id, userId)), unReadNum: unRead?.n ?? 0};
  }),

  getNoticeList: openAction({os: text(), currentPage: whole(0)}, ({currentPage}, {db, userId}) => {
    const page = Math.max(0, currentPage);
    const rows = db.all<NoticeRow>(`SELECT ${FIELDS} FROM notice ORDER BY id DESC LIMIT ? OFFSET ?`, PAGE, page * PAGE);
    return {
      noticeList: rows.map(notice => shown(notice, isUnRead(db, notice.id, userId))),
      isLoadedNotice: rows.length < PAGE,
      currentPage: page + 1,
    };
  }),

  getNotice: openAction({noticeId: whole()}, ({noticeId}, {db, userId}) => {
    const notice =
      db.get<NoticeRow>(`SELECT ${FIELDS} FROM notice WHERE id = ?`, noticeId) ?? refuse('这条公告已经撤下');
    return {notice: shown(notice, isUnRead(db, noticeId, userId))};
  }),

  readNotice: openAction({id: whole(), isUnRead: flag()}, ({id}, {db, userId}) => {
    if (userId !== undefined)
      db.run('INSERT OR IGNORE INTO noticeRead SELECT ?, id FROM notice WHERE id = ?', userId, id);
    return {};
  }),

  popupNotice: openAction(
    {id: whole()},
    ({id}, {db}) => {
      db.run('UPDATE notice SET popups = popups + 1 WHERE id = ?', id);
      return {};
    },
    SELDOM,
  ),

  updateClickNum: openAction(
    {id: whole()},
    ({id}, {db}) => {
      db.run('UPDATE notice SET clicks = clicks + 1 WHERE id = ?', id);
      return {};
    },
    SELDOM,
  ),
};
