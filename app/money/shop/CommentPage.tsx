import {useState} from 'react';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {askShop} from './askShop.ts';
import {CommentView} from './CommentView.tsx';
import type {Comment} from './records.ts';

const row = (comment: Comment) => <CommentView comment={comment} />;

/** All that buyers say of a product. */
export function CommentPage() {
  const {productId = 0} = usePageData<'CommentPage'>();
  const [list] = useState(
    () =>
      new PagedList<Comment>(
        ({page: pageNum, limit}) => askShop('productComment', 'list', {productId, pageNum, limit}),
        {id: ({saleId}) => saleId},
      ),
  );
  return (
    <Page title="商品评价" scrolls={false}>
      <PagedRows card list={list} row={row} empty="还没有评价" />
    </Page>
  );
}
