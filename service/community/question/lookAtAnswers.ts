import {z} from 'zod';
import {action, openAction, refuse, text, whole} from '../../ground/action.ts';
import {answerPage} from './pages.ts';
import {readableAnswer} from './readableAnswer.ts';
import {readableReading} from './readings.ts';
import {furtherRemarks} from './remarks.ts';
import {isUnLocked, sceneOf, unlock} from './scene.ts';

const BEIJING = '+08:00';

/** The moment that the first page told, or the local time that older apps write. */
const momentOf = (written: string) =>
  Number(written) || Date.parse(written.trim().replace(' ', 'T').replaceAll('/', '-') + BEIJING) || 0;

/** The same device under either name, and the key of the link that a guest has come by. */
const reader = {uniqueId: text(200), uniqueID: text(200), shareKey: text()};

export const lookAtAnswers = {
  /**
   * A page of answers, the first one again for another order (`ORDER`) or after an unlock. `maxDate` of that first page goes with
   * the further ones.
   */
  loadMorePr: openAction(
    {
      paipanId: whole(),
      limit: whole(10),
      pageNum: whole(1),
      order: whole(0),
      /** For the order `lookOnly`: the person whose answers are wanted. */
      userId: whole(0),
      maxDate: z.union([z.string(), z.number()]).transform(String).default(''),
      ...reader,
    },
    ({paipanId, maxDate, uniqueId, uniqueID, shareKey, ...asked}, {db, userId}) => {
      const scene = sceneOf(db, paipanId, userId, shareKey);
      const own = {device: uniqueId || uniqueID, maxDate: momentOf(maxDate)};
      if (asked.pageNum > 1 && !isUnLocked(scene, own.device)) refuse('解锁后可查看全部回答');
      return {paipanReply: answerPage(scene, {...asked, ...own})};
    },
  ),

  isLockByLy: openAction({paiPanId: whole(), ...reader}, ({paiPanId, uniqueId, uniqueID, shareKey}, {db, userId}) => ({
    isUnLocked: isUnLocked(sceneOf(db, paiPanId, userId, shareKey), uniqueId || uniqueID),
  })),

  /** Opens all answers of a chart. A reader who has seen them can't add one of their own. */
  unLock: openAction({paiPanId: whole(), ...reader}, ({paiPanId, uniqueId, uniqueID, shareKey}, {db, userId}) => {
    if (!userId && !(uniqueId || uniqueID)) refuse('请先登录');
    unlock(sceneOf(db, paiPanId, userId, shareKey), uniqueId || uniqueID);
    return {isUnLocked: true};
  }),

  /** How often the caller has told a master how it went. */
  getUserFeedbackNum: action({}, (_, {db, userId}) => ({
    num: db.get<{n: number}>('SELECT count(*) AS n FROM remark WHERE userId = ? AND evaluation > 0', userId)!.n,
  })),

  /** Notes that the user has passed the question on. */
  addShare: action({paiPanId: whole()}, ({paiPanId}, {db, userId}) => {
    const {chart} = sceneOf(db, paiPanId, userId);
    db.run('INSERT OR IGNORE INTO chartShare VALUES (?, ?, ?)', chart.id, userId, Date.now());
    return {succText: '感谢分享'};
  }),

  /** The remarks below an answer (`paiPanReplyType` 2) or a reading (1), after the `start` rows that the app holds. */
  loadMoreExprReply: openAction(
    {paiPanId: whole(), paiPanReplyType: whole(2), paiPanReplyId: whole(), start: whole(0), shareKey: text()},
    ({paiPanId, paiPanReplyType, paiPanReplyId, start, shareKey}, {db, userId}) => {
      const scene = sceneOf(db, paiPanId, userId, shareKey);
      if (paiPanReplyType === 1)
        return furtherRemarks(scene, 'readingId', readableReading(scene, paiPanReplyId).id, start);
      return furtherRemarks(scene, 'answerId', readableAnswer(scene, paiPanReplyId).id, start);
    },
  ),
};
