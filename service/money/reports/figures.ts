import type {Database} from '../../ground/database.ts';
import {MINUTE} from '../../ground/limits.ts';
import type {Chart} from '../../charts/paipan/index.ts';

type AnswerRow = {userId: number; content: string; at: number};

const answersTo = (db: Database, chartId: number) =>
  db.all<AnswerRow>('SELECT userId, content, at FROM answer WHERE chartId = ? AND isRemoved = 0 ORDER BY at', chartId);

/** The answers, in one piece for each writer. Parts that they sell apart aren't in it. */
export const textsOf = (db: Database, chartId: number) =>
  [...Map.groupBy(answersTo(db, chartId), ({userId}) => userId).values()].map(own =>
    own.map(({content}) => content).join('\n'),
  );

type Talk = {id: number; replyCount: number; exchanges: number};

/** How many people have answered each question, and how often they and the asker have spoken below their answers. */
export function talksOn(db: Database, chartIds: readonly number[]) {
  const talks = db.each<Talk>(
    'id',
    `SELECT id, (SELECT count(DISTINCT userId) FROM answer WHERE chartId = chart.id AND isRemoved = 0) AS replyCount,
       (SELECT count(*) FROM remark WHERE chartId = chart.id AND answerId IS NOT NULL) + (
        SELECT count(*) FROM subRemark JOIN remark ON remark.id = remarkId
        WHERE chartId = chart.id AND answerId IS NOT NULL) AS exchanges
     FROM chart WHERE id IN (SELECT value FROM json_each(?))`,
    chartIds,
  );
  return (chartId: number) => {
    const [{replyCount, exchanges}] = talks(chartId);
    return {replyCount, exchanges};
  };
}

/** How much was said about a question, in numbers. */
export function figuresOn(db: Database, {id, offerStartTime, saveTime}: Chart) {
  const answers = answersTo(db, id);
  const {replyCount, exchanges} = talksOn(db, [id])(id);
  return {
    replyCount,
    /** In minutes. */
    fastReplyTime: answers.length ? Math.floor((answers[0].at - (offerStartTime ?? saveTime)) / MINUTE) : 0,
    /** In thousands of characters. */
    textCount: answers.reduce((sum, {content}) => sum + content.length, 0) / 1000,
    exchanges,
    rewardCount: db.get<{n: number}>(
      `SELECT count(*) AS n FROM reward JOIN answer ON target = 'answer ' || answer.id WHERE answer.chartId = ?`,
      id,
    )!.n,
  };
}

const MASTERS = 6;

type MasterRow = {id: number; nickName: string; avatar: string; accurate: number; judged: number};

/** The masters who have been right most often on questions of this kind, so that the asker knows whom to turn to next. */
export const mastersFor = (db: Database, {userId, paiPanTypeId, type1}: Chart) =>
  db
    .all<MasterRow>(
      `SELECT user.id, nickName, avatar, accurate, judged FROM figures JOIN user ON user.id = figures.userId
       JOIN standing ON standing.userId = user.id
       WHERE paiPanTypeId = ? AND type1 = ? AND accurate > 0 AND masterLevel > 0 AND user.id <> ?
         AND NOT EXISTS (SELECT 1 FROM blacklist WHERE blacklist.userId = user.id AND blackId = ?)
       ORDER BY (accurate + 1.0) / (judged + 2) DESC, user.id LIMIT ${MASTERS}`,
      paiPanTypeId,
      type1,
      userId,
      userId,
    )
    .map(({accurate, judged, ...master}) => ({...master, desc: `同类说准 ${accurate}/${judged}`}));
