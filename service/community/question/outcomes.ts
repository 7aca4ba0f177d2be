import {openAction, refuse, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {pageOf, pageStart} from '../../ground/paging.ts';
import {facesOf} from '../../ground/account/index.ts';
import {Evaluation} from './kinds.ts';
import {countersOf, TALK_IS_OPEN} from './readings.ts';

type Choice = {sql: string; values: (string | number)[]};

/** Repeats itself: only in these words it finds the index of judgements, and not one by one among all that was ever said. */
const COME_TRUE_OR_NOT = `evaluation > 0 AND evaluation IN (${Evaluation.accurate}, ${Evaluation.inaccurate})`;

/**
 * The last judgement of each asker on a reading, true or not, as far as everybody may read the question with its talk. A reading
 * that its asker could judge lies open to all who read the question.
 */
const told = ({sql, values}: Choice): Choice => ({
  sql: `FROM remark JOIN reading ON reading.id = readingId JOIN chart ON chart.id = remark.chartId
    WHERE ${sql} AND remark.userId = chart.userId
      AND ${COME_TRUE_OR_NOT}
      AND remark.id = (SELECT max(id) FROM remark AS later WHERE later.readingId = remark.readingId AND evaluation > 0)
      AND ${TALK_IS_OPEN}`,
  values: [...values, Date.now()],
});

/** Other people, whose ids a query gives, without those whom this reader has blocked. */
const ofOthers = (viewer: number, people: Choice): Choice => ({
  sql: `remark.userId IN (${people.sql}) AND remark.userId <> ?
    AND remark.userId NOT IN (SELECT blackId FROM blacklist WHERE blacklist.userId = ?)`,
  values: [...people.values, viewer, viewer],
});

type Row = {
  id: number;
  userId: number;
  chartId: number;
  readingId: number;
  exprId: number;
  label: string;
  text: string;
  evaluation: number;
  reason: string;
  at: number;
};

function outcomes(db: Database, choice: Choice, asked: {start: number; limit: number}) {
  const {sql, values} = told(choice);
  const page = pageOf(asked);
  const rows = db.all<Row>(
    `SELECT remark.id, remark.userId, remark.chartId, readingId, reading.exprId, label, reading.content AS text,
       evaluation, remark.content AS reason, remark.at ${sql} ORDER BY remark.id DESC ${page.sql}`,
    ...values,
    ...page.values,
  );
  const faces = facesOf(
    db,
    rows.map(({userId}) => userId),
  );
  return rows.map(({id, userId, chartId, readingId, exprId, label, text, evaluation, reason, at}) => {
    const {nickName, avatar, emblem} = faces(userId);
    return {
      id,
      paiPanId: chartId,
      addTime: at,
      evaluation,
      lySubExpr: {id: readingId, srcTrueResult: text, labelName: label, labId: exprId},
      exprReply: {
        user: {id: userId, name: nickName, headPhotoSource: avatar, emblem},
        exprReply: reason,
      },
    };
  });
}

/** How readings have come true for some people, the latest first. */
export const outcomesAmong = (db: Database, viewer: number, people: Choice, asked: {start: number; limit: number}) =>
  outcomes(db, ofOthers(viewer, people), asked);

export function countOutcomes(db: Database, viewer: number, people: Choice, since: number) {
  const {sql, values} = told(ofOthers(viewer, people));
  return db.get<{n: number}>(`SELECT count(*) AS n ${sql} AND remark.at > ?`, ...values, since)!.n;
}

/** What has become of all charts that came to the same reading. */
export const getLabData = openAction({labId: whole(), ...pageStart()}, ({labId, ...asked}, {db}) => {
  const reading = db.get<{label: string}>('SELECT label FROM reading WHERE exprId = ? LIMIT 1', labId);
  if (!reading) refuse('没有这种解读');
  return {
    labelName: reading.label,
    counted: countersOf(db, [labId])(labId),
    exprInfoArr: outcomes(db, {sql: 'remark.exprId = ?', values: [labId]}, asked),
  };
});
