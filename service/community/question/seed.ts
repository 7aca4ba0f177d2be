import type {Database} from '../../ground/database.ts';
import {memberId, missing, seedEach} from '../../ground/account/index.ts';
import {HOUR, MINUTE} from '../../ground/limits.ts';
import type {Chart} from '../../charts/paipan/index.ts';
import {Evaluation} from './kinds.ts';
import {keepReadings, tally} from './readings.ts';
import {type SeededAnswer, type SeededRemark, type SeededSub, seededTalk} from './seededTalk.ts';

const REMARKS: Record<SeededRemark[1], {evaluation: number; isask: number}> = {
  准: {evaluation: Evaluation.accurate, isask: 0},
  不准: {evaluation: Evaluation.inaccurate, isask: 0},
  待验证: {evaluation: Evaluation.toVerify, isask: 0},
  无感觉: {evaluation: Evaluation.noSense, isask: 0},
  追问: {evaluation: Evaluation.none, isask: 1},
  评论: {evaluation: Evaluation.none, isask: 0},
};

const SUBS: Record<SeededSub[1], {isask: number; isReply: number; isThanks: number}> = {
  答: {isask: 1, isReply: 1, isThanks: 0},
  问: {isask: 1, isReply: 2, isThanks: 0},
  谢: {isask: 1, isReply: 1, isThanks: 1},
  回: {isask: 0, isReply: 1, isThanks: 0},
  评: {isask: 0, isReply: 2, isThanks: 0},
};

/** What askers say of the service's own readings, now that they know how it went. */
const JUDGED: Record<string, [kind: '准' | '不准', text: string]> = {
  快递显示签收: ['准', '是经了别人的手，在驿站找到的。'],
  今年能升职: ['准', '今年确实没有升。'],
  和前任还有可能: ['准', '没有复合。'],
};

export function seedAnswers(db: Database) {
  const now = Date.now();
  seedEach(db, Object.entries(seededTalk), ([words, answers]) => {
    const chart = db.get<Chart>('SELECT * FROM chart WHERE desc LIKE ? AND paipantype = 0', `%${words}%`);
    if (!chart) missing(`no question speaks of ${words}`);
    if (JUDGED[words]) seedJudgement(db, chart, ...JUDGED[words]);
    givePlaces(db, chart, answers);
    for (const {by, after, text, decrypt, infer: [infer, inferPrice] = ['', 0], talk = []} of answers) {
      const at = Math.round(chart.saveTime + after * HOUR);
      const answer = {chartId: chart.id, userId: memberId(db, by), content: text, at, decrypt, infer, inferPrice};
      const answerId = db.insert('answer', answer);
      // Time has to show who was right: the talk comes later, and leaves room for what is said on it.
      const wait = (now - at) * 0.6;
      for (const [index, remark] of talk.entries()) {
        seedRemark(db, {...answer, answerId, at: Math.round(at + wait + index * MINUTE)}, remark);
      }
    }
  });
}

/** Each master who has answered gets a place in the reward. The places that were offered stay free for others. */
function givePlaces(db: Database, {id: chartId, saveTime}: Chart, answers: SeededAnswer[]) {
  const firsts = [...Map.groupBy(answers, ({by}) => by)].map(([by, [{after}]]) => ({by, at: saveTime + after * HOUR}));
  db.run('UPDATE offer SET places = places + ? WHERE chartId = ?', firsts.length, chartId);
  for (const {by, at} of firsts) {
    const answeredAt = Math.round(at);
    db.insert('offerPlace', {chartId, masterId: memberId(db, by), takenAt: answeredAt - HOUR / 4, answeredAt});
  }
}

function seedJudgement(db: Database, chart: Chart, kind: '准' | '不准', text: string) {
  keepReadings(db, chart);
  const {id, exprId} = db.get<{id: number; exprId: number}>(
    'SELECT id, exprId FROM reading WHERE chartId = ? ORDER BY level DESC, id',
    chart.id,
  )!;
  const {evaluation} = REMARKS[kind];
  tally(db, id, exprId, evaluation);
  const at = Math.round((chart.saveTime + Date.now()) / 2);
  const remark = {chartId: chart.id, readingId: id, exprId, userId: chart.userId, evaluation, at};
  db.insert('remark', {...remark, content: `${kind}：${text}`});
}

type Place = {chartId: number; answerId: number; userId: number; at: number};

function seedRemark(db: Database, {chartId, answerId, userId: authorId, at}: Place, remark: SeededRemark) {
  const [by, kind, content, ...subs] = remark;
  const userId = memberId(db, by);
  const remarkId = db.insert('remark', {chartId, answerId, userId, ...REMARKS[kind], content, at});
  // Each word goes to the previous speaker, and the first ones of a thread to its beginning.
  let before = userId;
  for (const [index, [writer, what, text]] of subs.entries()) {
    const writerId = memberId(db, writer);
    const toUserId = before === writerId ? authorId : before;
    const row = {remarkId, userId: writerId, toUserId, ...SUBS[what], content: text, at: at + (index + 1) * 7 * MINUTE};
    db.insert('subRemark', row);
    before = writerId;
  }
}
