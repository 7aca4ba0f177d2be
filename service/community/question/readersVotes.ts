import {action, openAction, refuse, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {HOUR} from '../../ground/limits.ts';
import {Evaluation} from './kinds.ts';
import {moment} from './moment.ts';
import {lockOf} from './paidReadings.ts';
import {readableReading, readingsOf, sortedReadings} from './readings.ts';
import {openScene, type Scene, sceneOf} from './scene.ts';

const NONE = -1;
const VOTES: readonly number[] = [Evaluation.accurate, Evaluation.inaccurate];

/** The readings of a chart, with what their readers hold of them and what the viewer has said. */
export const getBbsSubExpr = openAction(
  {paiPanId: whole(), bbsGid: whole(0), shareKey: text()},
  ({paiPanId, shareKey}, {db, userId}) => {
    const scene = sceneOf(db, paiPanId, userId, shareKey);
    const {open, locked} = sortedReadings(scene);
    const votes = votesOn(
      scene,
      open.map(({id}) => id),
    );
    const bigDataList = readingsOf(scene, 3, open).map(reading => ({...reading, ...votes(reading.id)}));
    return {bigDataList, readingLock: lockOf(scene, locked)};
  },
);

export const readersVotes = {
  /** Readers say once whether a reading is right, and why. The asker's word is a judgement, and has a button of its own. */
  saveFeedbackForApp: action(
    {
      paiPanId: whole(),
      shareKey: text(),
      dataType: whole(1),
      feedbackId: whole(),
      evaluation: whole(),
      exprId: whole(0),
      content: text(500),
    },
    ({paiPanId, shareKey, feedbackId, evaluation, content}, {db, userId}) => {
      const scene = openScene(db, paiPanId, userId, shareKey);
      if (scene.isAsker) refuse('自己的卦请用“评价”');
      if (!VOTES.includes(evaluation)) refuse('没有这种评价');
      if (!content.trim()) refuse('请写下理由');
      const {id: readingId} = readableReading(scene, feedbackId);
      if (voteOf(db, readingId, userId) !== NONE) refuse('您已经反馈过了');
      db.insert('readersVote', {readingId, userId, evaluation, content, at: moment()});
      return {data: true, succText: '反馈成功'};
    },
    {most: 60, span: HOUR},
  ),
};

const voteOf = (db: Database, readingId: number, userId: number) =>
  db.get<{evaluation: number}>(
    'SELECT evaluation FROM readersVote WHERE readingId = ? AND userId = ?',
    readingId,
    userId,
  )?.evaluation ?? NONE;

type Votes = {readingId: number; evaluation: number; n: number; isOwn: number};

function votesOn({db, viewer = 0}: Scene, readingIds: readonly number[]) {
  const rows = db.each<Votes>(
    'readingId',
    `SELECT readingId, evaluation, count(*) AS n, max(userId = ?2) AS isOwn FROM readersVote
     WHERE readingId IN (SELECT value FROM json_each(?1)) GROUP BY readingId, evaluation`,
    readingIds,
    viewer,
  );
  return (id: number) => {
    const counted = (wanted: number) => rows(id).find(({evaluation}) => evaluation === wanted)?.n ?? 0;
    const votes = {right: counted(Evaluation.accurate), wrong: counted(Evaluation.inaccurate)};
    return {votes, replyType: rows(id).find(({isOwn}) => isOwn)?.evaluation ?? NONE};
  };
}
