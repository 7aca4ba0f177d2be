import {action, reading, whole} from '../../ground/action.ts';
import {chartPage} from '../../charts/paipan/index.ts';
import {type About} from '../../ground/messages/index.ts';
import {placesOf} from '../messages/index.ts';
import {masterReplysOf} from './answers.ts';
import type {AnswerRow} from './AnswerRow.ts';
import {readingsOf} from './readings.ts';
import {type Scene, sceneOf} from './scene.ts';

type Marks = Record<'lyIds' | 'pprIds' | 'erIds' | 'srIds' | 'rewardIds' | 'extraReplyIds' | 'unifyIds', number[]>;

/** The new thing of each message: the innermost that it names. */
function marksOf(places: readonly About[]): Marks {
  const marks: Marks = {lyIds: [], pprIds: [], erIds: [], srIds: [], rewardIds: [], extraReplyIds: [], unifyIds: []};
  for (const {subReplyId, exprReplyId, rewardId, unifyId, paipanReplyId, lySubExprId} of places) {
    if (subReplyId) marks.srIds.push(subReplyId);
    else if (exprReplyId) marks.erIds.push(exprReplyId);
    else if (rewardId) marks.rewardIds.push(rewardId);
    else if (unifyId) marks.unifyIds.push(unifyId);
    else if (paipanReplyId) marks.pprIds.push(paipanReplyId);
    else if (lySubExprId) marks.lyIds.push(lySubExprId);
  }
  return marks;
}

/** The chart with those floors alone that the messages are about. */
function panOf(scene: Scene, places: readonly About[]) {
  const answers = scene.db.all<AnswerRow>(
    'SELECT * FROM answer WHERE chartId = ? AND id IN (SELECT value FROM json_each(?)) ORDER BY at DESC',
    scene.chart.id,
    JSON.stringify(places.map(({paipanReplyId}) => paipanReplyId ?? 0)),
  );
  const {paipan, ...page} = chartPage(scene.db, scene.chart, scene.viewer);
  return {
    ...page,
    paipan: {
      ...paipan,
      paipanReplys: masterReplysOf(scene, answers),
      lySubExprs: readingsOf(scene).filter(({id}) => places.some(({lySubExprId}) => lySubExprId === id)),
    },
  };
}

/** Parts of `news` that lead from a message to its place below a chart. */
export const chartNews = {
  /** For a conversation with `sum` unread messages. One without leads to where it ended. */
  selectNewsPaiPanMessage: reading(
    action(
      {paipanId: whole(), sum: whole(0), startPmId: whole(), fromUserId: whole(0)},
      ({paipanId, sum, startPmId: pmId, fromUserId}, {db, userId}) => {
        const places = placesOf(db, userId, {pmId, paipanId, fromUserId, sum});
        return {data: {pan: panOf(sceneOf(db, paipanId, userId), places), unReads: marksOf(places.slice(0, sum))}};
      },
    ),
  ),

  selectRewardMessage: reading(
    action(
      {pmId: whole(), paipanId: whole(), lySubExprId: whole(0), paipanReplyId: whole(0), rewardId: whole(0)},
      ({pmId, paipanId}, {db, userId}) => {
        const places = placesOf(db, userId, {pmId, paipanId});
        return {data: {pan: panOf(sceneOf(db, paipanId, userId), places), unReads: marksOf(places)}};
      },
    ),
  ),
};
