/*
 * Lists the user's reports page by page; a press on one opens it by its id.
 */
import {useState} from 'react';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {timestampFormat} from '../../ground/shell/timeTexts.ts';

/**
 * Taken from the reply itself, so a change in the contract shows up here as a type error.
 */
type Made = Reply<'vipAction', 'myReport'>['data'][number];

const row = ({id, desc, input, at}: Made) => (
  <Row
    title={desc}
    note={timestampFormat(at)}
    value={input}
    onPress={() => void gotoCheck('fortunePage', undefined, {id})}
  />
);

/** The reports that the user has had made. */
export function MyReportPage() {
  // One list is kept for as long as the page is mounted; a new one at each redraw would lose the
  // rows already loaded.
  const [list] = useState(
    () =>
      new PagedList<Made>(async ({start, limit}) => (await ask('vipAction', 'myReport', {start, limit})).data, {
        // Tells the list which field identifies a report.
        id: ({id}) => id,
      }),
  );
  return (
    <Page title="我的报告" scrolls={false}>
      <PagedRows card list={list} row={row} empty="还没有测算过" wayOn={['看看运势报告', 'vipReportPage']} />
    </Page>
  );
}
