/*
 * Builds what a search shows of a whole page of cases. Each kind of record is read once for all
 * ids and then handed out by chart id, so the number of these queries doesn't grow with the page.
 * The result follows the order of the ids, which carries the ranking of the search. Limits per
 * chart are applied after reading, since a LIMIT in the SQL would count across all charts.
 */
import {featuresOf, mainFeaturesOf} from '../../../almanac/liuyao/features.ts';
import type {LyGuaxiang} from '../../../almanac/liuyao/index.ts';
import {typeNames} from '../../../almanac/liuyao/typeData.ts';
import type {Context} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {stands} from '../../ground/desk/index.ts';
import {facesOf} from '../../ground/account/index.ts';
import {type Chart, chartRow, FOUR_PILLARS, liuyaoOf} from '../paipan/index.ts';
import {birthFigure, matchedPillars, pillarWords} from './births.ts';
import {featuresFor, termsOf} from './findCases.ts';
import {ACCURATE, JUDGED} from './readCharts.ts';
import {toldOfEach} from './told.ts';

const SEX_NAMES = ['', '男', '女', ''];
const VERIFIED = 3;

/**
 * chartId is the key by which the rows are handed out to their charts.
 */
type Judgement = {chartId: number; content: string; at: number};
type Answer = {id: number; chartId: number; userId: number; content: string; at: number; outcome: string};
type Rate = {id: number; feedbackReplyNum: number; totalReplyNum: number};

const MOST_JUDGEMENTS = 3;

/** Cases as a search shows them: whose they are stays with the askers. */
export function foundCharts(context: Pick<Context, 'db' | 'files'>, ids: readonly number[], features: string) {
  const {db} = context;
  // json_each takes the ids as a single value, so the statement stays the same for any number of
  // them. The rows come in no promised order, which is why the result is built from ids.
  const charts = db.each<Chart>('id', 'SELECT * FROM chart WHERE id IN (SELECT value FROM json_each(?))', ids);
  // The join with chart tells who asked, as only the asker's own remarks belong here. The order by
  // time holds within each chart, so the first three of a chart are its latest.
  const judgements = db.each<Judgement>(
    'chartId',
    `SELECT chartId, content, at FROM remark JOIN chart ON chart.id = chartId
     WHERE chartId IN (SELECT value FROM json_each(?)) AND remark.userId = chart.userId AND ${JUDGED} AND ${stands('content')}
     ORDER BY at DESC`,
    ids,
  );
  // The LEFT JOIN keeps a row for a chart without answers, and count(answer.id) makes that 0 where
  // count(*) would say 1. isRemoved must stay in the join: in WHERE it would drop a chart whose
  // answers are all removed, and taking its rate below would fail.
  const rates = db.each<Rate>(
    'id',
    `SELECT chart.id, count(answer.id) AS totalReplyNum, coalesce(sum(EXISTS (SELECT 1 FROM remark
       WHERE chartId = chart.id AND userId = chart.userId AND answerId = answer.id AND evaluation > 0)), 0) AS feedbackReplyNum
     FROM chart LEFT JOIN answer ON chartId = chart.id AND answer.isRemoved = 0 WHERE chart.id IN (SELECT value FROM json_each(?)) GROUP BY chart.id`,
    ids,
  );
  const told = toldOfEach(context, ids);
  const answers = accurateAnswers(db, ids);
  return ids.map(id => {
    // Each id needs a stored chart, because the first row is taken unchecked.
    const [chart] = charts(id);
    const {paiPanTypeId, desc, theTime, type1, type2, sex} = chart;
    const drawn = paiPanTypeId === FOUR_PILLARS ? ofBirth(chart, features) : ofLines(chart, features);
    const [{feedbackReplyNum, totalReplyNum}] = rates(id);
    return {
      paipan: {
        id,
        paiPanTypeId,
        desc,
        theTime,
        sexName: SEX_NAMES[sex],
        ...typeNames(type1, type2),
        feedbackRate: {totalReplyNum, feedbackReplyNum},
        paipanFeatures: [{values: drawn.values}],
        unifyFb: [
          ...told(id),
          ...judgements(id)
            .slice(0, MOST_JUDGEMENTS)
            .map(({content, at}) => ({
              isVerification: VERIFIED,
              verificationTime: {time: at},
              content,
              attachments: [],
            })),
        ],
        stickyizeReplys: answers(id),
      },
      guaxiang: drawn.guaxiang,
      row: chartRow(chart),
      /** The terms of the search that this chart has. */
      matched: drawn.matched,
    };
  });
}

function ofLines(chart: Chart, features: string) {
  const guaxiang = liuyaoOf(chart);
  const all = featuresOf(guaxiang);
  const {zhugua, biangua} = guaxiang;
  // A bare name means the main figure, as in the search itself; the changed one is only meant with
  // 变卦 before it.
  const names = new Set([zhugua.name, `主卦${zhugua.name}`, `变卦${biangua.name}`]);
  // featuresFor is used here as in the search, so a term such as 化进神 is marked on the charts that
  // were found by 动化进.
  const isThere = (term: string) => names.has(term) || featuresFor(term).some(feature => all.has(feature));
  return {guaxiang, values: mainFeaturesOf(guaxiang), matched: termsOf(features).filter(isThere)};
}

function ofBirth(chart: Chart, features: string) {
  const figure = birthFigure(chart);
  return {
    // The code that shows the figure looks at the type of the chart first.
    guaxiang: figure as unknown as LyGuaxiang,
    values: pillarWords(figure),
    matched: matchedPillars(figure, termsOf(features)),
  };
}

export type FoundChart = ReturnType<typeof foundCharts>[number];

/**
 * For each chart, not for the page.
 */
const MOST_ANSWERS = 20;

/** The answers that turned out right, in the order in which they were given, each with its asker's word on it. */
function accurateAnswers(db: Database, chartIds: readonly number[]) {
  // An answer stays in the list even if its remark has no words to show; its outcome is then
  // empty. GROUP BY keeps an answer with several accurate remarks from appearing twice.
  const rows = db.each<Answer>(
    'chartId',
    `SELECT answer.id, answer.chartId, answer.userId, answer.content, answer.at, iif(${stands('remark.content')}, remark.content, '') AS outcome
     FROM answer JOIN chart ON chart.id = answer.chartId
       JOIN remark ON remark.chartId = chart.id AND remark.userId = chart.userId AND answerId = answer.id AND evaluation = ${ACCURATE}
     WHERE answer.chartId IN (SELECT value FROM json_each(?)) AND answer.isRemoved = 0 GROUP BY answer.id ORDER BY answer.at`,
    chartIds,
  );
  // Collects the authors of all charts first, so that the faces are fetched in one go and not per
  // answer.
  const faces = facesOf(
    db,
    chartIds.flatMap(rows).map(({userId}) => userId),
  );
  // Returns a function, so the caller picks the answers of each chart from rows already read. They
  // are sorted by time, so the slice keeps the earliest.
  return (chartId: number) =>
    rows(chartId)
      .slice(0, MOST_ANSWERS)
      .map(({id, userId, content, at, outcome}) => {
        const {nickName: name, avatar: headPhotoSource, emblem} = faces(userId);
        const user = {id: userId, name, headPhotoSource, emblem};
        return {id, user, showTime: at, contentText: content, outcome};
      });
}
