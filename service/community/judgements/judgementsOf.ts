import {aspects} from '../../../almanac/liuyao/aspects.ts';
import type {Database} from '../../ground/database.ts';

type Row = {answerId: number; aspect: string; assertion: string; inference: string; suggestion: string};

export type Judgement = {id: string; name: string} & Omit<Row, 'answerId' | 'aspect'>;

/** What each of these answers says of single aspects, in the order in which a life is read. */
export function judgementsOf(db: Database, answerIds: readonly number[]) {
  const rows = db.each<Row>(
    'answerId',
    'SELECT * FROM judgement WHERE answerId IN (SELECT value FROM json_each(?))',
    answerIds,
  );
  return (answerId: number): Judgement[] => {
    const said = rows(answerId);
    if (!said.length) return [];
    return aspects.flatMap(({id, name}) =>
      said
        .filter(({aspect}) => aspect === id)
        .map(({assertion, inference, suggestion}) => ({id, name, assertion, inference, suggestion})),
    );
  };
}

export const labelsOf = (judgements: readonly Judgement[]) =>
  judgements.map(({id, name}) => ({labelName: name, labId: Number(id), parentId: 0}));
