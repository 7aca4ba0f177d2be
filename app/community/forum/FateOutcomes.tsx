/*
 * Lists the outcomes of readings for one circle of birth, loaded page by page and drawn as cards
 * meant for other people.
 */
import {useState} from 'react';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {ask} from '../../ground/network/ask.ts';
import {type Outcome, OutcomeCard} from '../question/index.ts';

const row = (outcome: Outcome) => <OutcomeCard toOthers outcome={outcome} />;

/** Readings that have come true for others of the same birth. */
export function FateOutcomes({gid: exprId}: {gid: number}) {
  // The gid is read when the list is made, so another circle needs a new mount.
  const [list] = useState(
    () =>
      new PagedList<Outcome>(
        async ({start, limit}) =>
          (await ask('exprInformationFlow', 'getPushExprInfoHistory', {exprId, start, limit})).exprInfoArr,
        {id: ({id}) => id},
      ),
  );
  return <PagedRows list={list} row={row} empty="同柱的人公开的占问有了结果，会在这里告诉您" />;
}
