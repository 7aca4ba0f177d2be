/*
 * Builds what a search shows of a single case from its chart id. The type of the chart decides
 * whether it is drawn from lines or from pillars; both ways return the same three fields, so the
 * rest needn't know which it was. The asker's userId picks out the asker's own remarks, while the
 * only faces looked up are those of the people who answered.
 */
import {featuresOf, mainFeaturesOf} from '../../../almanac/liuyao/features.ts';
import type {LyGuaxiang} from '../../../almanac/liuyao/index.ts';
import {typeNames} from '../../../almanac/liuyao/typeData.ts';
import type {Context} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {facesOf} from '../../ground/account/index.ts';
import {type Chart, chartRow, FOUR_PILLARS, liuyaoOf} from '../paipan/index.ts';
import {birthFigure, matchedPillars, pillarWords} from './births.ts';
import {featuresFor, termsOf} from './findCases.ts';
import {ACCURATE, JUDGED} from './readCharts.ts';
import {toldOf} from './told.ts';

/**
 * Indexed by the sex of the chart: 1 and 2 have a name, 0 and 3 show nothing.
 */
const SEX_NAMES = ['', '男', '女', ''];
const VERIFIED = 3;

type Judgement = {content: string; at: number};
/**
 * The outcome is what the asker wrote when judging the answer.
 */
type Answer = {id: number; userId: number; content: string; at: number; outcome: string};

/** A case as a search shows it: whose it is stays with the asker. */
export function foundChart(context: Pick<Context, 'db' | 'files'>, chartId: number, features: string) {
  const {db} = context;
  // The id must belong to a stored chart; the exclamation mark only quiets the type check.
  const chart = db.get<Chart>('SELECT * FROM chart WHERE id = ?', chartId)!;
  const {id, userId, paiPanTypeId, desc, theTime, type1, type2, sex} = chart;
  const drawn = paiPanTypeId === FOUR_PILLARS ? ofBirth(chart, features) : ofLines(chart, features);
  // Only remarks by the chart's own asker count, not those of other readers. Empty ones would show
  // as blank entries and are left out.
  const judgements = db.all<Judgement>(
    `SELECT content, at FROM remark WHERE chartId = ? AND userId = ? AND ${JUDGED} AND content <> '' ORDER BY at DESC LIMIT 3`,
    id,
    userId,
  );
  return {
    paipan: {
      id,
      paiPanTypeId,
      desc,
      theTime,
      sexName: SEX_NAMES[sex],
      ...typeNames(type1, type2),
      feedbackRate: rateOf(db, chart),
      paipanFeatures: [{values: drawn.values}],
      unifyFb: [
        ...toldOf(context, id),
        ...judgements.map(({content, at}) => ({
          isVerification: VERIFIED,
          verificationTime: {time: at},
          content,
          attachments: [],
        })),
      ],
      stickyizeReplys: accurateAnswers(db, chart),
    },
    guaxiang: drawn.guaxiang,
    row: chartRow(chart),
    /** The terms of the search that this chart has. */
    matched: drawn.matched,
  };
}

function ofLines(chart: Chart, features: string) {
  const guaxiang = liuyaoOf(chart);
  const all = featuresOf(guaxiang);
  const {zhugua, biangua} = guaxiang;
  // The same names that findCases compares: a bare name or one after 主卦 means the main figure, one
  // after 变卦 the changed one.
  const names = new Set([zhugua.name, `主卦${zhugua.name}`, `变卦${biangua.name}`]);
  // A term without a relation, such as 发动, is there if any relation has it, because featuresFor
  // tries each of them.
  const isThere = (term: string) => names.has(term) || featuresFor(term).some(feature => all.has(feature));
  // Returns the terms as they were typed, not the words of the vocabulary they stand for.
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

export type FoundChart = ReturnType<typeof foundChart>;

function rateOf(db: Database, {id, userId}: Chart) {
  // EXISTS counts an answer once however many remarks it has. With three answers, two of them
  // judged, this gives 2 of 3. Without answers the sum would be NULL, so coalesce makes it 0.
  return db.get<{feedbackReplyNum: number; totalReplyNum: number}>(
    `SELECT count(*) AS totalReplyNum, coalesce(sum(EXISTS (SELECT 1 FROM remark
     WHERE answerId = answer.id AND userId = ? AND evaluation > 0)), 0) AS feedbackReplyNum FROM answer WHERE chartId = ?`,
    userId,
    id,
  )!;
}

/** The answers that turned out right, in the order in which they were given, each with its asker's word on it. */
function accurateAnswers(db: Database, {id, userId}: Chart) {
  // An answer with several accurate remarks would come once for each; GROUP BY leaves one row. The
  // limit keeps the 20 earliest.
  const answers = db.all<Answer>(
    `SELECT answer.id, answer.userId, answer.content, answer.at, remark.content AS outcome
     FROM answer JOIN remark ON answerId = answer.id AND remark.userId = ? AND evaluation = ${ACCURATE}
     WHERE answer.chartId = ? GROUP BY answer.id ORDER BY answer.at LIMIT 20`,
    userId,
    id,
  );
  // One lookup for all authors, which then gives the face for each id.
  const faces = facesOf(
    db,
    answers.map(answer => answer.userId),
  );
  return answers.map(({id: answerId, userId: authorId, content, at, outcome}) => {
    const {nickName: name, avatar: headPhotoSource, emblem} = faces(authorId);
    const user = {id: authorId, name, headPhotoSource, emblem};
    return {id: answerId, user, showTime: at, contentText: content, outcome};
  });
}
