import {LIUYAO} from '../../charts/paipan/index.ts';
import {pageOf} from '../../ground/paging.ts';
import {SharedMap} from '../../ground/SharedMap.ts';
import {DAY} from '../../ground/limits.ts';
import {masterReplysOf} from './answers.ts';
import type {AnswerRow} from './AnswerRow.ts';
import {Evaluation, ORDER} from './kinds.ts';
import {answeringOf} from './mayAnswer.ts';
import {moment} from './moment.ts';
import {peopleOf} from './people.ts';
import {FIRST_PAGE} from './readableAnswer.ts';
import {isUnLocked, type Scene} from './scene.ts';

const sorted = ({chart}: Scene, order: number) => {
  // Among equals, the earlier answer comes first.
  if (order === ORDER.honestScore) return 'honestPoint DESC, answer.at';
  if (order !== ORDER.accuracyRate) return 'answer.at DESC';
  // Few read births as well as hexagrams.
  return `${chart.paiPanTypeId === LIUYAO ? 'accuracyRate' : 'bzAccuracyRate'} DESC, answer.at`;
};

const AVATARS = 5;

type Asked = {
  limit: number;
  pageNum?: number;
  order?: number;
  /** The writer whose answers alone are wanted. */
  userId?: number;
  /** The moment that the first page told. */
  maxDate?: number;
  device?: string;
};

/**
 * One page of a chart's answers. All pages follow the order of the first one: no answer comes twice and none is left out, however
 * much is written or judged meanwhile. The viewer's own stand apart from the others.
 */
export function answerPage(
  scene: Scene,
  {limit, pageNum = 1, order = ORDER.time, userId = 0, maxDate = 0, device}: Asked,
) {
  const {db, chart, viewer = 0} = scene;
  const isOpen = isUnLocked(scene, device);
  const asOf = pageNum > 1 && maxDate > 0 ? maxDate : moment();
  const writer = order === ORDER.lookOnly ? userId : 0;
  const reading = `${chart.id} ${asOf}`;
  const ids = (pageNum > 1 && begun.get(reading)) || sortedIds(scene, order, writer, asOf);
  const {values} = pageOf({limit: isOpen ? limit : Math.min(limit, FIRST_PAGE), pageNum});
  const [rows, start] = values;
  if (pageNum === 1 && ids.length > rows) begun.set(reading, ids);
  const others = db.all<AnswerRow>(
    'SELECT answer.* FROM json_each(?) JOIN answer ON answer.id = value WHERE chartId = ? ORDER BY key',
    JSON.stringify(ids.slice(start, start + rows)),
    chart.id,
  );
  const writers = writersOf(scene);
  const own = writers.some(({userId}) => userId === viewer)
    ? db.all<AnswerRow>(
        'SELECT * FROM answer WHERE chartId = ? AND userId = ? AND ? IN (0, userId) ORDER BY at DESC',
        chart.id,
        viewer,
        writer,
      )
    : [];
  const hasInvited = pageNum === 1 && !writer && writers.some(({isInvited}) => isInvited);
  const invited = hasInvited ? invitedAnswers(scene, order, asOf) : [];
  const replys = masterReplysOf(scene, [...others, ...own, ...invited]);
  const behindOwn = others.length + own.length;
  return {
    paipanReplys: replys.slice(0, others.length),
    loginPaipanReplys: replys.slice(others.length, behindOwn),
    masterReps: replys.slice(behindOwn),
    total: ids.length,
    ...answerers(scene, writers),
    isUnLocked: isOpen,
    ...answeringOf(scene, isOpen),
    maxDate: asOf,
  };
}

/**
 * The order in which somebody reads the answers, by chart and moment of their first page. After so many other readers it is
 * forgotten, and worked out anew.
 */
const begun = new SharedMap<number[]>('begun answers', 2000);

const UNJUDGED = `AND answer.isRemoved = 0 AND NOT EXISTS (SELECT 1 FROM remark WHERE answerId = answer.id AND evaluation > ${Evaluation.none})`;

/** Answers of masters whom the asker has chosen, or called. */
const INVITED = `(EXISTS (SELECT 1 FROM offerPlace
  WHERE offerPlace.chartId = answer.chartId AND masterId = answer.userId AND isAppointed = 1)
  OR EXISTS (SELECT 1 FROM masterInvite WHERE masterInvite.chartId = answer.chartId AND masterId = answer.userId))`;

/** They stand above all others, and there are never more than the question has places. */
const invitedAnswers = ({db, chart, viewer = 0}: Scene, order: number, asOf: number) =>
  db.all<AnswerRow>(
    `SELECT * FROM answer WHERE chartId = ? AND userId <> ? AND at <= ? AND ${INVITED}
     ${order === ORDER.noFeedback ? UNJUDGED : ''} ORDER BY at`,
    chart.id,
    viewer,
    asOf,
  );

const sortedIds = (scene: Scene, order: number, writer: number, asOf: number) => {
  const {db, chart, viewer = 0} = scene;
  return db
    .all<{id: number}>(
      `SELECT answer.id FROM answer JOIN standing ON standing.userId = answer.userId
       WHERE chartId = ? AND answer.userId <> ? AND ? IN (0, answer.userId) AND answer.at <= ?
       ${writer ? '' : `AND NOT ${INVITED}`}
       ${order === ORDER.noFeedback ? UNJUDGED : ''} ORDER BY ${sorted(scene, order)}`,
      chart.id,
      viewer,
      writer,
      asOf,
    )
    .map(({id}) => id);
};

type Writer = {userId: number; at: number; isInvited: number};

/** Everybody who has answered, by their first answer. */
const writersOf = ({db, chart}: Scene) =>
  db.all<Writer>(
    `SELECT userId, min(at) AS at, ${INVITED} AS isInvited FROM answer WHERE chartId = ? GROUP BY userId ORDER BY at`,
    chart.id,
  );

/** The masters who have answered, and how many ms after the question the first one did. */
function answerers(scene: Scene, writers: readonly Writer[]) {
  const {chart} = scene;
  const first = writers.slice(0, AVATARS).map(({userId}) => userId);
  const who = peopleOf(scene, first);
  return {
    avatars: first.map(id => who(id).headPhotoSource),
    fastReplyTime: writers.length ? Math.max(writers[0].at - (chart.offerStartTime ?? chart.saveTime), 0) : 0,
    replyUserNum: writers.length,
    userNum: scene.isAsker && !writers.length ? mastersHere(scene) : 0,
  };
}

/** How many masters who may answer were here within a day. It shows an asker that waiting is worth it. */
const mastersHere = ({db, chart}: Scene) =>
  db.get<{n: number}>(
    `SELECT count(*) AS n FROM standing WHERE isNewEnterState = 1 AND userId <> ?
     AND EXISTS (SELECT 1 FROM session WHERE session.userId = standing.userId AND usedAt > ?)`,
    chart.userId,
    Date.now() - DAY,
  )!.n;
