import {z} from 'zod';
import {action, json, refuse, text, type UserContext, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {HOUR} from '../../ground/limits.ts';
import {boughtThrough, productNamed, productsNamed} from '../../money/shop/index.ts';
import {tell} from '../../ground/messages/index.ts';
import type {AnswerRow} from './AnswerRow.ts';
import {openScene, type Scene} from './scene.ts';

const MOST = 2;
const OFTEN = {most: 60, span: HOUR};

const advices = json(
  z
    .array(
      z.object({
        id: whole(0),
        /** A product of the shop; 0 for none. */
        productId: whole(0),
        adviceContent: text(500),
        direction: text(20),
        useTime: text(30),
      }),
    )
    .min(1)
    .max(MOST),
);

type Row = {
  id: number;
  answerId: number;
  productId: number;
  adviceContent: string;
  direction: string;
  useTime: string;
  createTime: number;
};

/** A master's advice to the asker about their luck, and whether the asker waits for it. Only the two of them see it. */
export function fateAdviceOf({db, viewer, isAsker}: Scene, answers: readonly AnswerRow[]) {
  const concerns = ({userId}: AnswerRow) => isAsker || userId === viewer;
  const ids = answers.filter(concerns).map(({id}) => id);
  const sought = db.each<{answerId: number}>(
    'answerId',
    'SELECT answerId FROM fateSought WHERE answerId IN (SELECT value FROM json_each(?))',
    ids,
  );
  const isSought = (id: number) => sought(id).length > 0;
  const advices = advicesOf(db, ids.filter(isSought));
  return (answer: AnswerRow) =>
    concerns(answer) && isSought(answer.id)
      ? {isSoughtChangeFate: true, fateChangeAdvices: advices(answer.id)}
      : {isSoughtChangeFate: false, fateChangeAdvices: []};
}

function advicesOf(db: Database, answerIds: readonly number[]) {
  const rows = db.each<Row & {asker: number}>(
    'answerId',
    `SELECT fateAdvice.*, chart.userId AS asker FROM fateAdvice JOIN answer ON answer.id = answerId
     JOIN chart ON chart.id = chartId WHERE answerId IN (SELECT value FROM json_each(?)) ORDER BY fateAdvice.id`,
    answerIds,
  );
  const advised = answerIds.filter(id => rows(id).length);
  const products = productsNamed(
    db,
    advised.flatMap(id => rows(id).map(({productId}) => productId)),
  );
  const boughtAt = boughtThrough(db, advised);
  return (id: number) =>
    rows(id).map(({answerId, asker, ...row}) => ({
      ...row,
      product: products(row.productId),
      buyTime: boughtAt(answerId, asker, row.productId),
    }));
}

/** Whether the asker of a chart waits for advice, or has got some. */
export function adviceStands(db: Database, chartId: number): 'none' | 'sought' | 'given' {
  const answers = 'answerId IN (SELECT id FROM answer WHERE chartId = ?)';
  if (db.get(`SELECT 1 FROM fateAdvice WHERE ${answers}`, chartId)) return 'given';
  return db.get(`SELECT 1 FROM fateSought WHERE ${answers}`, chartId) ? 'sought' : 'none';
}

export const fateChangeAdvice = {
  /** The asker would like to know what they can do. Asking again changes nothing. */
  seekChangeFate: action(
    {replyId: whole()},
    ({replyId}, context) => {
      const {scene, answer} = answerFor(context, replyId);
      if (!scene.isAsker) refuse('只有求测人可以请教');
      if (answer.userId === scene.viewer) refuse('这是您自己的回答');
      const isNew = context.db.run('INSERT OR IGNORE INTO fateSought VALUES (?, ?)', replyId, Date.now()) === 1;
      const about = {paipanReplyId: replyId};
      if (isNew)
        tell(context, 'fateAdviceSought', {from: context.userId, to: answer.userId, paipanId: answer.chartId, about});
      return {succText: '已告诉大师，有了建议会通知您'};
    },
    OFTEN,
  ),

  /** What has been written so far, for who may write it. */
  getAdvices: action({replyId: whole()}, ({replyId}, context) => {
    adviserOf(context, replyId);
    return {advices: advicesOf(context.db, [replyId])(replyId)};
  }),

  /** Keeps new advices, and those that have an id as they are now. */
  save: action(
    {replyId: whole(), advice: advices},
    ({replyId, advice}, context) => {
      const {db, userId} = context;
      const answer = adviserOf(context, replyId);
      const isFirst = !advicesOf(db, [replyId])(replyId).length;
      for (const {id, ...given} of advice) {
        if (!given.adviceContent.trim()) refuse('请写下建议');
        if (!given.productId) refuse('请推荐一件吉品');
        if (!productNamed(db, given.productId)) refuse('商品已下架');
        if (!id) db.insert('fateAdvice', {...given, answerId: replyId, createTime: Date.now()});
        else if (db.get('SELECT 1 FROM fateAdvice WHERE id = ? AND answerId = ?', id, replyId))
          db.update('fateAdvice', id, given);
        else refuse('没有找到这条建议');
      }
      const saved = advicesOf(db, [replyId])(replyId);
      if (saved.length > MOST) refuse(`最多写 ${MOST} 条建议`);
      const about = {paipanReplyId: replyId};
      if (isFirst) tell(context, 'fateAdviceGiven', {from: userId, paipanId: answer.chartId, about});
      return {advices: saved};
    },
    OFTEN,
  ),
};

function adviserOf(context: UserContext, answerId: number) {
  const {answer} = answerFor(context, answerId);
  if (answer.userId !== context.userId) refuse('只能为自己的回答写建议');
  if (!context.db.get('SELECT 1 FROM fateSought WHERE answerId = ?', answerId)) refuse('求测人还没有请教改运建议');
  return answer;
}

function answerFor({db, userId}: UserContext, id: number) {
  const answer = db.get<AnswerRow>('SELECT * FROM answer WHERE id = ?', id) ?? refuse('没有找到这条回答');
  return {answer, scene: openScene(db, answer.chartId, userId)};
}
