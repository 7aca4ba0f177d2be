import type {Database} from '../../ground/database.ts';
import type {Judgement} from './judgementsOf.ts';

/** For all who read answers as plain text, such as messages and lists. */
export const textOf = (judgements: readonly Judgement[]) =>
  judgements
    .map(({name, assertion, inference, suggestion}) =>
      [`${name}：${assertion}`, `依据：${inference}`, suggestion && `建议：${suggestion}`].filter(Boolean).join('\n'),
    )
    .join('\n\n');

/** In the place of what the answer has said before. */
export function keepJudgements(db: Database, answerId: number, judgements: readonly Judgement[]) {
  db.run('DELETE FROM judgement WHERE answerId = ?', answerId);
  for (const {id, assertion, inference, suggestion} of judgements)
    db.insert('judgement', {answerId, aspect: id, assertion, inference, suggestion});
}
