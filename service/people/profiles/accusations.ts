import {action, refuse, text, type UserContext, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {heed, isErased, isWithheld, type Kinds, type Reportable} from '../../ground/desk/index.ts';
import {addressOf} from '../../ground/files/index.ts';
import type {JobContext} from '../../ground/jobs.ts';
import {publicAddress} from '../../ground/publicAddress.ts';
import {shown, written} from '../../ground/shown.ts';
import {HOUR} from '../../ground/limits.ts';
import {readableChart} from '../../charts/paipan/index.ts';
import {notify} from '../../ground/messages/index.ts';
import {hasLeft, userOf} from '../../ground/account/index.ts';
import {forgetOccasion} from '../honesty/index.ts';
import {hideFace, isFaceHidden, showFace} from './hidingFaces.ts';
import {answerReporters, chargeReported, UPHELD, whoReports} from './reports.ts';

const OFTEN = {most: 20, span: HOUR};
const MOST_REASONS = 5;

/** By the number that the app gives to the kind of what is reported. */
let reportable: Readonly<Record<number, Reportable>> = {};
export const provideReportable = (given: typeof reportable) => void (reportable = given);

/** How a thing of this name is taken away: "answer". */
export const removalNamed = (name: string) => Object.values(reportable).find(each => each.name === name);

/** Reported as a whole, a question has no number but its chart's. */
const QUESTION = 0;

type Place = {paipanId: number; replyId: number; replyType: number};

/** What `shown` calls the thing; nothing where it is a person. */
function nameOf({paipanId, replyId, replyType}: Place) {
  if (!replyId) return paipanId ? `chart ${paipanId}` : undefined;
  const {name} = reportable[replyType] ?? {};
  return name && `${name} ${replyId}`;
}

type Report = {paipanId: number; replyId: number; replyType: number; content: string; reportedId: number};

/** Looks up who has written it and what it says, wherever that can be done: a reporter could name anybody. */
function foundOut(db: Database, {paipanId, replyId, replyType, content, reportedId}: Report, userId: number) {
  const name = nameOf({replyId, replyType, paipanId: 0});
  if (!name) {
    if (replyId || paipanId) refuse('要举报的内容已经不在了');
    // Somebody as a person, or an advert.
    return {reportedId: userOf(db, reportedId) && reportedId, content};
  }
  const said = written(db, name);
  if (!said || shown(db, name, userId) === undefined) return refuse('要举报的内容已经不在了');
  const chart = /^chart (\d+)$/.exec(said.within ?? '')?.[1];
  if (chart && Number(chart) !== paipanId) refuse('要举报的内容已经不在了');
  return {reportedId: said.userId ?? undefined, content: said.content};
}

/** Reports of one thing wait together for one decision, which has the number of the first. What comes later is another matter. */
const WAITING = `SELECT min(decision) AS thing FROM accusation WHERE answer IS NULL
  AND reportedId IS ? AND paipanId = ? AND replyType = ? AND replyId = ? AND (replyId > 0 OR content = ?)`;

type Accusation = Omit<Report, 'reportedId'> & {reportedId: number | undefined; reasons: string; cause: string};

function accuse(context: UserContext, report: Accusation) {
  const {db, userId} = context;
  const {reportedId, paipanId, replyType, replyId, cause} = report;
  const words = report.content;
  // The desk reads what a person has written where it stands. What the service reads may be another text tomorrow.
  const content = nameOf(report) && reportedId ? '' : words;
  const known = db.get<{thing: number | null}>(WAITING, reportedId, paipanId, replyType, replyId, content)!.thing;
  const id = db.insert('accusation', {userId, ...report, content, at: Date.now(), decision: known});
  const thing = known ?? id;
  db.update('accusation', id, {decision: thing});
  const letter = {kind: 'accusations', thing};
  // Either may be in danger: who reports, or who has written what is reported.
  if (!heed(context, {...letter, words: cause, userId, aboutId: reportedId})?.isClear && reportedId)
    heed(context, {...letter, words, userId: reportedId});
}

export const accusationDovaroZevAction = {
  /** Reports a published chart. */
  putAccusation: action(
    {accusationType: text(200), accusationCause: text(300), paipanId: whole()},
    ({accusationType: reasons, accusationCause: cause, paipanId}, context) => {
      const {db, userId} = context;
      const chart = readableChart(db, paipanId, userId);
      if (chart.userId === userId) refuse('这是您自己的盘');
      const about = {reportedId: chart.userId, paipanId, replyId: 0, replyType: 0, content: chart.desc};
      accuse(context, {...about, reasons, cause});
      return {data: 1};
    },
    OFTEN,
  ),

  /** Reports a person, or something that somebody has written. */
  putReport: action(
    {
      accusationType: text(200),
      accusationCause: text(300),
      content: text(2000),
      paipanId: whole(0),
      replyId: whole(0),
      replyType: whole(0),
      beReportedId: whole(0),
    },
    ({accusationType: reasons, accusationCause: cause, content, beReportedId, ...place}, context) => {
      const {db, userId} = context;
      const found = foundOut(db, {...place, content, reportedId: beReportedId}, userId);
      if (found.reportedId === userId) refuse('这是您自己');
      accuse(context, {...place, ...found, reasons, cause});
      return {data: 1};
    },
    OFTEN,
  ),
};

/** All reports of one thing. */
type Row = Omit<Report, 'reportedId'> & {
  id: number;
  userId: number | null;
  reports: string;
  answer: string | null;
  /**
   * It doesn't come back with this decision: it was gone already, and not because of other reports. Or it was given back since, or mended,
   * and has gone by another decision.
   */
  wasGone: number;
  /** The same for the person's name and picture. */
  wasHidden: number;
};
type Voice = {userId: number; why: string};

/** The words by which the desk finds it. */
function placeOf({replyType, replyId, paipanId}: Pick<Report, 'replyType' | 'replyId' | 'paipanId'>) {
  const {kind} = reportable[replyType] ?? {};
  if (kind) return `${kind}-${replyId}`;
  return paipanId ? `盘 ${paipanId}` : '用户';
}

/** Where the operator sees the pictures that it shows. */
const picturesOf = (name: string, within: readonly string[], {files}: JobContext) =>
  [...new Set([name, `cover of ${name}`, name.replace(/^post/, 'cover'), ...within])]
    .flatMap(record => files.usedBy(record))
    .map(file => publicAddress() + addressOf(file));

const answerAll = (db: Database, {id}: Row, answer: string | null) =>
  db.all<{userId: number; reasons: string}>(
    'UPDATE accusation SET answer = ? WHERE decision = ? RETURNING userId, reasons',
    answer,
    id,
  );

/** Nothing more is to be done about a reading, or a person as a whole. */
function removalOf({replyType, replyId, paipanId}: Row): [Reportable | undefined, number] {
  if (replyId) return [reportable[replyType], replyId];
  return [paipanId ? reportable[QUESTION] : undefined, paipanId];
}

/** Each decision costs its own points. */
const keyOf = ({id}: Row) => `reported ${id}`;

const isCleared = ({answer}: {answer: string | null}) => Boolean(answer?.startsWith('clear'));

/** What else was found to be true about the same person: about the same thing, and where their face was taken, too. */
function upheldBesides(db: Database, row: Row) {
  const upheld = db.all<Row>(
    `SELECT * FROM accusation
     WHERE reportedId IS ? AND decision <> ? AND answer IS NOT NULL AND answer NOT GLOB 'dismiss*'`,
    row.userId,
    row.id,
  );
  const name = nameOf(row);
  return {ofThing: upheld.filter(other => name && nameOf(other) === name), ofFace: upheld.filter(isCleared)};
}

/** Takes back what was decided, as far as no other decision says the same. */
function takeBack(context: JobContext, row: Row) {
  const {db} = context;
  const {userId, answer, wasGone, wasHidden} = row;
  answerAll(db, row, null);
  if (answer!.startsWith('dismiss')) return;
  const {ofThing, ofFace} = upheldBesides(db, row);
  const name = nameOf(row);
  const [removal, thing] = removalOf(row);
  if (!wasGone && ofThing.every(other => other.wasGone)) {
    if (isErased(db, name ?? '')) removal?.payAgain?.(context, thing);
    else removal?.restore?.(context, thing);
  }
  if (!userId) return;
  forgetOccasion(context, keyOf(row), userId);
  if (isCleared(row) && !wasHidden && ofFace.every(other => other.wasHidden)) showFace(context, userId);
}

function noteBefore(db: Database, row: Row) {
  const {ofThing, ofFace} = upheldBesides(db, row);
  const isGone = isWithheld(db, nameOf(row) ?? '');
  if (!isGone) for (const {id} of ofThing) db.update('accusation', id, {wasGone: 1});
  const isHidden = row.userId !== null && isFaceHidden(db, row.userId);
  if (!isHidden) for (const {id} of ofFace) db.update('accusation', id, {wasHidden: 1});
  const wasGone = isGone && ofThing.every(other => other.wasGone);
  const wasHidden = isHidden && ofFace.every(other => other.wasHidden);
  const sql = 'UPDATE accusation SET wasGone = ?, wasHidden = ? WHERE decision = ?';
  db.run(sql, Number(wasGone), Number(wasHidden), row.id);
}

function uphold(context: JobContext, row: Row, reason: string, isWithFace: boolean) {
  const {userId} = row;
  const [removal, id] = removalOf(row);
  noteBefore(context.db, row);
  const isTold = removal?.remove?.(context, id, reason);
  if (!userId || hasLeft(context.db, userId)) return;
  chargeReported(context.db, keyOf(row), userId, reason);
  if (isWithFace) hideFace(context, userId, reason);
  else if (!isTold) notify(context, {to: userId, subject: '您被举报，情况属实', text: reason});
}

const grouped = (reports: string, order: string) =>
  `SELECT decision AS id, min(at) AS since, reportedId AS userId, paipanId, replyType, replyId, content, answer, wasGone, wasHidden,
     json_group_array(json_object('userId', userId, 'why', trim(reasons || ' ' || cause))) AS reports
   FROM accusation ${reports} GROUP BY decision ORDER BY decision ${order}`;

export const accusationDesk: Kinds = {
  accusations: {
    title: '举报',
    waiting: grouped('INDEXED BY openAccusations WHERE answer IS NULL', ''),
    done: grouped('WHERE answer IS NOT NULL', 'DESC'),
    answers: {
      uphold: {does: `属实：删除内容，对方诚信分 ${UPHELD}`, adds: '原因，对方会看到', undo: 'reopen'},
      clear: {
        does: `属实：删除内容，还有对方的昵称、头像和简介，对方诚信分 ${UPHELD}`,
        adds: '原因，对方会看到',
        undo: 'reopen',
      },
      dismiss: {does: '不属实', adds: '说明，举报的人会看到', undo: 'reopen'},
      reopen: {
        does: '重新处理：删掉的内容先恢复，诚信分退还',
        when: ({answer}: Row) => answer !== null,
        undo: ({answer}: Row) => answer!,
      },
    },
    describe(row: Row, context) {
      const {db} = context;
      const voices: Voice[] = JSON.parse(row.reports);
      const why = [...new Set(voices.map(voice => voice.why).filter(Boolean))].slice(0, MOST_REASONS).join('；');
      const name = nameOf(row);
      const said = row.content || (name && written(db, name)?.content) || '（没有文字）';
      const [removal, id] = removalOf(row);
      const within = removal?.within?.(db, id) ?? [];
      const all = new Set([said, ...within.flatMap(each => written(db, each)?.content || [])]);
      const words = [...all].map(each => each.replace(/\[attachment=(\d+)\]/g, '（图 $1）'));
      const isGone = row.answer !== null && isErased(db, name ?? '');
      const answer = row.answer ? [`已处理：${row.answer}${isGone ? '；作者已删除，不能恢复' : ''}`] : [];
      const about = `${whoReports(db, voices, row.userId)}，${placeOf(row)}：${why || '没有写原因'}`;
      return [about, ...words, ...picturesOf(name ?? `avatar ${row.userId}`, within, context), ...answer];
    },
    settle(row: Row, answer, note, context) {
      const {db} = context;
      if (answer === 'reopen') return takeBack(context, row);
      const reports = answerAll(db, row, `${answer} ${note}`.trim());
      const isUpheld = answer !== 'dismiss';
      if (isUpheld) uphold(context, row, note || reports[0].reasons || '违反行为规范', answer === 'clear');
      answerReporters(context, reports, {isUpheld, note});
    },
  },
};
