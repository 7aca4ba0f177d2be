import {action, refuse, whole} from '../../ground/action.ts';
import {HOUR} from '../../ground/limits.ts';
import {BillKind, book, coinsOf, purseOf} from '../../ground/ledger/index.ts';
import {tell} from '../../ground/messages/index.ts';
import {keepOpenTo} from '../../charts/paipan/index.ts';
import {answerOf} from './answers.ts';
import {readableAnswer} from './readableAnswer.ts';
import {openScene} from './scene.ts';
import {ownAnswer} from './writeAnswer.ts';
import {textOf, written} from './written.ts';

/** In whole coins. */
const MOST = 500;

/** The app leads on from each of them in its own way. */
const State = {BOUGHT: 0, SHORT: 1, PRICE_CHANGED: 2} as const;

/** A master's way to their answer. Readers pay for it. */
export const reasoning = {
  /** An empty text takes it back. A text that somebody has paid for stays as it is. */
  saveInfer: action(
    {paiPanId: whole(), paipanReplyId: whole(), infer: written(), inferPrice: whole(0)},
    ({paiPanId, paipanReplyId, infer, inferPrice}, {db, userId}) => {
      const scene = openScene(db, paiPanId, userId);
      const row = ownAnswer(scene, paipanReplyId);
      if (db.get('SELECT 1 FROM inferBought WHERE answerId = ?', row.id)) refuse('已有人购买，不能再修改');
      const kept = infer.trim() ? {infer: textOf(infer), inferPrice} : {infer: '', inferPrice: 0};
      if (kept.infer && (inferPrice < 1 || inferPrice > MOST)) refuse(`价格为 1 到 ${MOST} 易币`);
      db.update('answer', row.id, kept);
      return {data: answerOf(scene, {...row, ...kept}), succText: kept.infer ? '已保存' : '已删除'};
    },
    {most: 120, span: HOUR, isRepeatable: true},
  ),

  /** `inferPrice` is what the buyer has read: nobody pays another price than that. */
  buyInfer: action(
    {paiPanId: whole(), replyId: whole(), inferPrice: whole()},
    ({paiPanId, replyId, inferPrice}, context) => {
      const {db, userId} = context;
      const scene = openScene(db, paiPanId, userId);
      const row = readableAnswer(scene, replyId);
      if (!row.infer) refuse('大师已收回推理过程');
      const before = answerOf(scene, row);
      if (before.isInferOpen) return {state: State.BOUGHT, data: before};
      if (row.inferPrice !== inferPrice) return {state: State.PRICE_CHANGED, data: before};
      const amount = row.inferPrice * 10;
      if (coinsOf(db, userId) < amount) return {state: State.SHORT, data: before};
      book(db, {
        key: `reasoning ${row.id} ${userId}`,
        from: purseOf(userId),
        to: purseOf(row.userId),
        amount,
        kind: {from: BillKind.INFERENTIAL_PROCESS, to: BillKind.POST_LEDGER_HISTORY},
      });
      db.insert('inferBought', {answerId: row.id, userId});
      keepOpenTo(db, paiPanId, userId);
      const about = {paipanReplyId: row.id};
      tell(context, 'reasoningBought', {from: userId, to: row.userId, paipanId: paiPanId, amount, about});
      return {state: State.BOUGHT, data: answerOf(scene, row)};
    },
  ),
};
