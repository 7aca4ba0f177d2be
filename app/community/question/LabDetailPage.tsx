/*
 * Loads what is known about one reading, found by the id in the page data, and shows its counts
 * above a paged list of outcomes. The first request asks for a single row, since just the name and
 * the counts are used from it. The rows come from a second path: the list asks the same endpoint
 * again with its own start and limit.
 */
import {useState} from 'react';
import {Card} from '../../ground/kit/Card.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {Counted} from './Counted.tsx';
import {type Outcome, OutcomeCard} from './OutcomeCard.tsx';

type Lab = Reply<'publicPaiPan', 'getLabData'>;

const row = (outcome: Outcome) => <OutcomeCard outcome={outcome} />;

/** How one reading has done for everybody whose chart came to it. */
export function LabDetailPage() {
  const labId = Number(usePageData<'labDetailPage'>().labId);
  return (
    <LoadedPage title="应验" load={() => ask('publicPaiPan', 'getLabData', {labId, limit: 1})}>
      {lab => <Outcomes labId={labId} lab={lab} />}
    </LoadedPage>
  );
}

function Outcomes({labId, lab: {labelName, counted}}: {labId: number; lab: Lab}) {
  // Made in the state initialiser, so a redraw keeps the same list. The labId of the first draw
  // stays in its requests for as long as the component is mounted.
  const [list] = useState(
    () =>
      new PagedList<Outcome>(
        async ({start, limit}) => (await ask('publicPaiPan', 'getLabData', {labId, start, limit})).exprInfoArr,
        {id: ({id}) => id},
      ),
  );
  return (
    <Page title={labelName} name="应验" scrolls={false}>
      <PagedRows
        list={list}
        row={row}
        empty="还没有人说过它应没应验"
        ListHeaderComponent={
          <Card title="求测人怎么评价这种解读">
            <Counted reading={counted} />
          </Card>
        }
      />
    </Page>
  );
}
