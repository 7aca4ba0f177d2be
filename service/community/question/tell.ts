import type {UserContext} from '../../ground/action.ts';
import {quote, tell} from '../../ground/messages/index.ts';
import {Evaluation, type Said} from './kinds.ts';
import {READER} from './people.ts';
import type {Scene} from './scene.ts';

type Word = {
  to: number;
  text: string;
  about: {paipanReplyId?: number; lySubExprId?: number; exprReplyId?: number; subReplyId?: number};
};

const RATINGS: Record<number, string> = {
  [Evaluation.accurate]: '准',
  [Evaluation.inaccurate]: '不准',
  [Evaluation.toVerify]: '待验证',
  [Evaluation.noSense]: '无感觉',
  [Evaluation.uncertain]: '不确定',
};

/** Tells somebody of a word that is for them. Their open page of the chart takes it from there. */
export function tellWord(context: UserContext, {chart}: Scene, said: Said | number, {to, text, about}: Word) {
  if (to === READER.id) return;
  const {userId} = context;
  const word = {paipanId: chart.id, from: userId, to, about};
  const {subReplyId, exprReplyId} = about;
  const quoted = text && quote(subReplyId ? `subRemark ${subReplyId}` : `remark ${exprReplyId}`);
  if (typeof said === 'number') return tell(context, 'rated', {...word, rating: quoted || RATINGS[said]});
  if (said === 'thanksReply') return tell(context, 'thanked', word);
  const asks = said === 'pumpAsk' || said === 'pursue';
  tell(context, asks ? 'askedBack' : 'replied', {...word, text: quoted});
}
