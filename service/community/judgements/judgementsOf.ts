import {aspects} from '../../../almanac/liuyao/aspects.ts';
import type {Database} from '../../ground/database.ts';

type Row = {aspect: string; assertion: string; inference: string; suggestion: string};

export type Judgement = {id: string; name: string} & Omit<Row, 'aspect'>;

/** What an answer says of single aspects, in the order in which a life is read. */
export function judgementsOf(db: Database, answerId: number): Judgement[] {
  const rows = db.all<Row>(
    'SELECT aspect, assertion, inference, suggestion FROM judgement WHERE answerId = ?',
    answerId,
  );
  if (!rows.length) return [];
  return aspects.flatMap(({id, name}) =>
    rows.filter(({aspect}) => aspect === id).map(({aspect: _, ...said}) => ({id, name, ...said})),
  );
}

export const labelsOf = (judgements: readonly Judgement[]) =>
  judgements.map(({id, name}) => ({labelName: name, labId: Number(id), parentId: 0}));
