/*
 * Shows the sales of one product as a paged list, which asks the shop for 20 records at a time.
 */
import {useState} from 'react';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {askShop} from './askShop.ts';
import type {Sale} from './records.ts';
import {SaleRow} from './SaleRow.tsx';

const row = (sale: Sale) => <SaleRow {...sale} />;

/** The people who have bought a product lately. */
export function TransactionRecordPage() {
  const {productId = 0} = usePageData<'TransactionRecordPage'>();
  // The initializer runs once per mount, so the list and its loaded pages outlive each render. It
  // also binds the list to the productId of the first render.
  const [list] = useState(
    () =>
      new PagedList<Sale>(({page: pageNum, limit}) => askShop('paymentRecord', 'list', {productId, pageNum, limit}), {
        limit: 20,
        id: ({id}) => id,
      }),
  );
  return (
    <Page title="成交记录" scrolls={false}>
      <PagedRows card list={list} row={row} empty="还没有成交" />
    </Page>
  );
}
