/*
 * Lists the comments on one product, filtered by a row of chips. The chosen chip's index is the
 * kind sent to the service, and changing it makes a new list, so pages of two kinds never mix.
 */
import {useMemo, useState} from 'react';
import {Chips} from '../../ground/kit/Chips.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {askShop} from './askShop.ts';
import {CommentView} from './CommentView.tsx';
import {type Comment, COMMENT_KINDS} from './records.ts';

/**
 * Stands outside the component so that it is the same function at each render.
 */
const row = (comment: Comment) => <CommentView comment={comment} />;

/** All that buyers say of a product. */
export function CommentPage() {
  const {productId = 0, kind: first = 0} = usePageData<'CommentPage'>();
  // The page's kind is just the starting point; after that the chips decide.
  const [kind, choose] = useState(first);
  // Another product or kind starts a fresh PagedList. The key on PagedRows changes with the kind
  // too, so the rows are mounted anew.
  const list = useMemo(
    () =>
      new PagedList<Comment>(
        ({page: pageNum, limit}) => askShop('productComment', 'list', {productId, kind, pageNum, limit}),
        {id: ({saleId}) => saleId},
      ),
    [productId, kind],
  );
  return (
    <Page title="商品评价" scrolls={false}>
      <Chips oneLine onGround names={COMMENT_KINDS} chosen={kind} onChoose={choose} />
      <PagedRows key={kind} card list={list} row={row} empty={kind ? '没有这样的评价' : '还没有评价'} />
    </Page>
  );
}
