import {flag, openAction, reading, text, whole} from '../../ground/action.ts';
import {chartPage} from '../../charts/paipan/index.ts';
import {masterReplysOf} from './answers.ts';
import {answerPage} from './pages.ts';
import {lockOf} from './paidReadings.ts';
import {getLabData} from './outcomes.ts';
import {pinnedOf} from './pinned.ts';
import {readableAnswer} from './readableAnswer.ts';
import {readableReading, readingsOf, sortedReadings} from './readings.ts';
import {sceneOf} from './scene.ts';

const asked = {
  pid: whole(),
  shareKey: text(),
  limit: whole(10),
  order: whole(0),
  uniqueId: text(200),
  /** How many judgements of the same reading on other charts come along. */
  extraReplyLimit: whole(3),
  /** Older names of it. */
  lySubExprReplyLimit: whole(0),
  isOpenMaster: flag(),
  labelId: whole(0),
  maxDate: text(40),
};

const replyData = openAction(
  asked,
  ({pid, shareKey, limit, order, uniqueId, extraReplyLimit, lySubExprReplyLimit}, {db, userId}) => {
    const scene = sceneOf(db, pid, userId, shareKey);
    const {paipan, ...page} = chartPage(db, scene.chart, userId, shareKey);
    const {open, locked} = sortedReadings(scene);
    const lySubExprs = readingsOf(scene, extraReplyLimit || lySubExprReplyLimit, open);
    const lock = lockOf(scene, locked);
    return {
      ...page,
      paipan: {
        ...paipan,
        ...answerPage(scene, {limit, order, device: uniqueId}),
        lySubExprs,
        totalLySubExprSize: lySubExprs.length + (lock?.labels.length ?? 0),
        readingLock: lock,
        stickyizeReplys: pinnedOf(scene),
      },
    };
  },
);

/** Parts of `publicPaiPan` that the chart's page needs for what stands below the chart. */
export const questionPage = {
  /**
   * The chart with the first page of its answers, the readings of the service and what is pinned. Further pages come from
   * `publicReply/loadMorePr`, with the `maxDate` of this one.
   */
  getReplyData: reading(replyData),

  /** The same for the page of questions to appointed masters. */
  getPanAptReplyData: reading(replyData),

  getBigDataList: reading(
    openAction({paiPanId: whole(), shareKey: text()}, ({paiPanId, shareKey}, {db, userId}) => {
      const scene = sceneOf(db, paiPanId, userId, shareKey);
      const {open, locked} = sortedReadings(scene);
      const lock = lockOf(scene, locked);
      return {isNeedUnlock: Boolean(lock?.labels.length), bigDataList: readingsOf(scene, 3, open), readingLock: lock};
    }),
  ),

  /** The subjects of a chart's readings, with how many there are of each. */
  getLabels: reading(
    openAction({pid: whole(), shareKey: text(), sex: whole(0), exprIds: text()}, ({pid, shareKey}, {db, userId}) => {
      const labels = readingsOf(sceneOf(db, pid, userId, shareKey)).flatMap(reading => reading.labels);
      const names = Map.groupBy(labels, ({labelName}) => labelName);
      return {labels: [...names.values()].map(all => ({...all[0], num: all.length}))};
    }),
  ),

  getLabData,

  /** One answer as it stands now: a message leads to it, or something has just been said there. */
  getPaiPanReplyData: reading(
    openAction(
      {paiPanId: whole(), paiPanReplyId: whole(), shareKey: text()},
      ({paiPanId, paiPanReplyId, shareKey}, {db, userId}) => {
        const scene = sceneOf(db, paiPanId, userId, shareKey);
        const row = readableAnswer(scene, paiPanReplyId);
        if (row.userId !== userId && !scene.isAsker) db.update('answer', row.id, {browseNumber: row.browseNumber + 1});
        const {paipan} = chartPage(db, scene.chart, userId, shareKey);
        return {paipan, user: paipan.user, paiPanReplyData: masterReplysOf(scene, [row])};
      },
    ),
  ),

  /** The same for a reading of the service. */
  getLySubExprData: openAction(
    {paiPanId: whole(), lySubExprId: whole(), index: whole(0), limit: whole(10), shareKey: text()},
    ({paiPanId, lySubExprId, limit, shareKey}, {db, userId}) => {
      const scene = sceneOf(db, paiPanId, userId, shareKey);
      const {id} = readableReading(scene, lySubExprId);
      const lySubExprData = readingsOf(scene, limit).filter(reading => reading.id === id);
      const {paipan} = chartPage(db, scene.chart, userId, shareKey);
      return {paipan, user: paipan.user, lySubExprData};
    },
  ),
};
